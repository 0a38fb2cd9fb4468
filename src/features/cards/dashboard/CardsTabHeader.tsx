import { useIsInModal } from '@/core/layout/layoutContexts';
import { ScreenHeaderBar, ScreenHeaderCloseButton } from '@/core/layout/ScreenHeader';
import { useOptionalScreenProps } from '@/core/layout/screenProps';
import { AccountHeader } from '@/features/accounts/AccountHeader';

export function CardsTabHeader() {
  const navigation = useOptionalScreenProps()?.navigation;
  if (!useIsInModal()) return <AccountHeader notificationButtonTestID="notification-bell-button-cards" />;
  return (
    <ScreenHeaderBar>
      <ScreenHeaderCloseButton navigation={navigation!} />
    </ScreenHeaderBar>
  );
}
