/*
 * Checks completeHover against a real pointer: a tile swaps its content while the pointer rests on
 * it, and must still report one enter and one leave.
 */
import { useState } from 'react';
import { flushSync } from 'react-dom';
import { expect, onTestFinished, test } from 'vitest';
import { render } from '../../../testing/render';
import { createTestPointer } from '../../../testPointer';
import { completeHover } from './completeHover';

/**
 * The tile spans 20 to 80 on both axes, so 200,200 lies outside.
 */
const square = { width: 60, height: 60 };
let replaceContent = () => {};

function Tile({ report }: { report: (event: string) => void }) {
  const [isButton, setButton] = useState(true);
  // flushSync has the button out of the document before the next move begins.
  replaceContent = () => flushSync(() => setButton(false));
  return (
    <div
      style={{ ...square, position: 'fixed', left: 20, top: 20 }}
      onPointerEnter={() => report('enter')}
      onPointerLeave={() => report('leave')}
    >
      {isButton ? <button type="button" style={square} /> : <p style={square} />}
    </div>
  );
}

test('the pointer leaves an element also when its content was replaced under it', async () => {
  onTestFinished(completeHover());
  const reports: string[] = [];
  const mouse = createTestPointer();
  await mouse.moveTo(200, 200);
  await mouse.moveOnto(render(<Tile report={event => reports.push(event)} />));
  replaceContent();
  await mouse.moveTo(200, 200);
  // A further move outside must not add a second leave.
  await mouse.moveTo(210, 200);
  expect(reports).toEqual(['enter', 'leave']);
});
