/*
 * Shows a market status as an icon, and as a tinted chip with a text. Both take their colour from
 * the same helper, so they agree. Callers that know just a ticker go through `useMarketStatus`,
 * which always comes up with a status.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView, fillParent } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { TavoCircle } from '@/core/ui/TavoCircle';
import { useColors } from '@/core/ui/theme';
import { useInstrument } from './instrumentsStore';
import { getMarketStatusColorName, getMarketStatusLocalizationKey, useMarketStatusForInstrument } from './marketStatus';
import type { MarketStatus } from './workingSchedules';

export const MarketStatusIconSize = 16;

/**
 * Has to cover each status but `OPEN` and `CLOSED`, which get a circle. The lookup by `status`
 * doesn't pass the type check if one lacks an icon.
 */
const icons = { PRE_MARKET: 'sun-up-filled', AFTER_HOURS: 'sun-down-filled', OVERNIGHT: 'moon-filled' } as const;

export function MarketStatusIcon({ status }: { status: MarketStatus }) {
  const color = getMarketStatusColorName(status);
  if (status !== 'OPEN' && status !== 'CLOSED') return <Icon name={icons[status]} size={MarketStatusIconSize} color={color} />;
  // The circle of 10 sits in the middle of a box of 16, so a text beside it starts at the same
  // place as beside the other icons.
  return (
    <CoreView width={MarketStatusIconSize} height={MarketStatusIconSize} alignItems="center" justifyContent="center">
      <TavoCircle filled size={10} color={color} testID="market-status-circle" />
    </CoreView>
  );
}

/**
 * Counts as closed for as long as no status can be told.
 */
const useMarketStatus = (ticker: string): MarketStatus => useMarketStatusForInstrument(useInstrument(ticker)) ?? 'CLOSED';

export const InstrumentMarketStatusIcon = ({ ticker }: { ticker: string }) => <MarketStatusIcon status={useMarketStatus(ticker)} />;

export function MarketStatusChip({ ticker }: { ticker: string }) {
  const status = useMarketStatus(ticker);
  // Matters only while the status is `OPEN`: a crypto instrument then has a text of its own, and
  // otherwise the usual one.
  const isCrypto = useInstrument(ticker)?.category === 'CRYPTO';
  const translate = useTranslate();
  // Used at full strength for the text and at a tenth for the background. The background is a view
  // of its own because opacity on the row would fade the text and the icon too.
  const color = useColors()[getMarketStatusColorName(status)];
  return (
    <CoreRow gap={4} height={30} padding={5} paddingLeft={10} paddingRight={13} borderRadius={15} overflow="hidden">
      <CoreView {...fillParent} backgroundColor={color} opacity={0.1} />
      <MarketStatusIcon status={status} />
      <CoreText.Caption color={color} testID="market-status-chip-text">
        {translate(isCrypto && status === 'OPEN' ? 'market.status.OPEN.24-7' : getMarketStatusLocalizationKey(status))}
      </CoreText.Caption>
    </CoreRow>
  );
}
