import { type ReactNode, type Ref, createContext, useContext, useMemo } from 'react';
import {
  type GestureResponderEvent,
  type LayoutChangeEvent,
  Platform,
  type StyleProp,
  StyleSheet,
  Text,
  type TextInstance,
  type TextLayoutEvent,
  type TextProps,
  type TextStyle,
} from 'react-native';
import { takePress } from '@/core/util/hastyPresses';
import { FittingText } from '@/platform/FittingText';
import { getFontScale, growWithFontScale } from '@/platform/fontScale';
import { splitStyleProperties } from './CoreView';
import { type FontWeight, getFontPropertiesForWeight, getLetterSpacingForFontSize } from './fonts';
import { LargeFontScale } from './fontScale';
import { Componentify, type Converter } from './markup/Componentify';
import { type LinkProps, wrapWithContextIfNeeded } from './markup/LinkConverterComponent';
import { createMarkupConverters, createRawUrlConverter } from './markup/markupConverters';
import { type Palette, ThemesByName, type Paint } from './palettes';
import { runPress } from './pressAction';
import { useColors } from './theme';
import { LiveTextOfIphone } from './useAnnouncement';

export const DefaultContentFontSize = 17;

const LineHeightsPerPreset = {
  Heading: { regular: 40, compact: 32 },
  Subheading: { regular: 35, compact: 24 },
  ContentTitle: { regular: 30, compact: 24 },
  Content: { regular: 30, compact: 24 },
  Description: { regular: 25, compact: 20 },
  FinePrint: { regular: 20, compact: 16 },
  Caption: { regular: 20, compact: 16 },
  TinyCaption: { regular: 20, compact: 16 },
  Master: { regular: 30, compact: 24 },
};
export type LineHeightFamily = keyof typeof LineHeightsPerPreset;

export const getLineHeight = (family: LineHeightFamily, density: 'regular' | 'compact' = 'regular'): number =>
  LineHeightsPerPreset[family][density];

type Typography = {
  fontSize?: number;
  weight?: FontWeight;
  lineHeight?: 'regular' | 'compact' | 'inherited' | number;
  /** "inherited" keeps that of the enclosing text. */
  color?: Paint | 'inherited';
  textTransform?: TextStyle['textTransform'];
};

type Markup = {
  /** For other people's words, names and messages: the tags of the app's own texts are no tags in them. */
  plain?: boolean;
  /** Further markup, which goes before the tags; also in a plain text. */
  converters?: readonly Converter[];
  /** Makes links of the web addresses in the text. */
  linkMatchRaw?: boolean;
};

export type CoreTextProps = Omit<TextStyle, keyof Typography | 'fontWeight' | 'fontFamily'> &
  Omit<TextProps, 'style'> &
  Typography &
  Markup &
  LinkProps & {
    /** Digits of one width, so that columns line up and running figures don't jump. */
    monospacedDigits?: boolean;
    underline?: boolean;
    onPress?: (event: GestureResponderEvent) => unknown;
    ref?: Ref<TextInstance>;
    /** Of a heading. By itself it goes by its look. */
    'aria-level'?: number;
    style?: StyleProp<TextStyle>;
    children?: ReactNode;
  };

/** Hands the setting down to nested texts. */
export const MonospacedDigitsContext = createContext<boolean | undefined>(undefined);

const TEXT_STYLE_PROPERTIES = new Set(
  'color fontSize letterSpacing textAlign textAlignVertical textDecorationColor textDecorationLine textDecorationStyle textTransform'.split(
    ' ',
  ),
);

/** A browser's texts take no presses from the keyboard by themselves. */
const keyboardPress = Platform.OS === 'web' && {
  tabIndex: 0,
  onKeyDown(event: KeyboardEvent) {
    if (event.key !== 'Enter') return;
    event.stopPropagation();
    (event.currentTarget as HTMLElement).click();
  },
};

/** A browser tells the height of a text, not its lines. */
const countLines =
  ({ onLayout, onTextLayout }: CoreTextProps, lineHeight: number) =>
  (event: LayoutChangeEvent) => {
    onLayout?.(event);
    const height = lineHeight * getFontScale();
    const lines = Array.from({ length: Math.round(event.nativeEvent.layout.height / height) }, () => ({ height }));
    onTextLayout?.({ nativeEvent: { lines } } as TextLayoutEvent);
  };

