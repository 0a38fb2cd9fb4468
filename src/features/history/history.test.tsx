import { fireEvent, screen, waitFor } from '@testing-library/react';
import { translate } from '@/core/l10n/translate';
import { socketLayerEvents, suspendWebSocket } from '@/core/socket/connection';
import { round } from '@/core/util/rounding';
import { ServerTime } from '@/core/util/serverTime';
import { delay } from '@/core/util/time';
import { useCopyInstitutionalPie } from '@/features/pie-creation/createPieEndpoints';
import { useUpdatePieSlices } from '@/features/pies/pieEndpoints';
import { useGetCashIsaSummary } from '@/features/wallets/cashIsaEndpoints';
import { useGetCryptoAccountTradingData, useGetEquityAccountTradingData } from '@/store/account/accountTradingData';
import { renderInApp, setUpSession } from '@/store/testing';
import { useSearchCryptoHistory } from './cryptoHistoryEndpoints';
import { DocumentCentralDocumentSchema } from './documentCentral';
import { EquityHistoryRecordDetailsScreenContent } from './equity/EquityHistoryRecordDetailsScreenContent';
import { EquityHistoryScreenContent } from './equity/EquityHistoryScreenContent';
import { joinInterest } from './equity/joinInterest';
import { EquityHistoryResponseSchema, useGetEquityHistoryForAccountAndType } from './equityHistoryEndpoints';
import { EquityHistoryExportScreenContent } from './export/EquityHistoryExportScreenContent';
import { addFinished } from './export/exportedReports';
import { getExportPeriods } from './export/exportPeriods';
import { countActiveFilters, createCryptoHistoryFiltersStore, toSearchBody } from './filters/cryptoHistoryFilters';
import { PieHistoryFiltersActions } from './filters/pieHistoryFilters';
import { useGetEquityHistoryExportedReports } from './historyExportEndpoints';
import type { EquityHistoryRecord, HistoryRecord } from './historyRecords';
import { HistoryDetailsResponseSchema, HistoryPredefinedPeriodsSchema, formatHistoryPeriodDate } from './historyRecords';
import { PieHistoryDetailsScreenContent } from './pie/PieHistoryDetailsScreenContent';
import { PieHistoryScreenContent } from './pie/PieHistoryScreenContent';
import { HistoryDetailsSections } from './records/HistoryDetails';
import { getHistoryText } from './records/HistoryText';
import { history } from './registerHistory';

const session = setUpSession({ features: [history] });

/** Page by page, as the list asks for them. */
async function readAll<Record>(
  read: (page: object) => Promise<{ records: readonly Record[]; next?: object }>,
): Promise<{ records: Record[]; pages: number }> {
  const records: Record[] = [];
  let pages = 0;
  for (let next: object | undefined = {}; next; pages++) {
    const page: Awaited<ReturnType<typeof read>> = await read(next);
    records.push(...page.records);
    next = page.next;
  }
  return { records, pages };
}

const readEquity = () =>
  readAll<EquityHistoryRecord>(async (query) => {
    const payload = { path: { type: 'all' }, query: { limit: 100, ...query } };
    const result = await useGetEquityHistoryForAccountAndType.endpoint.execute(payload);
    if (!result.ok) throw new Error('No page');
    const { data, hasNext, oldest } = result.data;
    return { records: data, next: hasNext ? { olderThan: oldest } : undefined };
  });

const readCrypto = () =>
  readAll<HistoryRecord>(async (query) => {
    const result = await useSearchCryptoHistory.endpoint.execute({ body: {}, query: { limit: 20, ...query } });
    if (!result.ok) throw new Error('No page');
    const { data, cursor } = result.data;
    return { records: data, next: cursor === undefined ? undefined : { cursor } };
  });

const add = (amounts: readonly (number | null | undefined)[]) =>
  round(
    amounts.reduce<number>((sum, amount) => sum + (amount ?? 0), 0),
    2,
  );

/** All of it, wherever in the account it lies. */
async function readCash(kind: string): Promise<number | undefined> {
  if (kind === 'cash ISA') {
    const summary = await useGetCashIsaSummary.execute({});
    return summary.ok ? summary.data?.cash : undefined;
  }
  const account = await (kind === 'crypto' ? useGetCryptoAccountTradingData : useGetEquityAccountTradingData).execute({
    body: [] as never,
  });
  const { investPot, spendingPot, pieCash, blockedForStocks } = (account.ok && account.data?.cash) || {};
  return add([investPot, spendingPot, pieCash, blockedForStocks]);
}

