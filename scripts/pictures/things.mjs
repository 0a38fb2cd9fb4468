/** What pictures show, each around the point 0, 0 and about 90 wide. `t` are the tones of the theme. */
import { box, check, cross, disc, dot, exclamation, face, group, outlined, plate, print, shape, stroke, turn } from './shapes.mjs';

export const at = (x, y, scale, ...children) => group(`translate(${x} ${y}) scale(${scale})`, ...children);

export const arrow = (degrees, length, color, width) =>
  turn(
    degrees,
    0,
    0,
    stroke(
      `M0 ${length / 2}V${-length / 2}M${-length * 0.36} ${-length * 0.14}L0 ${-length / 2}L${length * 0.36} ${-length * 0.14}`,
      color,
      width,
    ),
  );

export const checkDisc = (t, kind = 'body') => disc(t, 0, -2, 42, kind) + check(0, -2, 40, t.mark);
export const crossDisc = (t, kind = 'bad') => disc(t, 0, -2, 42, kind) + cross(0, -2, 28, t.mark, 9);

const triangle = 'M-12.1 -38a14 14 0 0 1 24.2 0L47 22a14 14 0 0 1 -12.1 21H-34.9a14 14 0 0 1 -12.1 -21z';
export const warningSign = (t, kind = 'body') =>
  shape(triangle, t[`${kind}Edge`] ?? t.edge, { transform: 'translate(0 6)' }) +
  shape(triangle, face(kind)) +
  exclamation(0, 4, 40, kind === 'warm' ? t.warmMark : t.mark);

export const sheet = (t) =>
  turn(-9, 0, 0, plate(t, -42, -46, 66, 88, 12, 'soft')) +
  turn(
    4,
    0,
    0,
    plate(t, -32, -44, 70, 90, 12),
    print(t, -20, -28, 28, 6, face('ink')),
    print(t, -20, -12, 46),
    print(t, -20, 2, 46),
    print(t, -20, 16, 30),
  );

export const phone = (t, screen = '') =>
  plate(t, -28, -48, 56, 92, 14, 'body') + box(-22, -42, 44, 80, 9, face('paper')) + box(-7, -38, 14, 3.5, 1.75, t.print) + screen;

export const envelope = (t) => plate(t, -46, -30, 92, 64, 13) + stroke('M-35 -18L-5 5a8 8 0 0 0 10 0L35 -18', face('ink'), 7);

export const openEnvelope = (t, letter = '') =>
  shape('M-46 -8L-6 -40a9 9 0 0 1 12 0L46 -8V8H-46z', t.edge) +
  plate(t, -34, -44, 68, 70, 9) +
  letter +
  shape('M-46 -6L0 26L46 -6V34a12 12 0 0 1 -12 12H-34a12 12 0 0 1 -12 -12z', t.edge, { transform: 'translate(0 5)' }) +
  shape('M-46 -6L0 26L46 -6V34a12 12 0 0 1 -12 12H-34a12 12 0 0 1 -12 -12z', face('body'));

export const camera = (t) =>
  box(-17, -38, 34, 24, 8, t.edge) +
  plate(t, -46, -28, 92, 64, 16, 'body') +
  disc(t, 0, 2, 23, 'paper', 0) +
  dot(0, 2, 14, face('ink')) +
  dot(-4, -2, 4, '#FFFFFF', { opacity: 0.75 }) +
  dot(33, -15, 4, face('coin'));

/** Head and shoulders within a circle of that radius. */
export const portrait = (t, x, y, r, ground = face('soft'), figure = t.mark) =>
  dot(x, y, r, ground) +
  dot(x, y - r * 0.2, r * 0.34, figure) +
  shape(
    `M${x - r * 0.62} ${y + r * 0.62}a${r * 0.64} ${r * 0.56} 0 0 1 ${r * 1.24} 0a${r * 0.88} ${r * 0.88} 0 0 1 ${-r * 1.24} 0z`,
    figure,
  );

