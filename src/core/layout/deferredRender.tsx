import { type ReactNode, useDeferredValue, useEffect, useState } from 'react';
import { FadeIn } from '@/core/ui/animations/FadeIn';
import { useOnce } from '@/core/util/hooks';
import { useIsInModal } from './layoutContexts';
import { useOptionalScreenProps } from './screenProps';

type Options = { shouldDefer?: boolean };

/** False for the first moment, so that what is heavy doesn't hold up what surrounds it. */
export function useIsDeferredRenderReady({ shouldDefer = true }: Options = {}): boolean {
  const [isReady, setIsReady] = useState(!shouldDefer);
  useEffect(() => {
    if (isReady || !shouldDefer) return;
    const timer = setTimeout(() => setIsReady(true), 1);
    return () => clearTimeout(timer);
  }, [isReady, shouldDefer]);
  return useDeferredValue(isReady) || !shouldDefer;
}

/** A modal's first screen comes with the modal's own animation; the others open in it at once. */
function useIsFirstInModal(): boolean {
  const isInModal = useIsInModal();
  return useOptionalScreenProps()?.navigation?.indexInStack === 0 && isInModal;
}

export function useIsDeferredModalRenderReady({ shouldDefer = true }: Options = {}): boolean {
  const isFirst = useIsFirstInModal();
  return useIsDeferredRenderReady({ shouldDefer: shouldDefer && isFirst });
}

/** Lets the modal slide in before its heavy content is drawn, which then fades in. */
export function DeferInModal({ shouldDefer = true, children }: Options & { children?: ReactNode }) {
  const isDeferred = useOnce(useIsFirstInModal() && shouldDefer);
  const isReady = useIsDeferredRenderReady({ shouldDefer: isDeferred });
  if (!isReady) return null;
  return isDeferred ? (
    <FadeIn flex={1} overflow="hidden">
      {children}
    </FadeIn>
  ) : (
    children
  );
}
