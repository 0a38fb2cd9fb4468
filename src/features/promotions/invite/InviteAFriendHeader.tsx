import { useDealerSpecificTranslate } from '@/core/l10n/specificTranslate';
import { ScreenHeaderDefaultTitleText } from '@/core/layout/ScreenHeader';
import type { ScreenProps } from '@/core/layout/screenProps';
import { BrandHeaderBackground } from '@/core/ui/components/BrandHeaderBackground';

export const InviteAFriendHeaderBackground = () => <BrandHeaderBackground debugID="invite-a-friend-dashboard-screen" />;

export type TitleContext = { isTitleAway?: boolean };

/** In the header once the headline has scrolled away. */
export function InviteAFriendDashboardHeaderTitle({ useScreenContext }: ScreenProps<object, TitleContext>) {
  const translate = useDealerSpecificTranslate();
  const [{ isTitleAway }] = useScreenContext();
  if (!isTitleAway) return null;
  return (
    <ScreenHeaderDefaultTitleText textAlign="center" color="white">
      {translate('invite-a-friend.get-free-shares')}
    </ScreenHeaderDefaultTitleText>
  );
}
