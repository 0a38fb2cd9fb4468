/*
 * Draws a button as a row of icon, label and children, and makes a set of ready looks from it. A
 * look is a function from a palette to settings: `createPreset` reads the current colours at each
 * drawing, lays the caller's props over those settings and hands the result to `CoreButtonBase`.
 * There the disabled, faded and loading states become colours, opacity and what can be pressed.
 * While it is busy, the content keeps its place unseen under the spinner.
 */
import type { ReactNode } from 'react';
import { Pressable, StyleSheet } from 'react-native';
import { CoreText, type CoreTextProps } from './CoreText';
import { CoreRow, CoreView, type CoreViewProps, type FlexKey, type MarginKey } from './CoreView';
import { useFontScale, useHeightWithText } from './fontScale';
import { Icon, useIconLabel } from './Icon';
import { overPreset } from './overPreset';
import { type Paint, type Palette, ThemesByName } from './palettes';
import { usePressAction } from './pressAction';
import { Spinner } from './Spinner';
import { readColor, useColors } from './theme';

/** Left to the platform only for a single line that shrinks to fit. */
const getLabelLineHeight = (lineHeight: number, { adjustsFontSizeToFit, numberOfLines }: CoreTextProps) =>
  adjustsFontSizeToFit && numberOfLines === 1 ? 'inherited' : lineHeight;

/**
 * Size, weight and line height stand after the props, so a caller of this label can't change them.
 * The colour and the shrinking come through from the button.
 */
export const CoreButtonLargeText = (props: CoreTextProps) => (
  <CoreText.Master {...props} fontSize={19} weight={500} lineHeight={getLabelLineHeight(30, props)} textAlignVertical="center" />
);

export const CoreButtonSmallText = (props: CoreTextProps) => (
  <CoreText.Master {...props} fontSize={15} weight={500} lineHeight={getLabelLineHeight(30, props)} textAlignVertical="center" />
);

/**
 * The colour of the line stands before the props and can be replaced; the underline and the line
 * height stand after them and can't.
 */
export function CoreButtonSmallLink(props: CoreTextProps) {
  return (
    <CoreText.DescriptionRegular textDecorationColor="underlineNeutral" {...props} underline lineHeight={getLabelLineHeight(20, props)} />
  );
}

/**
 * What a look may decide. These are props of the button as well, so a caller can replace each of
 * them for a single button.
 */
type Settings = {
  height?: number;
  backgroundColor?: Paint;
  textColor?: Paint;
  borderColor?: Paint;
  TextComponent?: (props: CoreTextProps) => ReactNode;
  paddingHorizontal?: number;
  /** As wide as its content. */
  hug?: boolean;
  iconSize?: number;
  iconColor?: Paint;
};

export type CoreButtonProps = Settings &
  Pick<
    CoreViewProps,
    | MarginKey
    | FlexKey
    | 'alignSelf'
    | 'bottom'
    | 'hitSlop'
    | 'left'
    | 'maxWidth'
    | 'minWidth'
    | 'onPress'
    | 'onPressIn'
    | 'opacity'
    | 'position'
    | 'pressDebounceDuration'
    | 'ref'
    | 'right'
    | 'style'
    | 'testID'
    | 'top'
    | 'width'
    | 'zIndex'
    | 'aria-label'
    | 'aria-selected'
    | 'role'
  > & {
    text?: string;
    icon?: string;
    spaceBetweenTextAndIcon?: number;
    textAdjustsFontSizeToFit?: boolean;
    /**
     * Adds to the loading state of the press itself: false doesn't end that one.
     */
    loading?: boolean;
    loaderIndicatorSize?: number | 'small' | 'large';
    disabled?: boolean;
    /** Drawn like a disabled one, and yet pressable: the press says what is missing. */
    faded?: boolean;
    /** Instead of the grey in which the text can still be read. */
    fadedOpacity?: number;
    /** Corners of a card instead of a pill. */
    squared?: boolean;
    shadow?: boolean;
    /** A translucent surface over pictures. */
    glass?: boolean;
    /** After the text, or in its place. */
    children?: ReactNode;
  };

/**
 * The remaining props are spread over the computed ones, so a caller's `aria-label` or `minWidth`
 * wins. `disabled` comes after them, and nothing among them can make a busy button pressable.
 */
