import type { Feature } from '@/core/centralStore/feature';
import { fetchCustomerAndAccountPrefs, refreshCustomerPrefs } from '@/core/flags/prefs';
import { leavePositionsRoom } from '@/core/socket/portfolioRooms';
import { fetchAccountTradingData, startFollowingAccountTradingData } from './account/accountTradingData';
import { currencyConversionRatesSlice, currencyConversionRatesWorkflow } from './account/currencyConversionRates';
import { startNoticingMovedMoney } from './account/movedMoney';
import { invalidateCustomerAccounts, startFollowingCustomerAccounts } from './customer/customerRecords';
import { fetchCountryAndFeatures } from './customer/fetchOrReuseCustomerCountryOfResidence';
import { startFollowingAccountProgress } from './onboarding/accountProgress';
import { startFollowingActivationState } from './onboarding/activationState';
import { fetchCustomerOnboardingState } from './onboarding/fetchCustomerOnboardingState';
import { startFollowingCustomerEvents, welcomeCustomer } from './session/customerEvents';
import { customerWorkflows } from './session/customerWorkflows';
import { onLogOut } from './session/logOut';
import { prefetchSelectedMainTabRelatedData } from './session/prefetchSelectedMainTabRelatedData';
import { onAfterLogIn, onReturnToApp } from './session/sessionSteps';
import { useCreateLiveAccount, useCreatePracticeAccount } from './session/useCreateLiveAccount';

/** The customer's accounts, and the current one's money. */
export const account: Feature = {
  slices: [currencyConversionRatesSlice],
  workflows: [currencyConversionRatesWorkflow, ...customerWorkflows],
  start() {
    startFollowingCustomerAccounts();
    startFollowingAccountTradingData();
    startNoticingMovedMoney();
    startFollowingAccountProgress();
    startFollowingActivationState();
    startFollowingCustomerEvents();

    onAfterLogIn(fetchAccountTradingData);
    onAfterLogIn(prefetchSelectedMainTabRelatedData);
    onAfterLogIn(fetchCountryAndFeatures);
    onAfterLogIn(fetchCustomerAndAccountPrefs);
    onAfterLogIn(welcomeCustomer);
    onAfterLogIn(async () => (await import('./intents/followIntent')).settleIntents());
    onReturnToApp(() => fetchCustomerOnboardingState({ trigger: 'return-from-background' }));
    onReturnToApp(refreshCustomerPrefs);
    // One may have been opened on another device.
    onReturnToApp(invalidateCustomerAccounts);
    onLogOut(leavePositionsRoom);
    useCreateLiveAccount.onDidExecute(invalidateCustomerAccounts);
    useCreatePracticeAccount.onDidExecute(invalidateCustomerAccounts);
  },
};