test.each([
  ['ada', 'Invest, with pies and years of records', 1000],
  ['sara', 'ISA', 1],
  ['percy', 'pension', 10],
  ['theo', 'cash ISA', 30],
  ['cleo', 'crypto', 1],
])('what the history of %s tells comes to what is in the account, to the penny (%s)', async (name, kind, least) => {
  await session.logIn(`${name}@example.com`);
  const { records } = kind === 'crypto' ? await readCrypto() : await readEquity();
  const ids = records.map((record) => ('detailsPath' in record ? record.detailsPath : (record as unknown as { id: number }).id));
  expect(new Set(ids).size).toBe(records.length);
  expect(records.length).toBeGreaterThanOrEqual(least);
  expect(records.map(({ date }) => date)).toEqual(
    records
      .map(({ date }) => date)
      .toSorted()
      .toReversed(),
  );

  const moved = records.filter(({ status, effect }) => status === 'COMPLETED' && effect !== 'INTERNAL');
  expect(await readCash(kind)).toBe(add(moved.map(({ amount }) => amount?.amount)));
});

describe('an answer', () => {
  const record = {
    date: '2026-01-02T10:00:00Z',
    detailsPath: 'orders/1',
    heading: { key: 'history.record.name', context: null, meta: null },
    effect: 'MOVED' as const,
    status: 'COMPLETED' as const,
  };
  const read = (data: unknown[]) => EquityHistoryResponseSchema.parse({ data, hasNext: true } as never);

  test('loses just the record that cannot be read, and the next page still follows it', () => {
    jest.spyOn(console, 'error').mockImplementation(() => {});
    jest.spyOn(console, 'warn').mockImplementation(() => {});
    const page = read([record, { date: '2026-01-01T10:00:00Z', detailsPath: 7 }]);
    expect([page.data.length, page.oldest]).toEqual([1, '2026-01-01T10:00:00Z']);
  });

  test.each([
    [{ avatar: { type: 'hologram' } }, 'avatar', undefined],
    [{ badge: 'star' }, 'badge', undefined],
    [{ status: 'DREAMT' }, 'status', 'UNKNOWN'],
    [{ opens: { type: 'door' } }, 'opens', undefined],
  ])('with %j in a record draws it plain', (change, field, value) => {
    expect(read([{ ...record, ...change }]).data[0]?.[field as 'status']).toBe(value);
  });

  test('keeps a record’s details without a button that it cannot read', () => {
    const text = { key: 'a' };
    const sections = [
      { rows: null, footer: { type: 'link' } },
      { rows: [], footer: { type: 'button', info: { rank: 'loud', action: { type: 'fly' } } } },
      { rows: [], footer: { type: 'button', info: { action: { type: 'fly' } } } },
    ];
    const details = HistoryDetailsResponseSchema.parse({ heading: text, sections });
    expect(details.sections.map(({ footer }) => footer?.info.rank)).toEqual([undefined, 'UNKNOWN', undefined]);
  });

  test('names a button for which the service has no text', async () => {
    const info = { rank: 'primary', action: { type: 'interest-on-cash-payment', payload: { id: '1' } } };
    const { sections } = HistoryDetailsResponseSchema.parse({
      heading: { key: 'a' },
      sections: [{ rows: null, footer: { type: 'button', info } }],
    });
    renderInApp(<HistoryDetailsSections sections={sections} sourceUI="test" />);
    expect(await screen.findByText('More details')).toBeTruthy();
  });

  test.each([
    [{ key: 'history.record.share-swap' }, 'Share swap'],
    [{ key: 'history.value.new', context: { value: { amount: 5, currency: 'GBP' } } }, '£5.00'],
  ])('of a newer service, with %j, leaves no hole', (text, shown) => {
    expect(getHistoryText({ context: undefined, meta: undefined, ...text }, translate)).toBe(shown);
  });

  test.each([
    ['2025-01-01T00:00:00', '2025-12-31'],
    ['2025-01-01T00:00:00+09:00', '2025-12-31T23:59:59.999-05:00'],
  ])('gives the period from %s to %s by its days, wherever the device is', (startDate, endDate) => {
    const [period] = HistoryPredefinedPeriodsSchema.parse([{ label: '2025', startDate, endDate }]);
    expect(period?.startDate).toMatch(/^2025-01-01T00:00:00[+-]\d\d:\d\d$/);
    expect(period?.endDate).toMatch(/^2025-12-31T23:59:59[+-]\d\d:\d\d$/);
  });
});

