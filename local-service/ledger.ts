/** One movement of an account. Cash, positions and histories are read from these, never kept beside them. */
export type LedgerEntry = {
  id: number;
  accountId: number;
  at: number;
  kind: 'deposit' | 'withdrawal' | 'buy' | 'sell' | 'dividend' | 'interest';
  currency: string;
  /** Whole hundredths, signed as the account's cash moves. */
  cents: number;
  ticker?: string;
  /** Signed as the holding moves. */
  quantity?: number;
  price?: number;
};

export type Holding = { ticker: string; quantity: number; averagePrice: number; openedAt: number };

export function createLedger() {
  const entries: LedgerEntry[] = [];
  const of = (accountId: number) => entries.filter((entry) => entry.accountId === accountId);
  return {
    write(entry: Omit<LedgerEntry, 'id'>): LedgerEntry {
      const written = { ...entry, id: entries.length + 1 };
      entries.push(written);
      return written;
    },
    entries: of,
    /** An amount as the service sends it. */
    cash(accountId: number): number {
      return of(accountId).reduce((sum, entry) => sum + entry.cents, 0) / 100;
    },
    holdings(accountId: number): Holding[] {
      const byTicker = new Map<string, Holding>();
      for (const { ticker, quantity = 0, price = 0, at } of of(accountId)) {
        if (!ticker || !quantity) continue;
        const holding = byTicker.get(ticker) ?? { ticker, quantity: 0, averagePrice: 0, openedAt: at };
        const total = Number((holding.quantity + quantity).toFixed(8));
        // Only purchases move the average.
        if (quantity > 0) holding.averagePrice = (holding.averagePrice * holding.quantity + price * quantity) / total;
        if (total === 0) byTicker.delete(ticker);
        else byTicker.set(ticker, { ...holding, quantity: total });
      }
      return [...byTicker.values()];
    },
  };
}

export type Ledger = ReturnType<typeof createLedger>;
