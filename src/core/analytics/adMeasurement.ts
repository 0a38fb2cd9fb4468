import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { getSessionStamp, isCurrentCustomer } from '@/core/util/session';
import type { OutsideServices } from '@/platform/outsideServices';

/** What of the outside services serves advertising. The rest of them only listens, or hands on the customer's answer. */
const operations: { [Name in keyof OutsideServices]?: readonly (keyof OutsideServices[Name])[] } = {
  appAnalytics: ['startMeasuringConversionsOnDevice'],
  attribution: ['logEvent', 'setUninstallToken', 'getSearchAdsToken'],
  financeAds: ['reportConversion'],
  tagManager: ['logEvent'],
};

/** Every moment is told to every channel. Of these, advertising hears the way in alone: who allows it is promised no more than that. */
const wayIn: readonly unknown[] = [
  'signup',
  'user_sign_up',
  'user_sign_up_ncisa',
  'demo_account_created',
  'real_account_registration',
  'orma_open',
  'tax_country_selected',
  'tax_country_selected_ncisa',
  'documents_uploaded',
  'verification_completed',
  'account_setup_completed',
  'account_setup_completed_ncisa',
  'real_account_ready_to_trade_mobile_ncisa',
];

const getAnswer = () => appLocalStorage.get('googleConsentStatus')?.consentProvided;

export const isAdMeasurementAllowed = (): boolean => getAnswer() === true;

let unanswered: (() => unknown)[] = [];
let isWaiting = false;

/** Who signs up is asked a little later. */
function waitForAnswer(send: () => unknown): void {
  const stamp = getSessionStamp();
  unanswered.push(() => isCurrentCustomer(stamp) && send());
  if (isWaiting) return;
  isWaiting = true;
  appLocalStorage.subscribe('googleConsentStatus', () => {
    const calls = unanswered;
    unanswered = [];
    if (isAdMeasurementAllowed()) for (const call of calls) call();
  });
}

/** All that outside services are told passes here. `subject` is the event, where it is one. */
export function guardAdMeasurement<Answer>(
  service: keyof OutsideServices,
  operation: string,
  subject: unknown,
  send: () => Answer,
): Answer | undefined {
  if (!(operations[service] as readonly string[] | undefined)?.includes(operation)) return send();
  if (['logEvent', 'reportConversion'].includes(operation) && !wayIn.includes(subject)) return undefined;
  if (isAdMeasurementAllowed()) return send();
  if (getAnswer() === undefined) waitForAnswer(send);
}
