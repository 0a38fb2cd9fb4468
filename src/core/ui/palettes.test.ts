import Color from 'color';
import { AvatarTints, getTintBackground } from './Avatar';
import { CoreButtonPresetConfigs } from './CoreButton';
import { CoreInputPresetConfigs } from './inputs/CoreInput';
import { ThemesByName } from './palettes';

const getContrast = (one: string, other: string) => Color(one).contrast(Color(other));

test.each(Object.values(ThemesByName))('what is written in the theme "$name" can be read, and its controls have edges', ({ colors }) => {
  const backgrounds = Object.entries(colors).filter(([name]) => /^(main|alt|light|widget)Background$|^highlight/.test(name));
  const texts = ['text1', 'text2', 'brand', 'positive', 'negative', 'warning', 'dusk', 'overnight'] as const;
  const faint = backgrounds.flatMap(([name, background]) =>
    texts.filter((text) => getContrast(colors[text], background) < 4.5).map((text) => `${text} on ${name}`),
  );
  expect(faint).toEqual([]);
  const pairs: Record<string, [one: string, other: string, least: number]> = {
    'on the dark surface': [colors.invertedText, colors.invertedBackground, 4.5],
    'on the surface of the brand': [colors.white, colors.brandBackground, 4.5],
    'the outline of fields': [CoreInputPresetConfigs.Outlined(colors).borderColor, colors.mainBackground, 3],
    'the outline of buttons': [CoreButtonPresetConfigs.Outlined(colors).borderColor, colors.mainBackground, 3],
    'main buttons': [CoreButtonPresetConfigs.Primary(colors).textColor, colors.brand, 4.5],
    ...Object.fromEntries(AvatarTints.map((tint) => [`avatars in ${tint}`, [colors[tint], getTintBackground(colors[tint], colors), 4.5]])),
  };
  expect(Object.entries(pairs).filter(([, [one, other, least]]) => getContrast(one, other) < least)).toEqual([]);
});
