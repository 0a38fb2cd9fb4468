/*
 * Draws an alert as a card with a title, a message and buttons, and settles what a back press
 * does. Buttons and the back press both go through press, which starts the button's action and
 * then closes, unless the button says otherwise. The layer hands in close and maskOpacity, which
 * fades and scales the card. The same words, without markup, serve as the label and the
 * announcement.
 */
import { useId } from 'react';
import { ScrollView } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useBackPressHandler } from '@/core/layout/backPress';
import type { LayerProps } from '@/core/layout/layers';
import { useWindowDimensions, useWindowSafeAreaInsets } from '@/core/layout/windowMetrics';
import { useOnce } from '@/core/util/hooks';
import { CoreButton } from '../CoreButton';
import { CoreText } from '../CoreText';
import { CoreView } from '../CoreView';
import { getShadowStyles } from '../getShadowStyles';
import { writeWithoutMarkup } from '../markup/markupConverters';
import { runPress } from '../pressAction';
import { useTheme } from '../theme';
import { useAnnouncement } from '../useAnnouncement';
import type { AlertButtonConfig, AlertProps } from './alerts';
import { refuseUnreadPress } from './refuseUnreadPress';

/**
 * An upper limit: a window 360 wide leaves 320 after the margin on both sides.
 */
const WIDTH = 340;
const MARGIN = 20;

/**
 * useMessage is called as a hook on every render, so a message can change while the alert is open.
 * The caller must not switch between hooks during that time; without one the plain message is
 * used.
 */
export function AlertLayerContent({
  title,
  message: givenMessage,
  useMessage = () => givenMessage,
  buttons: givenButtons,
  forceVerticalButtons,
  androidCloseOnBackPress,
  close,
  maskOpacity,
}: AlertProps & LayerProps) {
  const theme = useTheme();
  const translate = useTranslate();
  const window = useWindowDimensions();
  const insets = useWindowSafeAreaInsets();
  // No list gives an OK button that merely closes, whereas an empty list gives no buttons at all.
  const buttons = givenButtons ?? [{ text: translate('UIControls.OK') }];
  const closeAlert = () => close();
  const messageId = useId();
  const message = useMessage();
  // Empty texts drop out, so the first entry, which labels the dialog, comes from the message if
  // there is no title.
  const words = [title, message].flatMap((text) => (text ? writeWithoutMarkup(text) : []));
  useAnnouncement(useOnce(words.join('\n')));

  useBackPressHandler(() => {
    // Back stands for the last usable button styled "cancel", or for the only usable one. With
    // "Delete" and "Cancel" it presses "Cancel"; with two default buttons it picks neither.
    const usable = buttons.filter(({ text, isDisabled }) => text && !isDisabled);
    // Others may merely look like the way out, which comes last.
    const button = usable.findLast(({ style }) => style === 'cancel') ?? (usable.length === 1 ? usable[0] : undefined);
    // Checked first, so false blocks the back press even if there is a button to cancel.
    if (androidCloseOnBackPress === false) return true;
    // Goes through press, so the button's own action runs too. Closing by androidCloseOnBackPress
    // alone, below, runs none.
    if (button) press(button, closeAlert);
    else if (androidCloseOnBackPress) close();
    return true;
  });

  // The card grows from 0.92 to its full size as the mask comes in, and shrinks again as it goes.
  const cardStyle = useAnimatedStyle(() => ({
    opacity: maskOpacity.value,
    transform: [{ scale: 0.92 + maskOpacity.value * 0.08 }],
  }));
  return (
    <CoreView flex={1} alignItems="center" justifyContent="center" padding={MARGIN} pointerEvents="box-none">
      <Animated.View
        role="alertdialog"
        aria-modal
        aria-label={words[0]}
        {...(title && message && { 'aria-describedby': messageId })}
        testID="modal-alert"
        style={[
          {
            width: Math.min(WIDTH, window.width - 2 * MARGIN),
            maxHeight: window.height - insets.top - insets.bottom - 2 * MARGIN,
            backgroundColor: theme.colors.mainBackground,
            borderRadius: 20,
            padding: 20,
            gap: 20,
          },
          getShadowStyles({ theme, opacity: 0.2, radius: 40, offset: { width: 0, height: 12 } }),
          cardStyle,
        ]}
      >
        <ScrollView style={{ flexGrow: 0, flexShrink: 1 }} contentContainerStyle={{ gap: 8, paddingTop: 4 }}>
          {title ? (
            <CoreText.ContentTitle textAlign="center" lineHeight="compact" testID="modal-alert-title">
              {title}
            </CoreText.ContentTitle>
          ) : null}
          {message ? (
            <CoreText.DescriptionRegular
              id={messageId}
              textAlign="center"
              lineHeight="compact"
              color={theme.colors.text2}
              testID="modal-alert-message"
            >
              {message}
            </CoreText.DescriptionRegular>
          ) : null}
        </ScrollView>
        <AlertButtons buttons={buttons} forceVerticalButtons={forceVerticalButtons} closeAlert={closeAlert} />
      </Animated.View>
    </CoreView>
  );
}

/** The alert doesn't wait for what the press starts. */
function press({ onPress, closeAlertOnPress = true }: AlertButtonConfig, closeAlert: () => void): void {
  // The action starts before the alert closes. With closeAlertOnPress false the alert stays, and
  // the action has to see to closing it.
  if (onPress) runPress(onPress);
  if (closeAlertOnPress) closeAlert();
}

type ButtonsProps = { buttons: readonly AlertButtonConfig[]; forceVerticalButtons?: boolean; closeAlert: () => void };

export function AlertButtons({ buttons, forceVerticalButtons, closeAlert }: ButtonsProps) {
  if (buttons.length === 0) return null;
  // Just two buttons stand side by side, unless forced into a column. Each needs 145 and the gap
  // 10, which fits exactly into the 300 inside a full-width card; in a card of 320 only 280 are
  // left and they wrap.
  const isVertical = forceVerticalButtons || buttons.length !== 2;
  return (
    <CoreView flexDirection={isVertical ? 'column' : 'row'} flexWrap={isVertical ? 'nowrap' : 'wrap'} gap={10}>
      {buttons.map((button, index) => (
        <CoreView key={index} flexGrow={1} minWidth={145}>
          <AlertButton button={button} index={index} closeAlert={closeAlert} />
        </CoreView>
      ))}
    </CoreView>
  );
}

/**
 * A destructive button asks refuseUnreadPress first, and when that returns true neither its action
 * nor the closing happens.
 */
export function AlertButton({ button, index, closeAlert }: { button: AlertButtonConfig; index: number; closeAlert: () => void }) {
  const { negative } = useTheme().colors;
  const { text, style = 'default', isDisabled } = button;
  // A button without text isn't drawn, and the back press passes over it as well.
  if (!text) return null;
  // Only the default style gets the primary look; cancelling and destructive buttons are
  // secondary, the latter with text in the negative colour.
  const Button = style === 'default' ? CoreButton.PrimarySmall : CoreButton.SecondarySmall;
  return (
    <Button
      text={text}
      hug={false}
      disabled={isDisabled}
      testID={`modal-alert-button-${index}`}
      onPress={() => (style === 'destructive' && refuseUnreadPress()) || press(button, closeAlert)}
      {...(style === 'destructive' && { textColor: negative })}
    />
  );
}
