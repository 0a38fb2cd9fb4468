import { useContainerSafeAreaInsets } from '@/core/layout/container';
import { FlyoutFooterPortal } from '@/core/layout/flyouts/flyoutPortals';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { CoreView } from '@/core/ui/CoreView';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';
import { VulnerablePasswordContent, VulnerablePasswordFooterContent } from './VulnerablePasswordContent';

export function VulnerablePasswordFlyoutContent({ close }: FlyoutContentProps<{ sourceUI: string }>) {
  const insets = useContainerSafeAreaInsets();
  return (
    <>
      <VulnerablePasswordContent layout="flyout" />
      <FlyoutFooterPortal>
        <CoreView paddingHorizontal={20} paddingTop={12} paddingBottom={getFooterBottomOffset(insets)}>
          <VulnerablePasswordFooterContent layout="flyout" onActionClick={() => close()} />
        </CoreView>
      </FlyoutFooterPortal>
    </>
  );
}
