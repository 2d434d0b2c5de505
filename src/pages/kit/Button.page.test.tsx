/*
 * Measures rendered buttons and icons in a page that has the kit's styles, so the numbers come
 * from the applied CSS and not from class names. The first group checks how Button combines its
 * own classes with those of its user, the second which attributes an icon writes for given
 * properties, context and node lists.
 */
import './kit.css';
import { describe, expect, it } from 'vitest';
import { render } from '../testing/render';
import { Button } from './Button';
import { MvIcon } from './icons/MvIcon';
import { MvProviderContext } from './icons/mvContext';
import { MvCrossFilled, MvMinusFilled } from './icons/windowControlIcons';

/**
 * Without an element both numbers are undefined, so a comparison fails instead of throwing.
 */
const sizeOf = (element: Element | null) => {
  const { width, height } = element?.getBoundingClientRect() ?? {};
  return [width, height];
};

describe('a button', () => {
  it.each([
    ['default', 32],
    ['xs', 24],
    ['sm', 28],
    ['icon-lg', 36],
  ] as const)('of size %s is %i px high', (size, height) => {
    const button = render(<Button size={size}>OK</Button>);
    expect(sizeOf(button)[1]).toBe(height);
    expect(button.dataset).toMatchObject({ slot: 'button', variant: 'default', size });
  });

  it('draws icons at 16 px unless they have a size of their own', () => {
    const button = render(
      <Button>
        <MvCrossFilled />
        <MvCrossFilled size={20} />
        <MvCrossFilled className="size-6" />
      </Button>,
    );
    expect([...button.children].map(icon => sizeOf(icon)[0])).toEqual([16, 20, 24]);
    const [icon] = button.children;
    const { left = 0, top = 0 } = icon?.getBoundingClientRect() ?? {};
    // The point is the middle of the first 16 px icon; the button is found there because icons let
    // the pointer through.
    expect(document.elementFromPoint(left + 8, top + 8)).toBe(button);
  });

  it('lends its look to a child, and the classes of its user win', () => {
    const link = render(
      <Button asChild variant="ghost" className="h-10 px-0">
        <a href="#top">Top</a>
      </Button>,
    );
    expect(link.tagName).toBe('A');
    expect(link.dataset.variant).toBe('ghost');
    // h-10 takes the place of the default h-8, so 40 px and not 32.
    expect(sizeOf(link)[1]).toBe(40);
    expect(getComputedStyle(link).paddingLeft).toBe('0px');
  });
});

describe('an icon', () => {
  const attributes = (icon: Element) =>
    Object.fromEntries([...icon.attributes].map(({ name, value }) => [name, value]));

  it('is decorative, 48 px large and drawn in the colour of the text', () => {
    expect(MvMinusFilled.displayName).toBe('MvMinusFilled');
    const icon = render(<MvMinusFilled color="currentColor" color2="" />);
    // All attributes are compared, so currentColor and an empty color2 must leave neither a color
    // nor a style behind.
    expect(attributes(icon)).toEqual({
      xmlns: 'http://www.w3.org/2000/svg',
      width: '48',
      height: '48',
      viewBox: '0 0 48 48',
      'aria-hidden': 'true',
      focusable: 'false',
    });
  });

  it('takes size, stroke and colours from its user, else from its surroundings', () => {
    const icon = render(
      <MvProviderContext value={{ size: 24, strokeWidth: 2, color1: 'red', color2: 'green' }}>
        <MvMinusFilled
          absoluteStrokeWidth
          aria-hidden={false}
          color="blue"
          color1="white"
          style={{ '--mv-icon-color-2': 'black' } as object}
        />
      </MvProviderContext>,
    );
    // The stroke stays 2 px wide at a size of 24 px: 2 × 48 / 24 gives 4 units of the view box.
    // White and black come from the icon itself and beat the red and green around it.
    expect(attributes(icon)).toMatchObject({
      width: '24',
      'stroke-width': '4',
      'aria-hidden': 'false',
      color: 'blue',
      style: '--mv-icon-color-1: white; --mv-icon-color-2: black;',
    });
  });

  it('draws SVG as it was written', () => {
    const icon = render(
      <MvIcon
        iconNode={[
          [
            'g',
            {
              class: 'a',
              'stroke-linejoin': 'round',
              'data-part': 1,
              style: 'fill-opacity: .5; --x: 1; bad',
            },
            [['text', { 'font-size': 12, 'xlink:href': '#b' }, [['#text', { value: 'V' }]]]],
          ],
        ]}
      />,
    );
    // The browser writes .5 as 0.5 and drops the declaration without a colon; #text becomes plain
    // text.
    expect(icon.innerHTML).toBe(
      '<g class="a" stroke-linejoin="round" data-part="1" style="fill-opacity: 0.5; --x: 1;">' +
        '<text font-size="12" xlink:href="#b">V</text></g>',
    );
  });
});
