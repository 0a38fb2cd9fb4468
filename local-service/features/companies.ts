/*
 * Answers the questions about companies and funds with figures that are mostly drawn from a random
 * generator seeded by name, ticker or period, so nothing needs to be stored and repeated requests
 * agree. Prices, candles and sessions come from the service's market instead. Key figures, history
 * and statements share `getMargins`, and statements start from the revenue in `createFigures`,
 * which keeps the answers consistent with each other. Within a seeded generator the order of draws
 * matters: a new draw in the middle changes each figure drawn after it.
 */
import { round } from '@/core/util/rounding';
import { Time } from '@/core/util/time';
import { SHORTEST_NIGHT, getVisibleRangeForInterval } from '@/features/charts/chartTime';
import {
  type CompanyDetailsRow,
  type CompanyDetailsRowValue,
  type CompanyDetailsSankeyChart,
  useGetCompanyFinancials,
  useGetCompanyFinancialsForPeriod,
  useGetCompanyGeneralInfo,
  useGetCompanyKeyStats,
  useGetCompanyMoreStats,
  useGetCompanyMoreStatsForPeriod,
  useGetCompanySankeyChartForPeriod,
  useGetCompanyStatsSummary,
} from '@/features/instrument-page/companyDetails';
import { _useGetInstrumentHighLow } from '@/features/instrument-page/highLow';
import { useGetSellersPercent } from '@/features/instrument-page/sellersPercent';
import {
  type EtfFundamentals,
  useGetEtfFundamentalsAllHoldingsEndpoint,
  useGetEtfFundamentalsEndpoint,
} from '@/features/instruments/etfFundamentals';
import { useGetInstrumentVolatility } from '@/features/instruments/instrumentVolatility';
import { type Listing, getListing, smallCompanies } from '../listings';
import { createRandom } from '../random';
import type { Service } from '../service';