test('days that brought only interest become one row; the last day waits for what may follow', () => {
  const make = (date: string, type: string, amount: number, { status = 'COMPLETED', currency = 'GBP' } = {}) =>
    ({
      date: `${date}T12:00:00Z`,
      detailsPath: `${type}/${date}`,
      heading: { key: type },
      amount: { amount, currency },
      status,
    }) as never;
  const records = [
    make('2026-05-10', 'interest', 0.4, { status: 'PENDING' }),
    make('2026-05-09', 'interest', 0.1),
    make('2026-05-08', 'interest', 0.2),
    make('2026-05-07', 'orders', -5),
    make('2026-05-07', 'interest', 0.1),
    make('2026-05-06', 'interest', 0.004),
    make('2026-05-05', 'interest', 0.004),
    make('2026-04-28', 'interest', 0.2),
    make('2026-04-28', 'interest', 2, { currency: 'EUR' }),
    make('2026-04-27', 'interest', 0.3),
    make('2026-04-27', 'interest', 3, { currency: 'EUR' }),
  ];
  const show = (isComplete: boolean) => joinInterest(records, isComplete).map(({ amount }) => amount?.amount);
  expect([show(true), show(false)]).toEqual([
    [0.4, 0.3, -5, 0.1, 0.008, 0.5, 5],
    [0.4, 0.3, -5, 0.1, 0.008, 0.2, 2, 0.3, 3],
  ]);
});

test('filters that were emptied don’t travel', () => {
  const store = createCryptoHistoryFiltersStore({ typesFilter: ['BUY', 'SELL'], coinsFilter: [] });
  const period = { label: '2025', startDate: 'a', endDate: 'b' };
  store.getState().setDatesFilter(period);
  expect([countActiveFilters(store.getState()), toSearchBody(store.getState())]).toEqual([
    3,
    { types: ['BUY', 'SELL'], statuses: undefined, tickers: undefined, periodStart: 'a', periodEnd: 'b' },
  ]);
  store.getState().resetAllFilters();
  expect(countActiveFilters(store.getState())).toBe(0);
});

test.each([
  ['2026-04-05', '2024-04-06', '2025-04-05', '2025-04-06'],
  ['2026-04-06', '2025-04-06', '2026-04-05', '2026-04-06'],
] as const)('on %s the last tax year went from %s to %s', (today, from, to, next) => {
  const [last, current] = getExportPeriods('2020-01-01', 'GB', today);
  expect([last?.from, last?.to, current?.from, current?.to]).toEqual([from, to, next, today]);
  // Elsewhere it is the calendar's.
  expect(getExportPeriods('2020-01-01', 'DE', today)[0]).toMatchObject({ from: '2025-01-01', to: '2025-12-31' });
});

test('documents whose names differ in a value alone are several', () => {
  const read = (params?: object) =>
    DocumentCentralDocumentSchema.parse({ contentType: 'URL', content: '/a.pdf', name: { key: 'documents.statement', params } }).id;
  expect(new Set([read({ year: '2024' }), read({ year: '2025' }), read({ year: '2025' }), read()]).size).toBe(3);
});

test('a period covers its days by the clock that they had', () => {
  const isSummer = (date: Date) => date.getUTCMonth() >= 3 && date.getUTCMonth() < 9;
  const offset = jest.spyOn(Date.prototype, 'getTimezoneOffset').mockImplementation(function (this: Date) {
    return isSummer(this) ? -60 : 0;
  });
  const bounds = [formatHistoryPeriodDate('2025-04-06', 'start'), formatHistoryPeriodDate('2026-01-31', 'end')];
  offset.mockRestore();
  expect(bounds).toEqual(['2025-04-06T00:00:00+01:00', '2026-01-31T23:59:59+00:00']);
});

test('a file that is ready takes the place of the one in the making, and stands there once', () => {
  const report = { reportId: 2, timeFrom: '', timeTo: '', format: 'CSV', dataIncluded: {}, status: 'Finished', downloadLink: 'x' } as const;
  const state = { finishedReports: [report, { ...report, reportId: 1 }], processingReportId: 2 as number | undefined };
  addFinished(state, report);
  expect([state.processingReportId, state.finishedReports.map(({ reportId }) => reportId)]).toEqual([undefined, [2, 1]]);
});

