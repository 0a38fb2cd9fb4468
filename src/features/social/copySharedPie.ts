import type { SocialPie } from '@/core/schemas/socialPies';
import { copySocialPieFlyout } from '@/features/pie-creation/copySocialPieFlyout';
import { openCreateAndNavigateToPie } from '@/features/pie-creation/openCreatePieFlow';
import { ensureAccountCanHoldPies } from '@/features/pies/ensureAccountCanHoldPies';
import { ensureAccountCanCreateSocialPies } from './ensureAccountCanCreateSocialPies';
import { ensureCustomerHasAcceptedSocialDisclaimer } from './socialTerms';

/** From the page of a pie that the community shares to a copy of it. */
export async function copySharedPie({ id, name, slices }: SocialPie): Promise<void> {
  if (!ensureAccountCanHoldPies() || !ensureAccountCanCreateSocialPies()) return;
  if (!(await ensureCustomerHasAcceptedSocialDisclaimer({ sourceUI: 'pie' }))) return;
  await copySocialPieFlyout.open({
    pieId: id,
    onButtonPress: () =>
      openCreateAndNavigateToPie({
        mode: 'copy-social-pie',
        socialPieId: id,
        socialPieData: { name, slices },
        sourceUI: 'shared-pie',
      }),
  });
}