/** Figures of companies and funds, the same each time for the same ticker. */
export function answerCompanies(service: Service): void {
  const find = (query: URLSearchParams) => getListing(query.get('ticker') ?? '');

  service.answer(useGetInstrumentVolatility, ({ query }) => {
    const volatility = find(query)?.volatility;
    if (volatility === undefined) return 'NO_DATA';
    // The bounds belong to the higher class: 0.01 is already MEDIUM and 0.03 already HIGH.
    return volatility < 0.01 ? 'LOW' : volatility < 0.03 ? 'MEDIUM' : 'HIGH';
  });

  // Each ticker has its own generator, so its percentage doesn't depend on which others are asked
  // for along with it. A draw of 0.5 gives 20 + 30 = 50.
  service.answer(useGetSellersPercent, ({ body }) =>
    Object.fromEntries(body.map((ticker) => [ticker, 20 + Math.round(createRandomFor(ticker)() * 60)])),
  );

  service.answer(_useGetInstrumentHighLow, ({ query }) => {
    const listing = find(query);
    if (!listing) return {};
    const isExtended = query.get('extHours') === 'true';
    // Without a market price the listing's own price stands in, and the session counts as open.
    const { bid: now, session } = service.market.getPrice(listing.ticker, { isExtended }) ?? { bid: listing.price, session: 'OPEN' };
    // Takes `from` in seconds. The current price joins the candles' highs and lows, so the range
    // includes it and the list is never empty; without that, no candles would give a high of
    // -Infinity.
    const measure = (from: number, period: 'TEN_MINUTES' | 'ONE_DAY') => {
      const candles = service.market.getCandles(listing.ticker, { period, from, isExtended });
      const prices = candles.flatMap(({ high = now, low = now }) => [high, low]).concat(now);
      return { open: candles[0]?.open ?? now, high: Math.max(...prices), low: Math.min(...prices) };
    };
    // Of the session from which the day's change is told, also while its market is closed.
    const isBeforeOpening = session === 'OVERNIGHT' || session === 'PRE_MARKET';
    const close = service.market.getReferencePrice(listing.ticker, { isExtended: isBeforeOpening });
    const rest = close && service.market.schedules.getPhase(listing.exchangeId, close.at, false);
    // `SHORTEST_NIGHT` is in seconds, while phases use the clock of `service.now()`, hence the
    // factor. Without a close there is no phase, and so no night.
    const hasNight = rest?.type === 'CLOSED' && rest.end - rest.start >= SHORTEST_NIGHT * Time.SECOND;
    // What hardly rests has no sessions to tell apart: then its chart shows 24 hours.
    const latest = service.market.getCandles(listing.ticker, { period: 'TEN_MINUTES', size: 1, isExtended });
    const shown = hasNight ? undefined : getVisibleRangeForInterval('day', latest, undefined);
    // All three fallbacks end up in seconds: the start of the visible range if there is no night,
    // otherwise the last close, otherwise the present moment.
    const from = shown?.from ?? (close?.at ?? service.now()) / Time.SECOND;
    // What `getRange` returns is spread last and so replaces the candles' figures of the same
    // name. It takes its start on the service's clock, so the seconds are converted back.
    const day = { ...measure(from, 'TEN_MINUTES'), ...service.market.getRange(listing.ticker, { from: from * Time.SECOND, isExtended }) };
    const year = measure((service.now() - 365 * Time.DAY) / Time.SECOND, 'ONE_DAY');
    return {
      '1d': day,
      // A candle of a day is drawn from fewer prices than that day's own.
      '52w': { ...year, high: Math.max(year.high, day.high), low: Math.min(year.low, day.low) },
      fetchedAt: service.now(),
    };
  });

  service.answer(useGetCompanyKeyStats, ({ query }) => (isShare(find(query)) ? createFigures(find(query)!).keyStats : []));
  service.answer(useGetCompanyMoreStats, ({ query }) => (isShare(find(query)) ? createFigures(find(query)!).sections : []));
  service.answer(useGetCompanyFinancials, ({ query }) => (isShare(find(query)) ? createStatements(find(query)!) : []));
  service.answer(useGetCompanyFinancialsForPeriod, ({ path, query }) => {
    const listing = find(query);
    // An unknown statement type, or a period that doesn't belong to the interval, yields undefined
    // here and becomes an empty list.
    const lines = isShare(listing) && createStatement(listing!, path.type, path.interval, query.get('period') ?? '');
    return lines ? lines.rows : [];
  });
  service.answer(useGetCompanySankeyChartForPeriod, ({ path, query }) => {
    const listing = find(query);
    return (isShare(listing) && createFlow(listing!, path.type, path.interval, query.get('period') ?? '')) || {};
  });
  service.answer(useGetCompanyStatsSummary, ({ path, query }) => {
    const listing = find(query);
    const section = isShare(listing) && createFigures(listing!).sections.find(({ id }) => id === path.type);
    if (!section) return [];
    // Only what is measured alike stands in one chart.
    const ratios = section.rows.filter(({ value }) => value?.type === section.rows.at(-1)!.value?.type);
    const labels = ratios.map(({ title }) => title);
    const format = ratios[0]!.value!.type === 'percent' ? 'percent' : 'number';
    const dataValueFormat = { type: format, precision: 2 } as const;
    // Bars come out in the order of `labels`, since both follow the section's rows. An empty
    // period makes `getHistory` return today's figures, which is how the trailing year is read
    // below.
    const read = (period: string) =>
      getHistory(listing!, section.rows, period).flatMap(({ title, value }) => (labels.includes(title) ? [Number(value?.value)] : []));
    return [
      {
        id: 'annual',
        title: 'company.yearly',
        periods: getPeriods('annual'),
        barChart: { labels, dataValueFormat, data: getPeriods('annual').map((label) => ({ label, bars: read(label) })) },
      },
      { id: 'ttm', title: 'company.trailing-year', barChart: { labels, dataValueFormat, data: [{ label: '', bars: read('') }] } },
    ];
  });
  service.answer(useGetCompanyMoreStatsForPeriod, ({ path, query }) => {
    const listing = find(query);
    const section = isShare(listing) && createFigures(listing!).sections.find(({ id }) => id === path.type);
    return section ? getHistory(listing!, section.rows, query.get('period') ?? '') : [];
  });
  service.answerInWords(useGetCompanyGeneralInfo, ({ query }) => {
    const listing = find(query);
    if (!listing || (listing.type !== 'STOCK' && listing.type !== 'CRYPTO')) return {};
    const random = createRandomFor(listing.fullName);
    // The year is drawn first and also picks the town further down: a draw of 0.5 gives 1890 + 60
    // = 1950, and 1950 % 4 = 2 selects Cork.
    const founded = 1890 + Math.round(random() * 120);
    return listing.type === 'CRYPTO'
      ? { description: `${listing.fullName} is a coin that nobody issues and that anybody can send. Its price follows demand alone.` }
      : {
          description:
            `${listing.fullName} has been in business since ${founded}. It serves customers in Britain and Ireland, and earns ` +
            'two thirds of its revenue there. The rest comes from licences and from its stores in Northern Europe. The founding ' +
            'family holds a third of the shares.',
          rows: [
            row('head-office', { type: 'text', value: ['Leeds', 'Bristol', 'Cork', 'Aberdeen'][founded % 4]! }),
            row('employees', { type: 'number', precision: 0, value: 400 + Math.round(random() * 20_000) }),
            row('founded', { type: 'text', value: String(founded) }),
          ],
        };
  });

  /** In percent, as its chart shows it. */
  const getYearlyReturn = (ticker: string, years: number) => {
    const [before, today] = [
      service.market.getPrice(ticker, { time: service.now() - years * 365 * Time.DAY }),
      service.market.getPrice(ticker),
    ];
    // The yearly rate that compounds to the whole change: from 100 to 133.1 in three years is
    // 1.331 ** (1 / 3) - 1, so 10 percent a year. If either price is missing the answer is null.
    return before && today ? round(((today.bid / before.bid) ** (1 / years) - 1) * 100, 2) : null;
  };
  service.answerInWords(useGetEtfFundamentalsEndpoint, ({ query }) => {
    const listing = find(query);
    return listing?.type === 'ETF' ? createFund(listing, getYearlyReturn) : ('' as never);
  });
  service.answerInWords(useGetEtfFundamentalsAllHoldingsEndpoint, ({ query }) => (find(query)?.type === 'ETF' ? holdings : []));
}

