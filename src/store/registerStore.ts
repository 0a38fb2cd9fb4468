import type { Feature } from '@/core/centralStore/feature';
import { fetchCustomerAndAccountPrefs, refreshCustomerPrefs } from '@/core/flags/prefs';
import { fetchAccountTradingData, startFollowingAccountTradingData } from './account/accountTradingData';
import { currencyConversionRatesSlice, currencyConversionRatesWorkflow } from './account/currencyConversionRates';
import { startNoticingMovedMoney } from './account/movedMoney';
import { appSlice } from './customer/appSlice';
import { customerEmailVerificationSlice } from './customer/customerEmailVerificationSlice';
import { invalidateCustomerAccounts, startFollowingCustomerAccounts } from './customer/customerRecords';
import { fetchCountryAndFeatures } from './customer/fetchOrReuseCustomerCountryOfResidence';
import { permissionsSlice } from './customer/permissionsSlice';
import { startFollowingAccountProgress } from './onboarding/accountProgress';
import { startFollowingActivationState } from './onboarding/activationState';
import { fetchCustomerOnboardingState } from './onboarding/fetchCustomerOnboardingState';
import { startFollowingCustomerEvents, welcomeCustomer } from './session/customerEvents';
import { customerWorkflows } from './session/customerWorkflows';
import { heavyLoaderSlice, startAnnouncingHeavyLoader } from './session/heavyLoader';
import { prefetchSelectedMainTabRelatedData } from './session/prefetchSelectedMainTabRelatedData';
import { onAfterLogIn, onReturnToApp } from './session/sessionSteps';
import { useCreateLiveAccount, useCreatePracticeAccount } from './session/useCreateLiveAccount';

/** The customer, their session and the current account's money. */
export const store: Feature = {
  customerSlices: [customerEmailVerificationSlice],
  slices: [appSlice, currencyConversionRatesSlice, heavyLoaderSlice, permissionsSlice],
  workflows: [currencyConversionRatesWorkflow, ...customerWorkflows],
  start() {
    startAnnouncingHeavyLoader();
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
    onAfterLogIn(async () => (await import('./account/createIntent')).settleIntents());
    onReturnToApp(() => fetchCustomerOnboardingState({ trigger: 'return-from-background' }));
    onReturnToApp(refreshCustomerPrefs);
    // One may have been opened on another device.
    onReturnToApp(invalidateCustomerAccounts);
    useCreateLiveAccount.onDidExecute(invalidateCustomerAccounts);
    useCreatePracticeAccount.onDidExecute(invalidateCustomerAccounts);
  },
};
