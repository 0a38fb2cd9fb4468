/** Waits for its price. What it buys for is reserved; it moves money only when it is filled, through the ledger. */
export type PendingOrder = {
  id: string;
  accountId: number;
  ticker: string;
  createdAt: number;
  type: 'MARKET' | 'LIMIT' | 'STOP' | 'STOP_LIMIT';
  limitPrice?: number;
  stopPrice?: number;
  /** Of its quantity, what has been filled. */
  filledQuantity?: number;
} & (
  | {
      /** Negative to sell. */
      quantity: number;
      value?: undefined;
    }
  | {
      /** In the account's currency; negative to sell. */
      value: number;
      quantity?: undefined;
    }
);
