/*
 * Translates the older text props, a named type and a palette colour, into those of CoreTextBase.
 * The type gives the font size and line height, the theme gives the colour, and modifyColor may
 * change that colour last. Other props are passed through as they are.
 */
import type { TextStyle } from 'react-native';
import { CoreTextBase, type CoreTextProps } from '../CoreText';
import type { FontWeight } from '../fonts';
import type { ColorCode, ColorName } from '../palettes';
import { useColors } from '../theme';

const types = {
  'large-title': { fontSize: 34, lineHeight: 44 },
  title: { fontSize: 27, lineHeight: 36 },
  'content-large': { fontSize: 22, lineHeight: 30 },
  'content-default': { fontSize: 17, lineHeight: 30 },
  'content-medium': { fontSize: 15, lineHeight: 25 },
  'content-small': { fontSize: 12, lineHeight: 20 },
  caption: { fontSize: 12, lineHeight: 20 },
  'caption-small': { fontSize: 10, lineHeight: 16 },
};
/**
 * The last two have no entry in the table, so they bring neither a size nor a line height.
 */
export type LegacyTextType = keyof typeof types | 'custom' | 'inherited';

/** Nothing for types that bring their own size. @public */
export const getFontSize = (type: LegacyTextType): number | undefined =>
  type in types ? types[type as keyof typeof types].fontSize : undefined;

export type LegacyTextProps = Omit<CoreTextProps, 'weight' | 'lineHeight' | 'color' | 'fontSize' | 'plain' | 'onLinkPress'> & {
  type?: LegacyTextType;
  /** Of the type "custom". */
  size?: number;
  weight?: FontWeight | 'inherited';
  lineHeight?: number | 'inherited';
  color?: ColorName | 'inherited';
  /** "localization" reads the markup of the app's own texts. */
  postProcessing?: 'localization' | 'none';
  /**
   * Gets the resolved colour, not its palette name. It isn't called for an "inherited" colour, as
   * there is no value to change.
   */
  modifyColor?: (color: string) => string;
  isUppercase?: boolean;
  /**
   * Gets the link's id, or its text if it has none. Presses on links that aren't internal don't
   * reach it.
   */
  onInternalLinkPress?: (id: string) => void;
};

/** A text by type, in a palette colour. What is "inherited" is that of the text around it. */
export function LegacyText({
  type = 'content-default',
  size,
  weight = 350,
  lineHeight,
  color = 'text1',
  postProcessing = 'none',
  modifyColor = (value) => value,
  isUppercase,
  onInternalLinkPress,
  ...props
}: LegacyTextProps) {
  const colors = useColors();
  // A listed type's font size wins over `size`, while a given lineHeight wins over the type's. So
  // "caption" has 12 on 20, and "custom" with size 18 has 18 on an inherited line height.
  const ownType = type in types ? types[type as keyof typeof types] : undefined;
  const textTransform: TextStyle['textTransform'] = isUppercase ? 'uppercase' : undefined;
  return (
    <CoreTextBase
      textTransform={textTransform}
      {...props}
      fontSize={ownType?.fontSize ?? size}
      weight={weight === 'inherited' ? undefined : weight}
      lineHeight={lineHeight ?? ownType?.lineHeight ?? 'inherited'}
      color={color === 'inherited' ? color : (modifyColor(colors[color]) as ColorCode)}
      plain={postProcessing === 'none'}
      onLinkPress={onInternalLinkPress && ((link) => link.type === 'internal' && onInternalLinkPress(link.id ?? link.text))}
    />
  );
}
