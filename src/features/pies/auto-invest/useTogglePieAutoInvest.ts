/*
 * Returns a press handler that pauses a running plan or resumes a paused one. Presses run one at a
 * time; each notes the state it wants and checks, when its turn comes, that the session is the
 * same and the change still needed. Resuming first checks the account and that the plan is still
 * the one on display.
 */
import { useRef } from 'react';
import { translate } from '@/core/l10n/translate';
import type { PieId } from '@/core/schemas/pies';
import { startGlobalLoaderDebounced } from '@/core/ui/components/globalLoader';
import { createLimit } from '@/core/util/createLimit';
import { useOnce } from '@/core/util/hooks';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { ensureAccountHasUnrestrictedTrading } from '@/features/account-setup/ensureAccountHasUnrestrictedTrading';
import { watchForLeaving } from '@/store/account/leftAccount';
import { usePausePieAutoInvest, useResumePieAutoInvest } from '../piePlanEndpoints';
import { getIsPieAutoInvestActive, getPie, getPieName } from '../pieStore';
import { ensurePlanIsAsShown } from './planAsShown';

async function pause(pieId: PieId): Promise<void> {
  // The watch starts before the request, so that it covers the whole wait; when it reports that
  // the customer has left, the error isn't handled here.
  const hasLeft = watchForLeaving(translate('pies.autoinvest.running'), getPieName(pieId));
  const result = await usePausePieAutoInvest.execute({ path: { pieId } });
  if (!(await hasLeft(result)) && !result.ok) result.error.handle();
}

async function resume(pieId: PieId): Promise<void> {
  const stopLoader = startGlobalLoaderDebounced('without-mask', 500);
  try {
    if (!(await ensureAccountHasUnrestrictedTrading()) || !(await ensurePlanIsAsShown(pieId, getPie(pieId)?.settings))) return;
    // The check above has fetched the pie again, and the plan may turn out to be running already.
    if (getIsPieAutoInvestActive(pieId)) return;
    const hasLeft = watchForLeaving(translate('pies.autoinvest.running'), getPieName(pieId));
    const result = await useResumePieAutoInvest.execute({ path: { pieId } });
    if (!(await hasLeft(result)) && !result.ok) result.error.handle();
  } finally {
    stopLoader();
  }
}

/** Pauses the pie's plan, or lets it go on. Who thinks better of it at once needn't wait for the service. */
export function useTogglePieAutoInvest(pieId: PieId): () => void {
  const inTurn = useOnce(createLimit(1));
  const wish = useRef<boolean>(undefined);
  return () => {
    const wanted = !getIsPieAutoInvestActive(pieId);
    // Pressing twice while the store still says active wants false both times, so the second press
    // is dropped. Once the store says paused, a press wants true and queues behind the first.
    if (wish.current === wanted) return;
    wish.current = wanted;
    const session = getSessionStamp();
    void inTurn(async () => {
      try {
        // A pause that was refused has left it running.
        if (isCurrentSession(session) && getIsPieAutoInvestActive(pieId) !== wanted) await (wanted ? resume : pause)(pieId);
      } finally {
        // A later press may have put the opposite wish here, which must outlast this turn.
        if (wish.current === wanted) wish.current = undefined;
      }
    });
  };
}
