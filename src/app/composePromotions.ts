import { getReduxState, useReduxState } from '@/core/centralStore/centralStore';
import { openWebViewDocument } from '@/core/documents/openDocument';
import { getCustomerPrefs, updateAndPersist } from '@/core/flags/prefs';
import type { PrefsState } from '@/core/flags/prefsSlice';
import { translate } from '@/core/l10n/translate';
import { closeModallyPresentedUI } from '@/core/layout/closeModallyPresentedUI';
import { lazy } from '@/core/layout/lazy';
import { searchTab } from '@/core/layout/mainTabs';
import { openServiceTarget } from '@/core/layout/serviceTargets';
import { showToast } from '@/core/ui/components/showToast';
import { settings } from '@/core/util/buildSettings';
import { ok } from '@/core/util/result';
import { startCreateNewCardFlow } from '@/features/cards/newCardScreens';
import { depositArch } from '@/features/deposits/depositArch';
import { useStartDepositFlow } from '@/features/deposits/startDepositFlow';
import { useHasInstruments, useInstrument, useIsInstrumentMissingByTicker } from '@/features/instruments/instrumentsStore';
import { getIsMarketClosedForInstrument } from '@/features/instruments/marketStatus';
import { handleReferralNavigation } from '@/features/promotions/handleReferralNavigation';
import type { PlugNavigation } from '@/features/promotions/plugSchemas';
import { type PlugNavigationHandler, configurePlugs } from '@/features/promotions/plugsConfiguration';
import { injectedPromoCodesAppDependencies } from '@/features/promotions/promoCodes';
import { enterPromoCodesScreen } from '@/features/promotions/promoCodeScreens';

const sourceUI = 'plug';

const selectAreCustomerPrefsKnown = ({ prefs }: { prefs: PrefsState }) => prefs.downloadStateByPrefType.customer === 'succeeded';

/** Whatever a feature has registered for the service to name, and nothing else. */
const getPlugCustomNavigationHandler =
  ({ screen = '', payload }: PlugNavigation): PlugNavigationHandler =>
  async () => {
    const result = await openServiceTarget({ screen, payload }, { sourceUI });
    // What no version of this app opens is reported, and the plug goes: not everybody could send it away.
    if (result.ok || result.error === 'unknown' || result.error === 'invalid') return ok();
    if (result.error === 'failed') showToast(translate('notifications.navigation.failed'));
    return result;
  };

/** Hands to the promotions what lies above them. Called once at start-up. */
export function composePromotions(): void {
  configurePlugs({
    getPlugCustomNavigationHandler,
    async getPersistedPlugSeenState() {
      const { seenPlugs } = await getCustomerPrefs();
      return getReduxState(selectAreCustomerPrefsKnown) ? seenPlugs : undefined;
    },
    setPersistedPlugSeenState: (key, value) => updateAndPersist('seenPlugs', (seen) => ({ ...seen, [key]: value })),
  });
  Object.assign(injectedPromoCodesAppDependencies, {
    // Free shares are bought in the regular hours.
    useIsMarketClosed: (instrument) => useReduxState((state) => getIsMarketClosedForInstrument(state, instrument, false)),
    useStartCreateNewCardFlow: () => ({ start: () => startCreateNewCardFlow({ sourceUI: 'promo-code' }), isLoading: { current: false } }),
    openInviteAFriendDashboard: () => handleReferralNavigation('promo-code'),
    openInviteAFriendTermsAndConditions: async () =>
      (await import('@/features/promotions/openInviteAFriendDocument')).openInviteAFriendDocument('terms'),
    openPromoRewardTerms: () => openWebViewDocument(settings.promoRewardTermsUrl),
    openSearchTab() {
      // The offer may have been opened from a page of its own.
      closeModallyPresentedUI();
      searchTab.open();
    },
    useStartDepositFlow,
    useInstrument,
    useIsInstrumentMissing(ticker) {
      const isMissing = useIsInstrumentMissingByTicker(ticker);
      // Without the catalogue nothing is known of any.
      return !useHasInstruments() ? ticker !== undefined : isMissing;
    },
    fetchInstrument: async (ticker) => (await import('@/features/instruments/fetchInstrumentsByTickers')).waitForInstrumentNames([ticker]),
    InstrumentAvatar: lazy(() => import('@/features/instruments/InstrumentAvatar').then((module) => module.InstrumentAvatar)),
  } satisfies typeof injectedPromoCodesAppDependencies);
  // Beneath the deposit a code's page still asks for one: whoever read it again would pay twice.
  depositArch.on('depositClosed', ({ mayBePaid }) => {
    if (mayBePaid) enterPromoCodesScreen.closeAllModals();
  });
}
