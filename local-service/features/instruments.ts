import { createHash } from 'node:crypto';
import type { TradingType } from '@/core/schemas/accountKinds';
import { quotesExtendedWsClient, quotesRegularWsClient } from '@/core/socket/quotes';
import { Time } from '@/core/util/time';
import {
  useGetCfdInstrumentAdditionalInfo,
  useGetInstrumentDocuments,
  useGetInstrumentOtherListings,
} from '@/features/instrument-page/instrumentDetails';
import { useGetInstrumentShareableUrl } from '@/features/instrument-page/shareInstrument';
import { type TradingNotice, tradingNoticesWsClient } from '@/features/instrument-page/tradingNotices';
import { getCandles } from '@/features/instruments/candleEndpoints';
import { ChartPeriodSchema } from '@/features/instruments/candles';
import { deviationsWsClient, useGetDeviationEndpoint, useGetPreviewChartEndpoint } from '@/features/instruments/deviations';
import { type CashtagConfig, getCashtagsConfigEndpoint } from '@/features/instruments/fetchCashtags';
import { getExchangesEndpoint } from '@/features/instruments/getExchanges';
import type { Instrument } from '@/features/instruments/instrument';
import {
  getInstrumentUpdates,
  useGetInstrumentTradingStatuses,
  useGetInstrumentTwinInstruments,
  useGetCfdInstrumentsByTickersDeprecated,
  useGetInstrumentsByTickers,
  useGetSummarySupportedInstruments,
} from '@/features/instruments/instrumentEndpoints';
import { useGetInstrumentIssueResolveAction } from '@/features/instruments/instrumentIssues';
import {
  useGetInstrumentSummary,
  useGetSummaryDisclaimerConsent,
  useSetSummaryDisclaimerConsent,
} from '@/features/instruments/instrumentSummary';
import { useGetWorkingScheduleOpenCloseInfo } from '@/features/instruments/tradingHours';
import { workingSchedulesWsClient } from '@/features/instruments/workingSchedules';
import { getMarginRate } from '../cfdTerms';
import { toGerman } from '../germanAnswers';
import { type Listing, getListing, listings } from '../listings';
import type { Price } from '../market';
import type { Service } from '../service';
import type { Connection } from '../socket';
import { exchangesResponse, getMidnight } from '../stockExchanges';
import { answerVoiceOvers, voiceoverUrl } from './voiceOvers';

const PAGE_SIZE = 250;

const sessionLetters = { OPEN: 'R', PRE_MARKET: 'P', AFTER_HOURS: 'A', OVERNIGHT: 'O' } as const;

