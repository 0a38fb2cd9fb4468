/*
 * Draws the details of single history records: orders, dividends, overnight fees, transactions and
 * interest on cash. Where the params hold an id, an outer component fetches the record, and
 * `FetchedRecord` hands it to an inner one that formats it; where they hold the record, it is
 * drawn directly. Apart from interest, the inner components stand below
 * `CfdHistoryContextProvider`, from which they and their formatters learn the currency of the
 * account on display.
 */
import { useCurrencyFormatter, useDateFormatter, usePercentFormatter } from '@/core/l10n/formatterHooks';
import { useCfdHistoryCurrencyFormatterWithBgnEurConversion } from '@/core/l10n/useBgnEurConversion';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { TradingDirection } from '@/core/schemas/tradingDirection';
import { CoreText } from '@/core/ui/CoreText';
import { readCalendarDate, readMoment, toDeviceDate } from '@/core/util/calendarDate';
import { writeOutCode } from '@/core/util/text';
import { useInstrumentPriceFormatter, useInstrumentQuantityWithUnitsFormatter } from '@/features/instruments/instrumentFormatters';
import { useInstrument } from '@/features/instruments/instrumentsStore';
import {
  type CfdHistoryInterestOnCash,
  type CfdHistoryOvernightHoldingFeeDetails,
  useGetCfdHistoryDividendDetails,
  useGetCfdHistoryInterestOnCashDetails,
  useGetCfdHistoryOrderDetails,
  useGetCfdHistoryOvernightHoldingFeeDetails,
} from '../cfdHistoryEndpoints';
import type { CfdHistoryDividend, CfdHistoryOrder } from '../cfdHistorySchemas';
import { HistoryBox } from '../records/HistoryDetails';
import { CfdHistoryContextProvider, useCfdHistoryContext } from './CfdHistoryContext';
import { CfdHistoryResultDetails } from './CfdHistoryResultDetails';
import type { CfdDividendParams, CfdOrderParams, CfdOvernightHoldingFeeParams, CfdTransactionParams } from './cfdHistoryScreens';
import { useSizeFormatter } from './historyFormatters';
import { FactsBox, PartRow, SumRow, unlessZero } from './KeyValueBox';
import { CfdHistoryDetailsHeader, FetchedRecord, RecordScroll } from './RecordFrame';
import { getCfdHistoryTransactionDescription, getTransactionAmount } from './transactionTexts';

/** Applies a formatter to what there is: figures may be missing, and some come as texts that are none. */
const maybe = (value: number | undefined, format: (value: number) => string): string | undefined =>
  value === undefined ? undefined : Number.isNaN(value) ? '-' : format(value);

/**
 * The texts about an instrument that several details share. It reads the account's currency from
 * the history's context, so it has to be called below `CfdHistoryContextProvider`. While the
 * instrument is unknown the ticker serves as its name, and there is no rate.
 */
export function useInstrumentTexts(ticker: string) {
  const translate = useTranslate();
  const instrument = useInstrument(ticker);
  const formatQuantity = useInstrumentQuantityWithUnitsFormatter(instrument);
  const formatPrice = useInstrumentPriceFormatter(instrument);
  const formatInstrumentAmount = useCurrencyFormatter('range-precision', instrument?.currency, 2, 4);
  // Writes the bare "1" of a rate, without decimals. The formatter below writes the other side
  // with up to 6, since a rate cut to 2 would lose too much: 0.006543 would read 0.01.
  const formatUnit = useCurrencyFormatter('range-precision', instrument?.currency, 0, 0);
  const formatUnitInAccount = useCurrencyFormatter('range-precision', useCfdHistoryContext().currency, 2, 6);
  return {
    name: instrument?.fullName ?? ticker,
    /** "Buy 2 shares" */
    getSize: (direction: TradingDirection, quantity: number) => `${translate(`BuySellView.${direction}`)} ${formatQuantity(quantity)}`,
    // Wrapped so that a missing price gives no text, and one that isn't a number gives "-".
    formatPrice: (value: number | undefined) => maybe(value, formatPrice),
    formatAmount: (value: number | undefined) => maybe(value, formatInstrumentAmount),
    /** What one of the instrument's currency was in the account's. */
    formatRate: (rate: number | undefined) => (rate && instrument ? `${formatUnit(1)} = ${formatUnitInAccount(rate)}` : undefined),
  };
}

/**
 * A time that can't be read gives no text, so that no invalid date reaches the formatter.
 */