/**
 * Turns text into a seed letter by letter, starting at 7: "AB" gives 7 * 31 + 65 = 282, then 282 *
 * 31 + 66 = 8808, while "BA" gives 8838. `Math.imul` keeps the product within 32 bits, so long
 * texts don't lose their last digits to rounding. Changing any of this changes all the drawn
 * figures.
 */
const createRandomFor = (text: string) => createRandom([...text].reduce((seed, letter) => Math.imul(seed, 31) + letter.charCodeAt(0), 7));

/**
 * False for undefined too, which is why callers may put `!` after the listing once this has
 * passed.
 */
const isShare = (listing: Listing | undefined) => listing?.type === 'STOCK';

const row = (name: string, value: CompanyDetailsRowValue): CompanyDetailsRow => ({ title: `company.${name}`, value });

/** Shares of a period's revenue: what goes off it, and what is left. */
function getMargins(fullName: string, period = getPeriods('annual').at(-1)!) {
  // The period is part of the seed, so each year or quarter has its own margins. Left out, it is
  // the last full year, which makes today's margins equal to that year's.
  const random = createRandomFor(`${fullName}${period}margins`);
  // With draws of 0.5 these are 0.64, 0.205 and 0.04, leaving a gross margin of 0.36 and a net
  // margin of 0.115. For draws between 0 and 1 the net margin stays between 0.04 and 0.19, so
  // dividing by it in `createFigures` never meets zero.
  const [sales, costs, tax] = [0.6 + random() * 0.08, 0.18 + random() * 0.05, 0.03 + random() * 0.02];
  return { sales, costs, tax, gross: 1 - sales, net: 1 - sales - costs - tax };
}

/**
 * Derives a share's figures from its price and its full name. The name fixes share count, price to
 * earnings and yield; the price only scales the amounts of money.
 */
