/** Between the parts of one line. */
export const Bullet = '•';
/** In place of a value that isn't there. */
export const Dash = '-';
/** @public */
export const InfinitySymbol = '∞';
/** From one thing to another. @public */
export const ArrowRight = '→';

const plainLetters = {
  e: 'èéêëēėę',
  y: 'ÿ',
  u: 'ûüùúū',
  i: 'îïíīįì',
  o: 'ôöòóœøōõ',
  a: 'àáâäæãåā',
  s: 'ßśš',
  l: 'ł',
  z: 'žźż',
  c: 'çćč',
  n: 'ñń',
};

/** Small letters by which names sort and group; a ligature counts as its first letter. */
export const SpecialToLatinCharacters: Readonly<Record<string, string>> = Object.fromEntries(
  Object.entries(plainLetters).flatMap(([plain, letters]) => Array.from(letters, (letter) => [letter, plain])),
);

/** The small letters of the Bulgarian alphabet, by the keys that people type them with. @public */
export const CyrillicToLatin: Readonly<Record<string, string>> = {
  а: 'a',
  б: 'b',
  в: 'v',
  г: 'g',
  д: 'd',
  е: 'e',
  ж: 'zh',
  з: 'z',
  и: 'i',
  й: 'y',
  к: 'k',
  л: 'l',
  м: 'm',
  н: 'n',
  о: 'o',
  п: 'p',
  р: 'r',
  с: 's',
  т: 't',
  у: 'u',
  ф: 'f',
  х: 'h',
  ц: 'ts',
  ч: 'ch',
  ш: 'sh',
  щ: 'sht',
  ъ: 'y',
  ь: 'x',
  ю: 'ju',
  я: 'q',
};
