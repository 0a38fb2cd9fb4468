import type { PayloadAction } from '@reduxjs/toolkit';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { call, put, select, underLoader } from '@/core/centralStore/effects';
import { setExtendedMarketHoursTradingEnabledLoader } from '@/core/centralStore/loaders';
import { prefsSlice } from '@/core/flags/prefsSlice';
import { translate } from '@/core/l10n/translate';
import { ask } from '@/core/layout/flyouts/registerFlyout';
import { presentationFlyout } from '@/core/ui/components/presentationFlyout';
import { ServerTime } from '@/core/util/serverTime';
import { Time } from '@/core/util/time';
import { extendedMarketHoursSlice } from '@/features/instruments/extendedMarketHoursSlice';
import { extractInstrumentIsEligibleForExtendedHoursTrading } from '@/features/instruments/instrumentFacts';
import { getInstrument } from '@/features/instruments/instrumentsStore';
import { handleError } from '@/store/customer/handleError';
import { ExtendedMarketHoursTradingConsentSchema } from './extended-hours/extendedMarketHours';
import {
  getExtendedMarketHoursTradingPrefKey,
  getExtendedMarketHoursTradingPromptExpirationDays,
  getExtendedMarketHoursTradingPromptTimestamp,
  getIsExtendedMarketHoursTradingConsentAccepted,
  getIsExtendedMarketHoursTradingEnabled,
  getIsExtendedMarketHoursTradingSuspended,
} from './extendedHoursTrading';
import { extendedMarketHoursInfoFlyout } from './extendedMarketHoursInfoFlyout';

const path = '/rest/consents/v1/extended-market-hours-trading';

export const useGetExtendedHoursTradingConsent = createUseEndpoint({
  endpoint: { route: { name: 'getExtendedHoursTradingConsent', method: 'GET', path, response: ExtendedMarketHoursTradingConsentSchema } },
});

export const useAcceptExtendedHoursTradingConsent = createUseMutationEndpoint({
  endpoint: { route: { name: 'acceptExtendedHoursTradingConsent', method: 'PUT', path }, options: { isIdempotent: true } },
});

const { setIsTradingConsentAccepted } = extendedMarketHoursSlice.actions;

/** Ends once it is known whether the customer has agreed to trade outside the regular hours; throws when that can't be learnt. */
export function* maybeFetchAndSetExtendedMarketHoursConsentOrThrow(isShownAsLoading: boolean) {
  if (yield* select(getIsExtendedMarketHoursTradingConsentAccepted)) return;
  const read = () => call(useGetExtendedHoursTradingConsent.execute, {}, { staleAfterMs: 0 });
  const result = yield* isShownAsLoading ? underLoader(setExtendedMarketHoursTradingEnabledLoader, read) : read();
  if (!result.ok) throw result.error;
  yield* put(setIsTradingConsentAccepted(result.data.accepted));
}

/** Switches trading outside the regular hours on or off. Who switches it on has agreed to it: the service hears that first. */
export function* onSetIsTradingEnabled({ payload: isEnabled }: PayloadAction<boolean>) {
  yield* underLoader(setExtendedMarketHoursTradingEnabledLoader, function* () {
    if (isEnabled && !(yield* select(getIsExtendedMarketHoursTradingConsentAccepted))) {
      const result = yield* call(useAcceptExtendedHoursTradingConsent.execute, {});
      if (!result.ok) return handleError(result.error);
      yield* put(setIsTradingConsentAccepted(true));
    }
    yield* put(prefsSlice.actions.setAndPersist({ type: 'customer', key: getExtendedMarketHoursTradingPrefKey(), value: isEnabled }));
  });
}

/** Before an order is reviewed, now and then. "positive": the customer wants to know more, and the review ends. */
export function* maybeShowExtendedMarketHoursTradingPrompt(ticker: string) {
  if (!extractInstrumentIsEligibleForExtendedHoursTrading(getInstrument(ticker))) return undefined;
  if ((yield* select(getIsExtendedMarketHoursTradingEnabled)) || (yield* select(getIsExtendedMarketHoursTradingSuspended)))
    return undefined;
  const askedAt = (yield* select(getExtendedMarketHoursTradingPromptTimestamp)) ?? 0;
  const now = ServerTime.now();
  if (now - askedAt < (yield* select(getExtendedMarketHoursTradingPromptExpirationDays)) * Time.DAY) return undefined;

  yield* put(prefsSlice.actions.setAndPersist({ type: 'customer', key: 'extendedMarketHoursTradingPromptTimestamp', value: now }));
  const answer = yield* call(() =>
    ask(presentationFlyout, {
      title: translate('extended-hours.prompt.title'),
      subtitle: translate('extended-hours.prompt.description'),
      primaryButton: { text: translate('extended-hours.prompt.more'), onPress: (close) => close('positive') },
      secondaryButton: { text: translate('extended-hours.prompt.not-now'), onPress: (close) => close('negative') },
    }),
  );
  if (answer !== 'positive') return 'negative' as const;
  yield* call(() => extendedMarketHoursInfoFlyout.open({ ticker }));
  return 'positive' as const;
}
