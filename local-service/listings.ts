import { Time } from '@/core/util/time';
import type { Instrument } from '@/features/instruments/instrument';

export type Listing = Instrument & {
  /** At the start, and by how much of itself it moves on a usual day. */
  price: number;
  volatility: number;
  /** Why nobody trades it now, though it is listed. */
  suspension?: 'suspended' | 'closeOnly';
};

type Options = Partial<Omit<Listing, 'ticker' | 'fullName' | 'price'>>;

const getDigits = (price: number) => (price < 10 ? 3 : 2);

const share = (shortName: string, fullName: string, price: number, options: Options = {}): Listing => ({
  ticker: `${shortName}_EQ`,
  shortName,
  fullName,
  type: 'STOCK',
  category: 'EQUITY',
  exchangeId: 10,
  currency: 'GBP',
  price,
  volatility: 0.016,
  digitsPrecision: getDigits(price),
  quantityPrecision: 6,
  tradable: true,
  ...options,
});

const fund = (shortName: string, fullName: string, price: number, options: Options = {}): Listing =>
  share(shortName, fullName, price, { type: 'ETF', volatility: 0.008, ...options });

const cfd = (ticker: string, fullName: string, price: number, options: Options = {}): Listing => ({
  ...share(ticker, fullName, price, { type: 'INDEX', exchangeId: 130, volatility: 0.01, leverage: { retail: 20, professional: 200 } }),
  ticker,
  category: 'CFD',
  quantityPrecision: 2,
  ...options,
});

const coin = (ticker: string, fullName: string, price: number): Listing => ({
  ...share(ticker, fullName, price, { type: 'CRYPTO', exchangeId: 210, volatility: 0.04, quantityPrecision: 8 }),
  ticker,
  category: 'CRYPTO',
  digitsPrecision: price < 1 ? 5 : 2,
});

/** Where the small companies are listed, and by how much their prices are larger than in pounds. */
const places = [
  { exchangeId: 10, currency: 'GBP', factor: 1 },
  { exchangeId: 20, currency: 'GBX', factor: 100 },
  { exchangeId: 31, currency: 'USD', factor: 1.3, enabledTradingSessions: 'REGULAR_EXTENDED_OVERNIGHT' },
  { exchangeId: 40, currency: 'EUR', factor: 1.2 },
  { exchangeId: 50, currency: 'CHF', factor: 1.1 },
  { exchangeId: 60, currency: 'SEK', factor: 13 },
] as const;

const towns = `Amber Birch Cobalt Dover Ember Fenwick Garnet Hazel Indigo Juniper Kestrel Linden Marlow
  Nettle Oakham Pewter Quarry Rowan Saffron Thistle Umber Velvet Willow Yarrow Zephyr`.split(/\s+/);
const trades = `Brewing Cables Dairies Engines Foundry Glass Insurance Joinery Kitchens Logistics
  Mills Networks Optics Paper Quilts Rail Steel Textiles Utilities Water`.split(/\s+/);
const toLetters = (word: string) => word.slice(0, 2).toUpperCase();

/** As many as one likes: 500, and from then on their second, third, … namesakes. */
function createSmallCompanies(count: number): Listing[] {
  return Array.from({ length: count }, (_, index) => {
    const [town, trade] = [towns[Math.floor(index / trades.length) % towns.length]!, trades[index % trades.length]!];
    const series = Math.floor(index / (towns.length * trades.length)) + 1;
    const { factor, ...place } = places[index % places.length]!;
    const price = Number((factor * (2 + ((index * 37) % 90) + (index % 20) / 20)).toFixed(2));
    const [suffix, numeral] = series > 1 ? [String(series), ` ${series}`] : ['', ''];
    return share(toLetters(town) + toLetters(trade) + suffix, `${town} ${trade}${numeral}`, price, place);
  });
}

/** Enough for the longest portfolio. */
export const smallCompanies = createSmallCompanies(500);

