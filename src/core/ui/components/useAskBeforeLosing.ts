import { useEffect } from 'react';
import { type BackEvent, useOptionalScreenProps } from '@/core/layout/screenProps';
import { useEventCallback } from '@/core/util/hooks';
import { showConfirmationActionSheet } from './openActionSheet';

type Texts = { titleKey: string; confirmKey: string };

/** A press too many doesn't undo what the customer has put together. */
export function useAskBeforeLosing(
  getWouldLose: () => boolean,
  { titleKey, confirmKey }: Texts,
  { isAskedWhenCovered = false } = {},
): void {
  const navigation = useOptionalScreenProps()?.navigation;
  const onBack = useEventCallback(async (event: BackEvent) => {
    if (!getWouldLose()) return;
    event.abort();
    if (await showConfirmationActionSheet(titleKey, confirmKey)) event.continue();
  });
  useEffect(
    () => navigation?.addBackHandler((event) => void onBack(event), { isAskedWhenCovered }),
    [navigation, onBack, isAskedWhenCovered],
  );
}
