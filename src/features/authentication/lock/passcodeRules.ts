/*
 * Decides who must have a long passcode, when they are asked to set one, which passcodes are too
 * easy and how many wrong tries are allowed. Nearly everything rests on
 * `isEnrolledToMandatoryPasscode`, which reads the feature flag and the customer anew on each
 * call, so an answer can change while the app runs. The times of the first and the last prompt are
 * kept per customer in `passcodeStorage`: the first limits how long the customer may put it off,
 * the last spaces the prompts out.
 */
import { getFeaturesEdgeFlag } from '@/core/flags/featuresEdge';
import { readMoment } from '@/core/util/calendarDate';
import { Time } from '@/core/util/time';
import { getCustomerId, getCustomerState } from '@/store/customer/customer';
import {
  LegacyPasscodeRequiredLength,
  PasscodeRequiredLength,
  getCurrentPasscodeLength,
  getPasscodeConfig,
  passcodeStorage,
} from '../passcodeStorage';

const getConfig = () => getFeaturesEdgeFlag('mandatoryPasscodeConfig');

/** The customer must have a passcode, and a long one. */
export function isEnrolledToMandatoryPasscode(): boolean {
  const customer = getCustomerState();
  if (!customer.isLoggedIn) return false;
  const { enabledForExistingCustomers, enabledForRegisteredAfterDate } = getConfig();
  const start = readMoment(enabledForRegisteredAfterDate);
  // Without a readable start date only the flag for existing customers counts. An unreadable
  // registration date becomes NaN, which fails the comparison, so that customer isn't enrolled by
  // date.
  return enabledForExistingCustomers || (start !== undefined && Number(readMoment(customer.registerDate)) >= Number(start));
}

export const getNewPasscodeRequiredLength = (): number =>
  isEnrolledToMandatoryPasscode() ? PasscodeRequiredLength : LegacyPasscodeRequiredLength;

/**
 * A shorter passcode counts as missing too: someone with 4 digits is still prompted when 6 are
 * required.
 */
const isMissing = () => isEnrolledToMandatoryPasscode() && getCurrentPasscodeLength() < PasscodeRequiredLength;

const getHoursSince = (prompt: 'First' | 'Last'): number => {
  const time = passcodeStorage.get(`passcodeMigration${prompt}PromptedByCustomerId`)[getCustomerId() ?? ''];
  // NaN stands for "never prompted" and makes every comparison false. So without a first prompt
  // the customer can still delay, and without a last one no cooldown holds the prompt back.
  return time === undefined ? NaN : (Date.now() - time) / Time.HOUR;
};

/** Also true for who needs none, or has it already. */
export const canDelayPasscodeMigration = (): boolean => !isMissing() || !(getHoursSince('First') >= getConfig().migrationMaxDelayHours);

/**
 * The cooldown counts only while delay is allowed. With a maximum of 48 hours and a cooldown of
 * 24, a first prompt 49 hours ago makes it due even if the last was a minute ago.
 */
export const isMandatoryPasscodeDue = (): boolean =>
  isMissing() && !(canDelayPasscodeMigration() && getHoursSince('Last') < getConfig().migrationPromptCooldownHours);

export function rememberMandatoryPasscodePrompt(): void {
  const customerId = getCustomerId();
  if (customerId === undefined) return;
  // `??=` keeps the earliest time, so repeated prompts don't extend the period for delay; the line
  // below overwrites its time on each prompt.
  void passcodeStorage.update('passcodeMigrationFirstPromptedByCustomerId', ({ value }) => void (value[customerId] ??= Date.now()));
  void passcodeStorage.update('passcodeMigrationLastPromptedByCustomerId', ({ value }) => void (value[customerId] = Date.now()));
}

export function resetMandatoryPasscodePromptData(customerId: number): void {
  for (const prompt of ['First', 'Last'] as const) {
    void passcodeStorage.update(`passcodeMigration${prompt}PromptedByCustomerId`, ({ value }) => void delete value[customerId]);
  }
}

const easyPasscodes = ['123123', '456456', '789789', '147147', '258258', '369369'];

/** One digit throughout, digits in a row, or a well-worn pattern. Only where a passcode is mandatory. */
export function isPasscodeWeak(passcode: string): boolean {
  const digits = [...passcode].map(Number);
  const steps = digits.slice(1).map((digit, index) => digit - (digits[index] as number));
  // For 987654 every step is -1, so it is a run; 890123 has a step of -9 and isn't. The length
  // check is needed because `every` is true for an empty list.
  const isRun = steps.length > 0 && [-1, 0, 1].some((step) => steps.every((other) => other === step));
  return isEnrolledToMandatoryPasscode() && (isRun || easyPasscodes.includes(passcode));
}

const isUnderCurrentRules = () => isEnrolledToMandatoryPasscode() || getCurrentPasscodeLength() === PasscodeRequiredLength;

/** What follows the last wrong passcode depends on it too: see `throwOut`. */
export const getPasscodeLimits = () => (isUnderCurrentRules() ? { attempts: 6, isRemoved: true } : { attempts: 10, isRemoved: false });

/**
 * Clamped because the limit can drop from 10 to 6 when the customer becomes enrolled: 7 failures
 * would then give -1.
 */
export const getAttemptsLeft = (): number => Math.max(0, getPasscodeLimits().attempts - (getPasscodeConfig()?.failedAttempts ?? 0));
