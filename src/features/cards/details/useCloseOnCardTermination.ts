import { useEffect } from 'react';
import { useBoundScreenOpener, useIsInModal } from '@/core/layout/layoutContexts';
import { useOptionalScreenProps } from '@/core/layout/screenProps';
import { appArch } from '@/core/util/appArch';
import { useEventCallback } from '@/core/util/hooks';
import { cancelBiometricPrompt } from '@/platform/biometrics';
import { emptyScreen } from '../dashboard/emptyScreen';
import { type RouteCardId, useGetCardOptional } from './routeCards';

/** For screens of one card: nobody looks at one that has ended, whoever ended it. */
export function useCloseOnCardTermination(cardId: RouteCardId | undefined, { onBeforeClose }: { onBeforeClose?: () => void } = {}): void {
  const status = useGetCardOptional({ path: { cardId } }).data?.status;
  const navigation = useOptionalScreenProps()?.navigation;
  const isInModal = useIsInModal();
  const openEmpty = useBoundScreenOpener(emptyScreen.open);
  const close = useEventCallback(() => {
    onBeforeClose?.();
    try {
      void Promise.resolve(cancelBiometricPrompt()).catch(() => {});
    } catch {
      // There was none.
    }
    appArch.emit('closeAllFlyouts', {});
    if (isInModal) navigation?.close();
    // Beside the list nothing lies beneath it.
    else if (navigation?.indexInStack === 0) void openEmpty({}, { strategy: 'drill-or-abort', behaviour: 'reset' });
    else navigation?.goBack('max');
  });
  useEffect(() => {
    if (status === 'TERMINATED') close();
  }, [status, close]);
}
