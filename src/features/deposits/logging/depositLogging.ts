/*
 * Sends deposit events to analytics, each joined with a description of the running deposit and
 * checked against its schema. Screens report steps and other events by call, while a subscription
 * to the flow store notices changes of method and currency by itself. The last step and the two
 * amount flags live in a small store of their own, so that later events carry them too.
 */
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { logException } from '@/core/analytics/crashReporter';
import { translate } from '@/core/l10n/translate';
import { useFocusEffect } from '@/core/layout/screenFocus';
import { useOnce } from '@/core/util/hooks';
import { createAppStore } from '@/core/util/stores';
import { type DepositMethodChoice, formatDepositMethodNameShort, getDepositMethodId } from '@/features/payments/depositMethodChoice';
import { type DepositFlowState, getDepositFlowState, useDepositFlowStore } from '../paying/depositFlowStore';
import { AmplitudeEventsSchema, type DepositEvent, type DepositStep } from './depositEvents';

type State = { currentStep?: string; recommendedAmountUsed?: boolean; suggestedAmountUsed?: boolean };
/** What the running deposit doesn't know of itself. */
export const useDepositLoggingStore = createAppStore<State>('Says nothing of anybody, and each deposit overwrites it', () => ({}));

export const setRecommendedAmountUsed = (recommendedAmountUsed: boolean): void =>
  useDepositLoggingStore.setState({ recommendedAmountUsed });
export const setSuggestedAmountUsed = (suggestedAmountUsed: boolean): void => useDepositLoggingStore.setState({ suggestedAmountUsed });

/** A saved one by the name that shows little of it: a bank account's may be its number, also one of digits alone. */
export const getDepositMethodLoggingValue = (choice: DepositMethodChoice): string =>
  choice.type === 'new'
    ? `new-${choice.method.name}`
    : `saved-${choice.method.type}-${formatDepositMethodNameShort(choice, translate).replace(/\d+(?=\d{4})/g, '••••')}`;

/**
 * The step is the last one logged, so a method change made after the "methods" step is sent with
 * step "methods".
 */
function describe({ sourceUI, currency, amount, depositMethod, recurringInterval }: DepositFlowState) {
  const { currentStep: step, ...used } = useDepositLoggingStore.getState();
  const method = depositMethod && getDepositMethodLoggingValue(depositMethod);
  return { sourceUI, currency, amount, method, recurringOn: recurringInterval !== undefined, ...used, step };
}

/**
 * Given properties win over the deposit's own fields of the same name. What is sent is the parsed
 * data, from which zod has dropped undeclared keys. Data that fails goes to the crash reporter and
 * is not thrown at the caller. Without a running deposit the properties are logged alone.
 */
function log(name: string, properties: object = {}): void {
  const state = getDepositFlowState();
  if (!state && __DEV__) console.warn('Attempted to log deposit event without an active flow state.');
  const eventName = `deposit-v2-${name}` as keyof typeof AmplitudeEventsSchema;
  const event = AmplitudeEventsSchema[eventName].safeParse({ ...(state && describe(state)), ...properties });
  if (event.success) AmplitudeLogger.logEvent(eventName, event.data);
  else logException(new Error('Failed to log deposit event'), { team: 'payments', data: { eventName, error: event.error.message } });
}

export const logDepositEvent = (name: DepositEvent, properties?: object): void => log(name, properties);

/**
 * The step is stored before logging because describe reads it back from the store; the other way
 * round, the event would carry the previous step.
 */
export function logDepositStepEvent(step: DepositStep, properties?: object): void {
  useDepositLoggingStore.setState({ currentStep: step });
  log(`step-${step}`, properties);
}

/** Each time that the screen gains focus, as it was first drawn. */
export function useLogDepositStep(step: DepositStep, properties?: object): void {
  // The effect has no dependencies, so it goes on using these first values even if later renders
  // pass others.
  const first = useOnce({ step, properties });
  useFocusEffect(
    () => {
      // Losing focus before the timer fires cancels the event.
      const timer = setTimeout(() => logDepositStepEvent(first.step, first.properties), 0);
      return () => clearTimeout(timer);
    },
    [],
    { ignoreAppStateChanges: true },
  );
}

let isStarted = false;

/** Called after each log-in. */
export function startLoggingDepositChanges(): void {
  // A second subscription would log each change twice.
  if (isStarted) return;
  isStarted = true;
  useDepositFlowStore.subscribe((...states) => {
    // The listener gets the new and the previous state; the last open flow of each is compared.
    const [current, earlier] = states.map(({ openFlows }) => openFlows.at(-1));
    // Another key means that a flow was opened or closed, which is no change within one deposit.
    if (current?.key !== earlier?.key) return;
    const [now, before] = [current?.state, earlier?.state];
    // Both sides must be set, so the first choice in a deposit isn't logged as a change. Ids are
    // compared, so a new object for the same method doesn't count.
    if (now?.depositMethod && before?.depositMethod && getDepositMethodId(now.depositMethod) !== getDepositMethodId(before.depositMethod))
      log('method-changed');
    if (now?.currency && before?.currency && now.currency !== before.currency) log('currency-changed');
  });
}
