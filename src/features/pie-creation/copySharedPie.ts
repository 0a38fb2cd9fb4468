import type { SocialPie } from '@/core/schemas/socialPies';
import { ensureCustomerHasAcceptedSocialDisclaimer } from '@/features/social/socialTerms';
import { copySocialPieFlyout } from './copySocialPieFlyout';
import { openCreateAndNavigateToPie } from './openCreatePieFlow';

/** From the page of a pie that the community shares to a copy of it. */
export async function copySharedPie({ id, name, slices }: SocialPie): Promise<void> {
  if (!(await ensureCustomerHasAcceptedSocialDisclaimer({ sourceUI: 'pie' }))) return;
  await copySocialPieFlyout.open({
    pieId: id,
    onButtonPress: () =>
      void openCreateAndNavigateToPie({
        mode: 'copy-social-pie',
        socialPieId: id,
        socialPieData: { name, slices },
        sourceUI: 'shared-pie',
      }),
  });
}
