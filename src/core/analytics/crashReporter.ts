import type { LoginResponse } from '@/core/schemas/login';
import { isRunningInPlaywrightEnvironment } from '@/core/util/automation';
import { buildRecord } from '@/core/util/buildRecord';
import { type AppVariant, settings } from '@/core/util/buildSettings';
import { maskSecrets } from '@/core/util/maskSecrets';
import { setErrorReporter } from '@/core/util/reportError';
import { callOutsideService, startOutsideService } from './callOutsideService';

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

/** Called once, before anything else of the app runs. */
export function startCrashReporter(variant: AppVariant = buildRecord.variant): void {
  setErrorReporter((error, context) => logException(error, { data: { context } }));
  if (isRunningInPlaywrightEnvironment()) return;
  startOutsideService('crashReports', settings.crashReportUrls[variant], {
    release: buildRecord.version,
    appMetricsCustomerIds: variant === 'public' ? settings.appMetricsCustomerIds : '*',
  });
}

let tellListener: (error: unknown, details: { team?: Team }) => void = () => {};
/** For the app's own log, which hears of every error, but of no warning. */
export const onException = (listener: typeof tellListener): void => void (tellListener = listener);

/** Reports an error, or a message about a state that should not be. Never throws. */
export function logException(error: unknown, { severity = 'error', ...details }: ExceptionDetails = {}): void {
  if (__DEV__) console[severity === 'error' ? 'error' : 'warn'](...maskSecrets([error, details]));
  callOutsideService('crashReports', 'reportException', { error, severity, ...details });
  if (severity !== 'error') return;
  try {
    tellListener(error, { team: details.team });
  } catch {
    // The crash reporter has it.
  }
}

/** To whom later reports belong: called after each log-in, and with null after a log-out. */
export function setCrashReportUser(
  login: {
    customer: Pick<LoginResponse['customer'], 'id' | 'email' | 'dealer'>;
    account: Pick<LoginResponse['account'], 'id' | 'tradingType'>;
  } | null,
): void {
  if (!login) return callOutsideService('crashReports', 'setUser', null);
  const { customer, account } = login;
  callOutsideService('crashReports', 'setUser', {
    id: customer.id,
    email: customer.email,
    dealer: customer.dealer,
    accountId: account.id,
    tradingType: account.tradingType,
  });
  callOutsideService('crashReports', 'setTag', 'user.accountId', String(account.id));
}

export function setCrashReportContext(name: string, context: Record<string, unknown>): void {
  callOutsideService('crashReports', 'setContext', name, context);
}

export type TransactionStatus = 'success' | 'error';

/** A running measurement. It is sent when it finishes; what comes after that changes nothing. */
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

const GLOBAL_ROOT_ID = 0;
let lastId = GLOBAL_ROOT_ID;

/** Opens a performance trace of the crash reporter. */
export function createTransaction(name: string, { data, samplingRate = 1, isUnderGlobalRoot }: TransactionOptions = {}): Transaction {
  return open(name, data, Math.random() < samplingRate, isUnderGlobalRoot ? GLOBAL_ROOT_ID : undefined);
}

function open(name: string, data: Record<string, unknown> | undefined, isSampled: boolean, parentId?: number): Transaction {
  const report = { id: ++lastId, parentId, name, data: { ...data }, startedAt: Date.now() };
  let isFinished = false;
  return {
    child: (childName, options) => open(childName, options?.data, isSampled, report.id),
    addData: (added) => void Object.assign(report.data, added),
    updateName: (next) => void (report.name = next),
    finish(status) {
      if (isSampled && !isFinished) callOutsideService('crashReports', 'reportTrace', { ...report, status, finishedAt: Date.now() });
      isFinished = true;
    },
  };
}