function CoreButtonBase({
  text,
  icon,
  iconSize = 20,
  iconColor,
  spaceBetweenTextAndIcon = 8,
  TextComponent = CoreButtonLargeText,
  textColor,
  textAdjustsFontSizeToFit = true,
  height: usualHeight = 52,
  backgroundColor,
  borderColor,
  paddingHorizontal = 20,
  hug,
  loading,
  loaderIndicatorSize = 'small',
  disabled,
  faded,
  fadedOpacity,
  squared,
  shadow,
  glass,
  onPress,
  children,
  ...props
}: CoreButtonProps) {
  const iconLabel = useIconLabel(icon);
  // Called at every drawing, before the `||`, as a hook must be. Either source alone makes the
  // button busy.
  const isLoading = usePressAction(onPress).isLoading || loading;
  const isFaded = disabled || faded;
  // With a `fadedOpacity` of 0.4 a disabled button keeps its colours and is drawn at 0.4. Without
  // one it turns grey and gets no opacity.
  const isGrey = isFaded && fadedOpacity === undefined;
  const color = readColor(isGrey ? 'text2' : (textColor ?? 'text1'));
  // A grey button has its surface replaced only if it had one and no border. `Primary` becomes
  // 'highlightNeutral', `Outlined` keeps its transparent surface and gets a 'stroke' border
  // instead, and `TextMedium` stays without a surface.
  const surface = isGrey && backgroundColor && !borderColor ? 'highlightNeutral' : backgroundColor;
  // Bounds how far the label shrinks. At a scale of 1.5 the limit is 0.75 / 1.5 = 0.5, and 1.5 ×
  // 0.5 is again 0.75 of the unscaled size. Below a scale of 1 the limit stays 0.75.
  const fontScale = useFontScale();
  const heightWithText = useHeightWithText(usualHeight);
  // Only a label makes the height follow the text. An icon alone keeps the usual height, and as
  // `minWidth` is the same number and the padding 0, it stays round.
  const height = text ? heightWithText : usualHeight;
  // `onPressIn` alone counts as an action. With neither, the row takes no press, yet it isn't
  // announced as disabled and no cover is laid over it.
  const hasAction = (onPress ?? props.onPressIn) !== undefined;
  return (
    <CoreRow
      height={height}
      minWidth={height}
      maxWidth="100%"
      alignSelf={hug ? 'center' : undefined}
      justifyContent="center"
      gap={spaceBetweenTextAndIcon}
      paddingHorizontal={text || children ? paddingHorizontal : 0}
      borderRadius={squared ? 12 : height / 2}
      backgroundColor={glass ? 'overlayBackground' : surface}
      borderWidth={borderColor ? 1 : 0}
      borderColor={borderColor && isGrey ? 'stroke' : borderColor}
      boxShadow={shadow ? '0 6px 20px rgba(10, 12, 30, 0.16)' : undefined}
      opacity={isFaded ? fadedOpacity : 1}
      aria-label={text ?? iconLabel}
      aria-busy={isLoading}
      aria-disabled={disabled || isLoading}
      {...props}
      onPress={onPress}
      disabled={disabled || isLoading || !hasAction}
    >
      {icon && (
        <Icon name={icon} size={iconSize} colorStr={isGrey ? color : readColor(iconColor ?? color)} style={isLoading && styles.hidden} />
      )}
      {text && (
        <TextComponent
          color={color}
          numberOfLines={1}
          adjustsFontSizeToFit={textAdjustsFontSizeToFit}
          // A label that is long gets no smaller than it usually is.
          minimumFontScale={0.75 / Math.max(1, fontScale)}
          flexShrink={1}
          selectable={false}
          style={isLoading && styles.hidden}
        >
          {text}
        </TextComponent>
      )}
      {children && <CoreView style={isLoading && styles.hidden}>{children}</CoreView>}
      {isLoading && <Spinner aria-hidden size={loaderIndicatorSize} color={color} style={StyleSheet.absoluteFill} />}
      {/* Else the press would be one of the row or card that it stands in. */}
      {hasAction && (disabled || isLoading) && (
        <Pressable accessible={false} tabIndex={-1} style={[StyleSheet.absoluteFill, styles.dead]} onPress={() => {}} />
      )}
    </CoreRow>
  );
}

