/*
 * Registers two modals that show the campaign details handed to them, and a third screen that
 * draws nothing and sends the customer on to one of the two. The module openCampaign imports these
 * screens in turn, so it is reached from here by dynamic import, inside the hooks, and neither
 * module needs the other while loading.
 */
import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import { continuePress } from '@/core/util/unansweredPresses';
import { CardsAmplitudeLogger } from '../../card-picture/cardLook';
import type { CampaignDetails } from '../../cardSchemas';

const load = () => import('./CampaignScreenContents');

export const cardsIncentiveCashbackInvestingOnboardingScreen = registerScreen<{ campaignDetails: CampaignDetails }>({
  id: 'cardsIncentiveCashbackInvestingOnboarding',
  header: { getLabel: (translate) => translate('cards.incentive.title') },
  layouts: LayoutPresets.ShortModal(),
  content: lazy(() => load().then((module) => module.CampaignOnboardingScreenContent)),
});

export const cardsIncentiveCashbackInvestingActiveScreen = registerScreen<{ campaignDetails: CampaignDetails }>({
  id: 'cardsIncentiveCashbackInvestingActive',
  header: { getLabel: (translate) => translate('cards.incentive.promo-cashback-active') },
  layouts: LayoutPresets.ShortModal(),
  content: lazy(() => load().then((module) => module.CampaignActiveScreenContent)),
  // Asks for the campaign before the screen opens; the answer says continue only if that request
  // succeeded.
  onWillOpen: async () => (await continuePress(import('./openCampaign'))).loadCampaign(),
  onDidOpen: () => CardsAmplitudeLogger.logEvent('cards-incentive-cashback-reinvest-active-opened'),
});

/** Opens one of the two others, and never itself. */
export const cardsIncentiveCashbackInvestingScreen = registerScreen({
  id: 'cardsIncentiveCashbackInvesting',
  layouts: LayoutPresets.SingleColumn(['cardsIncentiveCashbackInvestingOnboarding', 'cardsIncentiveCashbackInvestingActive']),
  // Nothing to draw, as openCampaign answers continue: false whichever way it goes.
  content: () => null,
  onWillOpen: async () => (await continuePress(import('./openCampaign'))).openCampaign(),
});
