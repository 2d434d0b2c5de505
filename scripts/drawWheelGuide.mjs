/*
 * Chromium serves here only as a canvas: `drawGuide` runs in an empty page, paints ring, square
 * and marks from back to front, and returns a data URL, whose part after the comma is written as
 * bytes. The function travels as source text, so it can use nothing of this module and keeps its
 * measures inside. The output path is relative, so the script has to start in the project's root.
 */
import { writeFileSync } from 'node:fs';
import { chromium } from 'playwright';
import { loadSource } from './loadSource.mjs';

/** Draws the picture of the wheel's guide: node scripts/drawWheelGuide.mjs */
const { findChromium } = await loadSource('src/desktop/chromium/findChromium.ts');
const browser = await chromium.launch({ executablePath: findChromium() });
const page = await browser.newPage();
const picture = await page.evaluate(drawGuide);
await browser.close();
writeFileSync('src/assets/guides/wheel.webp', Buffer.from(picture.split(',')[1], 'base64'));

/** Runs in the page. */
function drawGuide() {
  const canvas = document.createElement('canvas');
  canvas.width = 624;
  canvas.height = 680;
  const context = canvas.getContext('2d');
  const center = { x: 312, y: 340 };
  const ring = { radius: 212, width: 52 };
  const side = 232;
  /** Red stands at the upper left, yellow on top. */
  const redAngle = (210 * Math.PI) / 180;
  const hue = 22;
  const angle = redAngle + (hue * Math.PI) / 180;
  const at = (radius, direction) => ({
    x: center.x + radius * Math.cos(direction),
    y: center.y + radius * Math.sin(direction),
  });

  const hues = context.createConicGradient(redAngle, center.x, center.y);
  // The first stop and the last are both red, at 0 and 360 degrees, so the ring closes without a
  // seam.
  for (let step = 0; step <= 36; step++) hues.addColorStop(step / 36, `hsl(${step * 10} 100% 50%)`);
  context.lineWidth = ring.width;
  context.strokeStyle = hues;
  context.beginPath();
  context.arc(center.x, center.y, ring.radius, 0, 2 * Math.PI);
  context.stroke();

  const corner = { x: center.x - side / 2, y: center.y - side / 2 };
  context.save();
  context.beginPath();
  context.roundRect(corner.x, corner.y, side, side, 8);
  context.clip();
  const saturation = context.createLinearGradient(corner.x, 0, corner.x + side, 0);
  saturation.addColorStop(0, '#fff');
  saturation.addColorStop(1, `hsl(${hue} 100% 50%)`);
  const value = context.createLinearGradient(0, corner.y, 0, corner.y + side);
  value.addColorStop(0, 'rgb(0 0 0 / 0)');
  value.addColorStop(1, '#000');
  // White to hue goes first, being opaque; in the other order it would cover the darkening towards
  // the bottom.
  for (const fill of [saturation, value]) {
    context.fillStyle = fill;
    context.fillRect(corner.x, corner.y, side, side);
  }
  context.restore();

  context.strokeStyle = '#fff';
  context.lineCap = 'round';
  context.lineJoin = 'round';
  // Set only after ring and square, so that the shadow falls from the marks alone.
  context.shadowColor = 'rgb(0 0 0 / 45%)';
  context.shadowBlur = 10;

  // The indicator lies across the ring.
  context.save();
  // From here x points outwards: the handle, 72 long, lies across the ring of 52 and stands out by
  // 10 at each end.
  context.translate(at(ring.radius, angle).x, at(ring.radius, angle).y);
  context.rotate(angle);
  context.lineWidth = 7;
  context.fillStyle = `hsl(${hue} 100% 50%)`;
  context.beginPath();
  context.roundRect(-36, -19, 72, 38, 14);
  context.fill();
  context.stroke();
  context.restore();

  // Arrows tell that it moves both ways.
  context.lineWidth = 8;
  for (const way of [-1, 1]) {
    const radius = ring.radius + 58;
    const tip = angle + way * 0.62;
    context.beginPath();
    // The last argument reverses the arc for -1; without it, that arc would go the long way round
    // the ring.
    context.arc(center.x, center.y, radius, angle + way * 0.16, tip, way < 0);
    context.stroke();
    context.beginPath();
    // The barbs lie 0.075 radians behind the tip, about 20 pixels at the radius of 270.
    for (const [inwards, back] of [
      [-18, 0.075],
      [0, 0],
      [18, 0.075],
    ]) {
      const point = at(radius + inwards, tip - way * back);
      context.lineTo(point.x, point.y);
    }
    context.stroke();
  }

  // The colour inside.
  context.lineWidth = 7;
  context.fillStyle = 'hsl(22 78% 62%)';
  context.beginPath();
  context.arc(center.x + 44, center.y - 56, 17, 0, 2 * Math.PI);
  context.fill();
  context.stroke();
  return canvas.toDataURL('image/webp', 0.9);
}
