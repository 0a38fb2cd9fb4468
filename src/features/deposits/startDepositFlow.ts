import { useState } from 'react';
import type { DepositSourceUI } from '@/core/schemas/depositMethods';
import { notBuilt } from '@/core/util/notBuilt';

type Params = {
  sourceUI: DepositSourceUI;
  currency?: string;
  amount?: number;
  paymentMethod?: { providerId: number; type: string; id?: string | null };
  onClose?: () => void;
  onIsLoadingChange?: (isLoading: boolean) => void;
};

/** The one way to pay money in. Says whether the deposit has opened. */
export const startDepositFlow = (_params: Params): Promise<boolean> => notBuilt('paying money in', Promise.resolve(false));

export function useStartDepositFlow(): { start: (params: Params) => Promise<boolean>; isLoading: boolean } {
  const [isLoading, setIsLoading] = useState(false);
  return { start: (params) => startDepositFlow({ ...params, onIsLoadingChange: setIsLoading }), isLoading };
}
