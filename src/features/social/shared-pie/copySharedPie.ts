import { dispatch } from '@/core/centralStore/centralStore';
import { translate } from '@/core/l10n/translate';
import type { SocialPie } from '@/core/schemas/socialPies';
import { showAlert } from '@/core/ui/components/alerts';
import { continuePress } from '@/core/util/unansweredPresses';
import { ensureAccountHasUnrestrictedTrading } from '@/features/account-setup/ensureAccountHasUnrestrictedTrading';
import { copySocialPieFlyout } from '@/features/pie-creation/copySocialPieFlyout';
import { openCreateAndNavigateToPie } from '@/features/pie-creation/openCreatePieFlow';
import { ensureAccountCanHoldPies } from '@/features/pies/ensureAccountCanHoldPies';
import { ensureAccountCanCreateSocialPies } from '../ensureAccountCanCreateSocialPies';
import { withOwnPieChoices } from '../socialPieChoices';
import { useGetSharedPieById } from '../socialPieEndpoints';
import { getSharedPieGroupName, socialPiesSlice } from '../socialPiesSlice';
import { ensureCustomerHasAcceptedSocialDisclaimer } from '../socialTerms';

/** From the page of a pie that the community shares to a copy of it. */
export async function copySharedPie({ id, name, slices }: SocialPie): Promise<void> {
  if (!ensureAccountCanHoldPies() || !ensureAccountCanCreateSocialPies()) return;
  if (!(await continuePress(ensureAccountHasUnrestrictedTrading()))) return;
  if (!(await continuePress(ensureCustomerHasAcceptedSocialDisclaimer({ sourceUI: 'pie' })))) return;
  const askedAt = Date.now();
  // Its page may have been open for long. Without an answer the copy is tried all the same.
  const now = await useGetSharedPieById.execute({ query: { id } }, { staleAfterMs: 0 });
  if (!now.ok && now.error.statusCode === 404)
    return showAlert({ title: translate('social.pie.no-longer-shared'), message: translate('social.pie.no-longer-shared.text') });
  // What its maker has changed meanwhile would be missing in the copy, and never be offered.
  if (now.ok) dispatch(socialPiesSlice.actions.group.addOne(getSharedPieGroupName(id), withOwnPieChoices(now.data.data, askedAt)));
  await copySocialPieFlyout.open({
    pieId: id,
    onButtonPress: () =>
      openCreateAndNavigateToPie({
        mode: 'copy-social-pie',
        socialPieId: id,
        socialPieData: { name: now.ok ? now.data.data.name : name, slices },
        sourceUI: 'shared-pie',
      }),
  });
}