export const person = (t, kind = 'body') =>
  shape('M-40 42a40 34 0 0 1 80 0a8 8 0 0 1 -8 8H-32a8 8 0 0 1 -8 -8z', t[`${kind}Edge`] ?? t.edge, { transform: 'translate(0 -4)' }) +
  shape('M-40 36a40 34 0 0 1 80 0a8 8 0 0 1 -8 8H-32a8 8 0 0 1 -8 -8z', face(kind)) +
  disc(t, 0, -24, 21, kind, 5);

export const identityCard = (t) =>
  plate(t, -48, -32, 96, 64, 13) +
  portrait(t, -23, -2, 16, face('ink'), '#FFFFFF') +
  print(t, 2, -16, 34, 6, face('soft')) +
  print(t, 2, -3, 34) +
  print(t, 2, 10, 22);

export const passport = (t) =>
  plate(t, -33, -46, 66, 90, 12, 'body') +
  dot(0, -10, 18, 'none', { stroke: t.mark, 'stroke-width': 4.5 }) +
  stroke('M-18 -10H18M0 -28C-11 -20 -11 0 0 8C11 0 11 -20 0 -28', t.mark, 4) +
  print(t, -15, 22, 30, 6, t.mark);

export const drivingLicence = (t) =>
  plate(t, -48, -32, 96, 64, 13, 'soft') +
  box(-38, -20, 28, 36, 7, t.mark) +
  dot(-24, -7, 6.5, face('body')) +
  shape('M-35 12a11 11 0 0 1 22 0a4 4 0 0 1 -3 4H-32a4 4 0 0 1 -3 -4z', face('body')) +
  print(t, 2, -18, 34, 6, t.mark) +
  stroke('M4 12V6a4 4 0 0 1 4 -4H28a4 4 0 0 1 4 4V12M2 12H34', t.mark, 5) +
  dot(10, 14, 4, t.mark) +
  dot(27, 14, 4, t.mark);

const pin = 'M0 44C-12 28 -34 8 -34 -14a34 34 0 0 1 68 0C34 8 12 28 0 44z';
export const locationPin = (t) =>
  `<ellipse cx="0" cy="46" rx="22" ry="6" fill="${t.edge}" opacity=".25"/>` +
  shape(pin, t.edge, { transform: 'translate(0 4)' }) +
  shape(pin, face('body')) +
  dot(0, -14, 14, t.mark);

const cloudPath = 'M-28 20a21 21 0 0 1 -3 -41.8a30 30 0 0 1 56 -5a23.5 23.5 0 0 1 3 46.8z';
export const rainCloud = (t) =>
  stroke('M-22 38L-26 48M0 38L-4 48M22 38L18 48', face('soft'), 7) +
  shape(cloudPath, t.paperEdge, { transform: 'translate(0 5)' }) +
  shape(cloudPath, face('paper'), outlined(t));

const shieldPath = 'M0 -46C14 -36 28 -33 38 -33V-4C38 22 18 38 0 46C-18 38 -38 22 -38 -4V-33C-28 -33 -14 -36 0 -46z';
export const shield = (t, sign = check(0, -1, 34, t.mark), kind = 'body') =>
  shape(shieldPath, t[`${kind}Edge`] ?? t.edge, { transform: 'translate(0 5)' }) + shape(shieldPath, face(kind)) + sign;

export const padlock = (t, kind = 'body') =>
  stroke('M-20 -10V-22a20 20 0 0 1 40 0V-10', face('soft'), 10) +
  plate(t, -36, -12, 72, 54, 15, kind) +
  dot(0, 11, 7, t.mark) +
  stroke('M0 12V25', t.mark, 6);

export const magnifier = (t) =>
  stroke('M22 22L42 42', t.edge, 15) +
  stroke('M22 20L42 39', face('body'), 13) +
  dot(-8, -6, 34, t.edge) +
  dot(-8, -10, 34, face('body')) +
  dot(-8, -10, 23, face('paper')) +
  stroke('M-22 -14a15 15 0 0 1 9 -9', t.print, 5);

