/*
 * Switches a pie's plan between running and paused, queueing presses so that two requests from
 * this hook never overlap. Before resuming, the plan is fetched again and compared with the one
 * held until then. A turn does nothing if the session has changed or the plan is already in the
 * wanted state.
 */
import { useRef } from 'react';
import { translate } from '@/core/l10n/translate';
import type { PieId } from '@/core/schemas/pies';
import { getIsSameInterval } from '@/core/schemas/recurringPayments';
import { showAlert } from '@/core/ui/components/alerts';
import { startGlobalLoaderDebounced } from '@/core/ui/components/globalLoader';
import { createLimit } from '@/core/util/createLimit';
import { useOnce } from '@/core/util/hooks';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { ensureAccountHasUnrestrictedTrading } from '../ensureAccountHasUnrestrictedTrading';
import { fetchPie } from '../fetchPies';
import { usePausePieAutoInvest, useResumePieAutoInvest } from '../piePlanEndpoints';
import { getIsPieAutoInvestActive, getPieRecurringPayment } from '../pieStore';

async function pause(pieId: PieId): Promise<void> {
  const result = await usePausePieAutoInvest.execute({ path: { pieId } });
  if (!result.ok) result.error.handle();
}

/** The customer agrees to what they have seen: another device may have made it pay more. */
async function ensureIsAsShown(pieId: PieId): Promise<boolean> {
  // Must be read before the fetch: afterwards the store gives the plan to compare it with.
  const shown = getPieRecurringPayment(pieId);
  const fetched = await fetchPie(pieId, true);
  if (!fetched.ok) fetched.error.handle();
  const plan = getPieRecurringPayment(pieId);
  // No alert in these cases: a failed fetch has handled its error, and a plan that is missing or
  // already active leaves nothing to resume.
  if (!fetched.ok || !shown || !plan || plan.active) return false;
  // With 50 a month shown and 80 a month fetched, the amounts differ, so the alert appears and
  // nothing is resumed. The same amount at another interval is stopped too.
  if (plan.amount === shown.amount && getIsSameInterval(plan, shown)) return true;
  showAlert({ title: translate('pies.autoinvest.changed.title'), message: translate('pies.autoinvest.changed.message') });
  return false;
}

async function resume(pieId: PieId): Promise<void> {
  const stopLoader = startGlobalLoaderDebounced('without-mask', 500);
  try {
    if (!(await ensureAccountHasUnrestrictedTrading()) || !(await ensureIsAsShown(pieId))) return;
    const result = await useResumePieAutoInvest.execute({ path: { pieId } });
    if (!result.ok) result.error.handle();
  } finally {
    // Runs on the early return as well, so a refused check doesn't leave the loader on.
    stopLoader();
  }
}

/** Pauses the pie's plan, or lets it go on. Who thinks better of it at once needn't wait for the service. */
export function useTogglePieAutoInvest(pieId: PieId): () => void {
  const inTurn = useOnce(createLimit(1));
  const wish = useRef<boolean>(undefined);
  return () => {
    const wanted = !getIsPieAutoInvestActive(pieId);
    if (wish.current === wanted) return;
    wish.current = wanted;
    // Taken at the press, not at its turn, so that a press left waiting across a change of session
    // is dropped.
    const session = getSessionStamp();
    void inTurn(async () => {
      try {
        // A pause that was refused has left it running.
        if (isCurrentSession(session) && getIsPieAutoInvestActive(pieId) !== wanted) await (wanted ? resume : pause)(pieId);
      } finally {
        // Cleared even after a failure, or the next press for the same state would be ignored; a
        // newer, opposite wish is left alone.
        if (wish.current === wanted) wish.current = undefined;
      }
    });
  };
}
