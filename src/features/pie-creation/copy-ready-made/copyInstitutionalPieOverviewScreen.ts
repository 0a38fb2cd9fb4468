/*
 * Registers the screen for choosing a variant, and opens it only when the store holds a group, the
 * disclaimer is accepted and the group's data has arrived. The group therefore has to be set in
 * the store before opening.
 */
import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import { coverWhileSlow } from '@/core/ui/components/globalLoader';
import { continuePress } from '@/core/util/unansweredPresses';
import { BaseCreatePieScreenIds, CopyInstitutionalPieScreenId } from '@/features/pies/createPieScreenIds';
import { useGetInstitutionalPieGroup } from '@/features/pies/institutionalPieEndpoints';
import { getCreatePieValue } from '../new-pie/createPieStore';
import { ensureCustomerHasAcceptedInstitutionalPiesDisclaimer } from '../ready-made/institutionalPiesDisclaimer';
import { getReadyMadePieTitle } from '../ready-made/readyMadePieTitle';

/** The ready-made pie that a new one will be copied from; here its variant is chosen. */
export const copyInstitutionalPieOverviewScreen = registerScreen({
  id: CopyInstitutionalPieScreenId.overview,
  header: {
    // Reads data that was already fetched and starts no request; the title is empty while there is
    // none.
    getTitle(translate) {
      const group = getCreatePieValue('institutionalPieGroup');
      const data = group && useGetInstitutionalPieGroup.getData({ path: { groupId: group.id }, query: {} });
      return data ? getReadyMadePieTitle(translate, data) : '';
    },
    getDescription: (translate) => translate('pies.pie-type.institutional'),
  },
  layouts: LayoutPresets.SingleColumn([CopyInstitutionalPieScreenId.holdingsOverview, ...BaseCreatePieScreenIds]),
  async onWillOpen() {
    const group = getCreatePieValue('institutionalPieGroup');
    if (!group) return { continue: false };
    // The request starts before the disclaimer is shown, so the data loads while the customer
    // reads. Its result is looked at only after acceptance.
    const loading = useGetInstitutionalPieGroup.execute({ path: { groupId: group.id }, query: {} });
    if (!(await continuePress(ensureCustomerHasAcceptedInstitutionalPiesDisclaimer()))) return { continue: false };
    const result = await continuePress(coverWhileSlow(loading));
    // A failed answer goes to the error's own handler, and the screen stays closed.
    if (!result.ok) result.error.handle();
    return { continue: result.ok };
  },
  content: lazy(() =>
    import('./CopyInstitutionalPieOverviewScreenContent').then((module) => module.CopyInstitutionalPieOverviewScreenContent),
  ),
});