export const calendar = (t, sign = '') =>
  plate(t, -42, -38, 84, 78, 14) +
  shape('M-42 -18V-24a14 14 0 0 1 14 -14H28a14 14 0 0 1 14 14V-18z', face('ink')) +
  stroke('M-22 -46V-34M22 -46V-34', t.edge, 7) +
  (sign ||
    [-24, -8, 8, 24].map((x) => [-4, 10, 24].map((y) => box(x - 5, y - 4, 10, 8, 3, t.print)).join('')).join('') +
      box(3, 6, 10, 8, 3, face('coin')));

/** A clock whose hand has gone a part of its way. */
export const waiting = (t) =>
  disc(t, 0, -2, 42, 'paper', 6) +
  dot(0, -2, 32, 'none', { stroke: t.print, 'stroke-width': 9 }) +
  stroke('M0 -34a32 32 0 0 1 30 43', face('ink'), 9) +
  stroke('M0 -16V-2L9 5', face('ink'), 6);

export const browserWindow = (t, content = '') =>
  plate(t, -50, -36, 100, 74, 13) +
  shape('M-50 -18V-23a13 13 0 0 1 13 -13H37a13 13 0 0 1 13 13V-18z', face('ink')) +
  dot(-38, -27, 3, t.mark) +
  dot(-28, -27, 3, t.mark) +
  dot(-18, -27, 3, t.mark) +
  (content || print(t, -36, -6, 40, 6, face('soft')) + print(t, -36, 8, 72) + print(t, -36, 21, 52));

const bubble = (x, y, width, height, tail) =>
  `M${x + 14} ${y}H${x + width - 14}a14 14 0 0 1 14 14V${y + height - 14}a14 14 0 0 1 -14 14H${tail === 'left' ? x + 26 : x + width - 12}L${tail === 'left' ? x + 12 : x + width - 12} ${y + height + 12}${tail === 'left' ? `V${y + height}` : `L${x + width - 26} ${y + height}`}H${x + 14}a14 14 0 0 1 -14 -14V${y + 14}a14 14 0 0 1 14 -14z`;
export const chat = (t, words = true) =>
  shape(bubble(-46, -42, 66, 46, 'left'), t.edge, { transform: 'translate(0 5)' }) +
  shape(bubble(-46, -42, 66, 46, 'left'), face('body')) +
  shape(bubble(-14, -6, 62, 40, 'right'), t.paperEdge, { transform: 'translate(0 5)' }) +
  shape(bubble(-14, -6, 62, 40, 'right'), face('paper'), outlined(t)) +
  (words ? print(t, -33, -28, 40, 6, t.mark) + [4, 17, 30].map((x) => dot(x, 14, 4.5, face('soft'))).join('') : '');

export const gift = (t) =>
  plate(t, -36, -8, 72, 50, 10, 'body') +
  box(-8, -8, 16, 56, 0, face('coin')) +
  plate(t, -43, -22, 86, 20, 8, 'soft', 3) +
  box(-8, -22, 16, 23, 0, face('coin')) +
  stroke('M0 -23C-8 -46 -32 -44 -24 -30C-20 -23 -8 -23 0 -23C8 -23 20 -23 24 -30C32 -44 8 -46 0 -23', t.coinEdge, 8) +
  stroke('M0 -25C-8 -48 -32 -46 -24 -32C-20 -25 -8 -25 0 -25C8 -25 20 -25 24 -32C32 -46 8 -48 0 -25', face('coin'), 8);

