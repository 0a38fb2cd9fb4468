import { useEffect } from 'react';
import { type BackEvent, useOptionalScreenProps } from '@/core/layout/screenProps';
import { useEventCallback } from '@/core/util/hooks';
import { showConfirmationActionSheet } from './openActionSheet';

/** A press too many doesn't undo what the customer has put together, not even one that closes the modal from a screen above. */
export function useAskBeforeLosing(getWouldLose: () => boolean, titleKey = 'UIControls.unsaved.title'): void {
  const navigation = useOptionalScreenProps()?.navigation;
  const onBack = useEventCallback(async (event: BackEvent) => {
    if (!getWouldLose()) return;
    event.abort();
    if (await showConfirmationActionSheet(titleKey, 'UIControls.unsaved.leave')) event.continue();
  });
  useEffect(() => navigation?.addBackHandler((event) => void onBack(event), { isAskedWhenCovered: true }), [navigation, onBack]);
}
