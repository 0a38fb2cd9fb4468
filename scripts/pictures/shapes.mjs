/**
 * The blocks that all pictures are built of. Each lies on a broad ribbon, the curve of the brand's mark, and has a warm coin with it.
 * Light comes from the upper left; every thing has a deep edge below. Sizes are those of a picture of 180 by 180.
 */
export const tones = {
  light: {
    ribbon: ['#7A70F2', '#4A3FE0'],
    ribbonOpacity: [0.09, 0.17],
    line: '#BDB7F6',
    body: ['#6E64F1', '#4A3FE0'],
    edge: '#3529BD',
    mark: '#FFFFFF',
    soft: ['#A8A1F8', '#8D84F3'],
    softEdge: '#736AE6',
    paper: ['#FFFFFF', '#F3F1FF'],
    paperEdge: '#CFCAF8',
    print: '#D8D4FA',
    ink: ['#6E64F1', '#4A3FE0'],
    slate: ['#4A5168', '#2B3042'],
    slateEdge: '#1B1F2D',
    coin: ['#FFD27D', '#FFAE45'],
    coinEdge: '#EE8F2C',
    coinMark: '#FFE7B8',
    good: ['#2FB88A', '#0E9468'],
    goodEdge: '#08744F',
    bad: ['#F2708A', '#DB3F5E'],
    badEdge: '#B42545',
    warm: ['#FFC765', '#F7A233'],
    warmEdge: '#DE8420',
    warmMark: '#5A3405',
    way: ['#8C83FA', '#5F54EC', '#3D32CF'],
    side: ['#DEDBFD', '#CBC6FB', '#B5AEF7'],
    brand: '#4A3FE0',
    logoText: '#12151D',
    logoLine: '#C9CEDA',
    logoCoin: '#FFA93D',
  },
  dark: {
    ribbon: ['#7A6FFF', '#6A5CFF'],
    ribbonOpacity: [0.34, 0.18],
    line: '#4D46A0',
    body: ['#A199FF', '#7A70F2'],
    edge: '#5349C9',
    mark: '#16142E',
    soft: ['#756CDB', '#5A52B8'],
    softEdge: '#423B96',
    paper: ['#E4E2FA', '#BDB8EC'],
    paperEdge: '#7F78C8',
    print: '#A29CDD',
    ink: ['#6E64F1', '#4A3FE0'],
    slate: ['#4A5168', '#2B3042'],
    slateEdge: '#1B1F2D',
    coin: ['#FFCF78', '#FBA93F'],
    coinEdge: '#C97820',
    coinMark: '#FFE7B8',
    good: ['#54D6A6', '#2FB88A'],
    goodEdge: '#1C8763',
    bad: ['#FF8DA1', '#EF5F7B'],
    badEdge: '#B93B57',
    warm: ['#FFCF78', '#F9AE48'],
    warmEdge: '#C97820',
    warmMark: '#3B2203',
    way: ['#B6AFFF', '#7D73F5', '#4F45C9'],
    side: ['#4B4499', '#3A3480', '#2B2664'],
    brand: '#9188FF',
    logoText: '#F3F4F8',
    logoLine: '#3C4253',
    logoCoin: '#FFB54F',
  },
};

/** For pictures that serve both themes. */
tones.one = { ...tones.light, ribbon: ['#8D84F3', '#7A70F2'], ribbonOpacity: [0.2, 0.3] };
/** On a ground of the brand's colour. */
tones.onBrand = {
  ...tones.light,
  ribbon: ['#FFFFFF', '#FFFFFF'],
  ribbonOpacity: [0.2, 0.1],
  body: ['#FFFFFF', '#E2DFFF'],
  edge: '#B4ACF8',
  mark: '#4A3FE0',
};

