import { type ReactNode, useState } from 'react';
import type { TextStyle } from 'react-native';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useTranslationLanguageCode } from '@/core/l10n/useTranslationLanguageCode';
import { growWithFontScale } from '@/platform/fontScale';
import { Shakeable } from '../animations/Shakeable';
import { CoreText } from '../CoreText';
import { CoreRow, CoreView, type CoreViewProps, type FlexKey, type MarginKey } from '../CoreView';
import { getFontPropertiesForSizeAndWeight } from '../fonts';
import { useFontScale, useHeightWithText } from '../fontScale';
import type { ColorCode, ColorName } from '../palettes';
import { useColors } from '../theme';
import { useAnnouncement } from '../useAnnouncement';
import { InputLabel } from './InputLabel';
import type { Field } from './useField';

export type FieldBoxStyle = Pick<
  CoreViewProps,
  MarginKey | FlexKey | 'borderRadius' | 'borderTopWidth' | 'borderRightWidth' | 'borderBottomWidth' | 'borderLeftWidth'
> & {
  height?: number;
  paddingTop?: number;
  paddingRight?: number;
  paddingBottom?: number;
  paddingLeft?: number;
  backgroundColor?: ColorCode;
  focusedBackgroundColor?: ColorCode;
  borderColor?: ColorCode;
  focusedBorderColor?: ColorCode;
};

type Props = FieldBoxStyle & {
  field: Field;
  label?: string;
  hasValue: boolean;
  /** What an invalid value lacks, where no message says so. */
  problem?: string;
  /** Something stands there all the same. */
  hasPlaceholder?: boolean;
  hideLabelWhenTextPresent?: boolean;
  /** As high as its text, and at least as high as a single line. */
  multiline?: boolean;
  disabled?: boolean;
  textColor?: ColorName;
  style?: CoreViewProps['style'];
  right?: ReactNode;
  /** Makes one button of the box. */
  press?: Pick<CoreViewProps, 'onPress' | 'disabled' | 'aria-label' | 'testID'>;
  /** Takes the style of its text, which leaves room for the label. */
  children: (textStyle: TextStyle) => ReactNode;
};

/** A browser paints the fields that it fills in, and writes in black. */
const keepColorsWhenFilledIn = (color: ColorCode) => ({
  transitionProperty: 'background-color',
  transitionDuration: '99999s',
  WebkitTextFillColor: color,
});

/** The box of a labelled field, with what is wrong beneath it. */
export function FieldBox({
  field,
  label,
  hasValue,
  problem,
  hasPlaceholder = false,
  hideLabelWhenTextPresent,
  multiline,
  disabled,
  textColor = 'text1',
  style,
  right,
  press,
  children,
  height: usualHeight = 60,
  paddingTop = 10,
  paddingRight = 0,
  paddingBottom = 10,
  paddingLeft = 0,
  backgroundColor,
  focusedBackgroundColor = backgroundColor,
  borderColor,
  focusedBorderColor = borderColor,
  ...props
}: Props) {
  const colors = useColors();
  const translate = useTranslate();
  const languageCode = useTranslationLanguageCode();
  const fontScale = useFontScale();
  // A line for the label, and one for the value.
  const height = useHeightWithText(usualHeight, 16 + 24);
  const { isFocused, error, errorId, shakeable, box } = field;
  const isInvalid = error !== undefined;
  // While the text is being mended, its message leaves its place free: nothing moves under the finger.
  const [message, setMessage] = useState(error);
  if (message !== error && (error || !isFocused)) setMessage(error);
  // Who sees it knows by its colour.
  const isTold = error === '' && label !== undefined;
  const missing = `${label}: ${(hasValue && problem) || translate(hasValue ? 'Error.invalid' : 'UIControls.missing.entry')}`;
  useAnnouncement(error || (isTold && !isFocused ? missing : undefined));

  const outerStyle: Record<string, unknown> = {};
  const innerStyle: Record<string, unknown> = {};
  for (const [name, value] of Object.entries(props)) (/^(flex|margin)/.test(name) ? outerStyle : innerStyle)[name] = value;

  const textStyle: TextStyle = {
    ...growWithFontScale(getFontPropertiesForSizeAndWeight(17, 350, false, languageCode)),
    flex: 1,
    alignSelf: 'stretch',
    minWidth: 0,
    paddingHorizontal: 0,
    paddingTop: label ? (multiline ? paddingTop - 4 + 18 * fontScale : (paddingTop + 8) * fontScale) : multiline ? paddingTop : 0,
    paddingBottom: multiline ? paddingBottom - 4 : 0,
    color: colors[textColor],
    opacity: disabled ? 0.5 : 1,
    // The box shows the focus.
    outlineStyle: 'solid',
    outlineWidth: 0,
    ...keepColorsWhenFilledIn(colors[textColor]),
  };
  return (
    <CoreView {...outerStyle}>
      <Shakeable ref={shakeable}>
        <CoreView
          ref={box}
          {...innerStyle}
          {...press}
          {...(multiline ? { minHeight: height } : { height })}
          {...{ paddingLeft, paddingRight, style }}
          flexDirection="row"
          alignItems="center"
          backgroundColor={isFocused ? focusedBackgroundColor : isInvalid && !borderColor ? 'highlightNegative' : backgroundColor}
          boxShadow={
            isFocused && props.borderLeftWidth ? `0 0 0 3px ${isInvalid ? colors.highlightNegative : colors.highlightBrand}` : undefined
          }
          borderColor={isInvalid ? 'negative' : isFocused ? focusedBorderColor : disabled && borderColor ? 'stroke' : borderColor}
        >
          {/* The label ends where that on the right begins. */}
          <CoreRow flex={1} alignSelf="stretch">
            {!!label && !(hideLabelWhenTextPresent && hasValue) && (
              <CoreView position="absolute" top={paddingTop - 4} left={0} right={0} pointerEvents="none" aria-hidden>
                <InputLabel
                  label={label}
                  isRaised={isFocused || hasValue || hasPlaceholder}
                  color={isInvalid ? colors.negative : colors.text2}
                />
              </CoreView>
            )}
            {children(textStyle)}
          </CoreRow>
          {right}
        </CoreView>
      </Shakeable>
      {isTold && (
        <CoreText.Caption
          key={String(isFocused)}
          id={errorId}
          plain
          role={isFocused ? undefined : 'alert'}
          numberOfLines={1}
          position="absolute"
          left={0}
          right={0}
          opacity={0}
          pointerEvents="none"
        >
          {missing}
        </CoreText.Caption>
      )}
      {!!message && (
        <CoreText.Caption
          id={error ? errorId : undefined}
          role="alert"
          color="negative"
          opacity={error ? 1 : 0}
          aria-hidden={!error}
          lineHeight={16}
          marginTop={4}
          marginLeft={paddingLeft}
        >
          {message}
        </CoreText.Caption>
      )}
    </CoreView>
  );
}
