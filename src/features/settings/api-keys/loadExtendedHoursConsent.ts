import { maybeFetchAndSetExtendedMarketHoursConsentOrThrow } from '@/features/trading/extendedHoursConsent';

/** A key's rights are shown without it as well. */
export function* loadExtendedHoursConsent() {
  try {
    yield* maybeFetchAndSetExtendedMarketHoursConsentOrThrow(false);
  } catch {
    // Nobody has asked for it.
  }
}
