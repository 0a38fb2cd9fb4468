import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import { continuePress } from '@/core/util/unansweredPresses';
import type { CampaignDetails } from '../cardSchemas';

const load = () => import('./CreateCardCampaignScreenContents');

export const cardsIncentiveCreateCardOnboardingScreen = registerScreen<{ campaignDetails: CampaignDetails }>({
  id: 'cardsIncentiveCreateCardOnboarding',
  header: { getLabel: (translate) => translate('cards.campaign.title') },
  layouts: LayoutPresets.ShortModal(),
  content: lazy(() => load().then((module) => module.CampaignOnboardingScreenContent)),
});

export const cardsIncentiveCreateCardActiveScreen = registerScreen<{
  campaignDetails: CampaignDetails;
  showMoveCashPromoAfterClose: boolean;
}>({
  id: 'cardsIncentiveCreateCardActive',
  header: { getLabel: (translate) => translate('cards.campaign.active.title') },
  layouts: LayoutPresets.ShortModal(),
  content: lazy(() => load().then((module) => module.CampaignActiveScreenContent)),
});

/** Opens one of the two others, and never itself. @public */
export const cardsIncentiveCreateCardScreen = registerScreen({
  id: 'cardsIncentiveCreateCard',
  layouts: LayoutPresets.SingleColumn(['cardsIncentiveCreateCardOnboarding', 'cardsIncentiveCreateCardActive']),
  content: () => null,
  onWillOpen: async () => (await continuePress(import('./openCreateCardCampaign'))).openCreateCardCampaign(),
});
