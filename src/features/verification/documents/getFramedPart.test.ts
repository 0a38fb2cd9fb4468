/*
 * Checks which part of a photo is kept for card and page frames.
 */
import { getFramedPart } from './getFramedPart';

const card = { width: 350, height: 221 };
const square = { width: 350, height: 350 };
const page = { width: 350, height: 455 };

// The smaller ratio sets the scale: 3000 / 350 is about 8.57, so a card's 221 becomes 1894.
// Sideways it is 480 / 350, which gives 303.
test.each([
  ['an upright photo of a card', { width: 3000, height: 4000 }, square, card, { width: 3000, height: 1894 }],
  ['one taken sideways', { width: 640, height: 480 }, square, card, { width: 480, height: 303 }],
  ['a page', { width: 3000, height: 4000 }, page, page, { width: 3000, height: 3900 }],
])('of %s stays what the frame showed', (_name, photo, view, frame, part) => {
  expect(getFramedPart(photo, view, frame)).toEqual(part);
});
