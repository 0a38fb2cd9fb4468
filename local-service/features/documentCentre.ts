/*
 * Lists the papers of an account and writes them as PDFs when they are fetched. The upper handlers
 * give the categories, links and months that the app can choose from; the lower ones sit at the
 * matching paths. Each of those passes a writing function to make, which handles the waiting, the
 * split into pages and the sending, while the writers only return a title and lines. Contents come
 * from the account's history and ledger at the time of the request, so a later fetch can show
 * more.
 */
import { formatServiceValues } from '@/core/l10n/formatServiceValues';
import { translate } from '@/core/l10n/translate';
import { type CalendarDate, addMonths, toCalendarDate } from '@/core/util/calendarDate';
import { round } from '@/core/util/rounding';
import { Time } from '@/core/util/time';
import {
  DocumentCentralMainCategory,
  useGetAllowedMonthsForMonthlyStatement,
  useGetCardStatementPredefinedOptions,
  useGetDocumentCentralSubcategories,
  useGetDocumentsForDocumentCentralCategory,
} from '@/features/history/documentCentral';
import { getCardBook } from '../cardPayments';
import type { Account } from '../customers';
import { writeFor } from '../germanAnswers';
import { type HistoryItem, readHistory } from '../historyRecords';
import { getListing } from '../listings';
import type { Service, SessionRequest } from '../service';
import { sendPdf, toEndpoint } from './documents';

/**
 * The position gives the id, counted from 1, so a new name belongs at the end if the other ids are
 * to stay.
 */
const onDemand = ['MONTHLY_STATEMENT', 'CONFIRMATION_OF_HOLDINGS', 'TRANSACTIONS_STATEMENT', 'CARD_STATEMENTS'] as const;
/**
 * Ids count from 100 here, and the documents handler subtracts 100 to find the name again.
 */
const sent = ['TAX_DOCUMENTS', 'CONTRACTS', 'SIPP_DOCUMENTS'] as const;

/** A statement that nobody has asked for yet is made within this time. */
const MAKING_TIME = 2 * Time.SECOND;
const LINES_ON_PAGE = 28;

const money = (amount: number, currency: string) => `${amount < 0 ? '-' : ''}${Math.abs(amount).toFixed(2)} ${currency}`;
/**
 * The day in UTC. Days in this form sort as text, which is what the comparisons below rely on.
 */
const toDay = (at: number) => new Date(at).toISOString().slice(0, 10) as CalendarDate;

