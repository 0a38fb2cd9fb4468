import { useEffect } from 'react';
import type { ScreenNavigation } from '@/core/layout/screenProps';

/** For a screen about a pie or its plan, which may end on another device: an empty screen would stay. */
export function useCloseOnceGone(isThere: boolean, navigation: ScreenNavigation | undefined): void {
  useEffect(() => {
    if (!isThere) navigation?.close();
  }, [isThere, navigation]);
}
