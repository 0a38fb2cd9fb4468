import { fetchFeaturesEdge } from '@/core/flags/featuresEdge';
import { fetchCustomerAndAccountPrefs, prefsWorkflow, startPrefs } from '@/core/flags/prefs';
import { prefsSlice } from '@/core/flags/prefsSlice';
import { lazy } from '@/core/layout/lazy';
import { registerIntro, registerTabsFrame } from '@/core/layout/registry';
import { webSocketSaga, webSocketSlice } from '@/core/socket/socketStatus';
import '@/core/ui/components/namedFlyouts';
import { hintsSlice, hintsWorkflow } from '@/core/ui/hints';
import { keyboardSlice } from '@/core/util/keyboard';
import { registerAccountSetup } from '@/features/account-setup/registerAccountSetup';
import { registerAuthentication } from '@/features/authentication/registerAuthentication';
import '@/features/home/homeScreen';
import '@/features/settings/moreScreen';
import { registerInstruments } from '@/features/instruments/registerInstruments';
import { registerSupport } from '@/features/support/registerSupport';
import { registerTax } from '@/features/tax/registerTax';
import { registerTrading } from '@/features/trading/registerTrading';
import { walletsSlice } from '@/features/wallets/walletsSlice';
import { startFollowingAccountProgress } from '@/store/accountProgress';
import { fetchAccountTradingData, startFollowingAccountTradingData } from '@/store/accountTradingData';
import { startFollowingActivationState } from '@/store/activationState';
import { appSlice } from '@/store/appSlice';
import type { RegisteredSlice } from '@/store/createCentralStore';
import type { Workflow } from '@/store/createWorkflow';
import { currencyConversionRatesSlice, currencyConversionRatesWorkflow } from '@/store/currencyConversionRates';
import { customerEmailVerificationSlice } from '@/store/customerEmailVerificationSlice';
import { startFollowingCustomerEvents, welcomeCustomer } from '@/store/customerEvents';
import { invalidateCustomerPersonalDetails, startFollowingCustomerAccounts } from '@/store/customerRecords';
import { customerWorkflows } from '@/store/customerWorkflows';
import { startKeepingEligibleTradingTypes } from '@/store/eligibleTradingTypes';
import { fetchCustomerOnboardingState } from '@/store/fetchCustomerOnboardingState';
import { heavyLoaderSlice, startAnnouncingHeavyLoader } from '@/store/heavyLoader';
import { loadersSlice, loadersWorkflow } from '@/store/loaders';
import { permissionsSlice } from '@/store/permissionsSlice';
import { prefetchSelectedMainTabRelatedData } from '@/store/prefetchSelectedMainTabRelatedData';
import { onAfterLogIn, onReturnToApp } from '@/store/sessionSteps';
import { settingsSlice } from '@/store/settingsSlice';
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
