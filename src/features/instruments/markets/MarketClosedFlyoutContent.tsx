import { useEffect } from 'react';
import { useReduxState } from '@/core/centralStore/centralStore';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import { useUpdateOnInterval } from '@/core/layout/useExecuteOnInterval';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';
import { GroupHeader } from '@/core/ui/GroupHeader';
import { Time } from '@/core/util/time';
import type { ExchangesRoot } from '../exchangesSlice';
import { useMarketClosedDescription } from '../getMarketClosedMessage';
import { useInstrument } from '../instrumentsStore';
import { marketClosedFlyout } from '../marketClosedFlyout';
import { getIsMarketClosedForInstrument } from '../marketStatus';
import { MarketStatusChip } from '../MarketStatusIcon';
import { TradingHoursWidget } from '../TradingHoursWidget';

export function MarketClosedFlyoutContent({ ticker }: { ticker: string | undefined }) {
  const instrument = useInstrument(ticker);
  const description = useMarketClosedDescription(instrument);
  const isClosed = useReduxState((state: ExchangesRoot) => getIsMarketClosedForInstrument(state, instrument));
  useUpdateOnInterval(Time.MINUTE);
  useEffect(() => {
    if (!isClosed) marketClosedFlyout.closeAll();
  }, [isClosed]);
  if (!ticker) return null;
  return (
    <>
      {description && (
        <CoreText.ContentLight textAlign="center" marginHorizontal={20} marginBottom={20}>
          {description}
        </CoreText.ContentLight>
      )}
      <TradingHoursFlyoutContent ticker={ticker} />
    </>
  );
}

export function TradingHoursFlyoutContent({ ticker }: { ticker: string }) {
  const translate = useTranslate();
  return (
    <CoreView paddingBottom={getFooterBottomOffset(useContainerSafeAreaInsets())}>
      <CoreRow paddingRight={20}>
        <GroupHeader flex={1} size="small" title={translate('label.market-status')} titleTestID="market-status-text" />
        <MarketStatusChip ticker={ticker} />
      </CoreRow>
      <TradingHoursWidget ticker={ticker} testID="cfd-market-closed-flyout-trading-hours-widget" />
    </CoreView>
  );
}
