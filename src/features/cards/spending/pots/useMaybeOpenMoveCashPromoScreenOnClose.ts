import { useEffect } from 'react';
import { useOptionalScreenProps } from '@/core/layout/screenProps';
import { maybeOpenMoveCashPromoScreen } from './moveCashPromo';

/** The way back goes on meanwhile. */
export function useMaybeOpenMoveCashPromoScreenOnClose(options: { enabled: boolean; sourceUI: string }): void {
  const { navigation } = useOptionalScreenProps() ?? {};
  useEffect(
    () =>
      navigation?.addBackHandler(() => {
        if (options.enabled) void maybeOpenMoveCashPromoScreen(options);
      }),
    // oxlint-disable-next-line react/exhaustive-deps -- the rest as it was when the screen opened
    [options.enabled],
  );
}
