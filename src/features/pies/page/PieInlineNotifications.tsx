import type { PieId } from '@/core/schemas/pies';
import { NotificationBanner } from '@/core/ui/components/NotificationBanner';
import { usePieInlineNotifications } from './pieNotifications';

/** What about the pie needs the customer. */
export const PieInlineNotifications = ({ pieId }: { pieId: PieId }) =>
  usePieInlineNotifications(pieId, 'pie-screen').map(({ kind, banner }, index) => {
    const Banner = NotificationBanner[kind];
    return <Banner key={banner.id} marginHorizontal={20} marginTop={index === 0 ? 30 : 10} {...banner} />;
  });