export function answerInstruments(service: Service): void {
  const toRecord = ({ price: _price, volatility: _volatility, suspension: _suspension, ...record }: Listing): Instrument => record;
  const findRecords = (tickers: string[]) =>
    tickers
      .map(getListing)
      .filter((listing) => listing !== undefined)
      .map(toRecord);
  service.answerAnyone(useGetInstrumentsByTickers, ({ body }) => findRecords(body));
  service.answerAnyone(useGetCfdInstrumentsByTickersDeprecated, ({ body }) =>
    findRecords(body).map(({ ticker, ...record }) => ({ ...record, code: ticker })),
  );

  // Who has records of another edition gets them all anew. What was listed this hour doesn't make one.
  const edition =
    createHash('sha256')
      .update(JSON.stringify(listings, (key, value) => (key === 'ipoTime' ? undefined : value)))
      .digest()
      .readUInt32BE() * 1_000_000;
  service.answerAnyone(getInstrumentUpdates, ({ path }) => {
    const known = Number(path.version) - edition;
    const from = known >= 0 && known <= listings.length ? known : 0;
    const instruments = listings.slice(from, from + PAGE_SIZE).map(toRecord);
    return { version: edition + from + instruments.length, instruments, hasMore: from + PAGE_SIZE < listings.length };
  });

  service.answer(useGetInstrumentTradingStatuses, ({ query }) => {
    const suspension = getListing(query.get('ticker') ?? '')?.suspension;
    return { suspended: suspension === 'suspended', closeOnly: suspension === 'closeOnly' };
  });
  service.answer(useGetInstrumentTwinInstruments, ({ query, customer }) => {
    const name = getListing(query.get('ticker') ?? '')?.fullName;
    const twins = new Map<TradingType, string>();
    for (const listing of listings) {
      if (listing.fullName !== name || listing.dealerExclusions?.includes(customer.dealer)) continue;
      for (const type of getTradingTypes(listing)) if (!twins.has(type)) twins.set(type, listing.ticker);
    }
    return { twinInstruments: [...twins].map(([tradingType, ticker]) => ({ ticker, tradingType })) };
  });
  service.answer(useGetInstrumentOtherListings, ({ query }) => {
    const own = getListing(query.get('ticker') ?? '');
    return own ? listings.filter((each) => isOtherListing(each, own)).map(({ ticker }) => ticker) : [];
  });
  service.answer(useGetInstrumentDocuments, ({ query }) => ({
    documents: ['keyInformation', 'annualReport'].map((name) => ({
      localizationKey: `Documents.${name}`,
      url: `https://www.zelvio.example/documents/${query.get('ticker')}/${name}.pdf`,
    })),
  }));
  // As `answerLinks` reads it.
  service.answerAnyone(
    useGetInstrumentShareableUrl,
    ({ path }) => `https://www.zelvio.example/instruments/${path.tradingType}/${path.ticker}`,
  );
  service.answer(useGetInstrumentIssueResolveAction, ({ path, query }) => {
    if (path.issueName !== 'VIEW_ONLY') return null;
    const pie = service.pies.find(({ id }) => id === Number(query.get('pieId')));
    // What has left the pie's targets is still held there.
    return { name: pie && !pie.targets[query.get('ticker') ?? ''] ? 'EXPORT' : 'EDIT' };
  });
  service.socket.onJoin(tradingNoticesWsClient, (connection, tickers) => {
    const write = service.isGerman(connection.session.customer) ? toGerman : <Notices>(notices: Notices) => notices;
    for (const ticker of tickers) connection.emit(tradingNoticesWsClient, 'tn-sync', { ticker, notices: write(getNotices(ticker)) });
  });
  service.answer(useGetCfdInstrumentAdditionalInfo, ({ account, query }) => ({
    margin: 100 * getMarginRate(account, query.get('ticker') ?? ''),
    shortInterest: -3.65,
    longInterest: -7.3,
    shortInterestDailyRate: -0.01,
    longInterestDailyRate: -0.02,
    interestChargeTime: '22:00',
  }));
  service.answerAnyone(getCashtagsConfigEndpoint, ({ path }) => (path.timestamp === '0' ? cashtags : []));
  service.answerAnyone(useGetSummarySupportedInstruments, () => listings.slice(0, 40).map(({ ticker }) => ticker));
  const readers = new Set<number>();
  service.answer(useGetSummaryDisclaimerConsent, ({ customer }) => readers.has(customer.id));
  service.answer(useSetSummaryDisclaimerConsent, ({ customer }) => void readers.add(customer.id));
  service.answerInWords(useGetInstrumentSummary, ({ query }) => {
    const listing = getListing(query.get('ticker') ?? '');
    if (!listing) return '';
    const { fullName, type } = listing;
    const preview =
      type === 'STOCK'
        ? `${fullName} sold more this year than last, and kept its costs in check.`
        : `${fullName} rose in most months of this year, with a quiet summer.`;
    const outlook = ['New orders came in faster than in spring.', 'Energy costs remain the largest risk.'];
    return {
      voiceoverUrl,
      preview,
      sections: [
        { headline: 'This year', items: [{ type: 'paragraph' as const, text: preview }] },
        { headline: 'What to watch', items: outlook.map((text) => ({ type: 'bullet' as const, text })) },
      ],
      timeUpdated: service.now(),
    };
  });
  answerVoiceOvers(service);
  answerPrices(service);
  answerTimetables(service);
}

const isOtherListing = (one: Listing, other: Listing) =>
  one.fullName === other.fullName && one.category === other.category && one.exchangeId !== other.exchangeId;

function getNotices(ticker: string): TradingNotice[] {
  const listing = getListing(ticker);
  if (listing?.category !== 'CFD') return [];
  return [
    {
      id: 1,
      ticker,
      content: 'Orders for {instrument} that wait for their price stay in place while its market is closed.',
      params: { instrument: listing.fullName },
      link: 'https://help.zelvio.example/market-holidays',
    },
    { id: 2, ticker, content: 'Prices may move faster than usual when a market opens.' },
  ];
}

const getTradingTypes = ({ category, isaIneligible, sippIneligible }: Listing): TradingType[] =>
  category === 'EQUITY' ? ['EQUITY', ...(isaIneligible ? [] : ['ISA' as const]), ...(sippIneligible ? [] : ['SIPP' as const])] : [category];

/** Every company with a page of its own has a name for posts. */
const cashtags = [...new Set(listings.slice(0, 40).map(({ fullName }) => fullName))].map((name, id): CashtagConfig => {
  const own = listings.filter(({ fullName }) => fullName === name);
  const getPrimary = (category: Listing['category']) => own.find((listing) => listing.category === category)?.ticker;
  return {
    id,
    cashtag: own[0]!.shortName,
    primaryEquityTicker: getPrimary('EQUITY'),
    primaryCfdTicker: getPrimary('CFD'),
    primaryCryptoTicker: getPrimary('CRYPTO'),
    associatedTickers: own.map(({ ticker }) => ticker),
  };
});

