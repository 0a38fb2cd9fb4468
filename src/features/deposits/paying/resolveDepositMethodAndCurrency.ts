import type { DepositMethod, SavedDepositMethod } from '@/core/schemas/depositMethods';
import type { DepositMethodChoice } from '@/features/payments/depositMethodChoice';

type Options = {
  candidate: { providerId: number; type: string; id?: string | null };
  availableMethods: readonly DepositMethod[];
  savedMethods: readonly SavedDepositMethod[];
  currency?: string;
  accountCurrency?: string;
};

/** These lead elsewhere. */
const neverChosen = ['BANK', 'ACCOUNT_CASH', 'MOVE_FUNDS'];

/** What a deposit with that method begins with. Nothing when it can't: the given currency is never replaced by another. */
export function resolveDepositMethodAndCurrency({
  candidate: { providerId, type, id },
  availableMethods,
  savedMethods,
  currency = undefined,
  accountCurrency,
}: Options): { depositMethod: DepositMethodChoice; currency: string } | undefined {
  const available = availableMethods.find((method) => method.name === type && method.providerId === providerId);
  const wanted = currency ?? accountCurrency;
  if (!available || neverChosen.includes(type) || !wanted || !available.supportedCurrencies.includes(wanted)) return undefined;
  const saved = savedMethods.find((method) => method.id === id && method.providerId === providerId);
  if (saved?.expired) return undefined;
  return {
    currency: wanted,
    depositMethod: saved
      ? { type: 'saved', method: saved, supportsRecurring: available.supportsRecurring }
      : { type: 'new', method: available },
  };
}
