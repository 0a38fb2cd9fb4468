import { overPreset } from '../overPreset';
import { type Palette, ThemesByName } from '../palettes';
import { useColors } from '../theme';
import { AmountInput } from './AmountInput';
import { CoreInputBase, type CoreInputProps } from './CoreInputBase';
import type { FieldBoxStyle } from './FieldBox';
import { FormInput } from './FormInput';

type Config = (palette?: Palette) => FieldBoxStyle;

const noSideBorders = { borderTopWidth: 0, borderRightWidth: 0, borderLeftWidth: 0 };
const padding = { paddingTop: 10, paddingRight: 14, paddingBottom: 10, paddingLeft: 15 };

export const CoreInputPresetConfigs = {
  Outlined: ({ transparent, strongStroke, brand } = ThemesByName.light.colors) => ({
    ...padding,
    height: 60,
    borderRadius: 15,
    borderTopWidth: 1,
    borderRightWidth: 1,
    borderBottomWidth: 1,
    borderLeftWidth: 1,
    backgroundColor: transparent,
    focusedBackgroundColor: transparent,
    borderColor: strongStroke,
    focusedBorderColor: brand,
  }),
  Filled: ({ altBackground, highlightBrand } = ThemesByName.light.colors) => ({
    ...padding,
    height: 60,
    borderRadius: 15,
    ...noSideBorders,
    borderBottomWidth: 0,
    backgroundColor: altBackground,
    focusedBackgroundColor: highlightBrand,
  }),
  Underlined: ({ transparent, strongStroke, brand } = ThemesByName.light.colors) => ({
    height: 70,
    borderRadius: 0,
    ...noSideBorders,
    borderBottomWidth: 1,
    paddingTop: 14,
    paddingRight: 5,
    paddingBottom: 13,
    paddingLeft: 0,
    backgroundColor: transparent,
    focusedBackgroundColor: transparent,
    borderColor: strongStroke,
    focusedBorderColor: brand,
  }),
} satisfies Record<string, Config>;

/** A field of its own look; what the caller gives wins over it. */
export function createPreset(getStyle: Config) {
  return function CoreInputVariant(props: CoreInputProps) {
    return <CoreInputBase {...overPreset(getStyle(useColors()), props)} />;
  };
}

export const CoreInput = {
  Outlined: createPreset(CoreInputPresetConfigs.Outlined),
  Underlined: createPreset(CoreInputPresetConfigs.Underlined),
  Filled: createPreset(CoreInputPresetConfigs.Filled),
  Master: CoreInputBase,
  DEPRECATED_Form: FormInput,
  DEPRECATED_Amount: AmountInput,
};