export const bank = (t) =>
  [-30, -10, 10, 30].map((x) => box(x - 5.5, -12, 11, 38, 3, face('soft'))).join('') +
  plate(t, -46, 24, 92, 14, 6, 'body', 5) +
  shape('M-44 -18L-5 -43a9 9 0 0 1 10 0L44 -18a5 5 0 0 1 -3 9H-41a5 5 0 0 1 -3 -9z', t.edge, { transform: 'translate(0 4)' }) +
  shape('M-44 -18L-5 -43a9 9 0 0 1 10 0L44 -18a5 5 0 0 1 -3 9H-41a5 5 0 0 1 -3 -9z', face('body')) +
  dot(0, -24, 5, t.mark);

export const bankCard = (t, kind = 'body') =>
  turn(
    -10,
    0,
    0,
    plate(t, -48, -31, 96, 62, 12, kind),
    box(-37, -12, 17, 13, 4, face('coin')),
    print(t, -37, 13, 40, 5, t.mark),
    dot(32, 15, 7, t.mark, { opacity: 0.9 }),
    dot(24, 15, 7, t.mark, { opacity: 0.5 }),
  );

const slice = (from, to, r, inner = 0) => {
  const point = (turnBy, radius) => {
    const angle = (turnBy - 0.25) * 2 * Math.PI;
    return `${(Math.cos(angle) * radius).toFixed(2)} ${(Math.sin(angle) * radius).toFixed(2)}`;
  };
  const large = to - from > 0.5 ? 1 : 0;
  return `M${point(from, r)}A${r} ${r} 0 ${large} 1 ${point(to, r)}L${point(to, inner)}A${inner} ${inner} 0 ${large} 0 ${point(from, inner)}z`;
};
/** A pie whose first slice stands out. */
export const pie = (t, r = 42, inner = 17) => {
  const slices = [
    [0.25, 0.62, 'body'],
    [0.62, 0.84, 'soft'],
    [0.84, 1, 'paper'],
  ];
  return (
    slices
      .map(([from, to, kind]) => shape(slice(from, to, r, inner), t[`${kind}Edge`] ?? t.edge, { transform: 'translate(0 6)' }))
      .join('') +
    slices.map(([from, to, kind]) => shape(slice(from, to, r, inner), face(kind))).join('') +
    group(
      'translate(6 -6)',
      shape(slice(0, 0.25, r, inner), t.coinEdge, { transform: 'translate(0 5)' }),
      shape(slice(0, 0.25, r, inner), face('coin')),
    )
  );
};

export const bars = (t, heights = [30, 48, 70], kinds = ['soft', 'soft', 'body']) =>
  heights.map((height, index) => plate(t, -43 + index * 31, 38 - height, 24, height, 8, kinds[index], 5)).join('');

export const candles = (t) =>
  [
    [-32, -10, 34, 'soft'],
    [0, -22, 44, 'body'],
    [32, -38, 36, 'body'],
  ]
    .map(
      ([x, y, height, kind]) =>
        stroke(`M${x} ${y - 10}V${y + height + 12}`, t[`${kind}Edge`] ?? t.edge, 4) + plate(t, x - 9, y, 18, height, 6, kind, 4),
    )
    .join('');

export const chartPanel = (t, line, color = face('ink')) =>
  plate(t, -48, -38, 96, 74, 14) + stroke('M-34 -14H34M-34 4H34M-34 22H34', t.print, 2.5, { opacity: 0.7 }) + stroke(line, color, 7);
export const risingLine = 'M-34 20C-6 20 6 -20 34 -20';
export const fallingLine = 'M-34 -20C-6 -20 6 20 34 20';

export const clipboard = (t) =>
  plate(t, -36, -42, 72, 88, 13) +
  plate(t, -17, -50, 34, 16, 7, 'body', 3) +
  [-18, 2, 22]
    .map(
      (y, index) =>
        dot(-20, y, 7, index < 2 ? face('ink') : t.print) +
        (index < 2 ? check(-20, y, 8, '#FFFFFF', 2.4) : '') +
        print(t, -6, y - 3, index === 1 ? 22 : 32),
    )
    .join('');