/** On the full hour, so that a service that starts again tells the same. */
const toDate = (hours: number) => new Date((Math.floor(Date.now() / Time.HOUR) + hours) * Time.HOUR).toISOString();
const toExpiry = (days: number) => new Date((Math.floor(Date.now() / Time.DAY) + days) * Time.DAY + 20 * Time.HOUR).toISOString();

/** What journeys and customers know by name. All of it is traded at any hour, but for what says otherwise. */
const known: Listing[] = [
  share('ALDR', 'Alder & Finch Foods', 18.42, { description: 'Alder & Finch Foods plc, ordinary shares' }),
  share('BRKL', 'Brackley Motors', 64.15, { volatility: 0.02 }),
  share('CDNC', 'Cadence Robotics', 212.8, { volatility: 0.03 }),
  share('DUNE', 'Dunemere Hotels', 7.365),
  share('ESKR', 'Eskar Shipping', 33.9),
  share('FLNT', 'Flintlake Energy', 52.07, { volatility: 0.018 }),
  share('GRNB', 'Greenbarrow Homes', 4.118),
  share('HLCN', 'Halcyon Biotech', 98.34, { volatility: 0.03 }),
  share('IVRY', 'Ivory Lane Fashion', 26.5),
  fund('WRLD', 'Meridian All-World Index Fund', 112.63, { isin: 'IE00ZELVWRL1' }),
  fund('GILT', 'Meridian Short Gilts Fund', 101.27, { isin: 'IE00ZELVGLT7', volatility: 0.002 }),

  // The same companies in New York, whose extended hours reach around the clock, and where the doors are shut.
  share('ALDR.US', 'Alder & Finch Foods', 23.94, { exchangeId: 31, currency: 'USD', enabledTradingSessions: 'REGULAR_EXTENDED_OVERNIGHT' }),
  share('BRKL.US', 'Brackley Motors', 83.1, { exchangeId: 30, currency: 'USD' }),
  share('LNTN', 'Lantern & Sons', 12.4, { exchangeId: 70 }),

  // What not everybody may trade, or nobody now.
  share('JADE', 'Jadewater Mining', 3.27, { dealerExclusions: ['KORAUK'] }),
  share('KNGF', 'Kingfisher Lane Property', 41.7, { supportedCountries: { KORAUK: ['IE', 'DE'], ZELVDE: ['DE'] } }),
  share('LARK', 'Larkspur Ventures', 9.85, { isaIneligible: true, sippIneligible: true }),
  share('MOSS', 'Mossbank Paper', 1.26, { suspension: 'suspended' }),
  share('NETL', 'Nettleton Stores', 5.31, { suspension: 'closeOnly' }),
  share('OLDB', 'Old Bridge Canals', 0.84, { tradable: false }),
  share('PLMR', 'Palmer & Quill', 15, { ipoTime: toDate(150), tradable: false, initialPrice: 15 }),
  share('QNCE', 'Quince Orchard', 22, { ipoTime: toDate(-2), initialPrice: 22 }),
  share('PLMW', 'Palmer & Quill Warrants 2029', 0.62, { type: 'WARRANT', quantityPrecision: 0 }),
  fund('CDN3', 'Cadence Robotics 3x Daily Long', 31.5, { volatility: 0.08, isaIneligible: true, subclasses: ['LEVERAGED_FUND'] }),
  fund('MER3', 'Meridian 100 3x Daily Short', 8.42, { volatility: 0.03, isaIneligible: true }),
  fund('NVCF', 'Novacoin Exchange-Traded Note', 24.6, { volatility: 0.04, subclasses: ['CRYPTO_FUND'] }),

  coin('NOVA', 'Novacoin', 2431.5),
  cfd('MERI100', 'Meridian 100', 7612.4, { exchangeId: 110 }),
  cfd('NORTHOIL', 'Northern Crude', 71.86, {
    exchangeId: 110,
    type: 'FUTURES',
    volatility: 0.02,
    leverage: { retail: 10, professional: 100 },
    expiryDate: toExpiry(24),
  }),
  cfd('OLDOIL', 'Northern Crude, last month', 70.9, { type: 'FUTURES', tradable: false, expiryDate: toExpiry(-4) }),
];