describe('Ada', () => {
  beforeAll(() => session.logIn('ada@example.com'));

  test('finds her dividends by month, under what they come to', async () => {
    renderInApp(<EquityHistoryScreenContent />);
    fireEvent.click(await screen.findByText('Dividends'));
    expect(await screen.findByText(/^Dividends since /)).toBeTruthy();
    const total = Number(screen.getByTestId('history-summary-amount').textContent?.replace(/[^\d.]/g, ''));
    expect(total).toBeGreaterThan(10);
    expect((await screen.findAllByText(/ · Dividend on [\d.]+$/)).length).toBeGreaterThan(3);
  });

  test('sees on an open page that a withdrawal has been paid out, also while nobody could tell', async () => {
    const path = '/rest/history/v2/all';
    const show = (status: string) => {
      const record = { date: '2026-01-05T10:00:00Z', detailsPath: 'transactions/1', status: 'COMPLETED', effect: 'MOVED' };
      const texts = { heading: { key: 'history.record.withdrawal' }, description: { key: `withdrawal.request-status.${status}` } };
      const avatar = { type: 'asset', name: 'money_yellow' };
      return session.service.control('answer', { path, status: 200, body: { data: [{ ...record, ...texts, avatar }], hasNext: false } });
    };
    useGetEquityHistoryForAccountAndType.reset();
    await show('IN_EXECUTION');
    const list = renderInApp(<EquityHistoryScreenContent />);
    await screen.findByText(/On its way/);
    const [record] = useGetEquityHistoryForAccountAndType.getEntities({ path: { type: 'all' }, query: {} })!;
    const details = { recordType: 'transactions', recordId: '1', record } as Parameters<typeof EquityHistoryRecordDetailsScreenContent>[0];
    const { container } = renderInApp(<EquityHistoryRecordDetailsScreenContent {...details} />);
    await waitFor(() => expect(container.textContent).toContain('On its way'));
    await show('EXECUTED');
    const payload = { type: 'WithdrawRequestStatusChanged', requestId: '1', status: 'EXECUTED' };
    await session.service.control('event', { customerId: 1, event: 'account-events', payload });
    await waitFor(() => expect(container.textContent).toContain('Paid out'));
    await waitFor(() => expect(list.container.textContent).toContain('Paid out'));

    await show('CANCELLED');
    for (const status of ['connected', 'connecting', 'connected'] as const) socketLayerEvents.emit('statusChanged', status);
    socketLayerEvents.emit('settled');
    await waitFor(() => expect(screen.queryByText(/Paid out/)).toBeNull());
    await session.service.control('answer', { path });
    useGetEquityHistoryForAccountAndType.reset();
  });

  test.each(['Orders', 'Dividends', 'Transactions', 'Interest'])('finds her %s where their placeholder stood', async (type) => {
    renderInApp(<EquityHistoryScreenContent />);
    await screen.findByText('Orders');
    useGetEquityHistoryForAccountAndType.reset();
    fireEvent.click(screen.getByText(type));
    const awaited = await screen.findAllByTestId('history-summary-placeholder');
    const came = await screen.findAllByTestId('history-summary-amount');
    expect(awaited.length).toBe(came.length);
  });

  test('can export on the evening on which her account is opened, when it is tomorrow for the service', async () => {
    const now = jest.spyOn(ServerTime, 'now').mockReturnValue(Date.parse('2010-01-01T12:00:00Z'));
    renderInApp(<EquityHistoryExportScreenContent />);
    expect(await screen.findByTestId('history-export-request-button')).toBeTruthy();
    now.mockRestore();
  });

  test('exports a year: the file is made, and then offered', async () => {
    renderInApp(<EquityHistoryExportScreenContent />);
    fireEvent.click(await screen.findByTestId('history-export-request-button'));
    expect(await screen.findByText('Your file is being made')).toBeTruthy();
    await waitFor(() => expect(useGetEquityHistoryExportedReports.getData({})?.processingReportId).toBeUndefined());
    await delay(450);
    fireEvent.click(screen.getByText('Your files'));
    expect(await screen.findByText(/^6 Apr \d{4} to 5 Apr \d{4}$/)).toBeTruthy();
    const [report] = useGetEquityHistoryExportedReports.getData({})!.finishedReports;
    expect(report?.downloadLink).toMatch(/history-\d{4}-04-06-to-\d{4}-04-05\.csv$/);
  });

  test('hears of no failure where only the answer was lost: the file is being made, and then gone when cancelled', async () => {
    const path = '/rest/v1/report-exports';
    renderInApp(<EquityHistoryExportScreenContent />);
    const ask = await screen.findByTestId('history-export-request-button');
    await waitFor(() => expect(useGetEquityHistoryExportedReports.getData({})).toBeTruthy());
    await session.service.control('lose-answer', { path, status: 500 });
    fireEvent.click(ask);
    fireEvent.click(await screen.findByTestId('history-export-cancel-button'));
    await waitFor(() => expect(screen.queryByTestId('history-export-cancel-button')).toBeNull());
    await session.service.control('lose-answer', { path });
    expect(screen.queryByText(/didn’t answer|gone through/)).toBeNull();
  });

  test('finds a file that was made while the connection was lost', async () => {
    renderInApp(<EquityHistoryExportScreenContent />);
    fireEvent.click(await screen.findByTestId('history-export-request-button'));
    await screen.findByText('Your file is being made');
    const reconnect = suspendWebSocket('test');
    await waitFor(async () => {
      const reports = await useGetEquityHistoryExportedReports.endpoint.execute({});
      expect(reports.ok && reports.data.processingReportId).toBeUndefined();
    });
    reconnect();
    await waitFor(() => expect(screen.queryByText('Your file is being made')).toBeNull());
  });

  test('reads that her file is being made also where those made before can’t be had', async () => {
    const error = { type: 'unknown' as const, statusCode: 500, info: {}, endpointId: '', handle() {} };
    const read = jest.spyOn(useGetEquityHistoryExportedReports.endpoint, 'executeParsed').mockResolvedValue({ ok: false, error });
    useGetEquityHistoryExportedReports.reset();
    renderInApp(<EquityHistoryExportScreenContent />);
    fireEvent.click(await screen.findByTestId('history-export-request-button'));
    expect(await screen.findByText('Your file is being made')).toBeTruthy();
    read.mockRestore();
  });

  test('sees what has changed a pie', async () => {
    renderInApp(<PieHistoryScreenContent {...({ pieId: 1011 } as Parameters<typeof PieHistoryScreenContent>[0])} />);
    expect((await screen.findAllByText('Auto-invest')).length).toBeGreaterThan(1);
    expect(screen.getAllByText('Bought').length).toBeGreaterThan(1);
  });

  test('finds there what she has made of its targets, and which of that was an update of its original', async () => {
    const body = { name: 'Copy', institutionalPieId: 12, institutionalPieVersion: 1, currencyCode: 'GBP' };
    const copy = await useCopyInstitutionalPie.execute({ body: { ...body, instrumentShares: { WRLD_EQ: 0.5, GILT_EQ: 0.5 } } });
    const pieId = copy.ok ? copy.data.id : 0;
    const edit = (instrumentShares: Record<string, number>) => useUpdatePieSlices.execute({ path: { pieId }, body: { instrumentShares } });
    await edit({ WRLD_EQ: 0.4, GILT_EQ: 0.6 });
    await edit({ WRLD_EQ: 0.4, MAMSH_EQ: 0.25, GILT_EQ: 0.2, MEMSH_EQ: 0.15 });
    const { container } = renderInApp(<PieHistoryScreenContent {...({ pieId } as Parameters<typeof PieHistoryScreenContent>[0])} />);
    await screen.findByText('Holdings edited');
    expect(container.textContent).toMatch(/Update accepted3 holdings.*Holdings edited2 holdings/);
    const details = { pieId, event: { id: -1, type: 'EDIT_HOLDINGS' } } as Parameters<typeof PieHistoryDetailsScreenContent>[0];
    renderInApp(<PieHistoryDetailsScreenContent {...details} />);
    expect(await screen.findByText('60%')).toBeTruthy();
    expect(screen.getAllByText('50% before')).toHaveLength(2);
  });

  test('finds the month before this one under “Last month”, though she chose it long ago', async () => {
    const label = 'history.period.last-month';
    PieHistoryFiltersActions.setDatesFilter({ label, startDate: '2020-01-01T00:00:00+00:00', endDate: '2020-01-31T23:59:59+00:00' });
    renderInApp(<PieHistoryScreenContent {...({ pieId: 1011 } as Parameters<typeof PieHistoryScreenContent>[0])} />);
    expect((await screen.findAllByText('Bought')).length).toBeGreaterThan(0);
    PieHistoryFiltersActions.resetAllFilters();
  });
});
