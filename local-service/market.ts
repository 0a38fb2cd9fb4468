import { createRandom } from './random';

export type Listing = {
  ticker: string;
  shortName: string;
  fullName: string;
  type: 'STOCK' | 'ETF' | 'CRYPTO' | 'INDEX';
  category: 'EQUITY' | 'CFD' | 'CRYPTO';
  currency: string;
  isin?: string;
  /** The price at the start, and by how much of itself it moves in a step. */
  price: number;
  volatility: number;
};

const share = (shortName: string, fullName: string, price: number, volatility = 0.0008): Listing => ({
  ticker: `${shortName}_EQ`,
  shortName,
  fullName,
  type: 'STOCK',
  category: 'EQUITY',
  currency: 'GBP',
  price,
  volatility,
});

const cfd = (shortName: string, fullName: string, price: number, volatility: number): Listing => ({
  ...share(shortName, fullName, price, volatility),
  ticker: shortName,
  type: 'INDEX',
  category: 'CFD',
});

const places = `Amber Birch Cobalt Dover Ember Fenwick Garnet Hazel Indigo Juniper Kestrel Linden Marlow
  Nettle Oakham Pewter Quarry Rowan Saffron Thistle Umber Velvet Willow Yarrow Zephyr`.split(/\s+/);
const trades = `Brewing Cables Dairies Engines Foundry Glass Insurance Joinery Kitchens Logistics
  Mills Networks Optics Paper Quilts Rail Steel Textiles Utilities Water`.split(/\s+/);
const toLetters = (word: string) => word.slice(0, 2).toUpperCase();

/** 500 of them: enough for the longest portfolio. */
export const smallCompanies = places.flatMap((place, row) =>
  trades.map((trade, column) =>
    share(toLetters(place) + toLetters(trade), `${place} ${trade}`, 2 + ((row * 37 + column * 11) % 90) + column / 20),
  ),
);

/** Made-up companies, funds and coins. */
export const listings: readonly Listing[] = [
  share('ALDR', 'Alder & Finch Foods', 18.42),
  share('BRKL', 'Brackley Motors', 64.15, 0.0014),
  share('CDNC', 'Cadence Robotics', 212.8, 0.002),
  share('DUNE', 'Dunemere Hotels', 7.365),
  share('ESKR', 'Eskar Shipping', 33.9),
  share('FLNT', 'Flintlake Energy', 52.07, 0.0012),
  share('GRNB', 'Greenbarrow Homes', 4.118),
  share('HLCN', 'Halcyon Biotech', 98.34, 0.0022),
  share('IVRY', 'Ivory Lane Fashion', 26.5),
  { ...share('WRLD', 'Meridian All-World Index Fund', 112.63, 0.0004), type: 'ETF', isin: 'IE00ZELVWRL1' },
  { ...share('GILT', 'Meridian Short Gilts Fund', 101.27, 0.0001), type: 'ETF', isin: 'IE00ZELVGLT7' },
  {
    ticker: 'NOVA',
    shortName: 'NOVA',
    fullName: 'Novacoin',
    type: 'CRYPTO',
    category: 'CRYPTO',
    currency: 'GBP',
    price: 2431.5,
    volatility: 0.003,
  },
  cfd('MERI100', 'Meridian 100', 7612.4, 0.0006),
  cfd('NORTHOIL', 'Northern Crude', 71.86, 0.0018),
  ...smallCompanies,
];

export type Price = {
  ticker: string;
  /** What a customer who sells gets. */ bid: number;
  /** What a customer who buys pays. */ ask: number;
  at: number;
};

/** Prices that move by themselves, the same way for the same seed. */
export function createMarket(seed: number, now: () => number) {
  const random = createRandom(seed);
  const middles = new Map(listings.map((listing) => [listing.ticker, listing.price]));
  const listeners = new Set<(price: Price) => void>();

  const getPrice = (ticker: string): Price | undefined => {
    const middle = middles.get(ticker);
    if (middle === undefined) return undefined;
    const spread = Math.max(middle * 0.0004, 0.0005);
    return { ticker, bid: Number((middle - spread).toFixed(4)), ask: Number((middle + spread).toFixed(4)), at: now() };
  };

  return {
    getPrice,
    onPrice(listener: (price: Price) => void) {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
    /** Moves a few of the instruments. */
    step() {
      for (const { ticker, price, volatility } of listings) {
        if (random() > 0.4) continue;
        const middle = middles.get(ticker) ?? price;
        // Drawn back to where it began, so that a long day doesn't end at nothing.
        const pull = Math.log(price / middle) * 0.01;
        middles.set(ticker, middle * (1 + pull + (random() * 2 - 1) * volatility));
        const quote = getPrice(ticker);
        if (quote) for (const listener of listeners) listener(quote);
      }
    },
  };
}

export type Market = ReturnType<typeof createMarket>;
