/*
 * Shows the shared warning in a flyout and sends its button through a portal into the flyout's
 * footer, apart from the message. A press only closes the flyout, so the customer goes on with
 * what lies beneath.
 */
import { FlyoutFooterPortal, FlyoutFooterView } from '@/core/layout/flyouts/flyoutPortals';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { VulnerablePasswordContent, VulnerablePasswordFooterContent } from './VulnerablePasswordContent';

export function VulnerablePasswordFlyoutContent({ close }: FlyoutContentProps<{ sourceUI: string }>) {
  return (
    <>
      <VulnerablePasswordContent layout="flyout" />
      <FlyoutFooterPortal>
        <FlyoutFooterView paddingHorizontal={20} paddingTop={12}>
          <VulnerablePasswordFooterContent layout="flyout" onActionClick={() => close()} />
        </FlyoutFooterView>
      </FlyoutFooterPortal>
    </>
  );
}
