import type { RecurringInterval } from '@/core/schemas/recurringPayments';
import { continuePress } from '@/core/util/unansweredPresses';
import { getDepositMethodType, type DepositMethodChoice } from '@/features/payments/depositMethodChoice';
import { validateTrueLayerRecurringLimit } from '@/features/payments/recurringLimits';
import { useGetTrueLayerBankAccountRecurringLimits, useGetTrueLayerInitInfo } from '@/features/payments/trueLayerEndpoints';

type Deposit = { depositMethod: DepositMethodChoice; amount: number; currency: string; recurringInterval?: RecurringInterval };

/** Whether to go on with what is to repeat: a bank may collect less at a time. Anything else has no such limit. */
export async function confirmRecurringLimit(
  { depositMethod, amount, currency, recurringInterval }: Deposit,
  isHere: () => boolean,
): Promise<boolean> {
  if (!recurringInterval || depositMethod.type !== 'saved' || getDepositMethodType(depositMethod) !== 'INSTANT_BANKING') return true;
  const bankAccount = depositMethod.method;
  const [info] = await continuePress(
    Promise.all([
      useGetTrueLayerInitInfo.execute({ path: { paymentMethodId: bankAccount.id } }),
      useGetTrueLayerBankAccountRecurringLimits.execute({ path: { bankAccountId: bankAccount.id } }),
    ]),
  );
  if (!isHere()) return false;
  const providerDisplayName = info.ok ? info.data.providerDisplayName : bankAccount.name;
  const period = recurringInterval.paymentPeriodicity;
  const isWanted = await validateTrueLayerRecurringLimit({ bankAccount, period, amount, currency, providerDisplayName });
  if (!isWanted.ok) isWanted.error.handle();
  return isWanted.ok && isWanted.data;
}
