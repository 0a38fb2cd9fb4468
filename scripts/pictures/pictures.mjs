/**
 * Every picture of the app: its width and height, how it is drawn, and "one" where both themes share it.
 * They are grouped by the module in src/core/ui/images that holds their components.
 */
import { accountLogos } from './accountLogos.mjs';
import { badges, merchantCategories } from './badges.mjs';
import { mark, wordmark } from './brand.mjs';
import { cards } from './cards.mjs';
import { box, check, coin, cross, disc, exclamation, face, group, print, ribbon, shape, stroke } from './shapes.mjs';
import * as things from './things.mjs';
import { welcomeScenes } from './welcome.mjs';

const { at, seal } = things;

/** A thing on the ribbon with its coin, in a square of 180. */
const compose = (t, draw, [coinX, coinY] = [146, 54], scale = 1, coinSize = 13) =>
  ribbon() + at(90, 90, scale, draw(t)) + coin(t, coinX, coinY, coinSize);

const scene = (draw, coinAt, sides) => [180, 180, (t) => compose(t, draw, coinAt), sides];
const smallScene = (draw, coinAt, sides) => [160, 160, (t) => group('scale(0.8889)', compose(t, draw, coinAt)), sides];
/** Fewer and larger parts, so that it still reads. */
const pictogram = (draw) => [60, 60, (t) => group('scale(0.3333)', compose(t, draw, [148, 42], 1.35, 21))];

/** Smaller coins, the first away from the one that is there. */
const moreCoins = (t, coinX = 146) => coin(t, coinX < 90 ? 152 : 34, 54, 7) + coin(t, 158, 128, 9) + coin(t, 122, 24, 5);
/** For the head of a screen: more goes on around the thing. */
const hero = (draw, coinAt, sides = 'one', width = 390, height = 390) => {
  const scale = Math.min(width, height) / 180;
  const place = `translate(${width / 2 - 90 * scale} ${height / 2 - 90 * scale}) scale(${scale})`;
  return [
    width,
    height,
    (t) => group(place, stroke('M22 66C60 66 52 22 92 22', face('ribbon'), 22), compose(t, draw, coinAt), moreCoins(t, coinAt?.[0])),
    sides,
  ];
};

/** Wide pictures show several things in a row, on ribbons that run through. */
const panorama = (width, height, parts, sides) => [
  width,
  height,
  (t) => {
    const scale = height / 180;
    const length = width / scale;
    return group(
      `scale(${scale})`,
      stroke(`M${length * 0.12} 126C${length * 0.45} 126 ${length * 0.5} 54 ${length * 0.88} 54`, face('ribbon'), 60),
      ...parts.map(([share, y, size, draw]) => at(length * share, y, size, draw(t))),
    );
  },
  sides,
];
const looseCoin = (t) => coin(t, 0, 0);

const money = (t) => things.coinStack(t, 3, -24, 34, 22) + things.coinStack(t, 5, 22, 34, 22);
const interest = (t) =>
  things.coinStack(t, 2, -32, 36, 17) +
  things.coinStack(t, 4, 2, 36, 17) +
  things.coinStack(t, 6, 36, 36, 17) +
  stroke('M-42 4C-14 4 2 -30 34 -42', face('body'), 6);
const intoTray = (t) => at(0, -28, 1, things.arrow(180, 36, face('body'), 9)) + things.tray(t);
const outOfTray = (t) => at(0, -28, 1, things.arrow(0, 36, face('body'), 9)) + things.tray(t);
const shield = (t) => things.shield(t);
const padlockAjar = (t) => things.padlock(t, 'bad');
const verifiedPhone = (t) => things.phone(t) + seal(t, 0, 0, 'good');
const lending = (t) =>
  things.tiles(t) +
  seal(
    t,
    34,
    -30,
    'good',
    (x, y, size, color) =>
      stroke(`M${x - 5} ${y + 6}L${x + 5} ${y - 6}`, color, 3.5) + stroke(`M${x - 5} ${y - 5}h.1M${x + 5} ${y + 5}h.1`, color, 5),
  );
