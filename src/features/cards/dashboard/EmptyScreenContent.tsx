import { useLateFillings } from '@/core/layout/loadContent';
import { useFocusEffect } from '@/core/layout/screenFocus';
import type { ScreenProps } from '@/core/layout/screenProps';
import { EmptyState } from '@/core/ui/components/EmptyState';
import { Loader } from '@/core/ui/Loader';

/** Only holds its column until something else comes: above another screen it goes at once. */
export function EmptyScreenContent({ showNoDataDisclaimer, navigation }: ScreenProps<{ showNoDataDisclaimer?: boolean }>) {
  const index = navigation?.indexInStack ?? 0;
  useFocusEffect(() => {
    if (index > 0) navigation?.goBack();
    // oxlint-disable-next-line react/exhaustive-deps -- the navigation is made anew with each drawing
  }, [index]);
  const isFilling = useLateFillings() > 0;
  return showNoDataDisclaimer ? <EmptyState /> : isFilling && <Loader />;
}
