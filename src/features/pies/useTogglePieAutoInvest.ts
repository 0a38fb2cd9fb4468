import type { PieId } from '@/core/schemas/pies';
import { startGlobalLoaderDebounced } from '@/core/ui/components/globalLoader';
import { useOneAtATime } from '@/core/util/hooks';
import { ensureAccountHasUnrestrictedTrading } from './ensureAccountHasUnrestrictedTrading';
import { usePausePieAutoInvest, useResumePieAutoInvest } from './piePlanEndpoints';
import { getIsPieAutoInvestActive } from './pieStore';

/** Pauses the pie's plan, or lets it go on. */
export function useTogglePieAutoInvest(pieId: PieId): () => void {
  const payload = { path: { pieId } };
  const toggle = useOneAtATime(async () => {
    if (getIsPieAutoInvestActive(pieId)) {
      const result = await usePausePieAutoInvest.execute(payload);
      return result.ok || result.error.handle();
    }
    const stopLoader = startGlobalLoaderDebounced('without-mask', 500);
    try {
      if (!(await ensureAccountHasUnrestrictedTrading())) return undefined;
      const result = await useResumePieAutoInvest.execute(payload);
      return result.ok || result.error.handle();
    } finally {
      stopLoader();
    }
  });
  return () => void toggle();
}
