/*
 * Tells whether spare change or cashback goes into a given instrument, and opens the fitting
 * screen when the customer taps that section. The settings of the type and the slices of their pie
 * give a status, and the status together with the presence of settings picks between onboarding,
 * dashboard and settings. Both exported navigation hooks share this path and differ in the type
 * they pass.
 */
import type { RoundUpsSettingsType } from '@/core/schemas/roundUps';
import { useEventCallback } from '@/core/util/hooks';
import { continuePress } from '@/core/util/unansweredPresses';
import { ensureAccountHasUnrestrictedTrading } from '@/features/account-setup/ensureAccountHasUnrestrictedTrading';
import { usePieStatus } from '@/features/pies/fetchPies';
import { usePieSlicesWithPercentsOnly } from '@/features/pies/pieStore';
import { CardsAmplitudeLogger } from '../../card-picture/cardLook';
import {
  type RoundUpsTarget,
  useGetCashbackRoundUpsSettings,
  useGetEstimatedEarnings,
  useGetRoundUpsTerms,
  useGetSpareChangeRoundUpsSettings,
} from '../../roundUpsEndpoints';
import { getRoundUpsCurrency } from './loadRoundUpsTerms';
import {
  cashbackInvestingOnboardingScreen,
  cashbackInvestingSettingsScreen,
  roundUpsDashboardScreen,
  spareChangeInvestingOnboardingScreen,
  spareChangeInvestingSettingsScreen,
} from './roundUpsScreens';

/**
 * Both hooks run on every render and the type only picks a result, because React needs the same
 * hooks in the same order.
 */
const useSettings = (type: RoundUpsSettingsType) => {
  const spareChange = useGetSpareChangeRoundUpsSettings();
  const cashback = useGetCashbackRoundUpsSettings();
  return type === 'SPARE_CHANGE' ? spareChange : cashback;
};

/** Whether that money goes into this instrument, and into nothing else. Nothing until the pie that it goes into is known. */
export function useRoundUpsSettingsStatusForTicker(ticker: string, type: RoundUpsSettingsType): 'on' | 'off' | undefined {
  const settings = useSettings(type);
  const pieStatus = usePieStatus(settings?.pieId);
  const slices = usePieSlicesWithPercentsOnly(settings?.pieId);
  // Comes before the check of the pie, so missing or disabled settings answer 'off' without
  // waiting for a pie.
  if (!settings?.enabled) return 'off';
  if (pieStatus === 'unknown') return undefined;
  // A pie with this ticker as its single slice is 'on'. One that holds it beside a second
  // instrument is 'off', and so is a pie without known slices.
  return slices?.length === 1 && slices[0]?.ticker === ticker ? 'on' : 'off';
}

const sourceUI = 'instrument';
const screens = {
  SPARE_CHANGE: { onboarding: spareChangeInvestingOnboardingScreen, settings: spareChangeInvestingSettingsScreen },
  CASHBACK: { onboarding: cashbackInvestingOnboardingScreen, settings: cashbackInvestingSettingsScreen },
};

function useNavigate(ticker: string, type: RoundUpsSettingsType): () => Promise<unknown> {
  const settings = useSettings(type);
  const status = useRoundUpsSettingsStatusForTicker(ticker, type);
  return useEventCallback(async () => {
    CardsAmplitudeLogger.logEvent('cards-round-ups-instrument-target-section-tap', { type });
    // Trading access is checked only when the tap would start or redirect investing. Missing
    // settings give 'off' too, so onboarding is also behind this check; the dashboard opens
    // without it.
    if (status === 'off' && !(await continuePress(ensureAccountHasUnrestrictedTrading()))) return undefined;
    const selectedTarget: RoundUpsTarget = { id: ticker, type: 'INSTRUMENT' };
    if (!settings) return screens[type].onboarding.open({ sourceUI, selectedTarget }, { strategy: 'modal' });
    // The dashboard also says where the money goes.
    if (status !== 'off') return roundUpsDashboardScreen.open({ sourceUI, roundUpsSettings: settings }, { strategy: 'modal' });
    // Reached when a record exists but is switched off, or when its pie isn't made of this
    // instrument alone. The ticker goes along as the preselected target.
    return screens[type].settings.open({ selectedTarget, sourceUI });
  });
}

export function useNavigateToSpareChangeInvestingFromInstrument(ticker: string) {
  // There by the time that they are wanted.
  const query = { currencyCode: getRoundUpsCurrency() };
  // The results aren't read here: the two calls are made for the loading they start, with the same
  // query that loadRoundUpsTerms uses.
  useGetRoundUpsTerms({ query });
  useGetEstimatedEarnings({ query });
  return useNavigate(ticker, 'SPARE_CHANGE');
}
export const useNavigateToCashbackInvestingFromInstrument = (ticker: string) => useNavigate(ticker, 'CASHBACK');
