/** Writes all pictures as vectors, and the modules with their components. Run it from the project's root. */
import { execFileSync } from 'node:child_process';
import { mkdirSync, rmSync, writeFileSync } from 'node:fs';
import { pictures, themePictures } from './pictures.mjs';
import { definitions, tones } from './shapes.mjs';

const folder = 'assets/pictures';
rmSync(folder, { recursive: true, force: true });
mkdirSync(folder, { recursive: true });
mkdirSync('src/core/ui/images', { recursive: true });

const files = new Map();
function write(name, [width, height, draw], tone) {
  const drawing = draw(tones[tone]).replace(/\d+\.\d{3,}/g, (number) => String(Number(Number(number).toFixed(2))));
  const used = definitions(tones[tone]).replace(/<linearGradient id="(\w+)".*?<\/linearGradient>/g, (gradient, id) =>
    drawing.includes(`url(#${id})`) ? gradient : '',
  );
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}">${used}${drawing}</svg>`;
  // Pictures that are drawn alike share a file.
  if (!files.has(svg)) {
    files.set(svg, `${name}.svg`);
    writeFileSync(`${folder}/${name}.svg`, svg);
  }
  return `require('~/${folder}/${files.get(svg)}')`;
}

const sources = {};
/** Ready-made, but no screen draws them yet. */
const undrawn = new Set(['google-pay', 'apple-pay']);
const componentName = (name) =>
  `${name
    .split('-')
    .map((part) => (/^\d/.test(part) || part === '' ? `_${part}` : part[0].toUpperCase() + part.slice(1)))
    .join('')}Image`;

const note = '// Written by scripts/pictures/makePictures.mjs\n';
for (const [module, group] of Object.entries(pictures)) {
  const components = Object.entries(group).map(([name, picture]) => {
    const [width, height, , sides] = picture;
    const file = name.replaceAll('-', '_');
    const isShared = sides === 'one' || sides === 'onBrand';
    const dark = isShared ? write(file, picture, sides) : write(`${file}_light`, picture, 'light');
    const light = isShared ? dark : write(`${file}_dark`, picture, 'dark');
    sources[name] = { light, dark };
    // Most of them belong to accounts that the customer doesn't have.
    const loading = module === 'accountLogoImages' ? ", 'on-demand'" : '';
    const asset = `[${width}, ${height}], ${light}${isShared && !loading ? '' : `, ${dark}`}${loading}`;
    return `${undrawn.has(name) ? '/** @public */\n' : ''}export const ${componentName(name)} = picture(${asset});`;
  });
  writeFileSync(
    `src/core/ui/images/${module}.ts`,
    `${note}import { picture } from '../createImageAssetComponent';\n\n${components.join('\n')}\n`,
  );
}

const themed = Object.entries(themePictures).map(([name, picture]) => {
  const { light, dark } = sources[picture];
  return `${name}: () => both(${light}${dark === light ? '' : `, ${dark}`})`;
});
writeFileSync(
  'src/core/ui/images/themeImages.ts',
  `${note}import type { PictureSource } from '../prefetch';

const both = (light: PictureSource, dark = light) => ({ light, dark });

/** The theme's pictures by name, for each colour of content: \`dark\` are those of the light theme. */
export const themeImages = { ${themed.join(', ')} };
`,
);
execFileSync('node_modules/.bin/oxfmt', ['src/core/ui/images']);
