/*
 * Lays the shown scenes out as a carousel, five in view, followed by the button for new presets.
 * Scenes come from a signal and pass through getShownScenes first, so each index here counts
 * places in the strip and not in the stored list. Arrows move it by four, and a component that
 * draws nothing turns it to the selected scene.
 */
import { WheelGesturesPlugin } from 'embla-carousel-wheel-gestures';
import { useEffect } from 'react';
import { Button } from '../../kit/Button';
import { isMac } from '../../kit/platform';
import { t } from '../../kit/translations';
import { MvDynamicIcon } from '../icons/MvDynamicIcon';
import { sceneList } from '../presets/sceneList';
import { Carousel, CarouselCell, CarouselContent, useCarousel } from '../ui/Carousel';
import { NewPreset } from './NewPreset';
import { SceneItem } from './SceneItem';
import { getShownScenes } from './sceneOrder';

/**
 * How many icons are in view, and from how many on the arrows appear.
 */
const VIEW_NUMBER = 5;
/**
 * In pixels, and repeated as basis-[44px] on the cells, so change both together. Five of them make
 * the strip 220 wide.
 */
const SCENE_ITEM_WIDTH = 44;
/** One press of an arrow leaves one of the icons that were there. */
const SCROLL_PAGE_BY = 4;

/** The strip stops where the wheel has brought it, however far that was. */
const options = { align: 'start', slidesToScroll: 1, skipSnaps: true } as const;
/** On macOS one swipes sideways; elsewhere the ordinary wheel moves the strip. */
const plugins = [WheelGesturesPlugin({ forceWheelAxis: isMac ? 'x' : 'y' })];

/** The applications that the controller serves, each with the menu of its presets. */
export function SceneList() {
  const scenes = getShownScenes(sceneList.value);
  const hasArrows = scenes.length >= VIEW_NUMBER;
  return (
    <div className="flex items-center gap-1">
      <Carousel keyboard={false} opts={options} plugins={plugins} className="flex items-center">
        {hasArrows && <SceneListCarouselPrev />}
        <div style={{ width: VIEW_NUMBER * SCENE_ITEM_WIDTH }}>
          <CarouselContent className="ml-0">
            {scenes.map(scene => (
              <CarouselCell key={scene.sceneId} className="h-14 basis-[44px] px-1">
                <SceneItem scene={scene} />
              </CarouselCell>
            ))}
          </CarouselContent>
        </div>
        {hasArrows && <SceneListCarouselNext />}
        <ChosenSceneInSight index={scenes.findIndex(({ selected }) => selected)} />
      </Carousel>
      <NewPreset />
    </div>
  );
}

/** Turns the strip to the chosen application, whenever that is another one. */
function ChosenSceneInSight({ index }: { index: number }): null {
  const { api } = useCarousel();
  // Tied to the index and the carousel, not to every render, so a strip that the user has turned
  // away is not pulled back at once.
  useEffect(() => {
    const look = () => {
      const snaps = api?.scrollSnapList().length ?? 0;
      const first = api?.selectedScrollSnap() ?? 0;
      const isSeen = index >= first && index < first + VIEW_NUMBER;
      // There are fewer stops than scenes: eleven scenes, five in view, make stops 0 to 6. With
      // the strip at 0 and index 9 chosen, 9 is outside 0 to 4, so it goes to min(9, 6) = 6,
      // showing 6 to 10. An index of -1 means no scene is selected and moves nothing. The last
      // argument jumps without animation.
      if (index >= 0 && !isSeen) api?.scrollTo(Math.min(index, snaps - 1), true);
    };
    // The event reports later changes of the cells, so the present state needs a look of its own.
    look();
    api?.on('slidesChanged', look);
    return () => void api?.off('slidesChanged', look);
  }, [api, index]);
  return null;
}

function SceneListCarouselPrev() {
  const { api, canScrollPrev } = useCarousel();
  // From stop 6 a press leads to 2, and from there to 0, where Math.max stops it.
  return (
    <ArrowButton
      icon="chevron-left-line"
      label={t('SceneList.previous')}
      disabled={!canScrollPrev}
      onClick={() => api?.scrollTo(Math.max(0, api.selectedScrollSnap() - SCROLL_PAGE_BY))}
    />
  );
}

function SceneListCarouselNext() {
  const { api, canScrollNext } = useCarousel();
  return (
    <ArrowButton
      icon="chevron-right-line"
      label={t('SceneList.next')}
      disabled={!canScrollNext}
      onClick={() => {
        // With last stop 6, presses lead from 0 to 4 and then to 6 instead of 8.
        const last = (api?.scrollSnapList().length ?? 1) - 1;
        api?.scrollTo(Math.min(last, api.selectedScrollSnap() + SCROLL_PAGE_BY));
      }}
    />
  );
}

interface ArrowButtonProps {
  icon: string;
  label: string;
  disabled: boolean;
  onClick: () => void;
}

function ArrowButton({ icon, label, ...rest }: ArrowButtonProps) {
  return (
    <Button
      variant="outline"
      size="icon-lg"
      data-step
      className="border-transparent disabled:opacity-25"
      {...rest}
    >
      <MvDynamicIcon name={icon} size={16} />
      <span className="sr-only">{label}</span>
    </Button>
  );
}
