/*
 * Fills the details flyout of one instrument: tags, CFD terms, trading hours, documents and other
 * listings, from top to bottom. The instrument is looked up by ticker and handed to the parts,
 * which load their own data through hooks and render nothing when they have none. A part can
 * therefore be missing without leaving a header or a gap behind. Pressing another listing closes
 * the flyout and opens that instrument's page.
 */
import { usePercentFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import { FlyoutScrollView } from '@/core/layout/flyouts/FlyoutScrollView';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { CoreView } from '@/core/ui/CoreView';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';
import { GroupHeader } from '@/core/ui/GroupHeader';
import { KeyValueItem } from '@/core/ui/KeyValueItem';
import type { Instrument } from '@/features/instruments/instrument';
import { extractShowInstrumentDetailsWorkingHours } from '@/features/instruments/instrumentFacts';
import { InstrumentItem } from '@/features/instruments/InstrumentItem';
import { useInstrument } from '@/features/instruments/instrumentsStore';
import { TradingHoursWidget } from '@/features/instruments/TradingHoursWidget';
import { useContractEnd } from '@/features/instruments/useContractEnd';
import { useAccountCurrencyCode, useAccountTradingType, useCustomerDealer, useIsAccountReadyToTrade } from '@/store/customer/customer';
import {
  getCfdInstrumentAdditionalInfoPayload,
  getInstrumentOtherListingsPayload,
  useGetCfdInstrumentAdditionalInfo,
  useGetInstrumentOtherListings,
} from '../instrumentDetails';
import { instrumentScreen } from '../instrumentScreen';
import { InstrumentDetailsTags } from './InstrumentDetailsTags';
import { InstrumentDocuments } from './InstrumentDocuments';

/**
 * `close` is passed on because only the other listings lead away from the flyout.
 */
export function InstrumentDetailsFlyoutContent({ ticker, close }: FlyoutContentProps<{ ticker: string }>) {
  const translate = useTranslate();
  const insets = useContainerSafeAreaInsets();
  const instrument = useInstrument(ticker);
  // The ticker may be unknown to the store. This return has to stay below the hooks, which must
  // run in the same order on every render.
  if (!instrument) return null;
  return (
    <FlyoutScrollView contentContainerStyle={{ paddingTop: 10, paddingBottom: getFooterBottomOffset(insets), gap: 15 }}>
      <InstrumentDetailsTags instrument={instrument} />
      <CfdTradingInfo instrument={instrument} />
      {extractShowInstrumentDetailsWorkingHours(instrument) && (
        <CoreView>
          <GroupHeader size="small" title={translate('instrument.details.trading-hours') ?? ''} />
          <TradingHoursWidget ticker={ticker} />
        </CoreView>
      )}
      <InstrumentDocuments instrument={instrument} />
      <OtherListings ticker={ticker} close={close} />
    </FlyoutScrollView>
  );
}

/**
 * The listings depend on the dealer and the account currency as well as the ticker, so a change in
 * either makes a new payload.
 */
function OtherListings({ ticker, close }: FlyoutContentProps<{ ticker: string }>) {
  const translate = useTranslate();
  const payload = getInstrumentOtherListingsPayload(ticker, useCustomerDealer(), useAccountCurrencyCode());
  const { data: tickers } = useGetInstrumentOtherListings(payload);
  // Covers both an answer still to come and an empty one, so the header never stands over an empty
  // list.
  if (!tickers?.length) return null;
  const open = (listing: string) => {
    // Closes first, so that the details of the old instrument don't stay over the page of the new
    // one.
    close();
    void instrumentScreen.open({ ticker: listing, mode: 'trading', sourceUI: 'other-listings' });
  };
  return (
    <CoreView>
      <GroupHeader size="small" title={translate('instrument.details.other-listings') ?? ''} />
      {tickers.map((listing) => (
        <InstrumentItem key={listing} ticker={listing} showMarketStatus onPress={open} />
      ))}
    </CoreView>
  );
}

/**
 * Joins two independent sources, the CFD terms from the service and the contract's end, into one
 * list of rows.
 */
function CfdTradingInfo({ instrument }: { instrument: Instrument }) {
  const translate = useTranslate();
  const payload = getCfdInstrumentAdditionalInfoPayload(instrument, useAccountTradingType(), useIsAccountReadyToTrade());
  const { data } = useGetCfdInstrumentAdditionalInfo(payload);
  // Interest gets a finer precision than the margin because it is a daily rate: 0.0125 per cent
  // would lose its last digits at a precision of 2.
  const formatMargin = usePercentFormatter('max-precision', 2);
  const formatInterest = usePercentFormatter('max-precision', 4);
  const contractEnd = useContractEnd(instrument);
  // Either source is enough. A contract end is shown even while the terms are loading or when
  // there are none.
  if (!data && !contractEnd) return null;
  // The property names end the text keys used below, and their order is the order of the rows. The
  // formatters take fractions, so a margin of 20 goes in as 0.2 and is written as 20%. A source
  // without a value spreads to nothing and adds no row.
  const rows = {
    // The service counts in per cent.
    ...(data && {
      margin: formatMargin(data.margin / 100),
      'long-interest': formatInterest(data.longInterestDailyRate / 100),
      'short-interest': formatInterest(data.shortInterestDailyRate / 100),
      'interest-time': data.interestChargeTime,
    }),
    ...(contractEnd && { 'contract-end': contractEnd }),
  };
  return (
    <CoreView paddingHorizontal={20} gap={12}>
      {Object.entries(rows).map(([name, value]) => (
        <KeyValueItem.HorizontalV2 key={name} keyText={translate(`instrument.details.cfd.${name}`)} valueText={value} />
      ))}
    </CoreView>
  );
}
