import { useEffect, useReducer } from 'react';
import { translate } from '@/core/l10n/translate';
import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';
import type { SavedDepositMethod } from '@/core/schemas/depositMethods';
import type { RecurringIntervalPeriod } from '@/core/schemas/recurringPayments';
import { showAlert } from '@/core/ui/components/alerts';
import { type Result, ok } from '@/core/util/result';
import { useGetTrueLayerBankAccountRecurringLimits } from './trueLayerEndpoints';

export type RecurringLimitCheck = {
  bankAccount: Pick<SavedDepositMethod, 'id' | 'name' | 'providerLogoUrl'>;
  period: RecurringIntervalPeriod;
  amount: number;
  currency: string;
  providerDisplayName: string;
};

/** The bank takes less than that at a time: whoever goes on may see payments fail. */
export const trueLayerRecurringLimitExceededFlyout = registerFlyout<
  RecurringLimitCheck & { maxAmount: number; onContinue: (close: () => void) => void }
>({
  id: 'trueLayerRecurringLimitExceeded',
  content: lazy(() =>
    import('./recurring-payments/RecurringLimitExceededFlyoutContent').then((module) => module.RecurringLimitExceededFlyoutContent),
  ),
});

type RecurringLimits = NonNullable<ReturnType<typeof useGetTrueLayerBankAccountRecurringLimits.getData>>;

/** Some banks let nothing be collected, whatever the rhythm. */
export const getDoesBankCollect = (limits: RecurringLimits): boolean => Object.values(limits).some((limit) => !!limit?.maxAmount);

const isBank = ({ type }: SavedDepositMethod): boolean => type === 'INSTANT_BANKING';

/** Without the banks that collect nothing. Until that is known of one, a press finds out. */
export function useCollectableMethods(savedMethods: readonly SavedDepositMethod[]): readonly SavedDepositMethod[] {
  const [, noteAnswer] = useReducer((count: number) => count + 1, 0);
  useEffect(() => {
    for (const { id: bankAccountId } of savedMethods.filter(isBank))
      void useGetTrueLayerBankAccountRecurringLimits.execute({ path: { bankAccountId } }).then(noteAnswer);
  }, [savedMethods]);
  return savedMethods.filter((method) => {
    const limits = isBank(method) && useGetTrueLayerBankAccountRecurringLimits.getData({ path: { bankAccountId: method.id } });
    return !limits || getDoesBankCollect(limits);
  });
}

type Failure = Extract<Awaited<ReturnType<typeof useGetTrueLayerBankAccountRecurringLimits.execute>>, { ok: false }>['error'];

/** Whether to go on: the bank collects as much in such a period, or the customer wants it all the same. */
export async function validateTrueLayerRecurringLimit(
  check: RecurringLimitCheck,
  { onDidShowConfirmation }: { onDidShowConfirmation?: () => void } = {},
): Promise<Result<boolean, Failure>> {
  const limits = await useGetTrueLayerBankAccountRecurringLimits.execute({ path: { bankAccountId: check.bankAccount.id } });
  if (!limits.ok) return limits;
  const maxAmount = limits.data[check.period]?.maxAmount;
  if (!maxAmount) {
    showAlert(
      getDoesBankCollect(limits.data)
        ? { title: translate('payments.recurring-limit.period'), message: translate('payments.recurring-limit.period.message') }
        : translate('payments.recurring-limit.unsupported'),
    );
    return ok(false);
  }
  if (maxAmount >= check.amount) return ok(true);
  return new Promise((resolve) => {
    const settle = (isWanted: boolean) => resolve(ok(isWanted));
    const onContinue = (close: () => void) => {
      settle(true);
      close();
    };
    void trueLayerRecurringLimitExceededFlyout
      .open({ ...check, maxAmount, onContinue }, { onDidOpen: onDidShowConfirmation, onWillClose: () => settle(false) })
      .then((isShown) => isShown || settle(false));
  });
}
