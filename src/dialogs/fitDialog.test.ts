/*
 * Checks that `fitDialog` keeps a design at full size where there is room, shrinks it in
 * proportion where there isn't, and cuts it to the window once the smallest scale is reached.
 */
import { expect, it } from 'vitest';
import { fitDialog } from './fitDialog';

const feedback = { width: 800, height: 513, margins: { width: 80, height: 32 } };
const bookRequest = { width: 800, height: 900, margins: { width: 80, height: 24 } };

it.each([
  [feedback, [1280, 800], [800, 513]],
  [feedback, [1024, 600], [800, 513]],
  [feedback, [768, 1024], [688, 441]],
  [feedback, [800, 360], [512, 328]],
  [feedback, [768, 352], [499, 320]],
  [bookRequest, [1920, 1080], [800, 900]],
  [bookRequest, [1280, 800], [690, 776]],
  [bookRequest, [768, 1024], [688, 774]],
  [bookRequest, [800, 360], [400, 336]],
])('a dialog of %o fits a window of %o', (design, [width = 0, height = 0], expected) => {
  const fit = fitDialog(design, { width, height });
  expect([fit.width, fit.height]).toEqual(expected);
});

it('lengths shrink with the dialog, letters only as far as they can be read', () => {
  // The height would need 336 / 900 = 0.37, so the scale stops at 0.5. 25 becomes 12.5 and rounds
  // to 13; 16 would become 8 but is held at 12, and 10 stays 10 since text never grows.
  const { size, text } = fitDialog(bookRequest, { width: 800, height: 360 });
  expect([size(30), size(25), text(28), text(16), text(10)]).toEqual([15, 13, 14, 12, 10]);
});
