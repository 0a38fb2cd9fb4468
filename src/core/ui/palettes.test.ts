import Color from 'color';
import { ThemesByName } from './palettes';

const getContrast = (one: string, other: string) => Color(one).contrast(Color(other));

test.each(Object.values(ThemesByName))('what is written in the theme "$name" can be read, and its controls have edges', ({ colors }) => {
  const backgrounds = Object.entries(colors).filter(([name]) => /^(main|alt|light|widget)Background$|^highlight/.test(name));
  const texts = ['text1', 'text2', 'brand', 'positive', 'negative', 'warning', 'dusk', 'overnight'] as const;
  const faint = backgrounds.flatMap(([name, background]) =>
    texts.filter((text) => getContrast(colors[text], background) < 4.5).map((text) => `${text} on ${name}`),
  );
  expect(faint).toEqual([]);
  expect(getContrast(colors.strongStroke, colors.mainBackground)).toBeGreaterThanOrEqual(3);
  expect(getContrast(colors.invertedText, colors.invertedBackground)).toBeGreaterThanOrEqual(4.5);
});