/** Holds the button's size while it is busy. */
const styles = StyleSheet.create({ hidden: { opacity: 0 }, dead: { cursor: 'auto' } });

type Config = (palette?: Palette) => Settings;
/**
 * Lets the settings be read outside a component too: without a palette they are those of the light
 * theme. `Made` keeps the exact type of each look rather than widening it to `Settings`.
 */
const config =
  <Made extends Settings>(getSettings: (palette: Palette) => Made) =>
  (palette = ThemesByName.light.colors) =>
    getSettings(palette);

const large = { height: 52, TextComponent: CoreButtonLargeText };
/**
 * `hug` centres the button in its column instead of letting it stretch; `large` leaves it out and
 * so fills the width that its parent gives.
 */
const small = { height: 40, TextComponent: CoreButtonSmallText, paddingHorizontal: 18, hug: true, iconSize: 18 };
const tiny = { height: 32, TextComponent: CoreButtonSmallText, paddingHorizontal: 14, hug: true, iconSize: 16 };
/**
 * The text colour depends on whether this is the very object of the light theme. A copy with equal
 * colours would count as another theme and get black text.
 */
const primary = (palette: Palette) => ({
  backgroundColor: palette.brand,
  textColor: palette === ThemesByName.light.colors ? palette.white : palette.black,
});
const secondary = (palette: Palette) => ({ backgroundColor: palette.highlightBrand, textColor: palette.brand });
/**
 * The border does more than outline: it also keeps a disabled button from getting the grey
 * surface.
 */
const outlined = (palette: Palette) => ({
  backgroundColor: palette.transparent,
  borderColor: palette.strongStroke,
  textColor: palette.text1,
});

/**
 * `satisfies` checks each entry and still keeps the names as they are, from which the type of
 * `CoreButton` is made. A new entry here becomes a component there by itself.
 */
export const CoreButtonPresetConfigs = {
  Primary: config((palette) => ({ ...primary(palette), ...large })),
  PrimarySmall: config((palette) => ({ ...primary(palette), ...small })),
  PrimaryTiny: config((palette) => ({ ...primary(palette), ...tiny })),
  Secondary: config((palette) => ({ ...secondary(palette), ...large })),
  SecondarySmall: config((palette) => ({ ...secondary(palette), ...small })),
  SecondaryTiny: config((palette) => ({ ...secondary(palette), ...tiny })),
  Outlined: config((palette) => ({ ...outlined(palette), ...large })),
  OutlinedSmall: config((palette) => ({ ...outlined(palette), ...small })),
  OutlinedTiny: config((palette) => ({ ...outlined(palette), ...tiny })),
  LinkSmall: config((palette) => ({
    height: 32,
    hug: true,
    paddingHorizontal: 4,
    textColor: palette.text1,
    TextComponent: CoreButtonSmallLink,
  })),
  TextMedium: config((palette) => ({
    height: 40,
    hug: true,
    paddingHorizontal: 12,
    textColor: palette.brand,
    TextComponent: CoreButtonSmallText,
  })),
  Icon: config((palette) => ({ height: 40, hug: true, iconSize: 24, iconColor: palette.icon })),
} satisfies Record<string, Config>;

/** A button of its own look; what the caller gives wins over it. */
export function createPreset(getSettings: Config) {
  // The colours are read inside the component, so the look follows a change of theme.
  return function PresetButton(props: CoreButtonProps) {
    return <CoreButtonBase {...overPreset(getSettings(useColors()), props)} />;
  };
}

/**
 * This one is taken out before the components are made: its settings can be read from the configs,
 * but there is no `CoreButton.OutlinedSmall`.
 */
const { OutlinedSmall: _onlyItsSettings, ...presets } = CoreButtonPresetConfigs;

/**
 * The components are made once, when the module loads. Made during a drawing they would be new
 * types each time, and React would mount every button again. `Object.fromEntries` forgets the
 * names, so the cast gives them back.
 */
export const CoreButton = {
  Master: CoreButtonBase,
  ...(Object.fromEntries(Object.entries(presets).map(([name, getSettings]) => [name, createPreset(getSettings)])) as {
    [Name in keyof typeof presets]: (props: CoreButtonProps) => ReactNode;
  }),
};
