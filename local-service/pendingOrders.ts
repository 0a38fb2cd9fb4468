import type { Protection } from './cfdTerms';

/** Waits for its price. What it buys for is reserved; it moves money only when it is filled, through the ledger. */
export type PendingOrder = {
  id: string;
  accountId: number;
  ticker: string;
  createdAt: number;
  type: 'MARKET' | 'LIMIT' | 'STOP' | 'STOP_LIMIT';
  limitPrice?: number;
  stopPrice?: number;
  /** In which it is paid or credited; the account's where it doesn't say. */
  currency?: string;
  timeValidity?: 'DAY' | 'GOOD_TILL_CANCEL';
  /** What closes the CFD position that comes of it. */
  protection?: Protection;
  /** What it buys was given away, and is kept until then. */
  sellableFrom?: number;
  /** Paid from that pie's cash, and held there. */
  pieId?: number;
  /** May run before and after the regular hours. */
  enabledExtendedMarketHours?: boolean;
  // What has been filled, signed as the order is
  filledQuantity?: number;
  filledValue?: number;
  /** The worth of the shares so far, as it is before rounding, and what was booked for them: parts come to what the whole does. */
  filledWorth?: number;
  booked?: number;
} & (
  | {
      /** Negative to sell. */
      quantity: number;
      value?: undefined;
    }
  | {
      /** In the order's currency; negative to sell. */
      value: number;
      quantity?: undefined;
    }
);

/** An order that is over, and hasn't moved all that it was for. */
export type EndedOrder = PendingOrder & { endedAt: number; status: 'CANCELLED' | 'REJECTED' | 'EXPIRED' };
