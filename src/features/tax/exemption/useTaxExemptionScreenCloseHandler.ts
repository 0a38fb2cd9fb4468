import { useEffect } from 'react';
import { type BackEvent, useScreenProps } from '@/core/layout/screenProps';
import { showConfirmationActionSheet } from '@/core/ui/components/openActionSheet';
import { useEventCallback } from '@/core/util/hooks';

export const confirmDiscarding = (): Promise<boolean> =>
  showConfirmationActionSheet('tax-exemption.discard-changes.message', 'tax-exemption.discard-changes.confirm');

/** Asks before what the customer has changed is lost. An order that is on its way can't be taken back: they hear first what became of it. */
export function useTaxExemptionScreenCloseHandler({ hasChanges, isSending }: { hasChanges: boolean; isSending: boolean }): void {
  const { navigation } = useScreenProps();
  const onBack = useEventCallback(async (event: BackEvent) => {
    if (isSending) return event.abort();
    if (!hasChanges) return;
    event.abort();
    if (await confirmDiscarding()) event.continue();
  });
  useEffect(() => navigation?.addBackHandler((event) => void onBack(event)), [navigation, onBack]);
}
