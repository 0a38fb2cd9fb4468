import { wordmark } from './brand.mjs';
import { box, dot, group, shape, stroke } from './shapes.mjs';

/** The brand's name along the height of 20 that it has on a card. */
const word = (ink, mark = ink, coin = ink) => [142, 20, () => group('scale(0.6)', wordmark(ink, mark, coin)), 'one'];

/** Stands for the card network's mark: a coin in two halves. */
const network = (x, y, height, ink, opacity = 0.6) =>
  group(
    `translate(${x} ${y}) scale(${height / 25})`,
    shape('M0 0a12.5 12.5 0 0 0 0 25z', ink, { opacity }),
    shape('M4 0a12.5 12.5 0 0 1 0 25z', ink),
  );
const networkOnCard = (ink) => [83, 53, () => network(66.5, 28, 25, ink), 'one'];

/** Crystals in fine lines, each arm with branches at 60 degrees. */
const crystals = [
  [262, 92, 172, 9, 0],
  [40, 214, 74, 6.5, 15],
  [122, 26, 40, 5, 7],
].map(([x, y, size, gap, turn]) => {
  const arm = [`M0 0H${size}`];
  for (let at = gap * 1.5, count = 0; at < size - 2; at += gap, count++) {
    const length = Math.min(at * 0.56, (size - at) * 0.8) * (count % 3 === 2 ? 1 : 0.62);
    const [tip, rise] = [(at + length / 2).toFixed(1), (length * 0.866).toFixed(1)];
    arm.push(`M${tip} ${-rise}L${at.toFixed(1)} 0L${tip} ${rise}`);
  }
  const arms = [30, 90, 150, 210, 270, 330].map((angle) => group(`rotate(${angle + turn})`, stroke(arm.join(''), '#CFEBFF', 1.4)));
  return group(`translate(${x} ${y})`, ...arms);
});
const ice =
  '<radialGradient id="ice" r="0.75"><stop offset="0" stop-color="#9FD4FF" stop-opacity="0.1"/><stop offset="1" stop-color="#9FD4FF" stop-opacity="0.62"/></radialGradient>';

const gold =
  '<linearGradient id="gold" x2="1" y2="1"><stop offset="0" stop-color="#F6DFA8"/><stop offset="1" stop-color="#D9AE5F"/></linearGradient>';

/** Waves that leave a card. */
const waves = (x, y, color, width) =>
  [9, 17, 25].map((r) => stroke(`M${x + r * 0.7} ${y - r * 0.7}A${r} ${r} 0 0 1 ${x + r * 0.7} ${y + r * 0.7}`, color, width)).join('');
/** A phone's wallet, without anybody's name. */
const wallet = (x, y, scale, color) =>
  group(
    `translate(${x} ${y}) scale(${scale})`,
    box(1, 4, 30, 22, 5, 'none', { stroke: color, 'stroke-width': 2.2 }),
    stroke('M5 4L22 0.500M31 11H23a4 4 0 0 0 0 8H31', color, 2.2),
    dot(23.5, 15, 1.4, color),
  );

export const cards = {
  'card-chip': [
    53,
    38,
    () =>
      gold +
      box(0, 0, 53, 38, 8, 'url(#gold)') +
      stroke('M0 13H17M0 25H17M53 13H36M53 25H36M17 0V38M36 0V38M17 19H36', '#6B4A16', 1, { opacity: 0.45, 'stroke-linecap': 'butt' }),
    'one',
  ],
  'cards-frozen-card-bg': [363.125, 241.71875, () => ice + box(0, 0, 363.125, 241.71875, 0, 'url(#ice)') + crystals.join(''), 'one'],
  'logo-black': word('#12151D', '#4A3FE0', '#FFA93D'),
  'logo-black-flat': word('#12151D'),
  'logo-white': word('#FFFFFF', '#9188FF', '#FFA93D'),
  'logo-white-flat': word('#FFFFFF'),
  'mastercard-logo': networkOnCard('#FFFFFF'),
  'mastercard-logo2': networkOnCard('#12151D'),
  'mastercard-logo-text': [120.00000762939453, 21.037841796875, (t) => network(58, 0, 21, t.logoText, 0.55)],
  contactless: [93, 55, (t) => wallet(10, 14, 1, t.logoText) + waves(48, 28, t.brand, 3.4)],
  'google-pay': [
    71.9130859375,
    28.215087890625,
    (t) => box(0.75, 0.75, 70.4, 26.7, 13.3, 'none', { stroke: t.logoLine, 'stroke-width': 1.5 }) + wallet(24, 5, 0.66, t.logoText),
  ],
  'apple-pay': [86, 55, (t) => box(1, 1, 84, 53, 8, 'none', { stroke: t.logoLine, 'stroke-width': 2 }) + wallet(22, 11, 1.25, t.logoText)],
};
