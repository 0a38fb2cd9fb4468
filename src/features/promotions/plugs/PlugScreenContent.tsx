/*
 * Fills a screen with a generic plug inside a scroll view, which takes the bottom actions as props
 * of its own.
 */
import type { ScreenProps } from '@/core/layout/screenProps';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import type { GenericPlug } from '../plugSchemas';
import { GenericPlugContent } from './GenericPlugContent';
import { usePlugBottomActionsProps } from './usePlugBottomActionsProps';

export function PlugScreenContent({ plug, navigation }: ScreenProps<{ plug: GenericPlug }>) {
  // Without a navigation object, closing does nothing.
  const close = () => navigation?.close();
  return (
    <CoreScrollView bottomActionsProps={usePlugBottomActionsProps(plug, close)}>
      <GenericPlugContent plug={plug} onButtonPress={close} />
    </CoreScrollView>
  );
}
