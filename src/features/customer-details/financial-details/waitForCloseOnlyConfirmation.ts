/*
 * Shows a warning flyout worded for one close-only reason and turns the customer's choice into a
 * boolean. Acceptance is then reported to the service.
 */
import { translate } from '@/core/l10n/translate';
import { ask } from '@/core/layout/flyouts/registerFlyout';
import { CloseOnlyReasonSchema } from '@/core/schemas/closeOnly';
import { presentationFlyout } from '@/core/ui/components/presentationFlyout';
import { WarningColorBlueImage } from '@/core/ui/images/outcomeImages';
import { useLogCloseOnlyWarningAccepted } from '../financialDetails';

/** Whether the customer accepts that they could then only close positions. The service is told of it. */
export async function waitForCloseOnlyConfirmation(closeOnlyReason: string): Promise<boolean> {
  const answer = await ask(presentationFlyout, {
    ImageComponent: WarningColorBlueImage,
    title: translate('close-only.acknowledge.title'),
    subtitle: translate(`close-only.acknowledge.${CloseOnlyReasonSchema.parse(closeOnlyReason)}`),
    primaryButton: { text: translate('UIControls.goBack'), onPress: (close) => close(false) },
    secondaryButton: { text: translate('close-only.acknowledge.accept'), onPress: (close) => close(true) },
  });
  // Not awaited, so the caller can go on without waiting for the report. The reason is sent as it
  // was received, not as parsed for the text.
  if (answer === true) void useLogCloseOnlyWarningAccepted.execute({ body: { closeOnlyReason } });
  // Anything but the accept button, the go-back button included, counts as a refusal.
  return answer === true;
}
