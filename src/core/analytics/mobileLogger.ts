import { randomUUID } from 'expo-crypto';
import { z } from 'zod';
import { getCurrentSubSystem } from '@/core/api/apiConfiguration';
import { getFrontendStringForBackend } from '@/core/api/backendFrontend';
import { createEndpoint } from '@/core/api/createEndpoint';
import { getCurrentTranslationLanguageCode } from '@/core/l10n/localisationStore';
import type { Dealer, TradingType } from '@/core/schemas/accountKinds';
import { type ElasticErrorLog, type ElasticMobileLog, ElasticErrorLogSchema, ElasticMobileLogSchema } from '@/core/schemas/mobileLogs';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { waitForLocalStorageInit } from '@/core/storage/localStorageClient';
import { settings } from '@/core/util/buildSettings';
import { maskSecrets } from '@/core/util/maskSecrets';
import { ServerTime } from '@/core/util/serverTime';
import { Time } from '@/core/util/time';
import { Versioning } from '@/core/util/versioning';
import { getDeviceBrand, getDeviceModelName } from '@/platform/device';
import { getConnectionType, getIsOnline } from '@/platform/network';
import type { EventProperties } from './amplitude';
import { getAttributionParams } from './attribution';
import { onException } from './crashReporter';
import type { ConversionEvent } from './eventNames';

/** Records go out together, some time after the first of them. */
const BATCH_INTERVAL = 10 * Time.SECOND;
const RETRY_INTERVAL = 2 * Time.MINUTE;
const MOST_PER_BATCH = 100;
/** Beyond that the oldest are given up. */
const MOST_WAITING = 500;
const UNKNOWN = '-';

const sendLogs = createEndpoint({
  access: 'write',
  route: {
    name: 'sendMobileLogs',
    method: 'POST',
    path: '/logs',
    payload: { body: z.object({ mobileLogs: z.array(ElasticMobileLogSchema), errorLogs: z.array(ElasticErrorLogSchema) }) },
  },
  options: { baseUrl: settings.mobileLogsUrl, isForEverybody: true },
});

type Sources = {
  getDevice: () => { deviceId: string; userAgent: string; advertisingId?: string };
  /** Nothing while nobody is logged in. */
  getCustomer: () => { uuid: string; email: string; dealer: Dealer; currentAccount: { id: number; tradingType: TradingType } } | undefined;
};
let sources: Sources = { getDevice: () => ({ deviceId: '', userAgent: '' }), getCustomer: () => undefined };

type Logs = { mobileLogs: ElasticMobileLog[]; errorLogs: ElasticErrorLog[] };
const waiting: Logs = { mobileLogs: [], errorLogs: [] };
const kinds = ['mobileLogs', 'errorLogs'] as const;

let session: string | undefined;
let timer: ReturnType<typeof setTimeout> | undefined;
const suspendReasons = new Set<string>();
let isStoring = false;

