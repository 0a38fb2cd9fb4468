import type * as phone from './appFont';

/** The letters of the first of each pair of files; the other has the rest. */
const latin = 'U+20-17F, U+2000-206F, U+20A0-20BF, U+2122, U+2190-2193, U+2212';
const rest = 'U+180-1FFF, U+2070-209F, U+20C0-2121, U+2123-218F, U+2194-2211, U+2213-FFFF';

const files: Readonly<Record<string, readonly [string, string]>> = {
  ZelvioSans350: [require('~/assets/fonts/web/ZelvioSans350-latin.woff2'), require('~/assets/fonts/web/ZelvioSans350-rest.woff2')],
  ZelvioSans400: [require('~/assets/fonts/web/ZelvioSans400-latin.woff2'), require('~/assets/fonts/web/ZelvioSans400-rest.woff2')],
  ZelvioSans420: [require('~/assets/fonts/web/ZelvioSans420-latin.woff2'), require('~/assets/fonts/web/ZelvioSans420-rest.woff2')],
  ZelvioSans450: [require('~/assets/fonts/web/ZelvioSans450-latin.woff2'), require('~/assets/fonts/web/ZelvioSans450-rest.woff2')],
  ZelvioSans500: [require('~/assets/fonts/web/ZelvioSans500-latin.woff2'), require('~/assets/fonts/web/ZelvioSans500-rest.woff2')],
  ZelvioSans600: [require('~/assets/fonts/web/ZelvioSans600-latin.woff2'), require('~/assets/fonts/web/ZelvioSans600-rest.woff2')],
  'ZelvioSans350-tnum': [
    require('~/assets/fonts/web/ZelvioSans350-tnum-latin.woff2'),
    require('~/assets/fonts/web/ZelvioSans350-tnum-rest.woff2'),
  ],
  'ZelvioSans500-tnum': [
    require('~/assets/fonts/web/ZelvioSans500-tnum-latin.woff2'),
    require('~/assets/fonts/web/ZelvioSans500-tnum-rest.woff2'),
  ],
};

/** Tells the page where its letters are; it fetches a file when a text needs it. Those of the first screen come at once. */
export const loadAppFont: typeof phone.loadAppFont = async () => {
  const write = (family: string, file: string, letters: string) =>
    `@font-face{font-family:"${family}";src:url("${file}")format("woff2");unicode-range:${letters};font-display:swap}`;
  const style = document.createElement('style');
  style.textContent = Object.entries(files)
    .map(([family, parts]) => write(family, parts[0], latin) + write(family, parts[1], rest))
    .join('');
  document.head.append(style);
  await Promise.all([350, 420, 500].map((weight) => document.fonts.load(`1em ZelvioSans${weight}`)));
};

/** The browser's own letters stand in meanwhile. */
export const useIsAppFontReady: typeof phone.useIsAppFontReady = () => true;
