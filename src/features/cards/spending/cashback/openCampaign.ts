/*
 * Fetches the campaign, and for openCampaign the round-up settings too, and answers the onWillOpen
 * hooks with a continue flag. loadCampaign lets its screen open if the request succeeded, while
 * openCampaign picks another screen, opens it and holds back its own.
 */
import { continuePress } from '@/core/util/unansweredPresses';
import { isCampaignOver } from '../../campaign/isCampaignOver';
import { useGetIncentiveCampaignDetails } from '../../cardTransactionsEndpoints';
import { useGetRoundUpsSettings } from '../../roundUpsEndpoints';
import { cardsIncentiveCashbackInvestingActiveScreen, cardsIncentiveCashbackInvestingOnboardingScreen } from './cashbackCampaignScreens';

export async function loadCampaign(): Promise<{ continue: boolean }> {
  const campaign = await useGetIncentiveCampaignDetails.execute({});
  if (!campaign.ok) campaign.error.handle();
  return { continue: campaign.ok };
}

/** For who invests the cashback while the campaign runs, that it does; for others, that they could. */
export async function openCampaign(): Promise<{ continue: false }> {
  const [campaign, settings] = await continuePress(
    Promise.all([useGetIncentiveCampaignDetails.execute({}), useGetRoundUpsSettings.execute({})]),
  );
  // If either request fails or the campaign is over, neither screen opens.
  if (campaign.ok && settings.ok && !isCampaignOver(campaign.data)) {
    // Both are needed: an enabled CASHBACK setting with a null campaignEnd still leads to the
    // onboarding screen.
    const isActive = campaign.data.campaignEnd !== null && settings.data.some(({ type, enabled }) => type === 'CASHBACK' && enabled);
    const screen = isActive ? cardsIncentiveCashbackInvestingActiveScreen : cardsIncentiveCashbackInvestingOnboardingScreen;
    await screen.open(
      { campaignDetails: campaign.data },
      { strategy: 'modal', modalLayerPriority: { schedule: true, importance: 'normal' } },
    );
  }
  return { continue: false };
}
