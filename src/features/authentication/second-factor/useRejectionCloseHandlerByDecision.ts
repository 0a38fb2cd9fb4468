import { type RefObject, useEffect } from 'react';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { type BackEvent, useScreenProps } from '@/core/layout/screenProps';
import { useEventCallback } from '@/core/util/hooks';
import { useRejectDevice } from '../trustedDeviceConfirmationEndpoints';

export type CloseDecision = 'timer-finished' | 'screen-close' | 'do-not-allow-button' | 'allow' | 'socket-event';
const rejections = new Set<CloseDecision>(['timer-finished', 'screen-close', 'do-not-allow-button']);

type Confirmation = {
  sourceUI: string;
  requesterDeviceId?: string;
  titleKey?: string;
  /** The service didn't take the customer's no: the screen stays. */
  onRefused?: () => void;
};

/** Refuses the other device's log-in, unless the screen closes for another reason. Who says no stays until the service knows. */
export function useRejectionCloseHandlerByDecision(
  decision: Readonly<RefObject<CloseDecision | null>>,
  { sourceUI, requesterDeviceId, titleKey, onRefused }: Confirmation,
): void {
  const { navigation } = useScreenProps();
  const onClose = useEventCallback(async (event: BackEvent) => {
    const trigger = decision.current;
    if (!trigger || !rejections.has(trigger)) return;
    AmplitudeLogger.logEvent('2fa-approval-screen-rejected', { sourceUI, requesterDeviceId, titleKey, trigger });
    const isWaitedFor = trigger === 'do-not-allow-button';
    if (isWaitedFor) event.abort();
    const result = await useRejectDevice.execute({ query: { deviceId: requesterDeviceId } });
    if (!isWaitedFor) return;
    if (result.ok) return event.continue();
    onRefused?.();
    result.error.handle();
  });
  useEffect(() => navigation?.addBackHandler((event) => void onClose(event)), [navigation, onClose]);
}
