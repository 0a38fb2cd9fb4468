/*
 * Describes, for each kind of CFD history, how its records are read, turned into rows, summed up
 * and opened. A list picks a kind from `historyKinds`, builds the payload with `getPayload`,
 * passes it to `useRecords` and draws what `toRow` makes of each record. A tap goes to `open`,
 * which leads to a details screen and for some kinds first stores the listed record as the data of
 * the details query. Each description is checked against its own endpoint's types and then
 * stripped of them by `kind`, so that one list can draw them all.
 */
import type { z } from 'zod';
import type { PaginatedResult } from '@/core/api/createUsePaginatedEndpoint';
import type { TextKey } from '@/core/l10n/textKey';
import type { Translate } from '@/core/l10n/translate';
import type { TradingDirection } from '@/core/schemas/tradingDirection';
import { writeOutCode } from '@/core/util/text';
import {
  type CfdHistoryInterestOnCash,
  type CfdHistoryTaxEvent,
  type CfdPositionStep,
  useGetCfdHistoryDividendDetails,
  useGetCfdHistoryDividends,
  useGetCfdHistoryInterestOnCashData,
  useGetCfdHistoryOrderDetails,
  useGetCfdHistoryOrders,
  useGetCfdHistoryOvernightHoldingFees,
  useGetCfdHistoryPosition,
  useGetCfdHistoryPositions,
  useGetCfdHistoryTaxesData,
  useGetCfdHistoryTaxesTotal,
  useGetCfdHistoryTransactions,
  useGetCfdPositionHistory,
} from '../cfdHistoryEndpoints';
import type {
  CfdHistoryDividend,
  CfdHistoryOrder,
  CfdHistoryOvernightHoldingFee,
  CfdHistoryPosition,
  CfdHistoryTransaction,
  CfdHistoryType,
} from '../cfdHistorySchemas';
import {
  type CfdHistorySource,
  cfdClosedPositionScreen,
  cfdHistoryDividendDetailsScreen,
  cfdHistoryInterestOnCashDetailsScreen,
  cfdHistoryInterestOnCashTaxDetailsScreen,
  cfdHistoryOrderDetailsScreen,
  cfdHistoryOvernightHoldingFeeDetailsScreen,
  cfdHistoryTransactionDetailsScreen,
} from './cfdHistoryScreens';
import { getTransactionAmount, getTransferTypeKey } from './transactionTexts';

/** What a list shows of a record, whatever its kind. */
export type CfdHistoryRow = {
  /** Named by its instrument, or by a text. */
  ticker?: string;
  /**
   * Gets the translator handed in, because rows are made by plain functions that can't call hooks.
   */
  getTitle?: (translate: Translate) => string | undefined;
  direction?: TradingDirection;
  quantity?: number;
  /** Where the customer has chosen that instead of a quantity. */
  value?: { amount: number; currency?: string };
  /**
   * The meaning of the two prices varies with the kind: opened and closed for a position, asked
   * and executed for an order. `columns` gives them their names.
   */
  price?: number;
  finalPrice?: number;
  /**
   * Undefined is not the same as 0: a missing amount leaves the place to `getStatus`, while 0 is
   * an amount like others.
   */
  amount?: number;
  /** Where it isn't that of the history. */
  currency?: string;
  /** Won or lost, and therefore coloured: other money only moves. */
  isResult?: boolean;
  /** Stands in the amount's place, where there is none. */
  getStatus?: (translate: Translate) => string | undefined;
  testID?: string;
};

/** Money that was only moved has no colour. */
export type Total = { textKey: TextKey; value: number; isMoved?: boolean };
/**
 * `title` is what the list calls the record. It becomes `instrumentFullName` for positions and
 * orders, and the heading of a transaction's details.
 */
type Opening = CfdHistorySource & { title: string; migratedAccountId?: number };

/**
 * The payload is `never` so that a hook matches whatever payload it takes; the null a list may
 * return is set aside to get at the item.
 */
type ItemOf<Records> = Records extends { getEntities: (payload: never) => (infer Item)[] | null } ? Item : never;
/**
 * The type of a page as its response schema puts it out, with sums beside the records. A hook
 * whose route has no such schema gives `never`.
 */
type PageOf<Records> = Records extends { endpoint: { route: { response?: infer Response extends z.ZodType } } }
  ? z.output<Response>
  : never;
type PayloadOf<Records> = Records extends { getEntities: (payload: infer Payload) => unknown } ? Payload : never;

/**
 * `Records` is inferred from `useRecords` alone. `NoInfer` keeps the other members from widening
 * it, so a `time` or `toRow` that doesn't fit the endpoint's records is a type error instead of a
 * new guess at `Records`.
 */
