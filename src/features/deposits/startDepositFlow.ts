import { useRef, useState } from 'react';
import { useEventCallback } from '@/core/util/hooks';
import { continuePress } from '@/core/util/unansweredPresses';
import type { DepositStart } from './depositArch';

type Params = DepositStart & { onClose?: () => void; onIsLoadingChange?: (isLoading: boolean) => void };

/** For a press that leads to a deposit. Says whether that has opened. */
export async function startDepositFlow({ onIsLoadingChange, ...params }: Params): Promise<boolean> {
  onIsLoadingChange?.(true);
  try {
    const { openDeposit } = await continuePress(import('./paying/openDeposit'));
    return await openDeposit(params, { isLoadingShown: onIsLoadingChange !== undefined });
  } finally {
    onIsLoadingChange?.(false);
  }
}

/** Does nothing while an earlier start is still loading. */
export function useStartDepositFlow(): { start: (params: Params) => Promise<boolean | undefined>; isLoading: boolean } {
  const [isLoading, setIsLoading] = useState(false);
  const isStarting = useRef(false);
  const start = useEventCallback(async (params: Params) => {
    if (isStarting.current) return undefined;
    isStarting.current = true;
    try {
      return await startDepositFlow({ ...params, onIsLoadingChange: setIsLoading });
    } finally {
      isStarting.current = false;
    }
  });
  return { start, isLoading };
}