export function useMomentFormatter() {
  const formatDate = useDateFormatter('1 Jan 1970, 00:00');
  return (time: string) => {
    const date = readMoment(time);
    return date && formatDate(date);
  };
}

/**
 * Asks with the payload under which the list stored the order, so one opened from there has its
 * data already; one opened from a tax is fetched. The provider is given `source`, which decides
 * whose currency applies.
 */
export function OrderDetails({ orderId, ...source }: CfdOrderParams) {
  const record = useGetCfdHistoryOrderDetails({ path: { id: orderId } });
  return (
    <FetchedRecord record={record}>
      {(order) => (
        <CfdHistoryContextProvider {...source}>
          <Order {...order} />
        </CfdHistoryContextProvider>
      )}
    </FetchedRecord>
  );
}

/**
 * A component of its own, because its hooks need the loaded order and the context above it; they
 * couldn't run in the render function of `FetchedRecord`. The modified time is left out where it
 * equals the created one, and a target price or commission of 0 counts as none.
 */
function Order(order: CfdHistoryOrder) {
  const translate = useTranslate();
  const { getSize, formatPrice } = useInstrumentTexts(order.code);
  const formatMoment = useMomentFormatter();
  // For the commission, in the currency of the history. It takes numbers only, hence the `maybe`
  // around it.
  const format = useCfdHistoryCurrencyFormatterWithBgnEurConversion('precision-2');
  // The value may be in the order's own currency, unlike the commission. This formatter copes with
  // undefined by itself.
  const formatValue = useSizeFormatter(order.currency);
  return (
    <RecordScroll>
      <FactsBox
        facts={[
          ['cfd.history.size', order.quantity === undefined ? undefined : getSize(order.direction, order.quantity)],
          ['UIControls.value', formatValue(order.value)],
          ['cfd.history.order.type', translate(`cfd.history.order-type.${order.type}`) ?? writeOutCode(order.type)],
          ['cfd.history.order.status', translate(`cfd.history.order-status.${order.status}`) ?? writeOutCode(order.status)],
          ['cfd.history.order.price', formatPrice(unlessZero(order.targetPrice))],
          ['cfd.history.order.executed', formatPrice(order.executedPrice)],
          ['cfd.history.order.created', formatMoment(order.dateCreated)],
          ['cfd.history.order.modified', order.dateModified === order.dateCreated ? undefined : formatMoment(order.dateModified)],
          ['cfd.history.order.commission', maybe(unlessZero(order.commission), format)],
          ['cfd.history.number', order.orderNumber.name],
        ]}
      />
      {order.resultAfterFxFeeAccountCurrency !== undefined && (
        <CfdHistoryResultDetails
          profitLoss={order.realisedProfitLossAccountCurrency}
          result={order.resultAfterFxFeeAccountCurrency}
          dividends={order.dividendAccountCurrency}
          interest={order.interestAccountCurrency}
          taxes={order.taxesAccountCurrency}
          taxesCorrection={order.incomeTaxesCorrection}
          total={order.netResultAccountCurrency}
        />
      )}
    </RecordScroll>
  );
}

/** What came of an income once its taxes were taken off. */
const NetOfTaxes = ({ total, taxes, correction = 0 }: { total: number; taxes: number; correction?: number }) => (
  <HistoryBox>
    <PartRow textKey="cfd.history.before-taxes" value={total + Math.abs(taxes) - correction} />
    <PartRow textKey="cfd.history.taxes" value={-Math.abs(taxes)} />
    <PartRow textKey="cfd.history.taxes-correction" value={unlessZero(correction)} />
    <SumRow textKey="label.total" value={total} hasLine />
  </HistoryBox>
);

/**
 * The list stores its dividend under this same payload. From a tax event just the id is known, and
 * the record is fetched.
 */
export function DividendDetails({ dividendId, ...source }: CfdDividendParams) {
  const record = useGetCfdHistoryDividendDetails({ path: { id: dividendId } });
  return (
    <FetchedRecord record={record}>
      {(dividend) => (
        <CfdHistoryContextProvider {...source}>
          <Dividend {...dividend} />
        </CfdHistoryContextProvider>
      )}
    </FetchedRecord>
  );
}

/**
 * The box of taxes works back from the net total: with 87 left, taxes of 15 and a correction of 2,
 * it shows 87 + 15 - 2 = 100 before taxes, then -15, 2 and 87. The sign of the taxes doesn't
 * matter, as their absolute value is taken. Without income taxes the box is left out.
 */