export function createFigures({ fullName, price, currency }: Listing) {
  const random = createRandomFor(fullName);
  // GBX prices are in pence: 250 becomes 2.50, and the currency shown becomes GBP. The amounts
  // below, the dividend included, are in pounds then.
  const pounds = currency === 'GBX' ? price / 100 : price;
  const code = currency === 'GBX' ? 'GBP' : currency;
  const shares = Math.round((0.2 + random() * 3) * 1e9);
  // Earnings per share, found by dividing the price by a drawn ratio of at least 8. At a price of
  // 2.50 and a ratio of 20 they are 0.125, and price to earnings leads back to 20.
  const earnings = pounds / (8 + random() * 25);
  const money = (value: number, compact = true) => ({ type: 'currency', currency: code, precision: 2, compact, value }) as const;
  const percent = (value: number) => ({ type: 'percent', precision: 2, value }) as const;
  const ratio = (value: number) => ({ type: 'number', precision: 2, value }) as const;
  const marketValue = row('market-value', money(pounds * shares));
  const priceToEarnings = row('price-to-earnings', ratio(pounds / earnings));
  const yearlyYield = random() * 0.05;
  const margins = getMargins(fullName);
  const dividendYield = row('dividend-yield', percent(yearlyYield));
  // Positions matter here: `createStatement` reads revenue as the third of `keyStats`, and the
  // summary chart goes by the last row of a section. Revenue is profit divided by the net margin,
  // so applying that margin to it gives the earnings again.
  return {
    /** Of one share, in a year. */
    dividend: pounds * yearlyYield,
    keyStats: [
      marketValue,
      row('shares-issued', { type: 'number', precision: 0, value: shares }),
      row('revenue', money((earnings * shares) / margins.net)),
      row('earnings-per-share', money(earnings, false)),
      priceToEarnings,
      dividendYield,
    ],
    sections: [
      { id: 'valuation', title: 'company.valuation', hasMore: true, rows: [marketValue, priceToEarnings, dividendYield] },
      {
        id: 'profitability',
        title: 'company.profitability',
        hasMore: true,
        rows: [row('gross-margin', percent(margins.gross)), row('net-margin', percent(margins.net))],
      },
      { id: 'debt', title: 'company.debt', rows: [row('debt-to-equity', ratio(random())), row('cash', money(earnings * shares * 2))] },
    ],
  };
}

/** The latest last. */
function getPeriods(interval: string): string[] {
  const now = new Date();
  // The running year is left out: during 2025 the list goes from 2021 to 2024.
  if (interval === 'annual') return [4, 3, 2, 1].map((years) => String(now.getFullYear() - years));
  return [6, 5, 4, 3, 2, 1].map((ago) => {
    // Counts quarters since year 0, so that going back crosses years without special cases. In May
    // 2025 the running quarter is 8101; one back is 8100, "Q1 2025", and six back is 8095, "Q4
    // 2023".
    const quarter = now.getFullYear() * 4 + Math.floor(now.getMonth() / 3) - ago;
    return `Q${(quarter % 4) + 1} ${Math.floor(quarter / 4)}`;
  });
}

/** The figures of today, and what they were in an earlier year. */
const getHistory = (listing: Listing, rows: CompanyDetailsRow[], period: string): CompanyDetailsRow[] =>
  rows.map((entry) => {
    const { value } = entry;
    // Without a period, or for a value that isn't a number, today's row is returned as it is.
    if (!period || !value || typeof value.value !== 'number') return entry;
    const { gross, net } = getMargins(listing.fullName, period);
    const share = 0.7 + createRandomFor(`${listing.fullName}${entry.title}${period}`)() * 0.4;
    // The two margins come from the same source as the period's statement, so both agree. Other
    // rows are scaled by a share drawn per title and period: a value of 20 with a draw of 0.5
    // becomes 20 * 0.9 = 18.
    const then = { 'company.gross-margin': gross, 'company.net-margin': net }[entry.title] ?? value.value * share;
    return { ...entry, value: { ...value, value: then } as CompanyDetailsRowValue };
  });

const statements = ['income', 'balance-sheet', 'cash-flow'];
/**
 * Each name must also be a line of the same statement in `createStatement`, where the bars'
 * amounts are looked up.
 */
const barsOfStatements: Record<string, string[]> = {
  income: ['revenue', 'net-profit'],
  'balance-sheet': ['assets', 'liabilities', 'equity'],
  'cash-flow': ['operating-cash', 'investing-cash', 'financing-cash'],
};