const regions = ['World', 'Europe', 'Germany', 'Nordic', 'America', 'Japan', 'Emerging Markets', 'Asia'];
const kinds = ['Shares', 'Dividends', 'Small Companies', 'Government Bonds', 'Company Bonds', 'Property'];
const funds = regions.flatMap((region, row) =>
  kinds.map((kind, column) => {
    const { factor, ...place } = places[(row + column) % places.length]!;
    const isBond = kind.endsWith('Bonds');
    return fund(
      `M${toLetters(region)}${toLetters(kind)}`,
      `Meridian ${region} ${kind} Fund`,
      Math.round(factor * (20 + row * 9 + column * 13)),
      {
        ...place,
        volatility: isBond ? 0.003 : 0.009,
      },
    );
  }),
);

const trusts = towns.slice(0, 12).map((town, index) =>
  share(`${toLetters(town)}IT`, `${town} ${index % 2 ? 'Growth' : 'Income'} Investment Trust`, 110 + index * 42, {
    exchangeId: 20,
    currency: 'GBX',
    volatility: 0.01,
  }),
);

const coins = 'Auric Beryl Cinder Drift Ember Fathom Glint Halo Ion Jolt'
  .split(' ')
  .map((name, index) => coin(name.slice(0, 4).toUpperCase(), `${name}coin`, Number((1800 / 4 ** index).toPrecision(4))));

const rates = {
  EURUSD: 1.10256,
  GBPUSD: 1.29012,
  EURGBP: 0.85462,
  USDCHF: 0.86821,
  EURCHF: 0.95724,
  USDSEK: 10.38762,
  EURSEK: 11.45318,
  GBPJPY: 197.204,
  USDJPY: 152.862,
};
const pairs = Object.entries(rates).map(([pair, price]) =>
  cfd(pair, `${pair.slice(0, 3)}/${pair.slice(3)}`, price, {
    type: 'FOREX',
    exchangeId: 120,
    currency: pair.slice(3),
    digitsPrecision: price > 100 ? 3 : 5,
    volatility: 0.004,
    leverage: { retail: 30, professional: 500 },
  }),
);

const indices = { GERM40: 18342.1, AMER500: 5432.6, NORD30: 2531.4, EURO50: 4987.2, SWISS20: 12104.5, ASIA50: 3321.7 };
const goods = { GOLD: 2384.15, SILVER: 29.43, COPPER: 4.512, WHEAT: 561.25, COFFEE: 231.4, GAS: 2.615 };
const capitalise = (word: string) => word[0] + word.slice(1).toLowerCase();
const otherCfds = [
  ...Object.entries(indices).map(([name, price]) =>
    cfd(
      name,
      name.replace(/(\D+)(\d+)/, (_, region: string, count) => `${capitalise(region)} ${count}`),
      price,
    ),
  ),
  ...Object.entries(goods).map(([name, price], index) =>
    cfd(name, capitalise(name), price, {
      type: 'FUTURES',
      currency: 'USD',
      leverage: { retail: 10, professional: 100 },
      expiryDate: toExpiry(12 + 9 * index),
    }),
  ),
  // Of these companies the price alone can be traded too.
  ...known
    .slice(0, 9)
    .map(({ shortName, fullName, price, volatility }) =>
      cfd(shortName, fullName, price, { type: 'STOCK', exchangeId: 110, volatility, leverage: { retail: 5, professional: 20 } }),
    ),
];

const base = [...known, ...funds, ...trusts, ...coins, ...pairs, ...otherCfds, ...smallCompanies];
const size = Number(process.env.CATALOGUE ?? 0);

/** Made-up companies, funds and coins. `CATALOGUE` says how many there are at least. */
export const listings: readonly Listing[] =
  size > base.length ? [...base, ...createSmallCompanies(size - base.length + smallCompanies.length).slice(smallCompanies.length)] : base;

const byTicker = new Map(listings.map((listing) => [listing.ticker, listing]));
if (byTicker.size < listings.length) throw new Error('Two listings have the same ticker');
export const getListing = (ticker: string): Listing | undefined => byTicker.get(ticker);
