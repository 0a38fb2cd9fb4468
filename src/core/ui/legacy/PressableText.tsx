/*
 * Makes a text pressable, with feedback by opacity or by a shift of the text's own colour.
 * LegacyPressable handles the press and the opacity; the colour shift is kept here as state and
 * reaches LegacyText through modifyColor.
 */
import Color from 'color';
import { useState } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { PressAction } from '../pressAction';
import { LegacyLoader, type LegacyLoaderProps } from './LegacyLoader';
import { LegacyPressable, type LegacyPressableProps } from './LegacyPressable';
import { LegacyText, type LegacyTextProps } from './LegacyText';

type Props = Pick<LegacyPressableProps, 'hitSlop' | 'testID'> & {
  /** "color" shifts the colour of the text itself. */
  pressBehavior?: 'color' | 'opacity' | 'none';
  /**
   * A modifyColor given here has no effect, as the component sets its own.
   */
  textProps?: LegacyTextProps;
  containerStyle?: LegacyPressableProps['style'];
  onPress?: PressAction;
  /** In place of the text, which can be pressed all the same. */
  isLoading?: boolean;
  loaderColor?: LegacyLoaderProps['color'];
  loaderSize?: LegacyLoaderProps['size'];
  /**
   * Also the accessible label, so the button keeps its name while the loader stands in for the
   * text.
   */
  children?: string;
};

/** Dark texts lighten and light ones darken. */
export function modifyColorOnPress(color: string): string {
  const hsv = Color(color).hsv();
  const value = hsv.value();
  // The value runs from 0 to 100, and the limit of 30 keeps the result in that range: 20 becomes
  // 50, 80 becomes 50 and 30 becomes 0.
  return hsv
    .value(value < 30 ? value + 30 : value - 30)
    .rgb()
    .string();
}

export function PressableText({
  pressBehavior = 'none',
  textProps,
  containerStyle,
  isLoading,
  loaderColor,
  loaderSize,
  children,
  ...props
}: Props) {
  // Set only for "color". The reset comes through LegacyPressable's deferred onPressOut, so the
  // colour may return a little after the release.
  const [isPressed, setIsPressed] = useState(false);
  const shiftsColor = pressBehavior === 'color';
  return (
    <LegacyPressable
      {...props}
      aria-label={children}
      behavior={shiftsColor ? 'none' : pressBehavior}
      onPressIn={() => shiftsColor && setIsPressed(true)}
      onPressOut={() => setIsPressed(false)}
      style={containerStyle}
    >
      {isLoading ? (
        <LegacyLoader color={loaderColor} size={loaderSize} />
      ) : (
        <LegacyText {...textProps} suppressHighlighting modifyColor={isPressed ? modifyColorOnPress : undefined}>
          {children}
        </LegacyText>
      )}
    </LegacyPressable>
  );
}

export const NotNowButton = (props: Pick<Props, 'onPress' | 'containerStyle'>) => (
  <PressableText
    {...props}
    pressBehavior="opacity"
    textProps={{ type: 'caption', weight: 500, color: 'text2', lineHeight: 20, textAlign: 'center', underline: true }}
  >
    {useTranslate()('UIControls.notNow')}
  </PressableText>
);