/** The lines of a statement; those that sum others up are important. */
function createStatement(listing: Listing, type: string, interval: string, period: string) {
  // The place in the list serves twice: -1 rejects a period of another interval, and later places
  // raise the revenue below.
  const place = getPeriods(interval).indexOf(period);
  if (place === -1 || !statements.includes(type)) return undefined;
  const random = createRandomFor(`${listing.fullName}${period}`);
  const { value } = createFigures(listing).keyStats[2]!;
  const dataValueFormat = { type: 'currency', compact: true, currency: (value as { currency: string }).currency, precision: 2 } as const;
  // Later periods sell more, by 5 points of today's revenue per place. With a yearly revenue of
  // 1000 and a draw of 0.5, the last of four years gets 1000 * (0.8 + 0.15 + 0.02) = 970, and the
  // last of six quarters 250 * 1.07 = 267.5.
  const revenue = (Number(value!.value) / (interval === 'annual' ? 1 : 4)) * (0.8 + place * 0.05 + random() * 0.04);
  const margins = getMargins(listing.fullName, period);
  const [sales, costs, tax] = [margins.sales * revenue, margins.costs * revenue, margins.tax * revenue];
  const profit = revenue - sales - costs - tax;
  // Both are money going out, hence negative. On a profit of 100 with a draw of 0.5 they are -60
  // and -45, so with 120 from operations the cash grows by 15.
  const [invested, paid] = [-profit * 0.6, -profit * (0.2 + random() * 0.5)];
  // Costs carry a minus sign, which `createFlow` uses to tell them from what is left. The sums
  // must keep matching their parts: a revenue of 1000 less 640 for sales is 360 gross, less 205 is
  // 155 operating, less 40 is 115 net. Assets are likewise 1.6 = 0.9 + 0.7 times revenue.
  const amounts: Record<string, [name: string, value: number, isSum?: boolean][]> = {
    income: [
      ['revenue', revenue, true],
      ['cost-of-sales', -sales],
      ['gross-profit', revenue - sales, true],
      ['running-costs', -costs],
      ['operating-profit', profit + tax, true],
      ['interest-and-tax', -tax],
      ['net-profit', profit, true],
    ],
    'balance-sheet': [
      ['assets', revenue * 1.6, true],
      ['liabilities', revenue * 0.9],
      ['equity', revenue * 0.7],
    ],
    'cash-flow': [
      ['operating-cash', profit * 1.2],
      ['investing-cash', invested],
      ['financing-cash', paid],
      ['cash-change', profit * 1.2 + invested + paid, true],
    ],
  };
  const lines = amounts[type]!;
  // `Object.fromEntries` reads only name and value of each line; the third entry, the mark for
  // sums, goes into the rows alone.
  return {
    dataValueFormat,
    amounts: Object.fromEntries(lines) as Record<string, number>,
    rows: lines.map(([name, amount, important]) => ({ ...row(name, { ...dataValueFormat, value: amount }), important })),
  };
}

/** From what is sold to what is left of it. */
function createFlow(listing: Listing, type: string, interval: string, period: string): CompanyDetailsSankeyChart | undefined {
  const statement = type === 'income' && createStatement(listing, type, interval, period);
  if (!statement) return undefined;
  // A name's index is its node's id, and the links below refer to nodes by the same index, so both
  // have to use this one list.
  const names = Object.keys(statement.amounts);
  // Each source splits into two targets that add up to it, such as revenue 1000 into 360 gross
  // profit and 640 cost of sales. Costs are negative in the statement, so the links take absolute
  // amounts.
  const steps = [
    ['revenue', 'gross-profit'],
    ['revenue', 'cost-of-sales'],
    ['gross-profit', 'operating-profit'],
    ['gross-profit', 'running-costs'],
    ['operating-profit', 'net-profit'],
    ['operating-profit', 'interest-and-tax'],
  ] as const;
  const getType = (name: string) => (name === 'revenue' ? 'neutral' : statement.amounts[name]! < 0 ? 'negative' : 'positive');
  return {
    id: period,
    dataValueFormat: statement.dataValueFormat,
    nodes: names.map((name, id) => ({ id, type: getType(name), title: `company.${name}`, displayValue: statement.amounts[name] })),
    links: steps.map(([source, target]) => ({
      source: names.indexOf(source),
      target: names.indexOf(target),
      value: Math.abs(statement.amounts[target]!),
      type: getType(target),
    })),
  };
}

