import { useFocusEffect } from '@/core/layout/screenFocus';
import { appArch } from '@/core/util/appArch';

/** For a screen whose own buttons end in the bar with the main tabs. */
export function useHideAppFooterSeparator(hide: boolean): void {
  useFocusEffect(() => {
    if (!hide) return;
    appArch.emit('hideAppFooterSeparator', {});
    return () => appArch.emit('showAppFooterSeparator', {});
  }, [hide]);
}
