import { z } from 'zod';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import type { Feature } from '@/core/centralStore/feature';
import { prefsSlice, selectPref } from '@/core/flags/prefsSlice';
import { cardsTab } from '@/core/layout/mainTabs';
import { registerServiceTarget } from '@/core/layout/serviceTargets';
import { continuePress } from '@/core/util/unansweredPresses';
import { setAppleWalletActiveCards } from '@/platform/phoneWalletCards';
import { registerIntent } from '@/store/intents/intentKinds';
import { onLogOut } from '@/store/session/logOut';
import { startFollowingCards } from './live-updates/startFollowingCards';
import { startCreateNewCardFlow } from './newCardScreens';
import { spending } from './spending/registerSpending';
import './campaign/campaignScreens';
import './dashboard/cardsScreen';
import './spendingPotsOnboardingScreen';

export const cards: Feature = {
  start() {
    spending.start();
    startFollowingCards();
    registerIntent('new-card', () => import('./new-card/orderCard'));
    registerIntent('round-ups', () => import('./spending/round-ups/useSaveRoundUpsSettings'));
    registerIntent('move-cash', () => import('./spending/pots/moveCash'));
    const params = z.object({});
    const newCard = () => startCreateNewCardFlow({ sourceUI: 'plug' });
    registerServiceTarget({ name: 'cardsNewCard', params, open: newCard });
    const campaign = async () => (await continuePress(import('./campaign/openCreateCardCampaign'))).showCreateCardCampaign();
    registerServiceTarget({ name: 'cardsIncentiveCreateCard', params, open: campaign });
    onLogOut(() => setAppleWalletActiveCards([]));
    cardsTab.onDidOpen(() => {
      AmplitudeLogger.logEvent('cards-tab-opened');
      // Who has been there needs no dot that leads there.
      if (getReduxState(selectPref('customer', 'cardsTabBadgeShown')))
        dispatch(prefsSlice.actions.setAndPersist({ type: 'customer', key: 'cardsTabBadgeShown', value: false }));
    });
  },
};