/** The app's own log: conversions and errors, sent in batches. Without an address it keeps nothing. */
export const MobileLogger = {
  /** Called once at start-up. */
  async start(next: Sources): Promise<void> {
    sources = next;
    onException((error, details) => {
      add('errorLogs', {
        ...createLog({ ...MobileLogger.getBasicLoggingParams(), message: String(error), ...details }),
        log_subtype: 'error',
      });
    });
    await waitForLocalStorageInit();
    MobileLogger.getLogsFromLocalStorage();
  },

  logConversion(name: ConversionEvent, params: EventProperties = {}): void {
    const data = { ...MobileLogger.getBasicLoggingParams(), ...MobileLogger.getConversionTrackingParams(), event_name: name, ...params };
    add('mobileLogs', { ...createLog(data), log_type: 'zelvio-mobile-conversions', log_subtype: 'conversion_events' });
  },

  /** What follows belongs to another stay of a customer. Called at log-out. */
  clearSession(): void {
    session = undefined;
  },

  /** Nothing is sent while there is a reason, and what waits is kept on the device. */
  addSuspendReason(reason: string): void {
    suspendReasons.add(reason);
    clearTimeout(timer);
    timer = undefined;
    void MobileLogger.setLogsInLocalStorage();
  },
  removeSuspendReason(reason: string): void {
    if (suspendReasons.delete(reason) && suspendReasons.size === 0) MobileLogger.getLogsFromLocalStorage();
  },

  /** Who and where: part of every record. */
  getBasicLoggingParams(): EventProperties {
    const customer = sources.getCustomer();
    const { deviceId, userAgent } = sources.getDevice();
    return {
      user: customer?.email ?? UNKNOWN,
      dUUID: deviceId,
      subBrand: getCurrentSubSystem(),
      accountId: customer ? String(customer.currentAccount.id) : UNKNOWN,
      accountTradingType: customer?.currentAccount.tradingType ?? UNKNOWN,
      appLanguage: getCurrentTranslationLanguageCode(),
      customerUuid: customer?.uuid ?? UNKNOWN,
      storeVersion: Versioning.storeVersion,
      appVersion: Versioning.appVersion,
      platform: 'android',
      osVersion: String(Versioning.osVersion),
      deviceBrand: getDeviceBrand(),
      deviceModel: getDeviceModelName(),
      connType: getConnectionType(),
      session: (session ??= randomUUID()),
      userAgent,
    };
  },

  /** What brought the customer here: part of every conversion. */
  getConversionTrackingParams(): EventProperties {
    const customer = sources.getCustomer();
    const firstLaunchDate = appLocalStorage.get('appFirstLaunchTimestamp');
    return pickUsable({
      ...getAttributionParams(),
      accountTradingType: customer?.currentAccount.tradingType,
      currentDealer: customer?.dealer,
      osAdvertisingID: sources.getDevice().advertisingId,
      ...(firstLaunchDate && { firstLaunchDate, firstLaunchInterval: Date.now() - firstLaunchDate }),
      ...appLocalStorage.get('searchAdsAttributionData'),
    });
  },

  getLogsFromLocalStorage(): void {
    if (!settings.mobileLogsUrl) return;
    for (const kind of kinds) {
      const stored = appLocalStorage.get(kind);
      if (stored.length === 0) continue;
      waiting[kind].unshift(...(stored as never[]));
      appLocalStorage.set(kind, []).catch((error) => console.warn('getLogsFromLocalStorage error', error));
    }
    schedule(BATCH_INTERVAL);
  },

  async setLogsInLocalStorage(): Promise<void> {
    // A failure is logged itself, and would lead to the next one.
    if (isStoring) return;
    isStoring = true;
    try {
      do await Promise.all(kinds.map(storeLogs));
      while (suspendReasons.size > 0 && hasWaitingLogs());
    } catch (error) {
      console.warn('setLogsInLocalStorage error', error);
    }
    isStoring = false;
  },
};

const hasWaitingLogs = () => kinds.some((kind) => waiting[kind].length > 0);

/** The entry has them at once, whether the device can keep them or not. */
async function storeLogs(kind: keyof Logs): Promise<void> {
  const logs = waiting[kind].splice(0) as never[];
  if (logs.length > 0) await appLocalStorage.update(kind, ({ value }) => void value.push(...logs));
}

const isUsable = (value: unknown) => value !== undefined && value !== null && value !== '' && !Number.isNaN(value);
const pickUsable = (data: EventProperties): EventProperties =>
  Object.fromEntries(Object.entries(data).filter(([, value]) => isUsable(value)));

function createLog(data: EventProperties) {
  const entries = Object.entries(maskSecrets(pickUsable(data))).map(([name, value]) => [
    name,
    typeof value === 'object' ? JSON.stringify(value) : value,
  ]);
  return {
    event_timestamp: ServerTime.date().toISOString(),
    frontend: getFrontendStringForBackend(),
    log_data: Object.fromEntries(entries),
  };
}

function add<Kind extends keyof Logs>(kind: Kind, log: Logs[Kind][number]): void {
  if (!settings.mobileLogsUrl) return;
  const logs = waiting[kind] as Logs[Kind][number][];
  logs.push(log);
  logs.splice(0, logs.length - MOST_WAITING);
  if (suspendReasons.size > 0) void MobileLogger.setLogsInLocalStorage();
  else schedule(BATCH_INTERVAL);
}

function schedule(ms: number): void {
  if (suspendReasons.size === 0 && hasWaitingLogs()) timer ??= setTimeout(send, ms);
}

async function send(): Promise<void> {
  timer = undefined;
  if (!getIsOnline()) return schedule(RETRY_INTERVAL);
  const batch = {
    mobileLogs: waiting.mobileLogs.splice(0, MOST_PER_BATCH),
    errorLogs: waiting.errorLogs.splice(0, MOST_PER_BATCH),
  };
  const result = await sendLogs.execute({ body: batch });
  // What was refused would be refused again. What perhaps arrived is recognised by its time and session.
  if (result.ok || (result.error.statusCode ?? 500) < 500) return schedule(BATCH_INTERVAL);
  waiting.mobileLogs.unshift(...batch.mobileLogs);
  waiting.errorLogs.unshift(...batch.errorLogs);
  if (suspendReasons.size > 0) await MobileLogger.setLogsInLocalStorage();
  else schedule(RETRY_INTERVAL);
}
