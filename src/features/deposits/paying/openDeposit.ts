import { translate } from '@/core/l10n/translate';
import { type DepositMethod, type SavedDepositMethod, isCardPaymentMethodType } from '@/core/schemas/depositMethods';
import { showAlert } from '@/core/ui/components/alerts';
import { coverWhileSlow } from '@/core/ui/components/globalLoader';
import { showToast } from '@/core/ui/components/showToast';
import { filterFalsy } from '@/core/util/collections';
import { ceil } from '@/core/util/rounding';
import { awaitBriefly } from '@/core/util/time';
import { followPress, keepPress } from '@/core/util/unansweredPresses';
import { getCanDeposit } from '@/features/payments/canDeposit';
import {
  useGetAvailableDepositMethods,
  useGetDepositFees,
  useGetDepositLimits,
  useGetLastUsedDepositMethod,
  useGetSavedDepositMethods,
} from '@/features/payments/depositEndpoints';
import { getSupportsRecurring } from '@/features/payments/depositMethodChoice';
import { sortCurrencies } from '@/features/payments/useDepositMethodsGrouping';
import { getAccountCurrencyCode, getIsAccountReadyToTrade } from '@/store/customer/customer';
import { ensureIsRealMoney } from '@/store/customer/ensureIsRealMoney';
import { openIdentityVerification } from '@/store/onboarding/readyToTrade';
import { depositBankTransferScreen } from '../bank-transfer/moreDepositScreens';
import type { DepositStart } from '../depositArch';
import { changeDepositMethodScreen, closeDeposits, depositScreen } from '../depositScreen';
import { heedDepositWarning, useDepositWarningsCheck } from '../depositWarnings';
import { resolveDepositMethodAndCurrency } from './resolveDepositMethodAndCurrency';
import { beginDeposit } from './runningDeposit';

type Params = DepositStart & { onClose?: () => void };

/**
 * Says whether the deposit has opened. Whoever may not pay in is led to what is missing. An alert or a link that it was asked for in
 * has gone by then, and can't show that it loads.
 */
export const openDeposit = async (params: Params, options: { isLoadingShown: boolean }): Promise<boolean> =>
  (await followPress((isAbandoned) => open(params, { ...options, isAbandoned }))) ?? false;

