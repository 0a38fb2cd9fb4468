import { readFileSync, readdirSync } from 'node:fs';
import { cleanup, render } from '@testing-library/react';
import { getIcomoonGlyphMap } from './icomoon';
import { Icon, type IconProps } from './Icon';
import { icons } from './iconDrawings';
import { ThemesByName } from './palettes';

const { brand, negative } = ThemesByName.light.colors;

function draw(props: Partial<IconProps>) {
  const { container } = render(<Icon name="copy" size={16} {...props} />);
  const box = getComputedStyle(container.firstElementChild!);
  const svg = container.querySelector('svg');
  return {
    box: [box.width, box.height],
    drawing: svg && [svg.getAttribute('width'), svg.getAttribute('height')],
    fill: svg?.querySelector('path')?.getAttribute('fill'),
  };
}

test.each<[string, Partial<IconProps>, ReturnType<typeof draw>]>([
  ['as large as its drawing', { color: 'brand' }, { box: ['16px', '16px'], drawing: ['16', '16'], fill: brand }],
  [
    'in a larger box, its palette colour before a value',
    { containerSize: 32, color: 'brand', colorStr: '#123456' },
    { box: ['32px', '32px'], drawing: ['16', '16'], fill: brand },
  ],
  ['in a colour value', { colorStr: '#123456' }, { box: ['16px', '16px'], drawing: ['16', '16'], fill: '#123456' }],
  [
    'of a status, in the colour of its own',
    { name: 'order-status-type-failed-size-small' },
    { box: ['16px', '16px'], drawing: ['16', '16'], fill: negative },
  ],
  ['that the app does not have', { name: 'constructor' }, { box: ['16px', '16px'], drawing: null, fill: undefined }],
])('draws an icon %s', (_, props, expected) => {
  expect(draw(props)).toEqual(expected);
});

test('the font has every icon', () => {
  expect(Object.keys(getIcomoonGlyphMap())).toEqual(Object.keys(icons));
});

const components = readdirSync('src', { recursive: true, encoding: 'utf8' }).filter((path) => /(?<!\.test)\.tsx$/.test(path));

test('there is a drawing for every icon that a component names', () => {
  const named = components.flatMap((path) =>
    [...readFileSync(`src/${path}`, 'utf8').matchAll(/<Icon\s+name="([^"]+)"|\b(?:left|right|title|rightButton)Icon="([^"]+)"/g)].map(
      ([, name, other]) => name ?? other!,
    ),
  );
  expect(named.filter((name) => !Object.hasOwn(icons, name))).toEqual([]);
});

test('a row’s button that shows just an icon has a name', () => {
  const named = components.flatMap((path) =>
    [...readFileSync(`src/${path}`, 'utf8').matchAll(/\brightButtonIcon(?:=|: )["']([^"']+)/g)].map(([, name]) => name!),
  );
  expect(named).toContain('info');
  for (const name of new Set(named)) {
    const { getByRole } = render(<Icon name={name} size={16} onPress={() => {}} />);
    expect(getByRole('button', { name: /\w/ })).toBeTruthy();
    cleanup();
  }
});