export const medal = (t, sign) =>
  shape('M-22 8L-32 46L-16 40L-6 50L2 14z', face('soft')) +
  shape('M22 8L32 46L16 40L6 50L-2 14z', face('soft')) +
  disc(t, 0, -12, 34, 'body', 6) +
  (sign ?? star(0, -12, 19, face('coin')));
export const star = (x, y, r, fill) => {
  const points = Array.from({ length: 10 }, (_, index) => {
    const [angle, radius] = [(index / 10 - 0.25) * 2 * Math.PI, index % 2 ? r * 0.48 : r];
    return `${(x + Math.cos(angle) * radius).toFixed(2)} ${(y + Math.sin(angle) * radius).toFixed(2)}`;
  });
  return shape(`M${points.join('L')}z`, fill, { stroke: fill, 'stroke-width': r * 0.2, 'stroke-linejoin': 'round' });
};

/** A ballot on its way into the box. */
export const ballot = (t, sign) =>
  turn(-5, 0, -20, plate(t, -26, -48, 52, 62, 9, 'paper', 0), sign) + plate(t, -44, 0, 88, 42, 13, 'body') + box(-30, 3, 60, 6, 3, t.edge);

export const tray = (t) => plate(t, -44, 4, 88, 38, 14, 'body') + box(-25, 4, 50, 11, 5.5, t.edge);

export const coinStack = (t, count, x = 0, y = 36, r = 26) =>
  Array.from({ length: count }, (_, index) => {
    const top = y - index * r * 0.42;
    return `<rect x="${x - r}" y="${top}" width="${2 * r}" height="${r * 0.36}" fill="${t.coinEdge}"/><ellipse cx="${x}" cy="${top + r * 0.36}" rx="${r}" ry="${r * 0.36}" fill="${t.coinEdge}"/><ellipse cx="${x}" cy="${top}" rx="${r}" ry="${r * 0.36}" fill="url(#coin)"/><ellipse cx="${x}" cy="${top}" rx="${r * 0.64}" ry="${r * 0.21}" fill="none" stroke="${t.coinMark}" stroke-width="${r * 0.07}"/>`;
  }).join('');

/** Three holdings, each with a sign of its own. */
export const tiles = (t) =>
  plate(t, -47, 0, 44, 42, 13, 'soft') +
  stroke('M-34 28V22M-25 28V14M-16 28V18', t.mark, 5) +
  plate(t, 3, 0, 44, 42, 13, 'body') +
  stroke('M14 28C24 28 26 14 36 14', t.mark, 5) +
  plate(t, -22, -50, 44, 42, 13) +
  dot(0, -29, 9, 'none', { stroke: face('ink'), 'stroke-width': 5 });

/** A face or a finger within the corners of a reader. */
export const reader = (t, sign) =>
  plate(t, -44, -44, 88, 86, 24, 'body') +
  stroke(
    'M-26 -14V-20a6 6 0 0 1 6 -6H-14M14 -26H20a6 6 0 0 1 6 6V-14M26 12V18a6 6 0 0 1 -6 6H14M-14 24H-20a6 6 0 0 1 -6 -6V12',
    t.mark,
    5.5,
  ) +
  sign;
export const smile = (t) => dot(-9, -7, 3.5, t.mark) + dot(9, -7, 3.5, t.mark) + stroke('M-10 6a13 13 0 0 0 20 0', t.mark, 5);

export const fingerprint = (t, kind = 'body', color = t.mark) =>
  plate(t, -44, -44, 88, 86, 24, kind) +
  group(
    'translate(0 -1)',
    stroke('M-21 -4a21 21 0 0 1 42 0V6M-12 22C-15 14 -12 6 -12 -3a12 12 0 0 1 24 0C12 10 11 16 7 25M0 -3C0 10 -1 17 -4 27', color, 5),
  );

/** A plate over a thing that says how it went. */
export const seal = (t, x, y, kind = 'good', sign = check) =>
  disc(t, x, y, 17, kind, 4) + sign(x, y, sign === cross ? 11 : 17, '#FFFFFF', sign === cross ? 4 : undefined);

