import { useEffect } from 'react';
import { useEventCallback } from '@/core/util/hooks';
import { useOptionalScreenProps } from './screenProps';

/** Hands what became of something, once that is known, to its screen's `getLabel`: as `outcome`. */
export function useOutcomeLabel(title: string | undefined): void {
  const navigation = useOptionalScreenProps()?.navigation;
  const tell = useEventCallback((outcome: string) => navigation?.setParams({ outcome }));
  useEffect(() => {
    if (title) tell(title);
  }, [title, tell]);
}
