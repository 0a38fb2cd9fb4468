/*
 * Answers what the app asks about past events of accounts, crypto and pies, and exports them as
 * CSV. Lists are read anew from the ledger for each request, filtered, and cut into pages; the
 * code relies on them running from newest to oldest. Equity pages go on from a time, crypto and
 * pie pages from the id of the last item shown. An export is made by a timer after its request was
 * answered: it fills in the report, then tells the open connections and sends a message.
 */
import { formatServiceValues } from '@/core/l10n/formatServiceValues';
import { translate } from '@/core/l10n/translate';
import { Time } from '@/core/util/time';
import {
  useGetCryptoHistoryAvailablePeriods,
  useGetCryptoHistoryFilters,
  useGetCryptoHistoryRecordDetails,
  useGetCryptoHistoryTickersForAccount,
  useSearchCryptoHistory,
} from '@/features/history/cryptoHistoryEndpoints';
import { useGetEquityHistoryForAccountAndType, useGetEquityHistoryRecordDetails } from '@/features/history/equityHistoryEndpoints';
import {
  type EquityHistoryExportReport,
  equityHistoryWsClient,
  useCancelExportEquityHistoryRequest,
  useGetEquityHistoryExportedReports,
  useGetEquityHistoryRecordTypes,
  useRequestEquityHistoryExport,
} from '@/features/history/historyExportEndpoints';
import { getExportHistoryTypeFromHistoryType } from '@/features/history/historyRecords';
import {
  useGetPieHistoryDetails,
  useGetPiesHistoryPeriods,
  useGetPiesHistoryTypes,
  useSearchPieHistory,
} from '@/features/history/pieHistoryEndpoints';
import type { Account } from '../customers';
import { writeFor } from '../germanAnswers';
import { type HistoryItem, getDetails, getSummary, readHistory, recordTypes, sumUp } from '../historyRecords';
import { getListing } from '../listings';
import { getPeriods } from '../periods';
import { getPieEventDetails, readPieEvents, toPieHistoryEvent } from '../pieEvents';
import { findPie } from '../pies';
import { Refusal, type Service } from '../service';
import { startHistory } from '../startingHistory';
import { toEndpoint } from './documents';
import { sendMessage } from './messages';

/**
 * getCryptoType must return one of these, since they serve both as filter values and as the groups
 * of the sums.
 */
const cryptoTypes = ['BUY', 'SELL', 'DEPOSIT', 'WITHDRAW', 'INTEREST'];
const statuses = ['COMPLETED', 'CANCELLED', 'EXPIRED', 'REJECTED'];
const pieEventTypes = [
  'MANUAL_DEPOSIT',
  'AUTOINVEST_DEPOSIT',
  'SPARE_CHANGE_DEPOSIT',
  'CASHBACK_DEPOSIT',
  'DIVIDEND_DEPOSIT',
  'BUY_STOCKS',
  'SELL_STOCKS',
  'WITHDRAW',
  'REBALANCE',
  'ORDER_REFUSED',
  'ORDER_CANCELLED',
  'EDIT_HOLDINGS',
  'UPDATE_HOLDINGS',
  'IMPORT_STOCKS',
  'EXPORT_STOCKS',
];

/** A file takes so long. */
const MAKING_TIME = 4 * Time.SECOND;

/**
 * shown is the part that clients get, and it is changed in place when the export is done. file
 * stays empty until then.
 */
type Report = { accountId: number; shown: EquityHistoryExportReport; file: string };
/**
 * Counts across accounts, so an id belongs to one report only.
 */
let lastReportId = 0;
type Body = { periodStart?: string; periodEnd?: string };

/**
 * A missing bound doesn't limit. The end includes its whole second: with a periodEnd of 23:59:59,
 * a record at 23:59:59.800 is still inside.
 */
const isWithin = (at: number, { periodStart, periodEnd }: Body): boolean =>
  (!periodStart || at >= Date.parse(periodStart)) && (!periodEnd || at < Date.parse(periodEnd) + Time.SECOND);

