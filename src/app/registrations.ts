import type { RegisteredSlice } from '@/core/centralStore/createCentralStore';
import type { Workflow } from '@/core/centralStore/createWorkflow';
import { loadersSlice, loadersWorkflow } from '@/core/centralStore/loaders';
import { fetchFeaturesEdge } from '@/core/flags/featuresEdge';
import { fetchCustomerAndAccountPrefs, prefsWorkflow, startPrefs } from '@/core/flags/prefs';
import { prefsSlice } from '@/core/flags/prefsSlice';
import '@/core/ui/components/namedFlyouts';
import { lazy } from '@/core/layout/lazy';
import { registerIntro, registerTabsFrame } from '@/core/layout/registry';
import { webSocketSaga, webSocketSlice } from '@/core/socket/socketStatus';
import { hintsSlice, hintsWorkflow } from '@/core/ui/hints';
import '@/features/home/homeScreen';
import '@/features/settings/moreScreen';
import { keyboardSlice } from '@/core/util/keyboard';
import { registerAccountSetup } from '@/features/account-setup/registerAccountSetup';
import { registerAuthentication } from '@/features/authentication/registerAuthentication';
import { registerInstruments } from '@/features/instruments/registerInstruments';
import { registerSupport } from '@/features/support/registerSupport';
import { registerTax } from '@/features/tax/registerTax';
import { registerTrading } from '@/features/trading/registerTrading';
import { walletsSlice } from '@/features/wallets/walletsSlice';
import { fetchAccountTradingData, startFollowingAccountTradingData } from '@/store/account/accountTradingData';
import { currencyConversionRatesSlice, currencyConversionRatesWorkflow } from '@/store/account/currencyConversionRates';
import { appSlice } from '@/store/customer/appSlice';
import { customerEmailVerificationSlice } from '@/store/customer/customerEmailVerificationSlice';
import { invalidateCustomerPersonalDetails, startFollowingCustomerAccounts } from '@/store/customer/customerRecords';
import { startKeepingEligibleTradingTypes } from '@/store/customer/eligibleTradingTypes';
import { permissionsSlice } from '@/store/customer/permissionsSlice';
import { settingsSlice } from '@/store/customer/settingsSlice';
import { startFollowingAccountProgress } from '@/store/onboarding/accountProgress';
import { startFollowingActivationState } from '@/store/onboarding/activationState';
import { fetchCustomerOnboardingState } from '@/store/onboarding/fetchCustomerOnboardingState';
import { startFollowingCustomerEvents, welcomeCustomer } from '@/store/session/customerEvents';
import { customerWorkflows } from '@/store/session/customerWorkflows';
import { heavyLoaderSlice, startAnnouncingHeavyLoader } from '@/store/session/heavyLoader';
import { prefetchSelectedMainTabRelatedData } from '@/store/session/prefetchSelectedMainTabRelatedData';
import { onAfterLogIn, onReturnToApp } from '@/store/session/sessionSteps';
import { appLinkWorkflow, startFollowingAppLinks } from './links/followAppLinks';
import { tappedPushWorkflow } from './session/followTappedPush';

// The one list of all features: what each gives the central store, and what it starts.

export const slices: RegisteredSlice[] = [
  appSlice,
  currencyConversionRatesSlice,
  customerEmailVerificationSlice,
  heavyLoaderSlice,
  hintsSlice,
  keyboardSlice,
  loadersSlice,
  permissionsSlice,
  prefsSlice,
  settingsSlice,
  walletsSlice,
  webSocketSlice,
];

export const workflows = [
  appLinkWorkflow,
  currencyConversionRatesWorkflow,
  ...customerWorkflows,
  hintsWorkflow,
  loadersWorkflow,
  prefsWorkflow,
  tappedPushWorkflow,
  webSocketSaga,
] as Workflow[];

/** Features add theirs. */
const loadedWithLogIn = [
  () => fetchAccountTradingData(),
  prefetchSelectedMainTabRelatedData,
  () => fetchFeaturesEdge(),
  fetchCustomerAndAccountPrefs,
  welcomeCustomer,
];

/** Each runs once, when the central store is there. */
export const registrations: (() => unknown)[] = [
  startPrefs,
  startAnnouncingHeavyLoader,
  startFollowingCustomerAccounts,
  startFollowingAccountTradingData,
  startFollowingAccountProgress,
  startFollowingActivationState,
  startKeepingEligibleTradingTypes,
  startFollowingCustomerEvents,
  () => loadedWithLogIn.forEach(onAfterLogIn),
  () => onReturnToApp(() => fetchCustomerOnboardingState({ trigger: 'return-from-background' })),
  () => onReturnToApp(invalidateCustomerPersonalDetails),

  startFollowingAppLinks,

  registerAccountSetup,
  registerAuthentication,
  registerInstruments,
  registerSupport,
  registerTax,
  registerTrading,
];

registerIntro({ component: lazy(() => import('@/features/sign-up/WelcomeScreen').then((module) => module.WelcomeScreen)) });
registerTabsFrame(lazy(() => import('./tabs/TabsFrame').then((module) => module.TabsFrame)));
