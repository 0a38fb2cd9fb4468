/*
 * Composes the message about limited trading from the close-only restrictions: what may still be
 * done, then why and until when as far as that is known. It reads the same query that onWillOpen
 * of the flyout has started, so a late answer fills in the text after opening. Where a check of
 * the customer's details is the way out, the main button leads there and "got it" becomes the
 * second one.
 */
import { useDateFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { PresentationFlyoutContent } from '@/core/ui/components/PresentationFlyoutContent';
import { WarningColorYellowImage } from '@/core/ui/images/outcomeImages';
import { readDayOrMoment } from '@/core/util/calendarDate';
import { customerCallbacks } from '@/store/customer/customerCallbacks';
import { openIdentityVerification } from '@/store/onboarding/readyToTrade';
import { useGetCloseOnlyRestrictions } from '@/store/onboarding/useGetCloseOnlyRestrictions';
import type { LimitedTradingFunctionalityFlyoutProps } from '../limitedTradingFunctionalityFlyout';

export function LimitedTradingFunctionalityFlyoutContent({
  close,
  allowReducing,
}: FlyoutContentProps<LimitedTradingFunctionalityFlyoutProps>) {
  const translate = useTranslate();
  const formatDate = useDateFormatter('1 Jan 1970');
  const { data } = useGetCloseOnlyRestrictions({ query: {} });
  // While nothing has loaded, or no restriction is active, both stay undefined and the general
  // first line stands alone.
  const { closeOnlyReason: reason, coolingOffDeadline } = data?.activeCloseOnly ? data : {};
  const deadline = readDayOrMoment(coolingOffDeadline);
  // The recheck flag counts under another reason too, and even when activeCloseOnly is false.
  const canVerify = reason === 'VERIFICATION_RECHECK' || data?.activeVerificationRecheck;

  // A line that doesn't apply is falsy and gets filtered out before joining, so no blank paragraph
  // is left.
  const lines = [
    translate(allowReducing ? 'limited-trading.reducing' : 'limited-trading.closing'),
    reason === 'VULNERABILITY'
      ? translate('limited-trading.contact')
      : reason && reason !== 'UNKNOWN' && translate(`limited-trading.reason.${reason}`),
    deadline && translate('limited-trading.deadline', { date: formatDate(deadline) }),
  ];
  const leave = { text: translate('UIControls.gotIt'), onPress: () => close() };
  return (
    <PresentationFlyoutContent
      close={close}
      ImageComponent={WarningColorYellowImage}
      title={translate('limited-trading.title')}
      subtitle={lines.filter(Boolean).join('\n\n')}
      primaryButton={
        canVerify
          ? {
              text: translate('limited-trading.verify'),
              onPress() {
                close();
                // Their documents may all be in order.
                return data?.activeVerificationRecheck
                  ? customerCallbacks.startVerificationRecheck()
                  : openIdentityVerification('limited-trading-functionality');
              },
            }
          : leave
      }
      secondaryButton={canVerify ? leave : undefined}
    />
  );
}
