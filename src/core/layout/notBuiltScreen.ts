import { translate } from '@/core/l10n/translate';
import { notBuilt } from '@/core/util/notBuilt';
import { err } from '@/core/util/result';
import type { ScreenHandle } from './registerScreen';

/** Stands for a screen whose feature isn't there yet: whoever presses learns that. `registerScreen` takes its place, and callers don't change. */
export function notBuiltScreen<P extends object = {}>(id: string): ScreenHandle<P> {
  const open = async () => {
    const { showToast } = await import('@/core/ui/components/showToast');
    showToast(translate('Error.notThereYet'));
    return notBuilt(`the screen "${id}"`, err('NavigationFailed'));
  };
  return {
    id,
    open,
    openAndWait: async () => void (await open()),
    useOpen: () => ({ open, isLoading: false }),
    useIsOpen: () => false,
    closeAllModals() {},
  };
}
