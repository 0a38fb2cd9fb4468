import { translate } from '@/core/l10n/translate';
import type { PieId } from '@/core/schemas/pies';
import { showAlert } from '@/core/ui/components/alerts';
import { fetchPie } from '../fetchPies';
import { type PlanTerms, getHasPlan } from '../piePlanEndpoints';

/** Stops what was agreed to for another plan, and says so: the customer goes on from the one that is there. */
export function checkPlanIsAsShown(pieId: PieId, shown: PlanTerms | undefined): boolean {
  const isAsShown = getHasPlan(pieId, shown);
  if (!isAsShown) showAlert({ title: translate('pies.autoinvest.changed.title'), message: translate('pies.autoinvest.changed.message') });
  return isAsShown;
}

/** For whatever follows from a plan on display: nothing tells this device what another has made of it. */
export async function ensurePlanIsAsShown(pieId: PieId, shown: PlanTerms | undefined): Promise<boolean> {
  const fetched = await fetchPie(pieId, true);
  if (fetched.ok) return checkPlanIsAsShown(pieId, shown);
  fetched.error.handle();
  return false;
}
