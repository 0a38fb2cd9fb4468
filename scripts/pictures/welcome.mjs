import { dot, group, stroke, turn } from './shapes.mjs';

/**
 * The scenes that greet a newcomer: each is drawn with the line of the brand's mark. Its coin isn't in the pictures, since it moves
 * from one to the next: src/features/sign-up/welcome/scenes.ts says where each leaves room for it.
 */
const way = 'url(#w)';
const side = 'url(#s)';
const line = (d, color = way, width = 64) => stroke(d, color, width);

/** Between two angles, clockwise from the top. */
function arc(radius, from, to, color) {
  const point = (degrees) => {
    const angle = (degrees * Math.PI) / 180;
    return `${radius * Math.sin(angle)} ${-radius * Math.cos(angle)}`;
  };
  return line(`M${point(from)}A${radius} ${radius} 0 ${to - from > 180 ? 1 : 0} 1 ${point(to)}`, color);
}

function planet() {
  const ring = (sweep) => turn(-24, 0, 0, line(`M-232 0A232 66 0 0 ${sweep} 232 0`, side, 44));
  return ring(1) + dot(0, 0, 128, way) + ring(0);
}

const bars = () => line('M-48 128V66') + line('M48 128V-16') + line('M144 128V-120');

const pie = () => arc(130, 24, 166, way) + arc(130, 202, 256, side) + arc(130, 292, 348, way);

function people() {
  const shoulders = (x, y, scale, color) => group(`translate(${x} ${y}) scale(${scale})`, line('M-62 84A62 62 0 0 1 62 84', color));
  const other = (x) => dot(x, -30, 37, side) + shoulders(x, 34, 0.8, side);
  return other(-164) + other(164) + shoulders(0, 36, 1.25, way);
}

const upAndDown = () => line('M-228 100C-160 100 -150 -50 -80 -50S20 110 110 110S180 20 228 20');

const shield = () =>
  line('M0 -140C40 -112 84 -102 124 -102V4C124 78 66 124 0 150C-66 124 -124 78 -124 4V-102C-84 -102 -40 -112 0 -140Z', way, 56);

/** For the whole drawing, so that straight lines have it too. */
const gradient = (id, colors) =>
  `<linearGradient id="${id}" gradientUnits="userSpaceOnUse" x1="200" y1="-150" x2="-150" y2="170">${colors
    .map((color, index) => `<stop offset="${index / 2}" stop-color="${color}"/>`)
    .join('')}</linearGradient>`;

const scene = (width, height, y, scale, draw) => [
  width,
  height,
  (tone) => gradient('w', tone.way) + gradient('s', tone.side) + group(`translate(${width / 2} ${y}) scale(${scale})`, draw()),
  'two',
];

const scenes = { planet, 'fractional-shares': bars, pies: pie, community: people, 'long-and-short': upAndDown, trusted: shield };

/** On a phone the text lies over the upper part, and the sides are cut off. */
export const welcomeScenes = Object.fromEntries(
  Object.entries(scenes).flatMap(([name, draw]) => [
    [`welcome-${name}`, scene(790, 844, 500, 1, draw)],
    [`welcome-${name}-slim`, scene(651, 547, 273.5, 1.22, draw)],
  ]),
);