const gradient = (id, [from, to], [fromOpacity, toOpacity] = [1, 1]) =>
  `<linearGradient id="${id}" x1="0" y1="0" x2="1" y2="1"><stop offset="0" stop-color="${from}" stop-opacity="${fromOpacity}"/><stop offset="1" stop-color="${to}" stop-opacity="${toOpacity}"/></linearGradient>`;

export const definitions = (tone) =>
  `<defs>${Object.entries(tone)
    .filter(([name, value]) => Array.isArray(value) && !name.endsWith('Opacity'))
    .map(([name, value]) => gradient(name, value, tone[`${name}Opacity`]))
    .join('')}</defs>`;

const attributes = (values) =>
  Object.entries(values)
    .filter(([, value]) => value !== undefined)
    .map(([name, value]) => ` ${name}="${value}"`)
    .join('');

export const group = (transform, ...children) => `<g transform="${transform}">${children.join('')}</g>`;
export const turn = (degrees, x, y, ...children) => group(`rotate(${degrees} ${x} ${y})`, ...children);

/** A line with round ends. */
export const stroke = (d, color, width, extra = {}) =>
  `<path${attributes({ d, fill: 'none', stroke: color, 'stroke-width': width, 'stroke-linecap': 'round', 'stroke-linejoin': 'round', ...extra })}/>`;
export const shape = (d, fill, extra = {}) => `<path${attributes({ d, fill, ...extra })}/>`;
export const dot = (x, y, r, fill, extra = {}) => `<circle${attributes({ cx: x, cy: y, r, fill, ...extra })}/>`;
export const box = (x, y, width, height, rx, fill, extra = {}) => `<rect${attributes({ x, y, width, height, rx, fill, ...extra })}/>`;

/** The colours of one kind of thing: its face and the edge below. */
export const face = (name) => `url(#${name})`;

/** White things show on white. */
export const outlined = (tone, kind = 'paper') => (kind === 'paper' ? { stroke: tone.paperEdge, 'stroke-width': 1.5 } : {});

/** What all pictures lie on. */
export const ribbon = (d = 'M36 128C104 128 76 52 144 52', width = 56) => stroke(d, face('ribbon'), width);

/** A disc with its edge. */
export const disc = (tone, x, y, r, kind = 'body', depth = r / 8) =>
  dot(x, y + depth, r, tone[`${kind}Edge`] ?? tone.edge, outlined(tone, kind)) +
  box(x - r, y, 2 * r, depth, 0, tone[`${kind}Edge`] ?? tone.edge) +
  dot(x, y, r, face(kind), outlined(tone, kind));

export const coin = (tone, x, y, r = 13) =>
  disc(tone, x, y, r, 'coin', r / 5) + dot(x, y, r * 0.66, 'none', { stroke: tone.coinMark, 'stroke-width': r * 0.13, opacity: 0.9 });

/** A plate with round corners and its edge. */
export const plate = (tone, x, y, width, height, r, kind = 'paper', depth = 6) =>
  box(x, y, width, height + depth, r, tone[`${kind}Edge`] ?? tone.edge, outlined(tone, kind)) + box(x, y, width, height, r, face(kind));

export const print = (tone, x, y, width, height = 6, color = tone.print) => box(x, y, width, height, height / 2, color);

export const check = (x, y, size, color, width = size / 4.6) =>
  stroke(`M${x - size * 0.42} ${y + size * 0.02}L${x - size * 0.12} ${y + size * 0.32}L${x + size * 0.44} ${y - size * 0.3}`, color, width);
export const cross = (x, y, size, color, width = size / 4) =>
  stroke(
    `M${x - size / 2} ${y - size / 2}L${x + size / 2} ${y + size / 2}M${x + size / 2} ${y - size / 2}L${x - size / 2} ${y + size / 2}`,
    color,
    width,
  );
export const exclamation = (x, y, size, color) =>
  stroke(`M${x} ${y - size / 2}V${y + size * 0.1}`, color, size / 5) + dot(x, y + size * 0.45, size / 8.5, color);
