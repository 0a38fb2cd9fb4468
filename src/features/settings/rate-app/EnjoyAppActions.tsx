/*
 * Asks for an opinion in two steps. A press on a face only selects it, which shifts the row up and
 * brings in a button to go on. That button either starts an email or dispatches showRoap, then
 * reports the choice through onClose. Until then the customer can switch between the faces without
 * any effect outside this component.
 */
import { useState } from 'react';
import { Platform } from 'react-native';
import Animated from 'react-native-reanimated';
import { useReduxAction } from '@/core/centralStore/centralStore';
import { translate } from '@/core/l10n/translate';
import { useTranslate } from '@/core/l10n/useTranslate';
import { getMotionDuration } from '@/core/ui/animations/motion';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { settings } from '@/core/util/buildSettings';
import { openUrlInBrowser } from '@/core/util/openUrl';
import { rateAppSlice } from '@/core/util/rateAppSlice';
import { Versioning } from '@/core/util/versioning';
import type { EnjoyAppAction } from './rateAppScreens';

/**
 * Builds a mailto link with five line breaks above the version lines, which leaves room to write.
 * Subject and body are encoded because a raw space, line break or ampersand would break the link:
 * a line break becomes %0A.
 */
function writeFeedback(): void {
  const system = Platform.select({ android: 'Android', ios: 'iOS', default: 'Browser' });
  const body = `${'\n'.repeat(5)}App version: ${Versioning.appVersion}\nOS Version: ${system}: ${Versioning.osVersion}`;
  const subject = translate('Alert.rateUsEmailSubject');
  void openUrlInBrowser(`mailto:${settings.feedbackEmail}?subject=${encodeURIComponent(subject)}&body=${encodeURIComponent(body)}`);
}

/** Whether the customer likes the app, then what they can do about it. */
export function EnjoyAppActions({ onClose }: { onClose: (action: EnjoyAppAction) => void }) {
  const t = useTranslate();
  const showRoap = useReduxAction(rateAppSlice.actions.showRoap);
  // Undefined until the first press. Nothing sets it back, so the button to go on stays once it
  // has come.
  const [action, setAction] = useState<EnjoyAppAction>();
  const goOn = () => {
    if (!action) return;
    if (action === 'feedback') writeFeedback();
    else showRoap({ source: 'enjoy-app-banner' });
    // Comes right after the email or the dispatch has been started, without waiting for the mail
    // app to open.
    onClose(action);
  };
  // Only the transform is animated, while the bottom margin changes at once. The row's box ends at
  // 55 + 80 = 135 from the top, and the button follows there once the margin is 0. The row itself
  // is drawn 25 higher without moving its box, which leaves a gap of 25 between them.
  return (
    <CoreView>
      <Animated.View
        style={{
          flexDirection: 'row',
          height: 80,
          marginTop: 55,
          marginBottom: action ? 0 : 50,
          transform: [{ translateY: action ? -25 : 0 }],
          transitionProperty: 'transform',
          transitionDuration: getMotionDuration(200),
        }}
      >
        <ActionButton
          selected={action === 'feedback'}
          text="👎"
          label={t('EnjoyApp.no')}
          onPress={() => setAction('feedback')}
          marginLeft={30}
          marginRight={30}
        />
        <ActionButton
          selected={action === 'review'}
          text="😍"
          label={t('EnjoyApp.yes')}
          onPress={() => setAction('review')}
          marginRight={30}
        />
      </Animated.View>
      {action && (
        <CoreAnimations.FadeIn style={{ marginHorizontal: 30 }}>
          <CoreButton.PrimarySmall
            text={t(action === 'review' ? 'EnjoyApp.leaveReview' : 'EnjoyApp.sendFeedback')}
            onPress={goOn}
            testID="enjoy-app-go-on"
          />
        </CoreAnimations.FadeIn>
      )}
    </CoreView>
  );
}

type ActionButtonProps = {
  selected: boolean;
  text: string;
  label: string;
  onPress: () => void;
  marginLeft?: number;
  marginRight?: number;
};

/**
 * Both buttons share the width that their margins leave: in a row 390 wide, 390 - 90 = 300 makes
 * 150 each. The emoji is what shows, whereas the label and the checked state are what a screen
 * reader goes by.
 */
function ActionButton({ selected, text, label, onPress, ...margins }: ActionButtonProps) {
  return (
    <CoreView
      {...margins}
      flex={1}
      alignItems="center"
      justifyContent="center"
      borderWidth={1}
      borderRadius={10}
      borderColor={selected ? 'brand' : 'stroke'}
      backgroundColor={selected ? 'highlightBrand' : 'mainBackground'}
      onPress={onPress}
      role="radio"
      aria-checked={selected}
      aria-label={label}
    >
      <CoreText.Master plain fontSize={37} lineHeight={48}>
        {text}
      </CoreText.Master>
    </CoreView>
  );
}
