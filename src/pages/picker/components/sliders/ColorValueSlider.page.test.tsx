/*
 * Drives the sliders in a real page with a simulated pointer, while a test transport plays the
 * host: number keys arrive as its messages, and what the page sent back is read from it. Page
 * writes previews and commits into one colour signal, which closes the loop from input to display.
 * Signals and mocks live at module level, so tests steer a rendered page by setting them, and they
 * are reset before each test.
 */
import { testTransport } from '../../../../bridge/testTransport';
import '../../../kit/kit.css';
import { signal } from '@preact/signals-react';
import { Profiler } from 'react';
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import type { ColorPickNumericKey } from '../../../../common/picker/windowRecords';
import { NumberKeyboardProvider } from '../../../kit/numberKeyboard/NumberKeyboardProvider';
import { PortalWindowProvider } from '../../../kit/portal/PortalWindowProvider';
import { playPortalWindows } from '../../../kit/portal/testPortalWindows';
import { render } from '../../../testing/render';
import { createTestPointer } from '../../../testPointer';
import { hexToColorInfo } from '../../color/colorInfoConversions';
import type { ColorValueSliderMode } from '../../color/sliderDefinitions';
import { setHostLeadReader } from '../../state/colors/echoGuard';
import { ColorValueSlider } from './ColorValueSlider';

const mouse = createTestPointer();
const color = signal(hexToColorInfo('#000000'));
const layoutMode = signal<'work' | 'edit'>('work');
const isShown = signal(true);
const onPreview = vi.fn();
const onCommit = vi.fn();
/**
 * The Profiler calls this for each React commit among the sliders, so no call means that nothing
 * was rendered.
 */
const onRender = vi.fn();
/**
 * One list for focus, blur and gone, so that their order can be checked too.
 */
const routed = vi.fn();

function Page({ mode }: { mode: ColorValueSliderMode }) {
  return (
    <NumberKeyboardProvider>
      <PortalWindowProvider>
        <div style={{ width: 248 }}>
          {isShown.value && (
            <Profiler id="sliders" onRender={onRender}>
              <ColorValueSlider
                size="small"
                theme="dark"
                scope={{ windowMode: 'temporary', tabId: 'tab', instanceId: 'sliders' }}
                {...{ mode, color }}
                layoutMode={layoutMode.value}
                onPreviewColor={next => {
                  // Only the rgb value is recorded, which keeps the expectations short in modes
                  // with other channels.
                  onPreview(next.rgbValue);
                  color.value = next;
                }}
                onCommitColor={next => {
                  onCommit(next.rgbValue);
                  color.value = next;
                }}
                onTargetFocus={target => routed('focus', 'channel' in target && target.channel)}
                onTargetBlur={target => routed('blur', 'channel' in target && target.channel)}
                onTargetGone={target => routed('gone', 'channel' in target && target.channel)}
              />
            </Profiler>
          )}
        </div>
      </PortalWindowProvider>
    </NumberKeyboardProvider>
  );
}

beforeEach(() => {
  playPortalWindows();
  color.value = hexToColorInfo('#000000');
  layoutMode.value = 'work';
  isShown.value = true;
  // Without this, isTyping could find a message from the test before.
  testTransport.forgetSent();
  vi.clearAllMocks();
});
afterEach(() => void vi.restoreAllMocks());

/**
 * The rows come in channel order, so tests can take them apart by position. The @ of the track's
 * class name has to be escaped in a selector.
 */
function renderRows(mode: ColorValueSliderMode = 'rgb') {
  const page = render(<Page mode={mode} />);
  return [...page.querySelectorAll('[data-color-value-slider-channel]')].map(row => ({
    input: row.querySelector('input') as HTMLInputElement,
    track: row.querySelector('.\\@container') as HTMLElement,
  }));
}
type Row = ReturnType<typeof renderRows>[number];

describe('a track', () => {
  test('gives the value under the pointer, without rendering anything', async () => {
    const [red] = renderRows() as [Row];
    const { width } = red.track.getBoundingClientRect();
    await mouse.moveOnto(red.track, { x: 0, y: 3 });
    // Forgets the first render, so that only those caused by the drag would count.
    onRender.mockClear();
    await mouse.press();
    // From the left edge a fifth of the track is a fifth of 255, which is 51.
    await mouse.moveBy(width / 5, 0);
    expect(onPreview.mock.lastCall).toEqual([{ r: 51, g: 0, b: 0 }]);
    expect(red.input.value).toBe('51');
    // Far beyond the right end the value stays at 255, and leaving the track downwards doesn't end
    // the drag.
    await mouse.moveBy(width * 2, 30);
    expect(onCommit).not.toHaveBeenCalled();
    await mouse.release();
    expect(onCommit.mock.calls).toEqual([[{ r: 255, g: 0, b: 0 }]]);
    expect(onRender).not.toHaveBeenCalled();

    // The button is up, so this movement must not reach the slider.
    await mouse.moveBy(-width, 0);
    expect(onCommit).toHaveBeenCalledOnce();
  });

  // Two ways for a drag to end without a release of the button.
  test.each<[string, () => void]>([
    ['the window loses the focus', () => window.dispatchEvent(new Event('blur'))],
    [
      'the slider goes',
      () => {
        isShown.value = false;
      },
    ],
  ])('keeps the last colour when %s', async (_, act) => {
    const [, green] = renderRows() as [Row, Row];
    await mouse.moveOnto(green.track);
    await mouse.press();
    act();
    // Polled, because removing the slider takes a render first.
    await expect.poll(() => onCommit.mock.calls.length).toBe(1);
    await mouse.moveBy(20, 0);
    await mouse.release();
    // The one preview is from the press and the one commit from the interruption; the later
    // movement and release add nothing.
    expect([onPreview.mock.calls.length, onCommit.mock.calls.length]).toEqual([1, 1]);
  });

  test('chooses nothing on release once the painting application shows another colour', async () => {
    const [red] = renderRows() as [Row];
    await mouse.moveOnto(red.track);
    await mouse.press();
    // Switched on in mid-drag, when the press has already given its one preview.
    setHostLeadReader(() => true);
    await mouse.moveBy(1, 1);
    await mouse.release();
    // The reader is module state that beforeEach doesn't reset. Put back before the expectation,
    // it can't leak into other tests if that fails.
    setHostLeadReader(() => false);
    expect([onPreview.mock.calls.length, onCommit.mock.calls.length]).toEqual([1, 0]);
  });
});