type Kind<Records> = {
  useRecords: Records;
  /** The account from before a move, where its records are wanted. */
  getPayload: (migratedAccountId: number | undefined, positionId: string) => PayloadOf<NoInfer<Records>>;
  /** When it happened. */
  time: keyof ItemOf<NoInfer<Records>> & string;
  /** Has no account from before a move: it is the present one's, whatever else is on display. */
  isOfPresentAccount?: boolean;
  /** Most stand by month. */
  isByDay?: boolean;
  toRow: (item: ItemOf<NoInfer<Records>>) => CfdHistoryRow;
  /** Null while they aren't known. */
  useTotals?: (page: PageOf<NoInfer<Records>> | null) => Total[] | null;
  /** For totals that don’t come with the list, when the customer has that read anew. */
  refreshTotals?: () => void;
  /** The names of the prices, and whether there is a size: a wide window has a column for each. */
  columns: { hasTrade?: boolean; priceKey?: TextKey; finalPriceKey?: TextKey; amountKey: TextKey };
  /** As analytics knows them. */
  recordType?: string;
  open?: (item: ItemOf<NoInfer<Records>>, opening: Opening) => unknown;
};

/** The list that draws a kind doesn't look into its records. */
type AnyRecord = Record<string, string | number>;
/**
 * The same description with its record types erased. Members that mention `Records` are omitted
 * and declared again in loose types; the rest carry over, so a new member that depends on the
 * record has to be added in both places.
 */
export type AnyKind = Omit<Kind<unknown>, 'useRecords' | 'getPayload' | 'time' | 'toRow' | 'useTotals' | 'open'> & {
  useRecords: (payload: object | null) => PaginatedResult<AnyRecord[], AnyRecord, object, unknown>;
  getPayload: (migratedAccountId: number | undefined, positionId: string) => object;
  time: string;
  toRow: (item: AnyRecord) => CfdHistoryRow;
  useTotals?: (page: object | null) => Total[] | null;
  open?: (item: AnyRecord, opening: Opening) => unknown;
};
/**
 * Checks a description in full before it erases the types. The cast through `unknown` ends that
 * check, so it holds only while a kind's `toRow` and `open` are given records from the same kind's
 * `useRecords`.
 */
const kind = <Records>(description: Kind<Records>) => description as unknown as AnyKind;

/**
 * Fits `getPayload` as it stands; the position id that comes second is ignored.
 */
const ofAccount = (migratedAccountId: number | undefined) => ({ query: { migratedAccountId } });
const modal = { strategy: 'modal' } as const;
/**
 * Null passes through as "not known yet". The test is on the page and not on the sum, so a sum of
 * 0 still makes a total.
 */
const getSumOf = (textKey: TextKey) => (page: { sum: number } | null) => page && [{ textKey, value: page.sum }];

/**
 * Shared by `result` and `closed-positions`, which differ in their payload alone: the latter asks
 * for events of type "closed". `as const` keeps `time` a literal, without which it wouldn't pass
 * as a key of the record.
 */
const positions = {
  useRecords: useGetCfdHistoryPositions,
  time: 'time',
  // The value names no currency, so the history's own applies. Only an undefined value is dropped;
  // one of 0 stays.
  toRow: ({ code, direction, quantity, value, price, closePrice, resultAfterFxFeeAccountCurrency }: CfdHistoryPosition) => ({
    ...{ ticker: code, direction, quantity, value: value === undefined ? undefined : { amount: value } },
    ...{ price, finalPrice: closePrice },
    ...{ amount: resultAfterFxFeeAccountCurrency, isResult: true, testID: `cfd-history-closed-position-item-${code}` },
  }),
  useTotals: getSumOf('UIControls.resultNoColon'),
  columns: {
    hasTrade: true,
    priceKey: 'PositionHistoryAction.opened',
    finalPriceKey: 'PositionHistoryAction.closed',
    amountKey: 'UIControls.resultNoColon',
  },
  recordType: 'closed-positions',
  // Taking `title` and `migratedAccountId` out leaves in `source` just what the screen's params
  // want of it. The account id goes into the query of the stored record, as the same position is
  // asked for under the account it belongs to.
  open(position: CfdHistoryPosition, { title, migratedAccountId, ...source }: Opening) {
    const { orderNumber, eventNumber, code: ticker } = position;
    // A position can be closed in parts, so the order's id alone doesn't tell which row was
    // tapped; the event's id does.
    const [positionId, eventId] = [orderNumber.id, eventNumber.id];
    useGetCfdHistoryPosition.setData({ path: { id: positionId }, query: { eventId, migratedAccountId } }, position);
    void cfdClosedPositionScreen.open({ positionId, eventId, ticker, instrumentFullName: title, initialTab: 'info', ...source }, modal);
  },
} as const;

