/*
 * Shows an instrument's avatar and name above the framed list of its alerts. It tells three cases
 * apart: a known instrument opens its page on a press, a disabled one shows its alerts under a
 * heading that can't be pressed, and a ticker that is neither shows nothing.
 */
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { instrumentScreen } from '@/features/instrument-page/instrumentScreen';
import { InstrumentAvatarWithMarketStatus } from '@/features/instruments/InstrumentAvatar';
import { useInstrument, useIsInstrumentDisabledByTicker } from '@/features/instruments/instrumentsStore';
import type { PriceAlert } from '../priceAlertSchemas';
import { PriceAlertItemsContainer } from './PriceAlertItemsContainer';

/** One instrument with all its alerts, in a list of all that the customer watches. */
export function SettingsPriceAlertsSection({ ticker, priceAlerts }: { ticker: string; priceAlerts: readonly PriceAlert[] }) {
  const instrument = useInstrument(ticker);
  const isUnlisted = useIsInstrumentDisabledByTicker(ticker);
  // Prepared even when the instrument is missing, since a hook can't be called conditionally. The
  // heading attaches it only if there is an instrument to open.
  const openInstrument = instrumentScreen.useOpen(
    { ticker, mode: 'trading', sourceUI: 'settings-price-alerts-section-header', shouldShowEnjoyingTheApp: true },
    { strategy: 'modal' },
  );
  // Without the isUnlisted part, alerts on an instrument that is gone from the store would vanish
  // from the list and could not be opened here.
  return (
    (instrument || isUnlisted) && (
      <CoreView>
        <CoreRow gap={10} paddingVertical={10} onPress={instrument ? openInstrument : undefined}>
          <InstrumentAvatarWithMarketStatus ticker={ticker} size={40} />
          <CoreText.ContentTitle plain flex={1} lineHeight="compact" numberOfLines={1} adjustsFontSizeToFit minimumFontScale={0.8}>
            {instrument?.fullName ?? ticker}
          </CoreText.ContentTitle>
        </CoreRow>
        <PriceAlertItemsContainer priceAlerts={priceAlerts} />
      </CoreView>
    )
  );
}