function Dividend(dividend: CfdHistoryDividend) {
  const { currency } = useCfdHistoryContext();
  const { name, getSize, formatAmount, formatRate } = useInstrumentTexts(dividend.code);
  const formatDay = useDateFormatter('1 Jan 1970');
  const formatPercent = usePercentFormatter('max-precision', 2);
  // The first ten characters are the calendar date: "2024-03-15T00:00:00Z" gives "2024-03-15".
  // Cutting off the time keeps it and its zone from moving the day.
  const exDate = readCalendarDate(dividend.exDate?.slice(0, 10));
  const taxRate = dividend.withholdingTaxRatePercentage;
  return (
    <RecordScroll>
      <CfdHistoryDetailsHeader
        amount={dividend.totalNet}
        currency={currency}
        title={name}
        time={dividend.transactionTime}
        avatarTicker={dividend.code}
      />
      {!!dividend.incomeTaxes && (
        <NetOfTaxes total={dividend.totalNet} taxes={dividend.incomeTaxes} correction={dividend.incomeTaxesCorrection} />
      )}
      <FactsBox
        facts={[
          ['cfd.history.size', getSize(dividend.direction, dividend.positionSize)],
          ['cfd.history.dividend.ex-date', exDate && formatDay(toDeviceDate(exDate))],
          ['cfd.history.dividend.rate', formatAmount(dividend.adjustmentRateGross)],
          ['cfd.history.dividend.gross', taxRate ? formatAmount(dividend.totalAdjustmentGross) : undefined],
          ['cfd.history.dividend.tax-rate', taxRate ? formatPercent(taxRate / 100) : undefined],
          ['cfd.history.dividend.withheld', taxRate ? formatAmount(dividend.withholdingTaxInstrumentCurrency) : undefined],
          ['cfd.history.dividend.net', formatAmount(dividend.totalAdjustmentNetInstrumentCurrency)],
          ['cfd.history.rate', formatRate(dividend.exchangeRate)],
          ['cfd.position.number', dividend.positionId],
        ]}
      />
    </RecordScroll>
  );
}

/**
 * The list stores nothing for this query, since the details are a record of another type than its
 * rows; opening a fee reads it by id.
 */
export function OvernightHoldingFeeDetails({ overnightHoldingFeeId, ...source }: CfdOvernightHoldingFeeParams) {
  const record = useGetCfdHistoryOvernightHoldingFeeDetails({ path: { id: overnightHoldingFeeId } });
  return (
    <FetchedRecord record={record}>
      {(fee) => (
        <CfdHistoryContextProvider {...source}>
          <OvernightHoldingFee {...fee} />
        </CfdHistoryContextProvider>
      )}
    </FetchedRecord>
  );
}

/**
 * The amount in the instrument's currency is shown only with an `fxRate`, and the rate itself has
 * no text without one.
 */
function OvernightHoldingFee(fee: CfdHistoryOvernightHoldingFeeDetails) {
  const { currency } = useCfdHistoryContext();
  const { name, getSize, formatAmount, formatRate } = useInstrumentTexts(fee.ticker);
  const { incomeTaxes, incomeTaxesCorrection, totalInterestAccountCurrency: total } = fee;
  return (
    <RecordScroll>
      <CfdHistoryDetailsHeader amount={total} currency={currency} title={name} time={fee.timeCreated} avatarTicker={fee.ticker} />
      {!!incomeTaxes && <NetOfTaxes total={total} taxes={incomeTaxes} correction={incomeTaxesCorrection} />}
      <FactsBox
        facts={[
          ['cfd.history.size', getSize(fee.direction, fee.positionSize)],
          ['cfd.history.overnight.rate', formatAmount(fee.rateInstrumentCurrency)],
          ['cfd.history.overnight.amount', fee.fxRate ? formatAmount(fee.totalInterestInstrumentCurrency) : undefined],
          ['cfd.history.rate', formatRate(fee.fxRate)],
          ['cfd.position.number', fee.displayId],
        ]}
      />
    </RecordScroll>
  );
}

/**
 * Fetches nothing: the record came with the params, and the provider is there for the currency.
 */
export const TransactionDetails = ({ title, item, ...source }: CfdTransactionParams) => (
  <CfdHistoryContextProvider {...source}>
    <Transaction title={title} item={item} />
  </CfdHistoryContextProvider>
);