function tellReferences({ market }: Service, connection: Connection<unknown>, tickers: readonly string[]): void {
  for (const ticker of tickers) {
    const reference = market.getReferencePrice(ticker);
    if (reference) connection.emit(deviationsWsClient, 'dvn', `${ticker}|${reference.price}|${reference.at}`);
  }
}

function answerPrices(service: Service): void {
  const { market, socket } = service;
  const toQuote = ({ ticker, bid, ask, at, session }: Price) => `Q${sessionLetters[session]}|${ticker}|${bid}|${ask}|${at}`;
  market.onPrice((price) => {
    if (price.session === 'OPEN') socket.emitToRoom(quotesRegularWsClient, price.ticker, 'qs', toQuote(price));
    socket.emitToRoom(quotesExtendedWsClient, price.ticker, 'eqs', toQuote(price));
  });
  for (const room of [quotesRegularWsClient, quotesExtendedWsClient]) {
    socket.onJoin(room, (connection, tickers) => {
      for (const ticker of tickers) {
        const price = market.getPrice(ticker, { isExtended: room === quotesExtendedWsClient });
        if (price) connection.emit(room, room.prefix, toQuote(price));
      }
    });
  }

  socket.onJoin(deviationsWsClient, (connection, tickers) => tellReferences(service, connection, tickers));

  const getReference = ({ path, query }: { path: { session: string }; query: URLSearchParams }) =>
    market.getReferencePrice(query.get('ticker') ?? '', { isExtended: path.session === 'extended' });
  service.answer(useGetDeviationEndpoint, (request) => {
    const reference = getReference(request);
    return reference ? { close: reference.price } : '';
  });
  service.answer(useGetPreviewChartEndpoint, (request) => {
    const reference = getReference(request);
    if (!reference) return [null];
    const from = reference.at / Time.SECOND;
    const isExtended = request.path.session === 'extended';
    const candles = market.getCandles(request.query.get('ticker') ?? '', { period: 'FIVE_MINUTES', from, isExtended });
    return [[from, reference.price], ...candles.map(({ timestamp, close, session }) => [timestamp, close, session])];
  });
  service.answer(getCandles, ({ path, query }) => {
    const getNumber = (name: string) => (query.has(name) ? Number(query.get(name)) : undefined);
    const candles = market.getCandles(query.get('ticker') ?? '', {
      period: ChartPeriodSchema.parse(query.get('period')),
      side: query.get('priceType') === 'ask' ? 'ask' : 'bid',
      from: getNumber('from'),
      to: getNumber('to'),
      size: getNumber('size'),
      isExtended: query.get('extHours') === 'true',
    });
    return candles.map(({ timestamp, open, high, low, close, volume, session }) =>
      path.candleType === 'closes' ? [timestamp, close, session] : [timestamp, open, high, low, close, volume, session],
    );
  });
}

const DAYS_AHEAD = 7;

function answerTimetables(service: Service): void {
  const { market, socket, now } = service;
  const { schedules } = market;
  service.answerAnyone(getExchangesEndpoint, () => exchangesResponse);
  service.answerAnyone(useGetWorkingScheduleOpenCloseInfo, ({ path, query }) => {
    const timeZone = query.get('zoneId') ?? 'UTC';
    const from = getMidnight(timeZone, now());
    // By way of the last day's noon: the clocks may change until then.
    const to = getMidnight(timeZone, from + (DAYS_AHEAD + 0.5) * Time.DAY);
    const toText = (time: number) => new Date(time).toISOString();
    const sessions = schedules.getSessions(Number(path.workingScheduleId), from, to);
    return {
      from: toText(from),
      to: toText(to),
      sessions: sessions.map(({ start, end, type }) => ({ start: toText(start), end: toText(end), type })),
    };
  });

  const ids = exchangesResponse.items.flatMap(({ workingSchedules }) => workingSchedules.map(({ id }) => id));
  const getStatuses = () => ids.map((id) => schedules.getStatus(id, now()));
  socket.onConnect((connection) => connection.emit(workingSchedulesWsClient, 'working-schedule-sync', getStatuses()));
  // Where trading never ends, a session follows on another, and the day's change is measured anew.
  const getState = () => getStatuses().map((schedule) => ({ schedule, since: schedules.getPhase(schedule.id, now()).start }));
  let told = getState();
  const tellChanges = () => {
    const next = getState();
    for (const [index, { schedule, since }] of next.entries()) {
      const previousStatus = told[index]!.schedule.status;
      if (since === told[index]!.since) continue;
      for (const connection of socket.connections) {
        connection.emit(workingSchedulesWsClient, 'working-schedule', { ...schedule, previousStatus });
        tellReferences(service, connection, [...(connection.getJoined(deviationsWsClient) ?? [])]);
      }
    }
    told = next;
  };
  setInterval(tellChanges, Time.SECOND).unref?.();
}
