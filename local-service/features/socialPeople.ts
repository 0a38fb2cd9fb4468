/*
 * Supplies the people a community starts with and draws their pictures as inline SVG, so no image
 * files are needed. The drawing functions wrap markup in a data URL; `person` puts such a picture
 * into a record, and `createPeople` joins nine written-out people with a generated crowd of
 * readers. The ids given here are what posts, comments and pies use to name their authors and
 * makers.
 */
import type { z } from 'zod';
import type { PublicProfileSchema } from '@/core/schemas/socialProfiles';

export type Profile = z.input<typeof PublicProfileSchema>;

export type Person = {
  id: string;
  username: string;
  avatarUrl: string;
  description?: string;
  isCompanyAccount?: boolean;
  decorations?: Profile['decorations'];
  /**
   * Set for `marta` alone: 1638 is 1240 + 398, the copies of her two pies in socialPies.ts. It is
   * a plain number, so registering another copy there leaves it as it is.
   */
  copiers?: number;
};

/**
 * Percent-encoding is needed because the markup holds `#`, quotes and angle brackets; a bare `#`
 * would end the URL's data at the first colour.
 */
const toSvgUrl = (viewBox: string, content: string): string =>
  `data:image/svg+xml,${encodeURIComponent(`<svg xmlns="http://www.w3.org/2000/svg" viewBox="${viewBox}">${content}</svg>`)}`;

/** A picture of somebody, in their colour. */
export const drawPerson = (colour: string): string =>
  toSvgUrl(
    '0 0 40 40',
    `<rect width="40" height="40" fill="#${colour}33"/><circle cx="20" cy="16" r="7" fill="#${colour}"/><path d="M6 40a14 14 0 0 1 28 0z" fill="#${colour}"/>`,
  );

/** A picture of a community: its letter. */
export const drawCommunity = (name: string, colour: string): string =>
  toSvgUrl(
    '0 0 40 40',
    `<rect width="40" height="40" fill="#${colour}"/><text x="20" y="27" font-family="sans-serif" font-size="20" font-weight="700" text-anchor="middle" fill="#fff">${name[0]}</text>`,
  );

/** A picture that somebody took: hills under a sky. */
export function drawPhoto(width: number, height: number, sky: string, land: string) {
  // Positions are fractions of the size, so the scene scales. At 1200 by 800 the sun sits at 900,
  // 240 with radius 80. The nearer hill is drawn last and partly transparent, so the farther one
  // shows through.
  const hills = `<rect width="${width}" height="${height}" fill="#${sky}"/><circle cx="${width * 0.75}" cy="${height * 0.3}" r="${height * 0.1}" fill="#fff8"/><path d="M0 ${height * 0.7} Q${width * 0.25} ${height * 0.45} ${width * 0.5} ${height * 0.7} T${width} ${height * 0.6} V${height} H0z" fill="#${land}"/><path d="M0 ${height * 0.85} Q${width * 0.4} ${height * 0.65} ${width} ${height * 0.85} V${height} H0z" fill="#${land}aa"/>`;
  const image = { url: toSvgUrl(`0 0 ${width} ${height}`, hills), width, height };
  return { original: image, preview: image };
}

/**
 * `more` is spread last, so it can override the drawn avatar as well as add fields.
 */
const person = (id: string, username: string, colour: string, description?: string, more: Partial<Person> = {}): Person => ({
  id,
  username,
  avatarUrl: drawPerson(colour),
  description,
  ...more,
});

const words = 'amber birch cobalt dover ember fenwick garnet hazel indigo juniper kestrel linden marlow nettle oakham pewter'.split(' ');
const colours = ['d97757', '6b8f71', '5b8bb2', '7a6bb2', 'b28a4b', '4b9c9c'];
/** They read, vote and comment, and follow others. */
const readers = words.flatMap((word, row) =>
  ['fox', 'and.co', '_saves'].map((end, column) => {
    // Numbers run row by row: `birch` (row 1) with `and.co` (column 1) gives 4, hence `reader-4`.
    // Sixteen words by three endings make ids 0 to 47, a range that socialPosts.ts counts on.
    const index = row * 3 + column;
    return person(`reader-${index}`, word + end, colours[index % colours.length]!);
  }),
);

/** Whoever is in the community without being a customer to log in as. */
export const createPeople = (): Person[] => [
  person('marta', 'marta.l', 'd97757', 'Baker in Leeds. I read reports so that the dough can rest.', { copiers: 1638 }),
  person('oak', 'oakandbarley', '6b8f71', 'Brews and farms, holds for decades'),
  person('tom', 'tom_w', '5b8bb2', 'Ferries, wind, weather'),
  person('kai', 'kaibowen', '7a6bb2', 'Engineer', { decorations: ['verified'] }),
  person('tidewatcher', 'tidewatcher', '4b9c9c', 'Harbour pilot. Slow money, early mornings.'),
  person('ines.moreau', 'ines.moreau', 'b28a4b', 'The same amount every month, whatever the weather'),
  person('pennybypenny', 'pennybypenny', 'a05a7a', 'Two children, one ISA, no hurry'),
  person('moonrocket', 'moonrocket', 'c0392b', 'To the moon!!!'),
  person('zelvio', 'Zelvio', '4a3fe0', 'News from the people who build this app', {
    isCompanyAccount: true,
    decorations: ['highlight', 'verified'],
  }),
  ...readers,
];
