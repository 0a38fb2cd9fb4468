import { useCallback, useEffect, useRef } from 'react';
import { type BackEvent, useOptionalScreenProps } from '@/core/layout/screenProps';
import { useEventCallback } from '@/core/util/hooks';
import { showConfirmationActionSheet } from './openActionSheet';

/** The question that has just been agreed to: the screens beneath, which go with it, don't ask it again. */
let agreedTitleKey: string | undefined;

/**
 * A press too many doesn't undo what the customer has put together, not even one that closes the modal from a screen above. Call what it
 * returns once it is saved.
 */
export function useAskBeforeLosing(getWouldLose: () => boolean, titleKey = 'UIControls.unsaved.title'): () => void {
  const navigation = useOptionalScreenProps()?.navigation;
  const isSaved = useRef(false);
  const onBack = useEventCallback(async (event: BackEvent) => {
    if (isSaved.current || agreedTitleKey === titleKey || !getWouldLose()) return;
    event.abort();
    if (!(await showConfirmationActionSheet(titleKey, 'UIControls.unsaved.leave'))) return;
    agreedTitleKey = titleKey;
    event.continue();
    agreedTitleKey = undefined;
  });
  useEffect(() => navigation?.addBackHandler((event) => void onBack(event), { isAskedWhenCovered: true }), [navigation, onBack]);
  return useCallback(() => void (isSaved.current = true), []);
}