/** The others are smaller still. */
const HeadingLevels: Partial<Record<LineHeightFamily, number>> = { Heading: 1, Subheading: 2, ContentTitle: 2 };

const balancedLines = Platform.OS === 'web' ? { textWrapStyle: 'balance' } : { textBreakStrategy: 'balanced' };

/** Large text leaves some words no line that they fit. Names, amounts and codes are never cut. */
const cutWords = Platform.OS === 'web' ? { hyphens: 'auto', hyphenateLimitChars: '12 4 4' } : { android_hyphenationFrequency: 'normal' };

const sharedStyles = new Map<string, TextStyle>();

/** A browser takes a style that it knows by its name, and one that it doesn't property by property: that made up much of a list's rows. */
function getSharedStyle(style: TextStyle): TextStyle {
  // Phones gain nothing by it. Charts place their texts anywhere, and each place would be kept.
  if (Platform.OS !== 'web' || style.position === 'absolute') return style;
  const key = JSON.stringify(style);
  let shared = sharedStyles.get(key);
  if (!shared) sharedStyles.set(key, (shared = StyleSheet.create({ style }).style));
  return shared;
}

type Preset = Typography & { family?: LineHeightFamily };

export function CoreTextBase({
  preset,
  family = preset?.family ?? 'Master',
  weight = preset?.weight,
  lineHeight = preset?.lineHeight ?? 'regular',
  monospacedDigits,
  underline,
  style: own,
  children,
  ...props
}: CoreTextProps & { family?: LineHeightFamily; preset?: Preset }) {
  const outerMonospacedDigits = useContext(MonospacedDigitsContext);
  const { style, rest } = splitStyleProperties(props, TEXT_STYLE_PROPERTIES);
  if (preset) {
    style.color ??= preset.color;
    style.fontSize ??= preset.fontSize;
    style.textTransform ??= preset.textTransform;
  }
  if (style.color === 'inherited') delete style.color;
  if (weight) Object.assign(style, getFontPropertiesForWeight(weight, monospacedDigits ?? outerMonospacedDigits));
  else if (monospacedDigits) style.fontVariant = ['tabular-nums'];
  if (typeof style.fontSize === 'number') style.letterSpacing ??= getLetterSpacingForFontSize(style.fontSize);
  if (lineHeight !== 'inherited') style.lineHeight = typeof lineHeight === 'number' ? lineHeight : getLineHeight(family, lineHeight);
  if (underline) style.textDecorationLine = 'underline';
  // No word of a centred text is left alone on its last line. A browser would break a single line for it.
  if (style.textAlign === 'center' && props.numberOfLines !== 1) Object.assign(Platform.OS === 'web' ? style : rest, balancedLines);
  // Phones see to the others by themselves.
  else if (Platform.OS === 'web' && props.numberOfLines !== 1) Object.assign(style, { textWrapStyle: 'pretty' });
  if (getFontScale() >= LargeFontScale && !props.plain && !(monospacedDigits ?? outerMonospacedDigits) && props.numberOfLines !== 1)
    Object.assign(Platform.OS === 'web' ? style : rest, cutWords);
  // A browser cuts nothing but the end, by which the customer knows an account.
  if (Platform.OS === 'web' && props.ellipsizeMode === 'middle') {
    rest.numberOfLines = undefined;
    style.wordBreak = 'break-word';
  }
  if (Platform.OS === 'web' && props.onTextLayout) rest.onLayout = countLines(props, style.lineHeight as number);
  // A browser's screen reader takes no other words for a mere text.
  if (Platform.OS === 'web' && props['aria-label']) rest.role ??= 'img';
  if (props.role === 'heading') rest['aria-level'] ??= HeadingLevels[family] ?? 3;
  // A browser's button would stand in the text as a box.
  const { onPress } = props;
  if (onPress)
    Object.assign(rest, {
      role: props.role ?? 'link',
      ...keyboardPress,
      onPress: (event: GestureResponderEvent) => takePress() && runPress(() => onPress(event)),
    });

  const Line = props.adjustsFontSizeToFit && props.numberOfLines === 1 ? FittingText : Text;
  const grown = getSharedStyle(props.allowFontScaling === false ? style : growWithFontScale(style, props.maxFontSizeMultiplier));
  const text = (
    <Line {...rest} style={own ? [grown, own] : grown}>
      {typeof children === 'string' && !children.includes('<') && !props.converters && !props.linkMatchRaw
        ? children
        : drawMarkup(children, props)}
    </Line>
  );
  if (Platform.OS === 'ios' && props['aria-live'] && typeof children === 'string')
    return (
      <>
        {text}
        <LiveTextOfIphone text={children} />
      </>
    );
  return monospacedDigits === undefined ? (
    text
  ) : (
    <MonospacedDigitsContext.Provider value={monospacedDigits}>{text}</MonospacedDigitsContext.Provider>
  );
}

