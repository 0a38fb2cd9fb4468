import { NotificationBanner } from '@/core/ui/components/NotificationBanner';
import { useIsPieInlineNotificationDismissed, useShouldDisplayPieRecurringPaymentError } from '../pieInlineNotifications';
import { getPieOrigin, type PieOriginProps } from '../pieOrigin';
import { usePieInlineNotifications } from './pieNotifications';

/** What about the pie needs the customer, and which pie it was copied from. */
export function PieInlineNotifications({ pieId, shouldOpenLinkInfo }: Omit<PieOriginProps, 'isBelowBanners'>) {
  const PieOrigin = getPieOrigin();
  const notifications = usePieInlineNotifications(pieId, 'pie-screen');
  const hasFailedDeposit = useShouldDisplayPieRecurringPaymentError(pieId);
  const areIssuesDismissed = useIsPieInlineNotificationDismissed(pieId, 'instruments-issues');
  const hasIssues = !areIssuesDismissed && notifications.some(({ kind }) => kind === 'Warning');
  return (
    <>
      {notifications.map(({ kind, banner }) => {
        const Banner = NotificationBanner[kind];
        return <Banner key={banner.id} marginHorizontal={20} marginTop={kind === 'Warning' && hasFailedDeposit ? 10 : 30} {...banner} />;
      })}
      {PieOrigin && <PieOrigin pieId={pieId} shouldOpenLinkInfo={shouldOpenLinkInfo} isBelowBanners={hasFailedDeposit || hasIssues} />}
    </>
  );
}
