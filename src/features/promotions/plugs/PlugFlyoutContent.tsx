/*
 * Fills a flyout with a generic plug, and with its bottom actions when it has them. The buttons in
 * the content and those at the bottom share the flyout's own close.
 */
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import { FlyoutActions } from '@/core/layout/flyouts/flyoutPortals';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { CoreView } from '@/core/ui/CoreView';
import type { GenericPlug } from '../plugSchemas';
import { GenericPlugContent } from './GenericPlugContent';
import { usePlugBottomActionsProps } from './usePlugBottomActionsProps';

export function PlugFlyoutContent({ plug, close }: FlyoutContentProps<{ plug: GenericPlug }>) {
  // The padding below is the inset plus 10, but at least 20: an inset of 34 gives 44, one of 0
  // gives 20.
  const { bottom } = useContainerSafeAreaInsets();
  const bottomActions = usePlugBottomActionsProps(plug, close);
  return (
    <CoreView paddingBottom={Math.max(20, bottom + 10)}>
      <GenericPlugContent plug={plug} onButtonPress={close} />
      {bottomActions && <FlyoutActions {...bottomActions} />}
    </CoreView>
  );
}
