import { translate } from '@/core/l10n/translate';
import type { LayerPriority } from '@/core/layout/layers';
import { showAlert } from '@/core/ui/components/alerts';
import { err } from '@/core/util/result';
import { continuePress } from '@/core/util/unansweredPresses';
import { useGetAccountHasEverHadCard } from '@/features/wallets/hadCard';
import { useGetIncentiveCampaignDetails } from '../cardTransactionsEndpoints';
import { cardsIncentiveCreateCardActiveScreen, cardsIncentiveCreateCardOnboardingScreen } from './campaignScreens';
import { isCampaignOver } from './isCampaignOver';

/**
 * At once, unless told otherwise: whoever presses for it may do so in a page that came by the schedule, and that holds back what waits
 * for its turn. They also hear of what can't be fetched, which else is passed over.
 */
export async function showCreateCardCampaign(modalLayerPriority?: LayerPriority) {
  const [campaign, hasHadCard] = await continuePress(
    Promise.all([useGetIncentiveCampaignDetails.execute({}), useGetAccountHasEverHadCard.execute({})]),
  );
  const giveUp = (error: { handle: () => void }) => {
    if (!modalLayerPriority) error.handle();
    return err(null);
  };
  if (!campaign.ok) return giveUp(campaign.error);
  if (!hasHadCard.ok) return giveUp(hasHadCard.error);
  const campaignDetails = campaign.data;
  if (isCampaignOver(campaignDetails)) return giveUp({ handle: () => showAlert(translate('label.offer-over')) });
  const options = { strategy: 'modal', modalLayerPriority } as const;
  return campaignDetails.campaignEnd !== null && hasHadCard.data === true
    ? cardsIncentiveCreateCardActiveScreen.open({ campaignDetails, showMoveCashPromoAfterClose: false }, options)
    : cardsIncentiveCreateCardOnboardingScreen.open({ campaignDetails }, options);
}

/** Nobody has asked for it: it waits for its turn. */
export async function openCreateCardCampaign(): Promise<{ continue: false }> {
  await showCreateCardCampaign({ schedule: true, importance: 'normal' });
  return { continue: false };
}