const createStatements = (listing: Listing) =>
  statements.map((id) => {
    const intervals = [
      { id: 'annual', title: 'company.yearly', periods: getPeriods('annual') },
      { id: 'quarterly', title: 'company.quarterly', periods: getPeriods('quarterly') },
    ];
    const bars = barsOfStatements[id]!;
    const bar = {
      type: 'bar' as const,
      title: `company.${id}`,
      data: intervals.map((interval) => {
        // The labels come from `getPeriods` for the same interval, so a statement exists for each
        // and the `!` holds.
        const columns = interval.periods.map((label) => ({ label, ...createStatement(listing, id, interval.id, label)! }));
        return {
          ...interval,
          barChart: {
            labels: bars.map((name) => `company.${name}`),
            dataValueFormat: columns[0]!.dataValueFormat,
            data: columns.map(({ label, amounts }) => ({ label, bars: bars.map((name) => amounts[name]!) })),
          },
        };
      }),
    };
    // Shows the latest period of each interval only. For statements other than income `createFlow`
    // returns undefined, and this chart is left out of the result below.
    const sankey = {
      type: 'sankey' as const,
      title: `company.${id}`,
      data: intervals.map((interval) => ({ ...interval, sankeyChart: createFlow(listing, id, interval.id, interval.periods.at(-1)!) })),
    };
    return { id, title: `company.${id}`, charts: id === 'income' ? [bar, sankey] : [bar] };
  });

/** Three hundred companies, ever smaller, and some cash. */
const weights = smallCompanies.slice(0, 300).map((_, index) => 1 / (index + 4));
const sum = weights.reduce((total, weight) => total + weight, 0);
/**
 * Weights of 1/4, 1/5, 1/6 and so on are scaled to 99.4 percent, and cash brings the total to 100,
 * apart from rounding to three digits. With the full three hundred companies the first holds about
 * 5.6 percent.
 */
const holdings = [
  ...smallCompanies.slice(0, 300).map(({ ticker }, index) => ({ ticker, percentage: Number(((weights[index]! / sum) * 99.4).toFixed(3)) })),
  { ticker: 'GBP', externalName: 'GBP Cash', percentage: 0.6 },
];

/**
 * Each fund shares the same holdings, sectors and regions; what differs is its returns and the
 * figures drawn from its ticker. Only the ten largest holdings are included, while the count
 * covers the whole list with its cash line. The draws happen in the order of the properties, so
 * moving one changes the figures.
 */
function createFund({ ticker, fullName }: Listing, getYearlyReturn: (ticker: string, years: number) => number | null): EtfFundamentals {
  const random = createRandomFor(ticker);
  return {
    description: `${fullName} follows its index by holding what is in it.`,
    holdingsCount: holdings.length,
    holdings: holdings.slice(0, 10),
    sectors: [
      { name: 'Technology', percentage: 24.1 },
      { name: 'Finance', percentage: 19.4 },
      { name: 'Industry', percentage: 17.2 },
      { name: 'Health', percentage: 14.9 },
      { name: 'Energy', percentage: 9.3 },
      { name: 'Other', percentage: 15.1 },
    ],
    regions: [
      { countryCode: 'US', name: 'United States', percentage: 58.2 },
      { countryCode: 'JP', name: 'Japan', percentage: 11.4 },
      { countryCode: 'GB', name: 'United Kingdom', percentage: 9.7 },
      { countryCode: 'DE', name: 'Germany', percentage: 7.3 },
    ],
    performance: { oneYear: getYearlyReturn(ticker, 1), threeYear: getYearlyReturn(ticker, 3), fiveYear: null },
    expenseRatio: Number((0.05 + random() * 0.4).toFixed(2)),
    totalNetAssetValue: Math.round(random() * 5e9),
    equityBeta: 1,
    priceEarnings: 18.4,
    ...(random() < 0.5
      ? { dividendDistribution: 'Accumulating' }
      : { dividendDistribution: 'Quarterly', dividendYield: Number((random() * 3).toFixed(2)) }),
  };
}
