import { getReduxState } from '@/core/centralStore/centralStore';
import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import { appArch } from '@/core/util/appArch';
import { createAppStore } from '@/core/util/stores';
import { selectOpenFlow } from '@/features/flows/flowsSlice';
import { newCardStack } from './newCardScreens';

type OnboardingStore = {
  isAnyCardsOnboardingScreenOpened: boolean;
  setIsAnyCardsOnboardingScreenOpened: (value: boolean) => void;
};

export const useCardsOnboardingScreensStore = createAppStore<OnboardingStore>('Says what is on display, whoever is logged in', (set) => ({
  isAnyCardsOnboardingScreenOpened: false,
  // The screen's content sets it, so that an opening that fails leaves nothing behind.
  setIsAnyCardsOnboardingScreenOpened: (isAnyCardsOnboardingScreenOpened) => set({ isAnyCardsOnboardingScreenOpened }),
}));

const isOpen = () => useCardsOnboardingScreensStore.getState().isAnyCardsOnboardingScreenOpened;

/** What a card is good for, and the way to the first one. */
export const cardsOnboardingScreen = registerScreen<{ sourceUI: string }>({
  id: 'cardsOnboarding',
  header: { headerVisibility: 'never', getLabel: (translate) => translate('cards.onboarding.title') },
  layouts: LayoutPresets.SingleColumn(newCardStack),
  content: lazy(() => import('./new-card/CardsOnboardingScreenContent').then((module) => module.CardsOnboardingScreenContent)),
  async onWillOpen() {
    if (isOpen()) return { continue: false };
    if (getReduxState(selectOpenFlow)?.flow === 'identity-verification') await appArch.waitFor('flowWillClose');
    // Another press may have waited for the same, and opened the page.
    return { continue: !isOpen() };
  },
});
