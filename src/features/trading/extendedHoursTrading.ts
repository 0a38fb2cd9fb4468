import { getReduxState, useReduxState } from '@/core/centralStore/centralStore';
import type { PrefsState } from '@/core/flags/prefsSlice';
import { translate } from '@/core/l10n/translate';
import { informationFlyout } from '@/core/ui/components/generalFlyouts';
import type { extendedMarketHoursSlice } from '@/features/instruments/extendedMarketHoursSlice';
import type { Instrument } from '@/features/instruments/instrument';
import { extractInstrumentIsEligibleForExtendedHoursTrading } from '@/features/instruments/instrumentFacts';
import { getInstrument } from '@/features/instruments/instrumentsStore';
import { getAccountType } from '@/store/customer/customer';

export type ExtendedHoursRoot = { extendedMarketHours: ReturnType<typeof extendedMarketHoursSlice.getInitialState>; prefs: PrefsState };

/** The preference that holds the customer's decision for accounts of the present kind. */
export const getExtendedMarketHoursTradingPrefKey = () =>
  getAccountType() === 'LIVE' ? ('enabledExtendedMarketHoursTradingLive' as const) : ('enabledExtendedMarketHoursTradingDemo' as const);

export const getIsExtendedMarketHoursTradingConsentAccepted = ({ extendedMarketHours }: ExtendedHoursRoot): boolean | undefined =>
  extendedMarketHours.isTradingConsentAccepted;
export const getIsExtendedMarketHoursTradingSuspended = ({ extendedMarketHours }: ExtendedHoursRoot): boolean =>
  extendedMarketHours.isExtendedMarketHoursTradingSuspended;
export const getExtendedMarketHoursTradingPromptTimestamp = ({ prefs }: ExtendedHoursRoot): number | undefined =>
  prefs.customer.extendedMarketHoursTradingPromptTimestamp;
export const getExtendedMarketHoursTradingPromptExpirationDays = ({ prefs }: ExtendedHoursRoot): number =>
  prefs.firebase.extended_market_hours_trading_prompt_expiration_days;

/** Whether orders may run outside the regular hours; undefined while the customer has never decided. */
export function getIsExtendedMarketHoursTradingEnabled(state: ExtendedHoursRoot): boolean | undefined {
  const isOn = state.prefs.customer[getExtendedMarketHoursTradingPrefKey()];
  return isOn && !getIsExtendedMarketHoursTradingSuspended(state);
}

const selectIsEnabledFor = (instrument: Instrument | null | undefined) => (state: ExtendedHoursRoot) =>
  extractInstrumentIsEligibleForExtendedHoursTrading(instrument) && getIsExtendedMarketHoursTradingEnabled(state) === true;

/** Whether an order for it would run outside the regular hours too. */
export const getIsInstrumentExtendedHoursTradingEnabled = (ticker: string): boolean =>
  getReduxState(selectIsEnabledFor(getInstrument(ticker)));
export const useIsInstrumentExtendedHoursTradingEnabled = (instrument: Instrument | null | undefined): boolean =>
  useReduxState(selectIsEnabledFor(instrument));

export function showExtendedMarketHoursTradingSuspendedFlyout(): void {
  void informationFlyout.open({
    title: translate('label.temporary-unavailable'),
    message: translate('24-5-trading.suspended'),
    textAlign: 'center',
  });
}
/** Stable. @public */
export const useShowExtendedMarketHoursTradingSuspendedFlyout = () => showExtendedMarketHoursTradingSuspendedFlyout;
