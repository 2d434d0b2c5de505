/*
 * Wraps Embla's scrolling in a carousel whose parts find each other through a context. The root
 * creates the Embla instance and shares its ref, its api and the two scroll flags. The content
 * hands the ref to its viewport element, and the api appears only after that. Embla's events flow
 * back into state, so readers of the context render again when the flags change.
 */
import useEmblaCarousel, { type UseEmblaCarouselType } from 'embla-carousel-react';
import { type ComponentProps, createContext, useContext, useEffect, useState } from 'react';
import { cn } from '../../kit/cn';
import { t } from '../../kit/translations';

type CarouselApi = UseEmblaCarouselType[1];
type Options = Parameters<typeof useEmblaCarousel>[0];
type Plugins = Parameters<typeof useEmblaCarousel>[1];
type Orientation = 'horizontal' | 'vertical';

interface CarouselContextValue {
  carouselRef: UseEmblaCarouselType[0];
  /** Nothing until the carousel stands on the page. */
  api: CarouselApi;
  opts: Options;
  orientation: Orientation;
  scrollPrev: () => void;
  scrollNext: () => void;
  canScrollPrev: boolean;
  canScrollNext: boolean;
}

const CarouselContext = createContext<CarouselContextValue | undefined>(undefined);

/**
 * Throws outside a carousel, so callers get a whole context and need no check of their own.
 */
export function useCarousel(): CarouselContextValue {
  const carousel = useContext(CarouselContext);
  if (!carousel) throw new Error('useCarousel must be used within a <Carousel />');
  return carousel;
}

interface CarouselProps extends ComponentProps<'div'> {
  orientation?: Orientation;
  opts?: Options;
  plugins?: Plugins;
  setApi?: (api: CarouselApi) => void;
  /** The arrow keys move it. */
  keyboard?: boolean;
}

/**
 * An explicit `orientation` wins over `opts.axis`. With axis 'y' alone it becomes 'vertical', but
 * with 'horizontal' beside it Embla gets 'x'.
 */
export function Carousel({
  opts,
  orientation = opts?.axis === 'y' ? 'vertical' : 'horizontal',
  plugins,
  setApi,
  keyboard = true,
  className,
  children,
  ...rest
}: CarouselProps) {
  const isVertical = orientation === 'vertical';
  // The axis stands after the spread, so that Embla scrolls the way the classes lay out the cells.
  const [carouselRef, api] = useEmblaCarousel({ ...opts, axis: isVertical ? 'y' : 'x' }, plugins);
  const [canScroll, setCanScroll] = useState({ canScrollPrev: false, canScrollNext: false });

  useEffect(() => {
    // A `setApi` made anew on each render is called after each of them; a stable one hears only of
    // a new api.
    if (api) setApi?.(api);
  }, [api, setApi]);

  useEffect(() => {
    if (!api) return;
    const look = () =>
      setCanScroll({ canScrollPrev: api.canScrollPrev(), canScrollNext: api.canScrollNext() });
    // Neither event need come after mounting, so the first flags are read by hand.
    look();
    api.on('reInit', look).on('select', look);
    return () => void api.off('reInit', look).off('select', look);
  }, [api]);

  const scrollPrev = () => api?.scrollPrev();
  const scrollNext = () => api?.scrollNext();
  // Only the keys along the axis are listed. Others find no entry and keep their usual effect.
  const keys: Record<string, () => void> = isVertical
    ? { ArrowUp: scrollPrev, ArrowDown: scrollNext }
    : { ArrowLeft: scrollPrev, ArrowRight: scrollNext };

  return (
    <CarouselContext
      value={{ carouselRef, api, opts, orientation, scrollPrev, scrollNext, ...canScroll }}
    >
      {/* biome-ignore lint/a11y/useSemanticElements: a section without a name may not be described */}
      <div
        role="region"
        aria-roledescription={t('SceneList.strip')}
        className={cn('relative', className)}
        onKeyDownCapture={event => {
          // The capture phase sees the key before handlers inside the cells do.
          const scroll = keyboard && keys[event.key];
          if (!scroll) return;
          event.preventDefault();
          scroll();
        }}
        {...rest}
      >
        {children}
      </div>
    </CarouselContext>
  );
}

/**
 * `className` styles the moving row, `viewportClassName` the box that clips it. The row's negative
 * margin cancels the equal padding before the first cell, so gaps show only between cells; change
 * one and the other must follow.
 */
export function CarouselContent({
  className,
  viewportClassName,
  ...rest
}: ComponentProps<'div'> & { viewportClassName?: string }) {
  const { carouselRef, orientation } = useCarousel();
  return (
    <div
      ref={carouselRef}
      data-slot="carousel-content"
      className={cn('overflow-hidden', viewportClassName)}
    >
      <div
        className={cn('flex', orientation === 'horizontal' ? '-ml-4' : '-mt-4 flex-col', className)}
        {...rest}
      />
    </div>
  );
}

export function CarouselCell({ className, ...rest }: ComponentProps<'div'>) {
  const { orientation } = useCarousel();
  return (
    // biome-ignore lint/a11y/useSemanticElements: a fieldset has a look of its own
    <div
      role="group"
      data-slot="carousel-item"
      className={cn(
        'min-w-0 shrink-0 grow-0 basis-full',
        orientation === 'horizontal' ? 'pl-4' : 'pt-4',
        className,
      )}
      {...rest}
    />
  );
}
