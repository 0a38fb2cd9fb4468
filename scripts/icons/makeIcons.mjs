/** Writes the icons' drawings and the icon font from the openly licensed set and a few drawings of our own. Run it from the project's root. */
import { execFileSync } from 'node:child_process';
import { copyFileSync, readFileSync, writeFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import svg2ttf from 'svg2ttf';
import svgpath from 'svgpath';
import { markCoin, markLine, markWidth } from '../pictures/brand.mjs';
import { iconNames } from './iconNames.mjs';
import { pieIconNames } from './pieIconNames.mjs';

const paper = createRequire(import.meta.url)('paper/dist/paper-core.js');
paper.setup(new paper.Size(256, 256));

const set = 'node_modules/@phosphor-icons/core';

function readDrawing(name) {
  const weight = name.match(/-(bold|light|thin|fill)$/)?.[1] ?? 'regular';
  const svg = readFileSync(`${set}/assets/${weight}/${name}.svg`, 'utf8');
  return [...svg.matchAll(/<path d="([^"]+)"/g)].map((match) => match[1]).join('');
}

const circle = (x, y, radius) => new paper.Path.Circle([x, y], radius);
const bar = (x, y, width, height) =>
  new paper.Path.Rectangle({ point: [x - width / 2, y - height / 2], size: [width, height], radius: Math.min(width, height) / 2 });
const outline = (path) => new paper.CompoundPath(path);
const line = (points, width) =>
  points.slice(1).reduce((shape, to, index) => {
    const from = new paper.Point(points[index]);
    const way = new paper.Point(to).subtract(from);
    const piece = bar(from.x + way.x / 2, from.y + way.y / 2, way.length + width, width);
    piece.rotate(way.angle);
    return shape ? shape.unite(piece) : piece;
  }, null);

/** What a round pen leaves along a line. */
function drawAlong(path, width) {
  const way = new paper.Path(path);
  const steps = 18;
  const points = Array.from({ length: steps + 1 }, (_, step) => way.getPointAt((way.length * step) / steps));
  return line(points, width);
}

/** A sign in the upper right corner, with room cut out around it. */
const withSign = (name, sign, room) => outline(readDrawing(name)).subtract(room).unite(sign).pathData;
const plus = bar(204, 60, 64, 16).unite(bar(204, 60, 16, 64));
const check = line([[174, 62], [194, 82], [232, 40]], 16); // prettier-ignore
const halfSun = circle(128, 180, 66).subtract(new paper.Path.Rectangle([0, 172], [256, 100]));
const sunAt = (...arrow) => halfSun.unite(bar(128, 204, 224, 22)).unite(line(arrow, 22)).pathData;

const own = {
  'brand-mark': drawAlong(markLine, markWidth).unite(circle(...markCoin)).pathData,
  'bell-plus': withSign('bell', plus, circle(204, 60, 48)),
  'bell-dot': withSign('bell', circle(192, 56, 28), circle(192, 56, 44)),
  'clock-plus': withSign('clock', plus, circle(204, 60, 48)),
  'clock-moon': withSign('clock', outline(svgpath(readDrawing('moon-fill')).scale(0.42).translate(142, 6).toString()), circle(196, 60, 52)),
  'house-plus': withSign('house', plus, circle(204, 60, 48)),
  'house-check': withSign('house', check, circle(204, 60, 48)),
  'note-dot': withSign('note', circle(204, 52, 28), circle(204, 52, 44)),
  'letter-i': circle(128, 64, 18).unite(bar(128, 148, 26, 104)).pathData,
  'sidebar-right': svgpath(readDrawing('sidebar-simple')).scale(-1, 1).translate(256, 0).toString(),
  'sidebar-right-fill': svgpath(readDrawing('sidebar-simple-fill')).scale(-1, 1).translate(256, 0).toString(),
  'sun-up': sunAt([92, 78], [128, 42], [164, 78]),
  'sun-down': sunAt([92, 42], [128, 78], [164, 42]),
  sankey: 'M24,48C120,48,136,104,232,104v56C136,160,120,112,24,112ZM24,144C104,144,152,184,232,184v24C152,208,104,192,24,192Z',
};

const paths = {};
const icons = {};
for (const [name, description] of Object.entries(iconNames)) {
  const [, drawing, inset = '0', color] = description.match(/^([^/@]+)(?:\/(-?\d+))?(?:@(\w+))?$/);
  // The set's own precision: a tenth of a unit is a hundredth of a point on the screen.
  paths[drawing] ??= svgpath(own[drawing] ?? readDrawing(drawing))
    .round(1)
    .toString();
  icons[name] = color ? [drawing, Number(inset), color] : inset === '0' ? [drawing] : [drawing, Number(inset)];
}

/** Those of the form to log in with, which doesn't wait for the others, and of whatever may lie over it. */
const firstNames = [
  'back',
  'clear-size-default-strength-strong',
  'close-size-medium',
  'direction-direction-back-thickness-default',
  'ic_close',
  'tick',
];

function writeDrawings(file, names) {
  const own = Object.fromEntries(names.map((name) => [name, icons[name]]));
  const drawings = new Set(Object.values(own).map(([drawing]) => drawing));
  const ownPaths = Object.fromEntries(Object.entries(paths).filter(([drawing]) => drawings.has(drawing)));
  writeFileSync(
    file,
    `// Written by scripts/icons/makeIcons.mjs. Most outlines are of Phosphor Icons: assets/icons/LICENSE.txt
import type { ColorName } from './palettes';

/** Outlines in a square of 256 units. */
export const iconPaths: Readonly<Record<string, string>> = ${JSON.stringify(ownPaths)};

/** By the icon's name: its outline, how much is cut off on each side, and the colour that it has when it is given none. */
export const icons: Readonly<Record<string, readonly [path: string, inset?: number, color?: ColorName]>> = ${JSON.stringify(own)};
`,
  );
}
writeDrawings('src/core/ui/iconDrawings.ts', Object.keys(icons));
writeDrawings('src/core/ui/firstIconDrawings.ts', firstNames);
const pieIconPaths = Object.entries(pieIconNames).map(([name, drawing]) => [name, svgpath(readDrawing(drawing)).round(1).toString()]);
writeFileSync(
  'src/features/pies/icons/pieIconPaths.ts',
  `// Written by scripts/icons/makeIcons.mjs. The outlines are of Phosphor Icons: assets/icons/LICENSE.txt

/** What stands for a pie's picture without one, by its name on the image host, in a square of 256 units. */
export const pieIconPaths: Readonly<Record<string, string>> = ${JSON.stringify(Object.fromEntries(pieIconPaths))};
`,
);
copyFileSync(`${set}/LICENSE`, 'assets/icons/LICENSE.txt');

const firstCode = 0xe900;
const glyphs = Object.entries(icons).map(([name, [drawing, inset = 0]], index) => ({
  name,
  code: firstCode + index,
  // Letters stand on a base line and grow upwards.
  path: svgpath(paths[drawing])
    .translate(-inset, -inset)
    .scale(1024 / (256 - 2 * inset), -1024 / (256 - 2 * inset))
    .translate(0, 960)
    .round(0),
}));
const svgFont = `<svg xmlns="http://www.w3.org/2000/svg"><defs><font id="icomoon" horiz-adv-x="1024">
<font-face font-family="icomoon" units-per-em="1024" ascent="960" descent="-64"/><missing-glyph horiz-adv-x="1024"/>
${glyphs.map(({ name, code, path }) => `<glyph glyph-name="${name}" unicode="&#x${code.toString(16)};" d="${path}"/>`).join('\n')}
</font></defs></svg>`;
writeFileSync('assets/icons/icomoon.ttf', svg2ttf(svgFont, { ts: 0 }).buffer);
writeFileSync(
  'assets/icons/selection.json',
  JSON.stringify({ metadata: { name: 'icomoon' }, icons: glyphs.map(({ name, code }) => ({ properties: { name, code } })) }),
);
execFileSync('node_modules/.bin/oxfmt', [
  'src/core/ui/iconDrawings.ts',
  'src/core/ui/firstIconDrawings.ts',
  'src/features/pies/icons/pieIconPaths.ts',
  'assets/icons/selection.json',
]);