/** The papers of an account, all of them written from its history. */
export function answerDocumentCentre(service: Service): void {
  // The history has its newest item first, so the last one is the oldest. An account without
  // history starts today.
  const getFirstDay = (account: Account) => toDay(readHistory(service, account).at(-1)?.at ?? service.now());

  service.answer(useGetDocumentCentralSubcategories, ({ account, path }) => {
    if (Number(path.categoryId) !== DocumentCentralMainCategory) return [];
    // Card statements are offered only once there is a card payment. The filters run after the ids
    // are given, so leaving a name out does not move the others.
    const hasCard = getCardBook(service, account).payments.length > 0;
    return [
      ...onDemand
        .map((name, index) => ({ id: index + 1, isOnDemand: true as const, name }))
        .filter(({ name }) => name !== 'CARD_STATEMENTS' || hasCard),
      ...sent
        .map((name, index) => ({ id: 100 + index, isOnDemand: false as const, name }))
        .filter(({ name }) => name !== 'SIPP_DOCUMENTS' || account.tradingType === 'SIPP'),
    ];
  });

  service.answer(useGetDocumentsForDocumentCentralCategory, ({ account, path, headers }) => {
    const toUrl = (name: string) => `http://${headers.host}/live/documents/${name}`;
    const thisYear = new Date(service.now()).getUTCFullYear();
    // Full years before this one, newest first. With a first day in 2023 and today in 2026 the
    // length is 3: 2025, 2024 and 2023. An account opened this year has none.
    const years = Array.from({ length: thisYear - Number(getFirstDay(account).slice(0, 4)) }, (_, index) => String(thisYear - 1 - index));
    const documents = {
      TAX_DOCUMENTS: [
        {
          contentType: 'NOT_AVAILABLE' as const,
          name: { key: 'documents.next-summary', params: { year: String(thisYear) } },
          description: { key: 'documents.next-summary.description' },
          information: { key: 'documents.next-summary.reason' },
          icon: 'pdf',
        },
        ...years.map((year) => ({
          contentType: 'URL' as const,
          // A document is known by the key of its name.
          name: { key: `documents.yearly-summary.summary-${year}` },
          description: { key: 'documents.yearly-summary.description' },
          content: toUrl(`summaries/${year}.pdf`),
          icon: 'pdf',
        })),
      ],
      CONTRACTS: [{ contentType: 'URL' as const, name: { key: 'documents.terms' }, content: toUrl('terms.pdf'), icon: 'doc' }],
      SIPP_DOCUMENTS: [
        {
          contentType: 'URL' as const,
          name: { key: 'documents.pension-illustration', params: { year: String(thisYear) } },
          content: toUrl('terms.pdf'),
          icon: 'doc',
        },
      ],
    }[sent[Number(path.categoryId) - 100] ?? 'CONTRACTS'];
    // An id outside the list of sent papers gets the contracts.
    return { documents, pagination: { hasMore: false } };
  });

  service.answer(useGetAllowedMonthsForMonthlyStatement, ({ account }) => {
    // From the month of the first day to the month before this one. For an account opened this
    // month the start lies after the end, and the answer is an empty object.
    const [from, to] = [getFirstDay(account), addMonths(toCalendarDate(service.now()), -1)].map((day) => day.slice(0, 7)) as [
      string,
      string,
    ];
    return from <= to ? { from, to } : ({} as Record<string, never>);
  });

  service.answer(useGetCardStatementPredefinedOptions, ({ headers }) => {
    const url = `http://${headers.host}/live/rest/document-central/v1/card-statements/card.pdf`;
    const [thisMonth, lastMonth] = [0, -1].map((months) => addMonths(toDay(service.now()), months).slice(0, 7));
    return [
      { nameKey: 'documents.card.this-month', url: `${url}?month=${thisMonth}` },
      { nameKey: 'documents.card.last-month', url: `${url}?month=${lastMonth}` },
      { nameKey: 'documents.card.custom', url, customDates: true },
    ];
  });

  // The papers themselves

  const askedAt = new Map<string, number>();
  type Paper = { title: string; lines: readonly string[] };
  const make = (write: (account: Account, query: URLSearchParams, path: { year?: string }) => Paper) => (request: SessionRequest) => {
    const { account, path, query, respond } = request;
    // The URL includes the query, so the same statement for another period has a waiting time of
    // its own.
    const id = `${account.id}${respond.req.url}`;
    // Keeps the time of the first request. Setting it anew at each poll would make the wait
    // endless.
    askedAt.set(id, askedAt.get(id) ?? service.now());
    // Only requests with async=true are told to come back, with a 202 and no body. Once two
    // seconds have passed, the same URL is answered with the PDF.
    if (query.get('async') === 'true' && service.now() - askedAt.get(id)! < MAKING_TIME) return void respond.writeHead(202).end();
    const { title, lines } = writeFor(request, () => write(account, query, path ?? {}));
    // 60 lines make three pages of 28, 28 and 4. Without any lines there is still one page with
    // the title.
    const pages = Array.from({ length: Math.max(1, Math.ceil(lines.length / LINES_ON_PAGE)) }, (_, page) => ({
      title: page === 0 ? title : `${title}, page ${page + 1}`,
      lines: lines.slice(page * LINES_ON_PAGE, (page + 1) * LINES_ON_PAGE),
    }));
    sendPdf(request, pages);
  };

  const read = (text: HistoryItem['record']['description']) => (text ? (translate(text.key, formatServiceValues(text.context)) ?? '') : '');
  /** The oldest first. The amounts at the ends of the lines add up: what stayed within the account stands in brackets. */
  const list = (items: readonly HistoryItem[]) =>
    items.toReversed().map(({ at, record: { heading, description, amount, effect } }) => {
      const sum = amount ? money(amount.amount, amount.currency) : '';
      const line = `${toDay(at)}   ${read(heading)}: ${read(description)}   ${sum && effect === 'INTERNAL' ? `(${sum})` : sum}`;
      // The font knows no others.
      return line.replace(/[^ -\u00FF]/g, '');
    });
  /** In each currency that the account has had by then. */
  const listCash = (account: Account, title: string, until: CalendarDate, end: CalendarDate) => {
    // The account's own currency is there from the start, so that a balance of 0.00 is printed
    // even without entries.
    const cents = new Map([[account.currencyCode, 0]]);
    for (const entry of service.ledger.entries(account.id)) {
      const day = toDay(entry.at);
      // A currency is listed if it occurs by the end, but counted only up to until. If the first
      // 50 USD arrive during the period, the opening says 0.00 USD and the closing 50.00 USD. The
      // sum stays in cents until it is printed.
      if (day <= end) cents.set(entry.currency, (cents.get(entry.currency) ?? 0) + (day <= until ? entry.cents : 0));
    }
    return [...cents].map(([currency, amount]) => `${title}: ${money(amount / 100, currency)}`);
  };
  const writePeriod = (account: Account, title: string, from: string, to: string): Paper => {
    // Both days belong to the period. Items that are orders are left out.
    const items = readHistory(service, account).filter(({ at, order }) => !order && toDay(at) >= from && toDay(at) <= to);
    // The opening balance ends the day before, so entries of the first day are not counted twice.
    const dayBefore = toDay(Date.parse(from) - Time.DAY);
    return {
      title,
      lines: [
        `From ${from} to ${to}`,
        ...listCash(account, 'Cash before', dayBefore, to as CalendarDate),
        ...list(items),
        ...listCash(account, 'Cash at the end', to as CalendarDate, to as CalendarDate),
      ],
    };
  };
  const today = () => toDay(service.now());
  // Both statements are the same paper under another title. Without dates it covers everything
  // from the first day to today.
  const answerPeriod = (path: string, title: string) =>
    service.answer(
      toEndpoint(path),
      make((account, query) => writePeriod(account, title, query.get('from') ?? getFirstDay(account), query.get('to') ?? today())),
    );
  answerPeriod('/rest/document-central/v1/monthly-statement/statement.pdf', 'Monthly statement');
  answerPeriod('/rest/document-central/v1/transactions-statement/transactions.pdf', 'Transactions');

  service.answer(
    toEndpoint('/rest/document-central/v1/confirmation-of-holdings/confirmation.pdf'),
    make((account, query) => {
      const day = query.get('to') ?? today();
      const held = new Map<string, number>();
      for (const { at, ticker, quantity = 0 } of service.ledger.entries(account.id)) {
        // Adds up signed quantities. Rounding to 8 decimals removes the tiny remainders of
        // floating-point sums, so that a position sold completely comes to 0 and is dropped below.
        if (ticker && toDay(at) <= day) held.set(ticker, round((held.get(ticker) ?? 0) + quantity, 8));
      }
      const lines = [...held].flatMap(([ticker, quantity]) =>
        quantity > 0 ? [`${getListing(ticker)?.fullName ?? ticker}: ${quantity}`] : [],
      );
      return { title: 'What you hold', lines: [`At the end of ${day}`, ...lines] };
    }),
  );
  service.answer(
    toEndpoint('/rest/document-central/v1/card-statements/card.pdf'),
    make((account, query) => {
      const month = query.get('month');
      // A month wins over from and to. If either end is missing, the range is open on that side.
      const isMeant = (day: string) =>
        month ? day.startsWith(month) : day >= (query.get('from') ?? '') && day <= (query.get('to') ?? day);
      const items = readHistory(service, account).filter(({ at, movement }) => movement?.entries[0].kind === 'card' && isMeant(toDay(at)));
      return { title: 'Card statement', lines: list(items) };
    }),
  );
  service.answer(
    toEndpoint('/documents/summaries/:year'),
    make((account, _query, { year = '' }) => {
      // The link ends in .pdf, so the path value is "2025.pdf" and only its first four characters
      // are the year.
      const items = readHistory(service, account).filter(
        ({ at, type, order }) => !order && type === 'dividends' && toDay(at).startsWith(year.slice(0, 4)),
      );
      const sum = items.reduce((total, { record }) => total + (record.amount?.amount ?? 0), 0);
      return {
        title: `Yearly summary ${year.slice(0, 4)}`,
        lines: [`Dividends: ${money(sum, account.currencyCode)}`, ...list(items)],
      };
    }),
  );
}
