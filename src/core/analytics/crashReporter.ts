export type Team =
  | 'frontend-core'
  | 'fe-shared'
  | 'shared'
  | 'payments'
  | 'trading'
  | 'pies'
  | 'reporting'
  | 'customer-registrations'
  | 'customer-authentications'
  | 'portfolio-transfers'
  | 'instruments'
  | 'customer-communications'
  | 'cards';

export type ExceptionDetails = {
  /** Whom the report goes to. */
  team?: Team;
  data?: Record<string, unknown> | string;
  /** "error" when absent. */
  severity?: 'error' | 'warning';
};

/** Reports an error, or a message about a state that should not be. Never throws. */
export function logException(error: unknown, details: ExceptionDetails = {}): void {
  if (__DEV__) console.error(error, details);
}

export type TransactionStatus = 'success' | 'error';

/** A running measurement. It is sent when it finishes; what follows its finish changes nothing. */
export type Transaction = {
  /** A measurement of a step within this one. */
  child: (name: string, options?: { data?: Record<string, unknown> }) => Transaction;
  addData: (data: Record<string, unknown>) => void;
  updateName: (name: string) => void;
  finish: (status: TransactionStatus) => void;
};

export type TransactionOptions = {
  data?: Record<string, unknown>;
  /** The share of transactions that are sent: 1 when absent. */
  samplingRate?: number;
  /** Hangs it under the one trace that spans the app's whole run. */
  isUnderGlobalRoot?: boolean;
};

/** Opens a performance trace of the crash reporter. */
export function createTransaction(_name: string, _options: TransactionOptions = {}): Transaction {
  const transaction: Transaction = { child: () => transaction, addData: () => {}, updateName: () => {}, finish: () => {} };
  return transaction;
}
