/*
 * Fills the app's stores with five made-up instruments and shows them in list rows, status chips,
 * avatars, deviation texts and a trading hours widget. The samples are built when the module
 * loads; an effect then writes exchanges, statuses, instruments, quotes and closing prices into
 * the stores and the endpoint cache. The components get little more than a ticker and read the
 * rest from there, so tickers and exchange ids must agree across all of that data.
 */
import { useEffect } from 'react';
import { dispatch } from '@/core/centralStore/centralStore';
import { syncQuoteExternal, useInstrumentPrice } from '@/core/socket/quotes';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { useColors } from '@/core/ui/theme';
import { Time } from '@/core/util/time';
import { useGetDeviationEndpoint } from '@/features/instruments/deviations';
import { DeviationPercentText, DeviationPercentTextSkeleton, DeviationText } from '@/features/instruments/DeviationText';
import { exchangesSlice } from '@/features/instruments/exchangesSlice';
import type { Instrument } from '@/features/instruments/instrument';
import { ColoredInstrumentAvatar, InstrumentAvatarWithMarketStatus } from '@/features/instruments/InstrumentAvatar';
import { InstrumentDeviationPercentText } from '@/features/instruments/InstrumentDeviationPercentText';
import { useInstrumentPriceFormatter } from '@/features/instruments/instrumentFormatters';
import { InstrumentItem, InstrumentItemSkeleton } from '@/features/instruments/InstrumentItem';
import { parseInstruments, updateInstruments, useInstrument } from '@/features/instruments/instrumentsStore';
import { InstrumentViewOnlyTwinList } from '@/features/instruments/InstrumentViewOnlyTwinList';
import { marketClosedFlyout } from '@/features/instruments/marketClosedFlyout';
import { MarketStatusChip } from '@/features/instruments/MarketStatusIcon';
import { getWorkingScheduleOpenCloseInfoEndpointPayload, useGetWorkingScheduleOpenCloseInfo } from '@/features/instruments/tradingHours';
import { TradingHoursWidget } from '@/features/instruments/TradingHoursWidget';
import { ExchangeStatusSchema } from '@/features/instruments/workingSchedules';

const names = [
  'Brackley Motors',
  'Sommerfeld Grundbesitz- und Beteiligungsgesellschaft',
  'Halcyon Biotech',
  'Dunemere Hotels',
  'Lantern & Sons',
];
/**
 * Prices and changes are matched to names by position, so the three arrays must keep the same
 * length and order.
 */
const prices = [64.56, 812450, 98.3, 7.345, 12.4];
const changes = [0.012, -0.0007, 0.119, 0, -0.0216];
/**
 * Taken from the schema in its own order: the first status goes to exchange 1, the second to
 * exchange 2, and so on.
 */
const statuses = ExchangeStatusSchema.options;

/**
 * Each instrument gets an exchange of its own, index + 1, so that each can have a different market
 * status.
 */
const samples = names.map((fullName, index): Instrument => {
  // The price decides the digits: 7.345 is below 10 and gets three, 12.4 gets two.
  const price = prices[index]!;
  // 'Brackley Motors' becomes BRAC and the ticker BRAC_GALLERY. Tickers are used as React keys and
  // store keys, so the first four letters of the names must differ.
  const shortName = fullName.slice(0, 4).toUpperCase();
  return {
    ticker: `${shortName}_GALLERY`,
    shortName,
    fullName,
    type: 'STOCK',
    category: 'EQUITY',
    exchangeId: index + 1,
    tradable: true,
    currency: 'GBP',
    digitsPrecision: price < 10 ? 3 : 2,
    quantityPrecision: 6,
  };
});

/**
 * Start and end in hours from midnight of the session's day; -4 is 20:00 on the day before, where
 * that day's AFTER_HOURS ends.
 */
const hours = [
  ['OVERNIGHT', -4, 4],
  ['PRE_MARKET', 4, 9.5],
  ['OPEN', 9.5, 16],
  ['AFTER_HOURS', 16, 20],
] as const;

