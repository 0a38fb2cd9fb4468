/*
 * Shows the code for a log-in that waits on another device, with a timer and the device that asks.
 * The screen's own ways to close go through close(), which writes the reason into the decision ref
 * and then closes the layer. The rejection handler gets the same ref and can read the reason
 * there. If the customer leaves in another way, the reason is still 'screen-close'.
 */
import { useRef, useState } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { CoreView } from '@/core/ui/CoreView';
import { ServerTime } from '@/core/util/serverTime';
import { getIsConfirmationReplaced, useLatestConfirmation } from '../checkFor2FATrustedDeviceConfirmation';
import { DeviceItem } from '../DeviceItem';
import type { TrustedDeviceConfirmation } from '../trustedDeviceConfirmationScreens';
import { useOnCustomerDeviceInfoEvent } from '../trustedDeviceEvents';
import { CodePage } from './CodePage';
import { ConfirmationCode } from './ConfirmationCode';
import { Timer } from './Timer';
import { type CloseDecision, useRejectionCloseHandlerByDecision } from './useRejectionCloseHandlerByDecision';

export function TrustedDeviceConfirmationCodeContent({
  navigation,
  useScreenContext: _useScreenContext,
  ...opened
}: ScreenProps<TrustedDeviceConfirmation>) {
  // What follows reads this confirmation, not the props that the screen was opened with.
  const confirmation = useLatestConfirmation(opened);
  const { validationStartTime, validationEndTime, titleKey, deviceRequestee, authenticationCode } = confirmation;
  const translate = useTranslate();
  // A ref and not state, since close() sets it and closes at once, before another render.
  // 'screen-close' also stands for "nothing decided yet", which expire() relies on.
  const decision = useRef<CloseDecision>('screen-close');
  // Taken once, at the first render. Read anew each time, it would move the timer's start whenever
  // a confirmation has no start time of its own.
  const [openedAt] = useState(ServerTime.now);
  const [isRejecting, setIsRejecting] = useState(false);
  useRejectionCloseHandlerByDecision(decision, {
    sourceUI: 'trusted-device-confirmation-code',
    requesterDeviceId: deviceRequestee?.id,
    titleKey,
    // Goes back to undecided. Otherwise expire() would return early from then on, and the button
    // would keep loading.
    onRefused() {
      decision.current = 'screen-close';
      setIsRejecting(false);
    },
  });
  const close = (next: CloseDecision) => {
    decision.current = next;
    navigation?.close();
  };
  // The decision is checked after the wait, so a button pressed meanwhile wins. If the
  // confirmation was replaced (true), the screen stays; undefined closes it as 'socket-event',
  // false as 'timer-finished'.
  const expire = async () => {
    const isReplaced = await getIsConfirmationReplaced(confirmation);
    if (isReplaced || decision.current !== 'screen-close') return;
    // While nobody can tell, nobody is refused.
    close(isReplaced === undefined ? 'socket-event' : 'timer-finished');
  };
  useOnCustomerDeviceInfoEvent(({ shouldCloseTwoFactorAuthConfirmationScreen }) => {
    if (shouldCloseTwoFactorAuthConfirmationScreen) close('socket-event');
  });
  return (
    <CodePage
      title={translate([titleKey ?? '', 'TFA.trustedDevice.confirmation.title']) ?? ''}
      description={translate('TFA.trustedDevice.confirmation.description')}
      code={<ConfirmationCode code={authenticationCode} />}
      bottomActionsProps={{
        primaryButton: { text: translate('UIControls.done'), onPress: () => close('allow') },
        secondaryButton: {
          text: translate('TFA.trustedDevice.confirmation.notMe'),
          loading: isRejecting,
          onPress() {
            setIsRejecting(true);
            close('do-not-allow-button');
          },
        },
      }}
    >
      <CoreView marginVertical={40}>
        {validationEndTime !== undefined && (
          <Timer start={validationStartTime ?? openedAt} end={validationEndTime} onTimerFinished={() => void expire()} />
        )}
      </CoreView>
      {deviceRequestee && (
        <CoreView width="100%" maxWidth={350} borderRadius={20} backgroundColor="altBackground">
          <DeviceItem device={deviceRequestee} />
        </CoreView>
      )}
    </CodePage>
  );
}
