import { useContainerSafeAreaInsets } from '@/core/layout/container';
import { useIsInModal } from '@/core/layout/layoutContexts';
import { LayoutUIConstants, ScreenHeaderCloseButton, useScreenHeaderHeight } from '@/core/layout/ScreenHeader';
import { useOptionalScreenProps } from '@/core/layout/screenProps';
import { CoreView } from '@/core/ui/CoreView';
import { AccountHeader } from '@/features/accounts/AccountHeader';

export function CardsTabHeader() {
  const { top } = useContainerSafeAreaInsets();
  const height = useScreenHeaderHeight();
  const navigation = useOptionalScreenProps()?.navigation;
  if (!useIsInModal()) return <AccountHeader notificationButtonTestID="notification-bell-button-cards" />;
  return (
    <CoreView
      height={height}
      paddingTop={top}
      paddingHorizontal={LayoutUIConstants.ScreenHeader.paddingHorizontal}
      flexDirection="row"
      alignItems="center"
    >
      <ScreenHeaderCloseButton navigation={navigation!} />
    </CoreView>
  );
}
