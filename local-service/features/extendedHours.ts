/*
 * Keeps consents to trading risks and the setting for prices outside regular hours. The setting
 * lies on the account, while consents belong to the customer and are held by id in sets that live
 * as long as the service runs.
 */
import { useGetYouTubeVideo } from '@/core/ui/components/videos';
import { useAcceptExtendedHoursTradingConsent, useGetExtendedHoursTradingConsent } from '@/features/trading/extendedHoursConsent';
import {
  useGetExtendedMarketHoursPricesEnabledEndpoint,
  useSetExtendedMarketHoursPricesEnabledEndpoint,
} from '@/features/trading/extendedHoursPrices';
import {
  useGetCryptoFundRiskConsent,
  useSetCryptoFundRiskConsent,
  useSetVolatileInstrumentRiskConsent,
} from '@/features/trading/riskConfirmations';
import type { Service } from '../service';

/** What customers have agreed to before they trade, and whether an account shows prices outside the regular hours. */
export function answerExtendedHours(service: Service): void {
  // The flag is stored the other way round, so an account that has none counts as enabled.
  service.answer(useGetExtendedMarketHoursPricesEnabledEndpoint, ({ account }) => ({ enabled: !account.ignoresExtendedHours }));
  service.answer(
    useSetExtendedMarketHoursPricesEnabledEndpoint,
    ({ account, body }) => void (account.ignoresExtendedHours = !body.enabled),
  );

  const withExtendedHours = new Set<number>();
  service.answer(useGetExtendedHoursTradingConsent, ({ customer }) => ({ accepted: withExtendedHours.has(customer.id) }));
  // Adding the same customer twice changes nothing, and there is no way to take a consent back.
  service.answer(useAcceptExtendedHoursTradingConsent, ({ customer }) => void withExtendedHours.add(customer.id));

  const withCryptoFunds = new Set<number>();
  service.answer(useGetCryptoFundRiskConsent, ({ customer }) => ({ accepted: withCryptoFunds.has(customer.id) }));
  service.answer(useSetCryptoFundRiskConsent, ({ customer }) => void withCryptoFunds.add(customer.id));
  // Accepted without being kept, as no answer here reads it.
  service.answer(useSetVolatileInstrumentRiskConsent, () => undefined);

  service.answerInWords(useGetYouTubeVideo, () => ({
    items: [{ snippet: { title: 'Trading around the clock', description: '', publishedAt: '2026-03-02T09:00:00Z', thumbnails: {} } }],
  }));
}