describe('a number', () => {
  // The digits come as messages from the host and not as keyboard events of the page.
  const press = (action: ColorPickNumericKey['action'], char?: string) =>
    testTransport.emit('ColorPickNumericKey', { action, char });
  const typeDigits = (digits: string) => {
    for (const digit of digits) press('digit', digit);
  };
  // The latest message counts; before the first one this is undefined.
  const isTyping = () => testTransport.sentOn('ColorPickWindowSetNumericEditing').at(-1)?.[0];

  // Waits until the field is writable and all its text is selected, so that the first key replaces
  // the old number.
  async function startEdit({ input }: Row): Promise<void> {
    await mouse.click(input);
    await expect
      .poll(() => [input.readOnly, input.selectionStart, input.selectionEnd])
      .toEqual([false, 0, input.value.length]);
  }

  test('is taken digit by digit, and never beyond its range', async () => {
    const [red] = renderRows() as [Row];
    // No edit is open yet, so this digit must be lost; otherwise a 9 would stand among the commits
    // below.
    typeDigits('9');
    await startEdit(red);
    typeDigits('300');
    expect(red.input.value).toBe('255');
    // This channel takes neither a decimal point nor a sign. Enter and escape don't close the edit
    // here, as the next key still counts down from 255.
    press('decimal');
    press('minus');
    press('enter');
    press('escape');
    expect([red.input.value, red.input.selectionStart]).toEqual(['255', 3]);
    press('down');
    expect(red.input.value).toBe('254');
    press('backspace');
    press('up');
    // Typing 300 commits 3, 30 and then 255 for the limited 300. Backspace commits nothing, and
    // the step up goes from 254 to 255.
    expect(onCommit.mock.calls.map(([rgb]) => rgb.r)).toEqual([3, 30, 255, 254, 255]);
  });

  test('may be negative and is nothing yet while only its sign is there', async () => {
    const [, a] = renderRows('lab') as [Row, Row];
    await startEdit(a);
    // A lone sign is kept as a draft but is no number, so nothing is committed until the 5
    // follows.
    press('minus');
    expect([a.input.value, onCommit.mock.calls.length]).toEqual(['-', 0]);
    press('digit', '5');
    expect([color.value.labValue.a, a.input.value]).toEqual([-5, '-5']);
  });

  test('that a field refuses leaves text and caret as they were', async () => {
    const [red] = renderRows() as [Row];
    await startEdit(red);
    typeDigits('12');
    // Makes the text 1x2 with the caret behind the x. setRangeText fires no input event, so the
    // next line sends one, as typing would.
    red.input.setRangeText('x', 1, 1, 'end');
    red.input.dispatchEvent(new InputEvent('input', { bubbles: true }));
    expect([red.input.value, red.input.selectionStart]).toEqual(['12', 1]);
  });

  test('is not left selected when its field had lost the focus before', async () => {
    const [red] = renderRows() as [Row];
    await startEdit(red);
    // The field loses the focus with all its text selected and the edit still to be ended by the
    // change of layout.
    red.input.blur();
    layoutMode.value = 'edit';
    await expect.poll(isTyping).toBe(false);
    expect(String(getSelection())).toBe('');
  });

  test('belongs to one channel at a time', async () => {
    const [red, green] = renderRows() as [Row, Row];
    await startEdit(red);
    await startEdit(green);
    typeDigits('7');
    expect(color.value.rgbValue).toEqual({ r: 0, g: 7, b: 0 });
    expect([red.input.readOnly, isTyping()]).toEqual([true, true]);
    // The second channel takes over before the first is ended, so the blur of r comes last and the
    // host is still told that a number is being typed.
    expect(routed.mock.calls).toEqual([
      ['focus', 'r'],
      ['focus', 'g'],
      ['blur', 'r'],
    ]);
  });

  test('is no longer typed when its slider goes, or the layout is edited', async () => {
    const [red] = renderRows() as [Row];
    await startEdit(red);
    layoutMode.value = 'edit';
    await expect.poll(isTyping).toBe(false);
    await mouse.click(red.input);
    expect(isTyping()).toBe(false);

    layoutMode.value = 'work';
    // A tabIndex of 0 shows that the enabled row has been rendered; a click before that would find
    // a disabled field.
    await expect.poll(() => red.input.tabIndex).toBe(0);
    await startEdit(red);
    isShown.value = false;
    await expect.poll(isTyping).toBe(false);
    // The open edit ends first, with its blur. Then each row reports that it is gone, also those
    // that never had the focus.
    expect(routed.mock.calls.slice(-4)).toEqual([
      ['blur', 'r'],
      ['gone', 'r'],
      ['gone', 'g'],
      ['gone', 'b'],
    ]);
  });
});