const pieAndCoins = (t) => things.pie(t);

/** Shares go from their owner to a borrower, and coins come back: on the surface that the header begins. */
const sharesForInterest = (t) =>
  shape('M0 0H390V222C300 256 90 256 0 222z', t.brand) +
  stroke('M96 88C150 34 240 34 294 88', '#FFFFFF', 3, { 'stroke-dasharray': '1 9', opacity: 0.7 }) +
  stroke('M294 158C240 206 150 206 96 158', '#FFFFFF', 3, { 'stroke-dasharray': '1 9', opacity: 0.7 }) +
  at(70, 124, 0.95, things.person(t)) +
  at(320, 124, 0.95, things.bank(t)) +
  at(195, 62, 0.72, things.tiles(t)) +
  coin(t, 156, 190, 12) +
  coin(t, 195, 197, 16) +
  coin(t, 236, 190, 12);

const avatar = (draw, ground) => [200, 200, (t) => box(0, 0, 200, 200, 0, ground ?? face('ink')) + draw(t), 'one'];

export const pictures = {
  outcomeImages: {
    positive: scene((t) => things.checkDisc(t)),
    'new-positive': scene((t) => things.checkDisc(t, 'good')),
    negative: scene((t) => things.crossDisc(t)),
    'new-negative': hero((t) => things.crossDisc(t), undefined, 'two'),
    'warning-color-blue': scene((t) => things.warningSign(t)),
    'warning-color-yellow': scene((t) => things.warningSign(t, 'warm')),
    'warning-yellow': scene((t) => things.warningSign(t, 'warm')),
    'new-warning-blue-small': smallScene((t) => things.warningSign(t)),
    'new-warning-blue-ms': hero((t) => things.warningSign(t)),
    loading: scene((t) => things.waiting(t)),
    pending: scene((t) => things.waiting(t), [42, 126]),
    reload: scene((t) => things.renewal(t)),
    search: scene((t) => things.magnifier(t), [142, 58]),
    'no-results': scene((t) => things.magnifier(t) + cross(-8, -10, 15, face('ink'), 6), [142, 58]),
    'rain-clouds': scene((t) => things.rainCloud(t), [126, 50]),
  },

  identityImages: {
    document: scene((t) => things.sheet(t), [138, 130]),
    assessment: scene((t) => things.clipboard(t), [138, 130]),
    passport: scene((t) => things.passport(t), [138, 62]),
    'passport-small-orientation-straight': pictogram((t) => things.passport(t)),
    'personal-id': scene((t) => things.identityCard(t), [142, 52]),
    'driving-licence': scene((t) => things.drivingLicence(t), [142, 52]),
    camera: scene((t) => things.camera(t), [142, 50]),
    contacts: scene((t) => at(-26, 6, 0.72, things.person(t, 'soft')) + at(12, 2, 0.96, things.person(t)), [146, 56]),
    email: scene((t) => things.envelope(t), [142, 56]),
    mobile: scene((t) => things.phone(t, check(0, 0, 24, face('ink'))), [140, 62]),
    'mobile-verified-ms': hero(verifiedPhone, [140, 62]),
    browser: scene((t) => things.browserWindow(t), [146, 132]),
    location: scene((t) => things.locationPin(t), [138, 110]),
    'id-verification': scene(
      (t) => things.identityCard(t) + seal(t, 36, 30, 'warm', (x, y, size) => exclamation(x, y, size, t.warmMark)),
      [142, 52],
    ),
    'id-verification-ok': scene((t) => things.identityCard(t) + seal(t, 36, 30), [142, 52]),
    'id-verification-verified-false': scene((t) => things.identityCard(t) + seal(t, 36, 30, 'bad', cross), [142, 52]),
    'profile-selfie': scene((t) => things.phone(t, things.portrait(t, 0, 0, 17, face('ink'), '#FFFFFF')), [140, 62]),
    'profile-verified': scene((t) => things.profile(t, seal(t, 36, 34)), [146, 56]),
    'profile-complete': scene((t) => things.profile(t, seal(t, 36, 34)), [146, 56]),
    'profile-profile-complete': scene((t) => things.profile(t, seal(t, 36, 34)), [146, 56]),
    'profile-profile-incomplete': scene(
      (t) =>
        things.profile(
          t,
          seal(t, 36, 34, 'warm', (x, y, size) => exclamation(x, y, size, t.warmMark)),
        ),
      [146, 56],
    ),
    'profile-sign-up-phase-complete': pictogram((t) => things.profile(t, seal(t, 34, 30))),
    'profile-sign-up-phase-incomplete': pictogram((t) => things.profile(t, '')),
  },

  securityImages: {
    'security-security-lock': scene((t) => things.padlock(t), [142, 58]),
    'security-security-compromised': scene(padlockAjar, [142, 58]),
    'padlock-ms': scene((t) => things.padlock(t), [142, 58], 'one'),
    'padlock-negative-ms': scene(padlockAjar, [142, 58], 'one'),
    'face-id-off': scene((t) => things.reader(t, things.smile(t)) + seal(t, 36, 34, 'bad', cross), [146, 52]),
    'facial-recognition-slim': scene((t) => things.reader(t, things.smile(t)), [146, 52], 'one'),
    'fingerprint-slim': scene((t) => things.fingerprint(t), [146, 52], 'one'),
    'two-factor-authentication-small': pictogram((t) => things.phone(t, at(0, 0, 0.4, things.padlock(t)))),
    'two-factor-authenticator-app': scene(
      (t) => things.phone(t, [-10, 2, 14].map((y) => print(t, -13, y, 26, 6, face('ink'))).join('')),
      [140, 62],
    ),
    'two-factor-trusted': scene((t) => things.phone(t, at(0, 0, 0.42, shield(t))), [140, 62]),
    tracking: scene(shield, [142, 56]),
  },

  moneyImages: {
    payment: scene((t) => things.bankCard(t), [140, 50]),
    'payment-small': pictogram((t) => things.bankCard(t)),
    bank: hero((t) => things.bank(t), [144, 54], 'two'),
    'company-deposit-small': pictogram((t) => things.bank(t)),
    'company-deposit-type-company-deposit': scene((t) => things.bank(t), [144, 54]),
    'coins-small': [250, 220.283203125, (t) => group('translate(15 0) scale(1.2238)', compose(t, money, [50, 52]))],
    'avatar-money-yellow': avatar(
      (t) => at(100, 100, 3.6, disc(t, 0, -1, 15, 'coin', 3)) + at(100, 96.4, 3.6, stroke('M-4 5C1 5 -1 -5 4 -5', t.warmMark, 2.6)),
      '#FFEFD3',
    ),
    'avatar-money-gray': avatar(
      (t) => at(100, 100, 3.6, disc(t, 0, -1, 15, 'slate', 3)) + at(100, 96.4, 3.6, stroke('M-4 5C1 5 -1 -5 4 -5', '#FFFFFF', 2.6)),
      '#E5E7EE',
    ),
    'interest-on-cash': hero(interest, [54, 50], 'two'),
    'interest-on-cash-ms': hero(interest, [54, 50]),
    'interest-on-cash-small': smallScene(interest, [54, 50]),
    'earn-interest': [130, 130, (t) => group('scale(0.7222)', compose(t, lending, [40, 54]))],
    'lending-interest': avatar((t) => at(100, 100, 1.45, things.tiles(t)), '#E3E0FC'),
    'share-lending-ms': hero(lending, [40, 54]),
    'share-lending-hiw-en': [390, 257, sharesForInterest, 'onBrand'],
    'images-share-lending-en-type-en-fully-automatic': hero((t) => things.renewal(t), [142, 54], 'one', 350, 250),
    'images-share-lending-en-type-en-no-restrictions-to-your-trading': hero(
      (t) => things.chartPanel(t, things.risingLine),
      [42, 122],
      'one',
      350,
      250,
    ),
    'images-share-lending-en-type-en-complete-transparency': hero((t) => things.statement(t) + seal(t, 34, 36), [136, 56], 'one', 350, 360),
    'images-share-lending-en-type-en-no-commitments': hero((t) => things.calendar(t) + seal(t, 38, 34), [50, 48], 'one', 350, 290),
    'collateral-ms': hero(shield, [142, 56]),
    'secure-collateral-variant-capitol': [144.12, 144.12, (t) => group('scale(0.8)', compose(t, things.bank, [144, 54])), 'one'],
    transferin: hero(intoTray, [140, 58]),
    transferout: hero(outOfTray, [140, 58]),
    'transfer-in-small': smallScene(intoTray, [140, 58]),
    'transfer-to-pot-ms': hero((t) => things.bankCard(t), [140, 50]),
    'replaceable-funds-ms': hero((t) => things.renewal(t)),
    'isa-tax-info': hero((t) => things.statement(t), [136, 60]),
    'cash-isa-cropped': hero(money, [50, 52]),
    'tax-exemption-ms': hero((t) => things.sheet(t) + seal(t, 32, 36), [142, 56]),
    'loss-certificate': scene((t) => things.chartPanel(t, things.fallingLine, face('bad')) + seal(t, 38, 32), [60, 126]),
    'card-color-translucent': hero((t) => things.bankCard(t), [140, 50], 'two'),
    'promo-cashback-blue': hero((t) => things.bankCard(t) + at(34, 34, 1, things.coinStack(t, 3, 0, 8, 17)), [50, 52], 'two'),
    'promo-cashback-stocks-ms': hero((t) => things.tiles(t), [136, 62]),
    'round-ups-ms-card-dark': hero((t) => things.bankCard(t, 'slate'), [140, 50]),
  },

  investingImages: {
    'stocks-bulk-small': smallScene((t) => things.tiles(t), [136, 62]),
    'ready-made-small': smallScene(pieAndCoins, [48, 52]),
    'commodities-small': smallScene((t) => things.goods(t), [136, 60]),
    'forex-small': smallScene((t) => things.exchange(t), [136, 48]),
    'indices-small': smallScene((t) => things.chartPanel(t, things.risingLine), [126, 62]),
    financials: [118, 130, (t) => group('translate(-12 -10) scale(0.8)', compose(t, things.statement, [136, 60]))],
    'price-volatility': [
      200,
      200,
      (t) =>
        group(
          'scale(1.1111)',
          compose(t, (tones) => things.chartPanel(tones, 'M-34 8L-20 -14L-6 16L8 -20L20 10L34 -8'), [140, 50]),
        ),
    ],
    'price-alert-big': scene((t) => things.bell(t), [136, 60]),
    'pie-stack-ms': hero(pieAndCoins, [48, 52]),
    'custom-pie-ms': panorama(
      310,
      90,
      [
        [0.22, 92, 0.9, things.tiles],
        [0.5, 90, 1.1, things.pie],
        [0.78, 88, 0.9, things.bars],
      ],
      'one',
    ),
    'crypto-etn-onboarding-hero': panorama(
      1243,
      462.7392578125,
      [
        [0.2, 96, 0.95, things.exchange],
        [0.5, 90, 1.15, (t) => things.chartPanel(t, things.risingLine)],
        [0.8, 84, 0.95, things.tiles],
        [0.36, 44, 1, looseCoin],
        [0.66, 136, 0.8, looseCoin],
      ],
      'one',
    ),
    'emh-arrows': hero((t) => disc(t, 0, -2, 40, 'coin') + stroke('M0 -22V-2L13 8', t.warmMark, 6), [146, 56], 'one', 500, 500),
    short: scene((t) => things.chartPanel(t, things.fallingLine, face('bad')), [126, 116]),
    pro: scene((t) => things.medal(t), [142, 60]),
    'vote-vote-negative': scene((t) => things.ballot(t, cross(0, -24, 18, face('bad'), 7)), [144, 60]),
    'chart-type-line': [32, 32, (t) => stroke('M4 24C14 24 14 8 28 8', face('body'), 3.5) + stroke('M4 29H28', t.print, 2)],
    'chart-type-candles': [32, 32, (t) => group('translate(16 16) scale(0.3)', things.candles(t))],
  },

  communityImages: {
    chat: scene((t) => things.chat(t), [138, 52]),
    'no-posts': scene((t) => things.chat(t, false), [138, 52]),
    communities: scene((t) => things.people(t), [146, 46]),
    'pie-with-people': hero(
      (t) => at(0, -10, 0.85, things.pie(t)) + at(-40, 32, 0.4, things.person(t, 'soft')) + at(40, 32, 0.4, things.person(t)),
      [48, 46],
      'two',
    ),
    present: scene((t) => things.gift(t), [146, 60]),
    'present-small-variant-1': pictogram((t) => things.gift(t)),
    'gift-small': [250.00048828125, 223.2060546875, (t) => group('translate(13.4 0) scale(1.24)', compose(t, things.gift, [146, 60]))],
    'wait-list-color-blue': scene((t) => things.people(t), [146, 46]),
    'events-ms': hero((t) => things.calendar(t), [146, 52]),
    'invite-a-friend-tone-down-variant-blue': [
      390,
      300,
      (t) => group('translate(45 0) scale(1.6667)', compose(t, things.gift, [146, 60]), moreCoins(t)),
      'onBrand',
    ],
    'sociallogos-x': [20, 20, (t) => box(0, 0, 20, 20, 5, t.logoText) + stroke('M6 5.500l8 9M14 5.500l-8 9', t.mark, 1.8)],
  },

  welcomeImages: welcomeScenes,

  brandImages: {
    'zelvio-logo': [237, 30, (t) => wordmark(t.logoText, t.brand, t.logoCoin)],
    'zelvio-avatar': [60, 60, (t) => box(0, 0, 60, 60, 0, face('ink')) + mark(17, 17, 26, '#FFFFFF', t.logoCoin), 'one'],
    'avatar--zelvio-brand-logo': avatar((t) => mark(56, 56, 88, '#FFFFFF', t.logoCoin)),
    youtube: [
      40,
      28,
      () => box(0, 0, 40, 28, 8, '#12151D', { opacity: 0.72 }) + stroke('M17 9.500L25 14L17 18.500z', '#FFFFFF', 2, { fill: '#FFFFFF' }),
      'one',
    ],
  },

  accountLogoImages: accountLogos,
  merchantCategoryImages: merchantCategories,
  badgeImages: badges,
  cardImages: cards,
};

/** Pictures that the theme knows by name. */
export const themePictures = {
  warningYellow: 'warning-color-yellow',
  ...Object.fromEntries(
    [
      'positive negative loading rain-clouds document assessment passport personal-id driving-licence camera contacts email mobile location',
      'id-verification id-verification-ok profile-verified short pro vote-vote-negative chat no-posts chart-type-line chart-type-candles',
      'earn-interest-type-shares invite-a-friend-tone-down-variant-blue zelvio-logo zelvio-avatar youtube',
      ...Object.keys(badges).filter((name) => /^(logobadge|notification-badge)/.test(name)),
    ]
      .flatMap((names) => names.split(' '))
      .map((name) => [name.replaceAll('-', '_'), name]),
  ),
};
