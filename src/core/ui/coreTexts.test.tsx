/*
 * Checks the shared text styles, which states of an icon button let a press through, the colour
 * that a number gets, and the naming of font variants.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { CoreButton, type CoreButtonProps } from './CoreButton';
import { CoreText } from './CoreText';
import { getDefaultFontVariants, getFontFeatureSettingsFromVariants } from './fonts';
import { ThemesByName } from './palettes';
import { getThemeColorNameForNumber } from './theme';

test('a preset keeps what the caller leaves undefined', () => {
  const { text2 } = ThemesByName.light.colors;
  render(
    <>
      <CoreText.CaptionStrong color={undefined}>a</CoreText.CaptionStrong>
      <CoreText.ContentLight color={text2} textTransform="none">
        b
      </CoreText.ContentLight>
    </>,
  );
  // The second text spells out the colour that the first should keep, so the preset's own colour
  // needn't be repeated here.
  const [a, b] = ['a', 'b'].map((text) => getComputedStyle(screen.getByText(text)));
  expect([a!.color, a!.textTransform]).toEqual([b!.color, 'uppercase']);
});

// The last column counts the presses that get through: a faded button still answers, a disabled or
// busy one doesn't.
test.each<[string, Partial<CoreButtonProps>, number]>([
  ['faded', { faded: true }, 1],
  ['disabled', { disabled: true }, 0],
  ['busy', { loading: true }, 0],
  ['opening a screen', { onPress: { open: () => {}, isLoading: true } }, 0],
])('a button that is %s', (_, props, presses) => {
  const onPress = jest.fn();
  render(<CoreButton.Icon icon="info" onPress={onPress} {...props} />);
  fireEvent.click(screen.getByRole('button', { name: 'More information' }));
  expect(onPress).toHaveBeenCalledTimes(presses);
});

test.each([
  [0.004, 2, 'text1'],
  [-0.004, 2, 'text1'],
  [0.005, 2, 'positive'],
  [-0.02, 2, 'negative'],
  [0.0001, undefined, 'positive'],
])('%s at %s decimals is %s', (value, precision, color) => {
  expect(getThemeColorNameForNumber(value, precision, 'text1')).toBe(color);
});

test('names the typeface’s variants', () => {
  expect(getDefaultFontVariants(true, 'en', ['stylistic-two']).fontVariant).toEqual(['stylistic-two', 'tabular-nums']);
  // CSS wants the four-letter OpenType tags in quotes, so the quotes belong to the expected
  // strings.
  expect(getFontFeatureSettingsFromVariants(['stylistic-two', 'tabular-nums'])).toEqual(['"ss02"', '"tnum"']);
});