/**
 * A tax event knows its income by id only. Nothing can be stored ahead for the details, which have
 * to fetch the record themselves. A type without a case here opens nothing.
 */
const openTaxedIncome = ({ type, incomeId, code = '' }: CfdHistoryTaxEvent, { title, sourceUI }: Opening) => {
  // Taxes are the present account's, whatever else is on display.
  const source = { sourceUI, isShowingMigratedAccountData: false };
  switch (type) {
    case 'OVERNIGHT_INTEREST':
      return cfdHistoryOvernightHoldingFeeDetailsScreen.open({ overnightHoldingFeeId: incomeId, ...source }, modal);
    case 'INTEREST_ON_CASH':
      // The other interest screen needs the whole record, which a tax event doesn't have, so this
      // one takes the id and fetches it.
      return cfdHistoryInterestOnCashTaxDetailsScreen.open({ id: incomeId }, modal);
    case 'DIVIDEND_ADJUSTMENT':
      return cfdHistoryDividendDetailsScreen.open({ dividendId: incomeId, ...source }, modal);
    case 'CFD_ORDER':
      return cfdHistoryOrderDetailsScreen.open({ orderId: incomeId, ticker: code, instrumentFullName: title, ...source });
  }
};

/** All that the history of a CFD account lists, and how. "position" is the history of a single one. */
export const historyKinds: Record<CfdHistoryType | 'position', AnyKind> = {
  result: kind({ ...positions, getPayload: ofAccount }),
  'closed-positions': kind({
    ...positions,
    getPayload: (migratedAccountId) => ({ query: { migratedAccountId, eventType: 'closed' as const } }),
  }),
  orders: kind({
    useRecords: useGetCfdHistoryOrders,
    getPayload: ofAccount,
    time: 'dateModified',
    // The value has the order's own currency, while the result is in the account's. An order that
    // came to nothing has no result, and its status is shown in that place.
    toRow: (order: CfdHistoryOrder) => ({
      ...{ ticker: order.code, direction: order.direction, quantity: order.quantity },
      value: order.value === undefined ? undefined : { amount: order.value, currency: order.currency },
      // What was to go at the market, and didn't, has none.
      price: order.targetPrice || undefined,
      ...{ finalPrice: order.executedPrice, amount: order.resultAfterFxFeeAccountCurrency, isResult: true },
      // The service may send a status that has no text yet; its code is then written out instead
      // of leaving a gap.
      getStatus: (translate) => translate(`cfd.history.order-status.${order.status}`) ?? writeOutCode(order.status),
    }),
    columns: {
      hasTrade: true,
      priceKey: 'cfd.history.order.price',
      finalPriceKey: 'cfd.history.order.executed',
      amountKey: 'UIControls.resultNoColon',
    },
    recordType: 'orders',
    open(order, { title, sourceUI, isShowingMigratedAccountData }) {
      // Goes before the opening, so that the details find the record at once. The payload has to
      // be the one `OrderDetails` asks with, `{ path: { id } }`; under another the stored record
      // wouldn't be found.
      useGetCfdHistoryOrderDetails.setData({ path: { id: order.id } }, order);
      const source = { sourceUI, isShowingMigratedAccountData };
      void cfdHistoryOrderDetailsScreen.open({ orderId: order.id, ticker: order.code, instrumentFullName: title, ...source }, modal);
    },
  }),
  dividends: kind({
    useRecords: useGetCfdHistoryDividends,
    getPayload: ofAccount,
    time: 'transactionTime',
    toRow: ({ code, totalNet }: CfdHistoryDividend) => ({ ticker: code, amount: totalNet }),
    useTotals: getSumOf('cfd.history.type.dividends'),
    columns: { amountKey: 'history.column.amount' },
    recordType: 'dividends',
    open(dividend, { sourceUI, isShowingMigratedAccountData }) {
      // As with orders, this has to match the payload in `DividendDetails`.
      useGetCfdHistoryDividendDetails.setData({ path: { id: dividend.id } }, dividend);
      void cfdHistoryDividendDetailsScreen.open({ dividendId: dividend.id, sourceUI, isShowingMigratedAccountData }, modal);
    },
  }),
  transactions: kind({
    useRecords: useGetCfdHistoryTransactions,
    getPayload: ofAccount,
    time: 'time',
    toRow: (transaction: CfdHistoryTransaction) => ({
      getTitle: (translate) => translate([getTransferTypeKey(transaction)]),
      amount: getTransactionAmount(transaction),
      testID: 'cfd-history-transaction-item',
    }),
    // Paid-out money is made negative whichever sign the service gives it: 50 and -50 both end as
    // -50. Both totals are marked as moved, so neither is coloured as a win or a loss.
    useTotals: (page) =>
      page && [
        { textKey: 'cfd.history.paid-in', value: page.positiveSum, isMoved: true },
        { textKey: 'cfd.history.taken-out', value: -Math.abs(page.negativeSum), isMoved: true },
      ],
    columns: { amountKey: 'history.column.amount' },
    recordType: 'transactions',
    // Passes the whole record on, as there is no details query that could read it by id.
    open: (item, { title, sourceUI, isShowingMigratedAccountData }) =>
      cfdHistoryTransactionDetailsScreen.open({ title, item, sourceUI, isShowingMigratedAccountData }),
  }),
  'overnight-holding-fee': kind({
    useRecords: useGetCfdHistoryOvernightHoldingFees,
    getPayload: ofAccount,
    time: 'time',
    isByDay: true,
    // `interestNet` is used where `interest` is missing; an `interest` of 0 is kept.
    toRow: ({ code, direction, quantity, interest, interestNet }: CfdHistoryOvernightHoldingFee) => ({
      ...{ ticker: code, direction, quantity, amount: interest ?? interestNet },
    }),
    useTotals: getSumOf('cfd.history.type.overnight-holding-fee'),
    columns: { hasTrade: true, amountKey: 'history.column.amount' },
    recordType: 'overnight-holding-fee',
    open: ({ id }, { sourceUI, isShowingMigratedAccountData }) =>
      cfdHistoryOvernightHoldingFeeDetailsScreen.open({ overnightHoldingFeeId: id, sourceUI, isShowingMigratedAccountData }, modal),
  }),
  'interest-on-cash': kind({
    useRecords: useGetCfdHistoryInterestOnCashData,
    // Ignores the account from before a move. `isOfPresentAccount` below tells the list the same,
    // and the two have to agree.
    getPayload: () => ({}),
    isOfPresentAccount: true,
    time: 'executionDate',
    // The currency comes along because this interest may be in another than the history's.
    toRow: ({ interestNetAmount, currency }: CfdHistoryInterestOnCash) => ({
      getTitle: (translate) => translate('cfd.history.type.interest-on-cash'),
      ...{ amount: interestNetAmount, currency },
    }),
    useTotals: getSumOf('cfd.history.type.interest-on-cash'),
    columns: { amountKey: 'history.column.amount' },
    recordType: 'interest-on-cash',
    open: (item) => cfdHistoryInterestOnCashDetailsScreen.open({ item }),
  }),
  taxes: kind({
    useRecords: useGetCfdHistoryTaxesData,
    getPayload: () => ({}),
    isOfPresentAccount: true,
    time: 'time',
    isByDay: true,
    // A taxed order is named by its instrument, any other income by its type. The size needs both
    // direction and quantity; with one of them missing the spread adds nothing, and the row has
    // neither.
    toRow: ({ type, code, direction, quantity, amount, currency }: CfdHistoryTaxEvent) => ({
      ...(type === 'CFD_ORDER'
        ? { ticker: code }
        : { getTitle: (translate) => translate(`history.cfd.type.${type}`) ?? writeOutCode(type) }),
      ...(direction && quantity !== undefined && { direction, quantity }),
      ...{ amount, currency },
    }),
    // The sum has an endpoint of its own, so the page is not used. An empty list means there is no
    // total to wait for, after an error with nothing read before; null means it is still on its
    // way. An error after an earlier success keeps the old total. As it calls a hook, it must run
    // on each render of the list.
    useTotals() {
      const { data, error } = useGetCfdHistoryTaxesTotal({}, { staleAfterMs: 0 });
      if (error && !data) return [];
      return data && [{ textKey: 'label.total', value: data.totalAmount }];
    },
    // Needs the same empty payload as `useTotals`, or it would invalidate another entry.
    refreshTotals: () => useGetCfdHistoryTaxesTotal.invalidate({}),
    columns: { hasTrade: true, amountKey: 'history.column.amount' },
    recordType: 'taxes',
    open: openTaxedIncome,
  }),
  position: kind({
    useRecords: useGetCfdPositionHistory,
    // The one kind that uses the position id, which goes in the path beside the account's query.
    getPayload: (migratedAccountId, positionId) => ({ path: { positionId }, ...ofAccount(migratedAccountId) }),
    time: 'time',
    // A step has a single price. It is given as `finalPrice`, to fall under the column that
    // `finalPriceKey` names. The kind has no `open`, so its rows lead nowhere.
    toRow: ({ type, direction, quantity, price, amount }: CfdPositionStep) => ({
      getTitle: (translate) => translate(`PositionHistoryAction.${type}`) ?? writeOutCode(type),
      ...{ direction, quantity, finalPrice: price, amount },
    }),
    columns: { hasTrade: true, finalPriceKey: 'cfd.history.price', amountKey: 'history.column.amount' },
  }),
};
