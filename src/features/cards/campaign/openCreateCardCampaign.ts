import { useGetAccountHasEverHadCard } from '@/features/wallets/hadCard';
import { cardsIncentiveCreateCardActiveScreen, cardsIncentiveCreateCardOnboardingScreen } from '../campaignScreens';
import { useGetIncentiveCampaignDetails } from '../cardTransactionsEndpoints';

const options = { strategy: 'modal', modalLayerPriority: { schedule: true, importance: 'normal' } } as const;

/** Nobody has asked for it: what can't be fetched is passed over. */
export async function openCreateCardCampaign(): Promise<{ continue: false }> {
  const [campaign, hasHadCard] = await Promise.all([useGetIncentiveCampaignDetails.execute({}), useGetAccountHasEverHadCard.execute({})]);
  if (!campaign.ok || !hasHadCard.ok) return { continue: false };
  const campaignDetails = campaign.data;
  if (campaignDetails.campaignEnd !== null && hasHadCard.data === true) {
    await cardsIncentiveCreateCardActiveScreen.open({ campaignDetails, showMoveCashPromoAfterClose: false }, options);
  } else await cardsIncentiveCreateCardOnboardingScreen.open({ campaignDetails }, options);
  return { continue: false };
}
