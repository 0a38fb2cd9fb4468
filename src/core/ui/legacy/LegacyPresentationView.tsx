/*
 * Stacks an optional picture, title, two texts, free content and up to two buttons in one padded
 * column. Parts that aren't given render nothing and so take up no gap. The picture is looked up
 * by name in the theme from the app context, so it follows the theme. Buttons go through
 * PresentationButton, which turns a rank and a size into one of the CoreButton presets.
 */
import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { CoreButton, type CoreButtonProps } from '../CoreButton';
import { CoreText } from '../CoreText';
import { CoreView } from '../CoreView';
import { LegacyImage } from './LegacyImage';
import { useAppContext } from './useAppContext';

type Words = { text: string; alignCenter?: boolean };

/**
 * Without rank and size a button is a big primary one, also when it is the secondary button.
 */
type Button = Pick<CoreButtonProps, 'text' | 'disabled' | 'onPress' | 'style'> & {
  rank?: 'primary' | 'secondary' | 'outlined';
  size?: 'big' | 'small';
  hasShadow?: boolean;
};

/** The space under such a view, or under one that looks like it. */
export const PresentationViewBottomOffset = 20;

export type LegacyPresentationViewProps = {
  /** By its name among the theme's pictures. */
  headerImage?: string;
  title?: { type: 'text'; text: string };
  subtitle?: Words;
  description?: Words;
  content?: ReactNode;
  buttonProps?: Button;
  secondaryButtonProps?: Button;
  /** Closes up, where the flyout has its own space around it. */
  isInFlyoutOrPopup?: boolean;
  style?: StyleProp<ViewStyle>;
};

/** A picture, a heading and a few words. */
export function LegacyPresentationView({
  headerImage,
  title,
  subtitle,
  description,
  content,
  buttonProps,
  secondaryButtonProps,
  isInFlyoutOrPopup,
  style,
}: LegacyPresentationViewProps) {
  const { theme } = useAppContext();
  // Texts and buttons are keyed by their place in a fixed pair, so the description keeps key 1
  // when there is no subtitle and isn't mounted anew when one appears.
  return (
    <CoreView paddingHorizontal={20} paddingBottom={isInFlyoutOrPopup ? 0 : PresentationViewBottomOffset} gap={20} style={style}>
      {headerImage ? <LegacyImage source={theme.images[headerImage]} style={{ width: 180, height: 180, alignSelf: 'center' }} /> : null}
      {title ? (
        <CoreText.Heading textAlign="center" lineHeight="compact">
          {title.text}
        </CoreText.Heading>
      ) : null}
      {[subtitle, description].map((words, index) =>
        words ? (
          <CoreText.ContentLight key={index} textAlign={words.alignCenter ? 'center' : 'left'}>
            {words.text}
          </CoreText.ContentLight>
        ) : null,
      )}
      {content}
      {(buttonProps || secondaryButtonProps) && (
        <CoreView gap={10}>
          {[buttonProps, secondaryButtonProps].map((button, index) => button && <PresentationButton key={index} {...button} />)}
        </CoreView>
      )}
    </CoreView>
  );
}

/**
 * Each rank needs an entry for both sizes, since PresentationButton looks them up without a
 * fallback.
 */
const presets = {
  primary: { big: CoreButton.Primary, small: CoreButton.PrimarySmall },
  secondary: { big: CoreButton.Secondary, small: CoreButton.SecondarySmall },
  outlined: { big: CoreButton.Outlined, small: CoreButton.OutlinedTiny },
};

function PresentationButton({ rank = 'primary', size = 'big', hasShadow, ...props }: Button) {
  const Preset = presets[rank][size];
  return <Preset {...props} shadow={hasShadow} />;
}