/** Buying, selling, and whatever else moves coins or money. */
function getCryptoType({ type, record, order, movement }: HistoryItem): string {
  if (type === 'interest') return 'INTEREST';
  // A withdrawal that was cancelled comes back, and is no deposit.
  if (type !== 'orders') return (record.amount?.amount ?? 0) < 0 || movement?.entries[0].kind === 'withdrawal' ? 'WITHDRAW' : 'DEPOSIT';
  // An order is sized by quantity or by value, and in both a negative sign means selling.
  const amount = order ? (order.quantity ?? order.value) : (movement.entries[0].quantity ?? 0);
  return amount < 0 ? 'SELL' : 'BUY';
}

/** Histories of accounts and pies, all of them read from the ledger. */
export function answerHistory(service: Service): void {
  startHistory(service);

  service.answer(useGetEquityHistoryForAccountAndType, ({ account, path: { type }, query }) => {
    const all = readHistory(service, account);
    const ticker = query.get('instrumentCode');
    // A trade has its ticker on the order; other records have it, if at all, on the first entry of
    // the movement.
    const own = all.filter(
      (item) => (type === 'all' || item.type === type) && (!ticker || (item.order ?? item.movement.entries[0]).ticker === ticker),
    );
    const olderThan = query.get('olderThan');
    const rest = olderThan ? own.filter(({ at }) => at < Date.parse(olderThan)) : own;
    // With a limit of 2 and records at 9:05, 9:00, 9:00 and 8:55, the end moves from 2 to 3,
    // because going on from 9:00 would skip the third. The check for end > 0 is needed for an
    // empty list, where both sides are undefined and the loop would not stop.
    let end = Math.min(Number(query.get('limit')), rest.length);
    // The next page goes on from a time: all records of one stand on the same page.
    while (end > 0 && rest[end]?.at === rest[end - 1]?.at) end++;
    // The summary covers the whole type and not just this page, so it is sent with the first page
    // only, and not for a mixed or filtered list.
    return {
      data: rest.slice(0, end).map(({ record }) => record),
      hasNext: end < rest.length,
      header: type === 'all' || ticker || olderThan ? undefined : getSummary(own, type),
    };
  });

  const find = (account: Account, id: string | number): HistoryItem => {
    // Ids from a path are strings, hence the conversion. One that is no number becomes NaN,
    // matches nothing and ends in the 404.
    const item = readHistory(service, account).find((each) => each.id === Number(id));
    if (!item) throw new Refusal(404, { code: 'RecordNotFound' });
    return item;
  };
  service.answer(useGetEquityHistoryRecordDetails, ({ account, path }) => getDetails(service, account, find(account, path.id)));

  // Crypto

  service.answer(useSearchCryptoHistory, ({ account, body, query }) => {
    const { types, statuses: wanted, tickers } = body;
    const found = readHistory(service, account).filter((item) => {
      // Movements of money alone have no ticker; the default makes them drop out once tickers are
      // asked for.
      const { ticker = '' } = item.order ?? item.movement.entries[0];
      return (
        (!types || types.includes(getCryptoType(item))) &&
        (!wanted || wanted.includes(item.record.status)) &&
        (!tickers || tickers.includes(ticker)) &&
        isWithin(item.at, body)
      );
    });
    const cursor = query.get('cursor');
    // The cursor is the id of the last record the client has. With ids 9, 7 and 4, a cursor of 7
    // starts at 4. An unknown one gives -1 + 1 = 0, the first page again.
    const start = cursor ? found.findIndex(({ id }) => id === Number(cursor)) + 1 : 0;
    const pick = (type: string) => (item: HistoryItem) => (getCryptoType(item) === type ? item.record.amount : null);
    // Summed over everything found, so the header is the same on each page of a search.
    const sums = [
      ...cryptoTypes.flatMap((type) => sumUp(found, `summary.${type}`, pick(type))),
      ...sumUp(found, 'summary.orders', ({ record }) => record.result).map(({ description, value }) => {
        // Only results of orders get a colour, and one of exactly zero gets none.
        const amount = value.amount ?? 0;
        return { description, value: { ...value, color: amount > 0 ? 'positive' : amount < 0 ? 'negative' : undefined } };
      }),
    ];
    return {
      data: found.slice(start, start + Number(query.get('limit'))).map(({ id, record }) => ({ ...record, id })),
      header: sums.length > 0 ? sums : undefined,
    };
  });
  service.answer(useGetCryptoHistoryRecordDetails, ({ account, path }) => getDetails(service, account, find(account, path.id)));
  // The last record is the oldest, and the periods begin there; without records they begin now.
  service.answer(useGetCryptoHistoryAvailablePeriods, ({ account }) =>
    getPeriods(service.now(), readHistory(service, account).at(-1)?.at ?? service.now()),
  );
  service.answer(useGetCryptoHistoryFilters, ({ path: { filterName } }) =>
    (filterName === 'TYPE' ? cryptoTypes : statuses).map((value) => ({ label: `history.filter.${value}`, value })),
  );
  service.answer(useGetCryptoHistoryTickersForAccount, ({ account }) => {
    const tickers = readHistory(service, account).map(({ order, movement }) => (order ?? movement.entries[0]).ticker);
    // The set drops repeats. A ticker that has no listing is shown as it is.
    return [...new Set(tickers)].flatMap((ticker) => (ticker ? [{ ticker, prettyName: getListing(ticker)?.fullName ?? ticker }] : []));
  });

  // Pies

  const searchPie = (
    account: Account,
    pieId: string,
    limit: number,
    { types, page = 0, ...period }: Body & { types?: string[]; page?: unknown },
  ) => {
    const events = readPieEvents(service, account, findPie(service, account, pieId)).filter(
      ({ type, at }) => (!types || types.includes(type)) && isWithin(at, period),
    );
    // An event that has come meanwhile moves none of the others.
    const start = events.findIndex(({ id }) => id === page) + 1;
    // With five events and a limit of 2, the pages begin at 0, 2 and 4; the last one has no
    // nextPage, since 4 + 2 is not below 5. The first request falls back to page 0, which is meant
    // to match no event.
    const found = events.slice(start, start + limit);
    return {
      historyEvents: found.map((event) => toPieHistoryEvent(account, event)),
      nextPage: start + limit < events.length ? found.at(-1)!.id : undefined,
    };
  };
  // Previews ask the same address, without a body.
  service.answer(useSearchPieHistory, ({ account, path, query, body }) =>
    searchPie(account, path.pieId, Number(query.get('limit')), (body as Body | undefined) ?? {}),
  );
  service.answer(useGetPieHistoryDetails, ({ account, path }) => {
    const events = readPieEvents(service, account, findPie(service, account, path.pieId));
    const event = events.find(({ id }) => id === Number(path.eventId));
    if (!event) throw new Refusal(404, { code: 'EventNotFound' });
    return getPieEventDetails(account, event);
  });
  service.answer(useGetPiesHistoryPeriods, ({ account, path }) =>
    getPeriods(service.now(), Date.parse(findPie(service, account, path.pieId).settings.creationDate)),
  );
  service.answer(useGetPiesHistoryTypes, () => pieEventTypes);

  // Files

  const reports: Report[] = [];
  const getReports = ({ id }: Account) => reports.filter(({ accountId }) => accountId === id);
  service.answer(useGetEquityHistoryRecordTypes, () => [...recordTypes]);
  service.answer(useGetEquityHistoryExportedReports, ({ account }) => getReports(account).map(({ shown }) => shown));
  service.answer(useRequestEquityHistoryExport, ({ account, customer, body: { timeFrom, timeTo, dataIncluded }, headers, isGerman }) => {
    // One export at a time for an account; finished ones don't block a new one.
    if (getReports(account).some(({ shown }) => shown.status === 'Processing')) throw new Refusal(409, { code: 'ReportInProgress' });
    const reportId = ++lastReportId;
    const shown: EquityHistoryExportReport = { reportId, timeFrom, timeTo, format: 'CSV', dataIncluded, status: 'Processing' };
    const report: Report = { accountId: account.id, shown, file: '' };
    reports.push(report);
    // The request is answered long before this runs, so language, host and period are taken from
    // it beforehand. The records are read only now, so one written in the meantime can still be in
    // the file.
    setTimeout(() => {
      // Cancelled meanwhile.
      if (!reports.includes(report)) return;
      const period = { periodStart: timeFrom, periodEnd: timeTo };
      const isWanted = ({ at, type }: HistoryItem) => dataIncluded[getExportHistoryTypeFromHistoryType(type)!] && isWithin(at, period);
      const lines = writeFor({ isGerman }, () => writeCsv(readHistory(service, account).filter(isWanted)));
      // Lines end in CRLF, the last one too.
      report.file = `${lines.join('\r\n')}\r\n`;
      const name = `history-${timeFrom.slice(0, 10)}-to-${timeTo.slice(0, 10)}.csv`;
      // Must fit the path of the download below, which looks at the id alone; the name is what the
      // saved file is called.
      shown.downloadLink = `http://${headers.host}/live/rest/v1/report-exports/${reportId}/${name}`;
      shown.status = 'Finished';
      // Only connections whose session is on this account are told. The message after it also
      // reaches the customer's list of messages.
      for (const connection of service.socket.connections) {
        if (connection.session.account.id === account.id) connection.emit(equityHistoryWsClient, 'report-export-finished', shown);
      }
      const navigation = { screen: 'historyExportFinished', payload: { url: shown.downloadLink, format: shown.format } };
      sendMessage(service, customer, 'report-export-finished', undefined, { accountId: account.id, type: 'check', navigation });
    }, MAKING_TIME);
    return { reportId };
  });
  service.answer(useCancelExportEquityHistoryRequest, ({ account, path }) => {
    const report = getReports(account).find(({ shown }) => shown.reportId === Number(path.reportId));
    // A report that doesn't exist has no status and gets the same refusal as a finished one.
    if (report?.shown.status !== 'Processing') throw new Refusal(409, { code: 'ReportNotInProgress' });
    // Taking it out of the array is what cancels it: the timer still fires, finds it gone and
    // stops.
    reports.splice(reports.indexOf(report), 1);
  });
  service.answer(toEndpoint('/rest/v1/report-exports/:reportId/:name'), ({ customer, path, respond }) => {
    const { reportId } = path as { reportId: string };
    // A download names no account, so those of the customer are searched in turn. The id of
    // another customer's report ends in a 404.
    const report = customer.accounts.flatMap(getReports).find(({ shown }) => shown.reportId === Number(reportId));
    if (!report) throw new Refusal(404, { code: 'ReportNotFound' });
    respond.writeHead(200, { 'Content-Type': 'text/csv; charset=utf-8' }).end(report.file);
  });
}

/** A name that begins like a formula would be one in a spreadsheet. */
const quote = (text: string): string => `"${text.replace(/^[=+\-@\t]/, "'$&").replaceAll('"', '""')}"`;

function writeCsv(items: readonly HistoryItem[]): string[] {
  // Texts are translated here, so this has to run inside writeFor to come out in the right
  // language. A missing text becomes an empty pair of quotes.
  const write = (text: HistoryItem['record']['description']) =>
    quote(text ? (translate(text.key, formatServiceValues(text.context)) ?? '') : '');
  const rows = items.map(({ record: { date, heading, description, amount, status, effect } }) => {
    // An internal record of 5 euros gives an empty third-last amount column pair of the form ,5.00
    // and any other gives 5.00, so a sum over Amount leaves it out.
    const value = amount?.amount.toFixed(2) ?? '';
    // What people add up is the one column.
    const columns = effect === 'INTERNAL' ? ['', value] : [value, ''];
    return [date, write(heading), write(description), ...columns, amount?.currency ?? '', status].join(',');
  });
  // The seven names must keep the order of the fields in a row. Date, currency and status are
  // written without quotes and so must hold no comma.
  return ['Time,Name,What,Amount,Within the account,Currency,Status', ...rows];
}