/** A market in each of its states. */
function fillStores(): void {
  const type = 'EQUITY' as const;
  // One schedule for each sample, under the exchange id that the sample carries.
  const workingSchedules = samples.map(({ exchangeId: id }) => ({ id, countryCode: 'GB', extendedHours: true }));
  dispatch(
    exchangesSlice.actions.setExchanges({
      items: [{ enabled: true, localizationKey: 'exchange.london', readableCaption: 'London', type, workingSchedules }],
      version: 1,
    }),
  );
  const nextWorking = new Date(Date.now() + 125 * Time.MINUTE).toISOString();
  // Comes after setExchanges, since it addresses the schedules by the ids given there. All of them
  // get the same next change, 125 minutes from now.
  dispatch(exchangesSlice.actions.updateExchangeWorkingSchedule(statuses.map((status, index) => ({ id: index + 1, status, nextWorking }))));
  updateInstruments(parseInstruments(samples));
  for (const [index, { ticker }] of samples.entries()) {
    const price = prices[index]!;
    syncQuoteExternal({ ticker, buy: price, sell: price, timestamp: Date.now(), session: 'regular' });
    // Works back from the wanted change to a closing price: 64.56 / 1.012 is about 63.79, and
    // measured against that the price is up 1.2%. A change of -1 would divide by zero.
    useGetDeviationEndpoint.setData({ path: { session: 'extended' }, query: { ticker } }, { close: price / (1 + changes[index]!) });
  }
  // Midnight today in the device's time zone, the origin for all session times.
  const from = new Date(new Date().setHours(0, 0, 0, 0));
  const at = (day: number, hour: number) => new Date(from.getTime() + day * Time.DAY + hour * Time.HOUR);
  // Five days with four sessions each make 20; days 3 and 4 are left out, which leaves a gap like
  // a weekend in the week. The first session starts at 20:00 yesterday, before the range itself
  // begins.
  const sessions = [0, 1, 2, 5, 6].flatMap((day) =>
    hours.map(([name, start, end]) => ({ type: name, start: at(day, start), end: at(day, end) })),
  );
  // The helper builds the payload under which the answer is stored, here for the fifth sample's
  // exchange, the one the widget shows.
  const payload = getWorkingScheduleOpenCloseInfoEndpointPayload(samples[4]!.exchangeId);
  useGetWorkingScheduleOpenCloseInfo.setData(payload, { from, to: at(7, 0), sessions });
}

/**
 * Shows 0 as the price until a quote is there. The price hook is called inside the JSX, so that
 * expression must stay unconditional.
 */
const Price = ({ ticker }: { ticker: string }) => {
  const instrument = useInstrument(ticker);
  const format = useInstrumentPriceFormatter(instrument);
  return (
    <CoreView alignItems="flex-end" marginHorizontal={10}>
      <CoreText.ContentStrong monospacedDigits lineHeight="compact">
        {format(useInstrumentPrice(ticker) ?? 0)}
      </CoreText.ContentStrong>
      <InstrumentDeviationPercentText
        instrument={instrument}
        DeviationPercentTextComponent={DeviationPercentText.CaptionStrongCompact}
        SkeletonComponent={DeviationPercentTextSkeleton.CaptionStrongCompact}
      />
    </CoreView>
  );
};
/**
 * Built once outside the component: a RightContent made during render would be a new component
 * type each time, and React would mount the price anew.
 */
const rows = samples.map(({ ticker }) => ({ ticker, RightContent: () => <Price ticker={ticker} /> }));

export function InstrumentsSection() {
  const { brand } = useColors();
  // The fifth sample, whose exchange has the trading sessions stored by fillStores.
  const closed = samples[4]!.ticker;
  // Runs once after the first render, so the rows are first drawn before this data is written.
  // There is no cleanup, and the samples stay in the stores when the section is left.
  useEffect(fillStores, []);
  // The row with 'NOT-KNOWN' has a ticker that isn't among the samples, which shows an instrument
  // the section never stores. The three deviation texts compare 101.2, 98.8 and 100 with 100, for
  // a rise, a fall and no change.
  return (
    <CoreScrollView contentContainerStyle={{ paddingVertical: 10, gap: 20 }}>
      <CoreView>
        {rows.map((row) => (
          <InstrumentItem key={row.ticker} {...row} showMarketStatus onPress={() => marketClosedFlyout.open({ ticker: row.ticker })} />
        ))}
        <InstrumentItem ticker="NOT-KNOWN" showMarketStatus />
        <InstrumentItemSkeleton />
      </CoreView>
      <CoreView paddingHorizontal={20} flexDirection="row" flexWrap="wrap" gap={10}>
        {samples.map(({ ticker }) => (
          <MarketStatusChip key={ticker} ticker={ticker} />
        ))}
      </CoreView>
      <CoreRow paddingHorizontal={20} gap={12}>
        {[24, 32, 50].map((size) => (
          <InstrumentAvatarWithMarketStatus key={size} ticker={samples[0]!.ticker} size={size} />
        ))}
        <ColoredInstrumentAvatar ticker={samples[2]!.ticker} size={50} dotColor={brand} />
        {[1.2, -1.2, 0].map((change) => (
          <DeviationText.DescriptionStrongCompact key={change} newValue={100 + change} oldValue={100} precision={2} />
        ))}
      </CoreRow>
      <TradingHoursWidget ticker={closed} />
      <CoreView paddingHorizontal={20} gap={20}>
        <InstrumentViewOnlyTwinList
          title="In your accounts"
          items={[
            { ticker: closed, tradingType: 'EQUITY' },
            { ticker: closed, tradingType: 'CFD' },
          ]}
          onPress={() => {}}
        />
        <CoreButton.Secondary text="Closed market" onPress={() => marketClosedFlyout.open({ ticker: closed })} />
      </CoreView>
    </CoreScrollView>
  );
}
