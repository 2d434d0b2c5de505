/*
 * Renders a child that throws, then checks that the fallback text appears and that its Close
 * button sends one `WindowClose`.
 */
import { expect, it } from 'vitest';
import { page } from 'vitest/browser';
import { testTransport } from '../../../bridge/testTransport';
import { render } from '../../testing/render';
import { FaultScreen } from './FaultScreen';

function Broken(): never {
  throw new Error('no list');
}

it('leaves a window that can be closed, whatever cannot be drawn', async () => {
  render(
    <FaultScreen>
      <Broken />
    </FaultScreen>,
  );
  await expect
    .element(page.getByRole('alert'))
    .toHaveTextContent('This window could not be drawn.');
  // `last()` settles on one button should several bear the name Close.
  await page.getByRole('button', { name: 'Close' }).last().click();
  expect(testTransport.sentOn('WindowClose')).toHaveLength(1);
});
