import { NotificationBanner } from '@/core/ui/components/NotificationBanner';
import { getPieOrigin, type PieOriginProps } from '../pieOrigin';
import { usePieInlineNotifications } from './pieNotifications';

/** What about the pie needs the customer, and which pie it was copied from. */
export function PieInlineNotifications({ pieId, shouldOpenLinkInfo }: Omit<PieOriginProps, 'isBelowBanners'>) {
  const PieOrigin = getPieOrigin();
  const notifications = usePieInlineNotifications(pieId, 'pie-screen');
  return (
    <>
      {notifications.map(({ kind, banner }, index) => {
        const Banner = NotificationBanner[kind];
        return <Banner key={banner.id} marginHorizontal={20} marginTop={index === 0 ? 30 : 10} {...banner} />;
      })}
      {PieOrigin && <PieOrigin pieId={pieId} shouldOpenLinkInfo={shouldOpenLinkInfo} isBelowBanners={notifications.length > 0} />}
    </>
  );
}