export const bell = (t) =>
  disc(t, 0, 34, 10, 'soft', 3) +
  shape('M-38 26C-28 16 -28 6 -28 -10a28 28 0 0 1 56 0C28 6 28 16 38 26a5 5 0 0 1 -4 9H-34a5 5 0 0 1 -4 -9z', t.edge, {
    transform: 'translate(0 4)',
  }) +
  shape('M-38 26C-28 16 -28 6 -28 -10a28 28 0 0 1 56 0C28 6 28 16 38 26a5 5 0 0 1 -4 9H-34a5 5 0 0 1 -4 -9z', face('body')) +
  stroke('M0 -38V-45', t.edge, 8);

/** Two arrows that follow each other around. */
export const renewal = (t) =>
  disc(t, 0, -2, 42, 'body') +
  stroke('M-20 -8a21 21 0 0 1 37 -7M20 4a21 21 0 0 1 -37 7', t.mark, 6.5) +
  stroke('M19 -27V-14H6M-19 23V10H-6', t.mark, 6.5);

/** A page with figures. */
export const statement = (t) =>
  plate(t, -34, -46, 68, 90, 12) +
  box(-22, -33, 20, 20, 6, face('ink')) +
  print(t, 5, -31, 18) +
  print(t, 5, -20, 12) +
  stroke('M-20 30V18M-7 30V8M6 30V14M19 30V-1', face('ink'), 7);

export const handshakeCoins = (t) => coinStack(t, 2, -26, 32, 22) + coinStack(t, 4, 20, 32, 22);

export const people = (t) => at(-30, 4, 0.66, person(t, 'soft')) + at(30, 4, 0.66, person(t, 'soft')) + at(0, 4, 0.92, person(t));

export const profile = (t, sealed) =>
  plate(t, -40, -46, 80, 90, 18) + portrait(t, 0, -12, 22, face('ink'), '#FFFFFF') + print(t, -20, 22, 40) + sealed;

export const compass = (t) =>
  disc(t, 0, -2, 42, 'paper') +
  dot(0, -2, 33, 'none', { stroke: t.print, 'stroke-width': 3 }) +
  shape('M15 -23L6 4L-15 19L-6 -8z', face('ink')) +
  dot(0, -2, 4, '#FFFFFF');

export const scales = (t) =>
  stroke('M0 -34V34M-20 38H20M-32 -24L32 -32', face('body'), 7) +
  disc(t, -32, 6, 15, 'coin', 3) +
  stroke('M-32 -22L-44 6H-20z', face('soft'), 3.5) +
  stroke('M32 -31L20 0H44z', face('soft'), 3.5) +
  plate(t, 17, 0, 30, 12, 6, 'body', 3);

/** A barrel, a sheaf, an ingot: goods that are traded. */
export const goods = (t) =>
  plate(t, -46, -2, 40, 44, 10, 'body') +
  stroke('M-46 12H-6M-46 28H-6', t.edge, 3) +
  shape('M4 42L12 16H38L46 42z', t.coinEdge, { transform: 'translate(0 5)' }) +
  shape('M4 42L12 16H38L46 42z', face('coin')) +
  shape('M-22 -6L-14 -32H12L20 -6z', t.coinEdge, { transform: 'translate(0 5)' }) +
  shape('M-22 -6L-14 -32H12L20 -6z', face('coin'));

/** Two currencies that are changed into each other. */
export const exchange = (t) =>
  disc(t, -18, -14, 28, 'body') +
  stroke('M-9 -24a11 11 0 1 0 0 20M-30 -17H-16M-30 -11H-16', t.mark, 4.5) +
  disc(t, 20, 16, 28, 'coin') +
  stroke('M29 8a7 7 0 0 0 -14 2C15 16 18 20 13 26H29M12 17H24', t.warmMark, 4.5);