function Transaction({ title, item }: Pick<CfdTransactionParams, 'title' | 'item'>) {
  const translate = useTranslate();
  const { currency } = useCfdHistoryContext();
  // Undefined means that nothing is known of taxes, and the box is left out. Taxes of 0 are known,
  // and the box shows them.
  const taxes = item.incomeTaxes;
  /** They come without a sign, and make a payment out smaller, too. */
  const sign = item.direction === 'negative' ? -1 : 1;
  // Taxes bring the amount nearer to zero in both directions. A payment in of 100 with taxes of 20
  // and a correction of 5 reads 100, -20, 5 and 85; a payment out reads -100, 20, -5 and -85,
  // given that the service signs its sums. `taxes &&` lets a 0 through as it is, where the product
  // could make it -0.
  return (
    <RecordScroll>
      <CfdHistoryDetailsHeader amount={getTransactionAmount(item)} currency={currency} title={title} time={item.time} />
      {taxes !== undefined && (
        <HistoryBox>
          <PartRow textKey="cfd.history.before-taxes" value={item.sumGross} />
          <PartRow textKey="cfd.history.taxes" value={taxes && -sign * Math.abs(taxes)} />
          <PartRow
            textKey="cfd.history.taxes-correction"
            value={unlessZero(item.incomeTaxesCorrection && sign * item.incomeTaxesCorrection)}
          />
          <SumRow textKey="label.total" value={item.sumNet} hasLine />
        </HistoryBox>
      )}
      <FactsBox facts={[['cfd.history.number', item.transactionId ?? item.id]]} />
      <Notes text={getCfdHistoryTransactionDescription(item, translate)} />
    </RecordScroll>
  );
}

function Notes({ text }: { text: string | undefined }) {
  // Stands before the early return, as hooks must run in the same order on each render.
  const translate = useTranslate();
  // Without this an empty text would leave a box with nothing but its heading.
  if (!text) return null;
  return (
    <HistoryBox gap={5}>
      <CoreText.ContentStrong lineHeight="compact">{translate('UIControls.notes')}</CoreText.ContentStrong>
      <CoreText.ContentRegular plain lineHeight="compact">
        {text}
      </CoreText.ContentRegular>
    </HistoryBox>
  );
}

/**
 * Reads by id what the list of interest hands over whole, then draws it with the same component.
 * No provider is needed, as the record has its own currency.
 */
export function TaxedInterestDetails({ id }: { id: string }) {
  const record = useGetCfdHistoryInterestOnCashDetails({ path: { id } });
  return <FetchedRecord record={record}>{(item) => <InterestDetails item={item} />}</FetchedRecord>;
}

/**
 * Also registered as a screen of its own, without `CfdHistoryContextProvider` around it. The
 * currency therefore has to be passed to the header and to each row.
 */
export function InterestDetails({ item }: { item: CfdHistoryInterestOnCash }) {
  const translate = useTranslate();
  // The rate of this record goes in undivided, unlike a dividend's: here 0.15 stands for 15%.
  const formatPercent = usePercentFormatter('max-precision', 2);
  const { currency, interestGrossAmount, interestNetAmount, taxRate, isTaxPending } = item;
  // Already signed, so it needs no `Math.abs` like the other taxes: 85 net of 100 gross gives -15.
  // Being the difference, it makes the rows add up to the total.
  const tax = interestNetAmount - interestGrossAmount;
  // The second box appears for a rate, for a tax still pending, or for both. A rate of 0 alone
  // doesn't bring it up.
  return (
    <RecordScroll>
      <CfdHistoryDetailsHeader
        amount={interestNetAmount}
        currency={currency}
        title={translate('cfd.history.type.interest-on-cash')}
        time={item.executionDate}
      />
      <HistoryBox>
        <PartRow textKey="cfd.history.before-taxes" value={interestGrossAmount} currency={currency} />
        <PartRow textKey="cfd.history.taxes" value={tax} currency={currency} />
        <SumRow textKey="label.total" value={interestNetAmount} currency={currency} hasLine />
      </HistoryBox>
      {(!!taxRate || isTaxPending) && (
        <FactsBox
          facts={[
            ['cfd.history.interest.tax-rate', taxRate ? formatPercent(taxRate) : undefined],
            ['cfd.history.taxes', isTaxPending ? translate('cfd.history.interest.tax-pending') : undefined],
          ]}
        />
      )}
      <Notes text={item.description} />
    </RecordScroll>
  );
}