function drawMarkup(children: ReactNode, props: CoreTextProps): ReactNode {
  const { plain, converters, linkMatchRaw } = props;
  const isMarkedUp = typeof children === 'string' && (!plain || converters || linkMatchRaw);
  return wrapWithContextIfNeeded(props, isMarkedUp ? <MarkedUpText {...{ plain, converters, linkMatchRaw }} text={children} /> : children);
}

let tagConverters: readonly Converter[] | undefined;
let urlConverter: Converter | undefined;

function MarkedUpText({ text, plain, converters, linkMatchRaw }: Markup & { text: string }) {
  const all = useMemo(
    () => [
      ...(converters ?? []),
      ...(linkMatchRaw ? [(urlConverter ??= createRawUrlConverter(CoreTextBase))] : []),
      ...(plain ? [] : (tagConverters ??= Object.values(createMarkupConverters(CoreTextBase)))),
    ],
    [converters, linkMatchRaw, plain],
  );
  return <Componentify text={text} converters={all} />;
}

type PresetConfig = (palette?: Palette) => Preset;

const preset =
  (
    family: LineHeightFamily,
    fontSize: number,
    weight: FontWeight,
    color: 'text1' | 'text2' = 'text1',
    textTransform?: TextStyle['textTransform'],
  ): PresetConfig =>
  (palette = ThemesByName.light.colors) => ({ family, fontSize, weight, color: palette[color], textTransform });

/** A preset's look, for components that draw text themselves. */
export const CoreTextPresetConfigs = {
  Heading: preset('Heading', 28, 600),
  Subheading: preset('Subheading', 21, 600),
  ContentTitle: preset('ContentTitle', 19, 500),
  ContentLight: preset('Content', DefaultContentFontSize, 350),
  ContentRegular: preset('Content', DefaultContentFontSize, 420),
  ContentStrong: preset('Content', DefaultContentFontSize, 500),
  DescriptionLight: preset('Description', 15, 350),
  DescriptionRegular: preset('Description', 15, 420),
  DescriptionStrong: preset('Description', 15, 500),
  FinePrint: preset('FinePrint', 13, 400),
  FinePrintStrong: preset('FinePrint', 13, 500),
  Caption: preset('Caption', 12, 420, 'text2'),
  CaptionStrong: preset('Caption', 12, 500, 'text2', 'uppercase'),
  TinyCaption: preset('TinyCaption', 11, 450, 'text2'),
};

/** A text component of its own look; what the caller gives wins over it. */
export function createPreset(getSettings: PresetConfig) {
  return function PresetText(props: CoreTextProps) {
    return <CoreTextBase preset={getSettings(useColors())} {...props} />;
  };
}

export const withCompact = (PresetText: (props: CoreTextProps) => ReactNode) =>
  function CompactText(props: CoreTextProps) {
    return <PresetText {...props} lineHeight="compact" />;
  };

export const CoreText = {
  Master: createPreset((colors) => ({ weight: 400, color: colors?.text1 })),
  ...(Object.fromEntries(Object.entries(CoreTextPresetConfigs).map(([name, config]) => [name, createPreset(config)])) as {
    [Name in keyof typeof CoreTextPresetConfigs]: (props: CoreTextProps) => ReactNode;
  }),
};