async function open(
  { onClose, ...start }: Params,
  { isLoadingShown, isAbandoned }: { isLoadingShown: boolean; isAbandoned: () => boolean },
): Promise<boolean> {
  const load = <Data>(work: Promise<Data>): Promise<Data> => (isLoadingShown ? work : coverWhileSlow(work));
  const { sourceUI } = start;
  const asPart = keepPress();
  if (!ensureIsRealMoney()) return false;
  if (!(await load(getCanDeposit()))) {
    if (!isAbandoned()) await openIdentityVerification('deposit');
    return false;
  }
  const path = { category: 'deposit' } as const;
  const needed = Promise.all([
    useGetAvailableDepositMethods.execute({ path }),
    useGetSavedDepositMethods.execute({ path }),
    useDepositWarningsCheck.execute({}),
  ]);
  const [[available, saved, warnings], lastUsed] = await load(
    Promise.all([needed, awaitBriefly(useGetLastUsedDepositMethod.execute({}), needed)]),
  );
  if (isAbandoned()) return false;
  if (!available.ok || !saved.ok) {
    for (const result of [available, saved]) if (!result.ok) result.error.handle();
    return false;
  }
  // As on the screen itself, an account's first deposit comes alone.
  const isFirst = !getIsAccountReadyToTrade();
  const interval = isFirst ? undefined : start.recurringInterval;
  const choice = choose({ ...start, recurringInterval: interval }, available.data, saved.data, lastUsed?.ok ? lastUsed.data : null);
  if (!choice && available.data.every(({ supportedCurrencies }) => supportedCurrencies.length === 0)) {
    showAlert({ title: translate('Deposit.no-method'), message: translate('Deposit.no-method.message') });
    return false;
  }
  if (!(await heedDepositWarning(warnings, sourceUI)) || isAbandoned()) return false;

  // Known before the field takes the focus: what is typed then replaces the proposal, and has its price at once.
  const [limits] = await load(
    Promise.all([
      choice && awaitBriefly(useGetDepositLimits.execute({ path: { providerId: choice.depositMethod.method.providerId } })),
      awaitBriefly(useGetDepositFees.execute({})),
    ]),
  );
  if (isAbandoned()) return false;
  const limit = choice && limits?.ok ? limits.data[choice.currency] : undefined;

  closeDeposits();
  // What an order lacks must be covered, and may be less than can be paid in. An amount of another currency says nothing.
  const wanted = start.amount && (start.currency ?? getAccountCurrencyCode()) === choice?.currency ? start.amount : 0;
  const amount = wanted > 0 ? Math.max(ceil(wanted, 2), limit?.min ?? 0) : limit?.defaultValue;
  const recurringInterval = choice && getSupportsRecurring(choice.depositMethod) ? interval : undefined;
  const end = beginDeposit(start, { sourceUI, ...choice, amount, recurringInterval });
  const close = () => {
    end();
    onClose?.();
  };
  // Greetings and offers wait until it has closed.
  const modalLayerPriority = { schedule: false, importance: 'high' } as const;
  // What is left then is paid elsewhere, as a transfer is: the customer sees it without an amount.
  const screen = choice ? depositScreen : changeDepositMethodScreen;
  const result = await asPart(() => screen.open({}, { strategy: 'modal', modalLayerPriority, onModalDidClose: close }));
  if (!result.ok) end({ hasOpened: false });
  else if (choice && start.recurringInterval && !recurringInterval) showToast(translate(`Deposit.once.${isFirst ? 'first' : 'method'}`));
  // Nobody can take money from a bank account that is only known: its owner sends it.
  else if (start.paymentMethod?.type === 'BANK') {
    const { currency = getAccountCurrencyCode() } = start;
    const isOffered = available.data.some(
      ({ name, supportedCurrencies }) => name === 'BANK' && supportedCurrencies.includes(currency ?? ''),
    );
    const params = { currency, isAmountOpen: wanted === 0 };
    if (isOffered) await asPart(() => depositBankTransferScreen.open(params, { disableAnimation: true }));
  }
  return result.ok;
}

/**
 * As wanted, as last time, with a card that is there, or with whatever can be had, if need be only once; in another currency where this
 * one can't be paid in.
 */
function choose(
  { currency, paymentMethod, recurringInterval }: DepositStart,
  availableMethods: readonly DepositMethod[],
  savedMethods: readonly SavedDepositMethod[],
  lastUsed: DepositStart['paymentMethod'] | null,
) {
  // A card that the customer has removed since can't pay, and its brand alone neither.
  const isThere = ({ type, id }: { type: string; id?: string | null }) =>
    !isCardPaymentMethodType(type) || savedMethods.some((method) => method.id === id);
  const candidates = [
    ...[paymentMethod, lastUsed].filter((method) => method != null).filter(isThere),
    ...savedMethods.filter(({ expired }) => !expired),
    // The brands of cards stand for the form that takes them all.
    ...availableMethods.filter(({ name }) => !isCardPaymentMethodType(name)).map(({ providerId, name }) => ({ providerId, type: name })),
  ];
  const currencies = sortCurrencies(availableMethods.flatMap(({ supportedCurrencies }) => supportedCurrencies));
  const find = (offered: typeof candidates, codes: readonly string[]) => {
    for (const wanted of codes) {
      const found = filterFalsy(
        offered.map((candidate) => resolveDepositMethodAndCurrency({ candidate, availableMethods, savedMethods, currency: wanted })),
      );
      const repeating = recurringInterval && found.find(({ depositMethod }) => getSupportsRecurring(depositMethod));
      if (found.length > 0) return repeating ?? found[0];
    }
    return undefined;
  };
  // Whoever pressed a method wants to pay with it, also where it takes only another currency.
  const pressed = currency ? [] : candidates.filter((candidate) => candidate === paymentMethod);
  return find(pressed, currencies) ?? find(candidates, currency ? [currency, ...currencies] : currencies);
}
