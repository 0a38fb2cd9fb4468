/*
 * Makes two tables of round badges and category icons, in which each entry holds a size and a
 * function that draws it. Drawing reads the icon's SVG from the Phosphor package, takes its paths
 * out by pattern and sets them in the picture with new colours. As this happens on drawing and not
 * on loading, a misspelt icon name fails only once its picture is drawn. The paths into
 * node_modules are relative, so the working directory must be the root of the repo.
 */
import { readFileSync } from 'node:fs';
import { dot, face, group, shape } from './shapes.mjs';

/**
 * Yields the outline of each path and, as a second group, its opacity attribute if it has one,
 * which marks the pale ground of a duotone icon. The pattern wants d first and the opacity right
 * behind it. The result is an iterator that can be gone through just once, so each drawing calls
 * this anew.
 */
const readIcon = (name, weight) =>
  readFileSync(`node_modules/@phosphor-icons/core/assets/${weight}/${name}-${weight}.svg`, 'utf8').matchAll(
    /<path d="([^"]+)"( opacity="0.2")?/g,
  );

/** A disc with a sign, for the corner of an avatar. */
const badge = (kind, icon, weight = 'bold') => [
  32,
  32,
  (t) =>
    dot(16, 16, 15, face(kind)) +
    group(
      'translate(7 7) scale(0.0703)',
      ...[...readIcon(icon, weight)].map(([, d]) => shape(d, kind === 'warm' ? t.warmMark : '#FFFFFF')),
    ),
  'one',
];

/**
 * Icons fill a square of 256, and 256 * 0.0703 is about 18, which leaves 7 on either side of the
 * 32. The weight, bold unless given, is part of the file's name, so the package must have the icon
 * in it. Only the warm kind takes its sign's colour from the theme; on the others it is white.
 * Some drawings go by several names, such as the cross under three, so a change to one usually
 * concerns its twins.
 */
export const badges = {
  'logobadge-type-warning': badge('warm', 'warning', 'fill'),
  'logobadge-type-reset': badge('ink', 'arrow-counter-clockwise'),
  'logobadge-type-arrow-in': badge('good', 'arrow-down'),
  'logobadge-type-arrow-out': badge('ink', 'arrow-up'),
  'logobadge-type-dividend': badge('good', 'coins', 'fill'),
  'logobadge-type-x': badge('bad', 'x'),
  'notification-badge-type-alert': badge('ink', 'bell', 'fill'),
  'notification-badge-type-check': badge('good', 'check'),
  'notification-badge-type-comment': badge('ink', 'chat-circle', 'fill'),
  'notification-badge-type-dividend': badge('good', 'coins', 'fill'),
  'notification-badge-type-follow': badge('ink', 'user-plus', 'fill'),
  'notification-badge-type-gift': badge('ink', 'gift', 'fill'),
  'notification-badge-type-info': badge('ink', 'info'),
  'notification-badge-type-join': badge('ink', 'users', 'fill'),
  'notification-badge-type-pending': badge('warm', 'clock'),
  'notification-badge-type-publish': badge('ink', 'megaphone-simple', 'fill'),
  'notification-badge-type-reset': badge('ink', 'arrow-counter-clockwise'),
  'notification-badge-type-stop-loss': badge('bad', 'trend-down'),
  'notification-badge-type-take-profit': badge('good', 'trend-up'),
  'notification-badge-type-trailing-stop': badge('warm', 'steps'),
  'notification-badge-type-update': badge('ink', 'arrows-clockwise'),
  'notification-badge-type-volatility': badge('warm', 'pulse'),
  'notification-badge-type-x': badge('bad', 'x'),
  x: badge('bad', 'x'),
  rejected: badge('bad', 'prohibit'),
  expired: badge('soft', 'clock'),
  'info-icon-black': badge('slate', 'info'),
  'arrow-in': badge('good', 'arrow-down'),
  gift: badge('ink', 'gift', 'fill'),
  'earn-interest-cash': badge('good', 'percent'),
  'earn-interest-type-shares': badge('ink', 'percent'),
  'money-type-invest': badge('ink', 'chart-line-up'),
  'money-type-withdraw': badge('slate', 'arrow-up'),
  'open-charts': badge('ink', 'chart-line'),
  'debit-card': badge('ink', 'credit-card', 'fill'),
  'debit-card-dot': badge('ink', 'credit-card', 'fill'),
  portfolio: badge('ink', 'briefcase', 'fill'),
};

/** What a card was used for: the icon in two tones of its own colour, on both themes. */
const category = (color, icon) => [
  50,
  50,
  () =>
    group(
      'translate(5 5) scale(0.15625)',
      ...[...readIcon(icon, 'duotone')].map(([, d, isGround]) => shape(d, color, isGround ? { opacity: 0.38 } : {})),
    ),
  'one',
];
/**
 * Matched by position: moving a name without its value gives its icons another colour.
 */
const [indigo, blue, green, amber, rose, violet] = ['#7268F0', '#4A86E8', '#1FA67C', '#E58E1A', '#E5587A', '#A06BDB'];

/**
 * Here 256 * 0.15625 = 40, with 5 on each side of the 50. Both tones are one colour: the ground is
 * drawn at an opacity of 0.38 in place of the icon's own 0.2, the rest in full. The theme plays no
 * part in it.
 */
export const merchantCategories = {
  'twemoji-icon-airlines': category(blue, 'airplane-tilt'),
  'twemoji-icon-automobile': category(rose, 'car'),
  'twemoji-icon-automobile-rental': category(amber, 'key'),
  'twemoji-icon-business-services': category(indigo, 'briefcase'),
  'twemoji-icon-cash': category(green, 'money'),
  'twemoji-icon-clothing-stores': category(violet, 't-shirt'),
  'twemoji-icon-contracted-services': category(amber, 'wrench'),
  'twemoji-icon-entertainment': category(rose, 'ticket'),
  'twemoji-icon-government-services': category(indigo, 'bank'),
  'twemoji-icon-hotels': category(blue, 'bed'),
  'twemoji-icon-mail-or-telephone-order': category(amber, 'package'),
  'twemoji-icon-memberships': category(green, 'identification-card'),
  'twemoji-icon-miscellaneous': category(indigo, 'shapes'),
  'twemoji-icon-personal-services': category(violet, 'scissors'),
  'twemoji-icon-restaurants': category(rose, 'fork-knife'),
  'twemoji-icon-retail-stores': category(violet, 'shopping-bag'),
  'twemoji-icon-service-providers': category(blue, 'wifi-high'),
  'twemoji-icon-transport': category(green, 'train'),
  'twemoji-icon-utilities': category(amber, 'lightning'),
};
