import { isCardPaymentMethodType } from '@/core/schemas/depositMethods';
import { getAllowedCardTypes } from '@/core/schemas/paymentMethods';
import type { RecurringInterval } from '@/core/schemas/recurringPayments';
import { payFromBank } from './bankPayments';
import { payWithAlternative, payWithNewCard, payWithPhoneWallet, payWithStoredCard } from './cardPayments';
import type { DepositDeclaration } from './depositDeclaration';
import { useFillDepositDeclaration } from './depositDeclarationEndpoints';
import { useGetAvailableDepositMethods, useGetDepositFees } from './depositEndpoints';
import { calculateDepositFee, getDepositFeeRule } from './depositFees';
import { type DepositMethodChoice, getDepositMethodType, getHasDepositFee } from './depositMethodChoice';
import { type PaymentOutcome, type PaymentPress } from './runPayment';

type Deposit = {
  depositMethod: DepositMethodChoice;
  amount: number;
  currency: string;
  recurringInterval?: RecurringInterval;
  declaration?: DepositDeclaration;
};

/** Pays into the current account, whatever it is paid with. Restrictions are checked before. */
export async function payIn({ depositMethod, ...deposit }: Deposit, press: PaymentPress): Promise<PaymentOutcome> {
  const request = { type: 'account-funds', ...deposit } as const;
  const type = getDepositMethodType(depositMethod);
  if (depositMethod.type === 'saved') {
    // Money from a bank, and what a saved card pays again and again, bring no declaration along: it goes ahead.
    const isCard = isCardPaymentMethodType(type);
    const goesAhead = type === 'INSTANT_BANKING' || (isCard && deposit.recurringInterval);
    if (deposit.declaration?.checked && goesAhead) {
      const sent = await useFillDepositDeclaration.execute({ body: deposit.declaration });
      if (!press.isWanted()) return { state: 'left' };
      if (!sent.ok) return fail(sent.error);
    }
    if (isCard) return payWithStoredCard({ ...request, paymentMethodId: depositMethod.method.id }, press);
    if (type === 'INSTANT_BANKING') return payFromBank(depositMethod.method, deposit, press);
  }

  const methods = await useGetAvailableDepositMethods.execute({ path: { category: 'deposit' } });
  if (!press.isWanted()) return { state: 'left' };
  if (!methods.ok) return fail(methods.error);
  const allowedCardTypes = getAllowedCardTypes(methods.data, deposit.recurringInterval !== undefined);
  switch (type) {
    case 'NEW_CARD':
      return payWithNewCard(request, { allowedCardTypes }, press);
    case 'APPLE_PAY':
    case 'GOOGLE_PAY': {
      if (!getHasDepositFee(depositMethod)) return payWithPhoneWallet(type, request, { allowedCardTypes }, press);
      const fees = await useGetDepositFees.execute({});
      if (!press.isWanted()) return { state: 'left' };
      if (!fees.ok) return fail(fees.error);
      const fee = calculateDepositFee(deposit.amount, getDepositFeeRule(fees.data, deposit.currency));
      return payWithPhoneWallet(type, { ...request, fee }, { allowedCardTypes }, press);
    }
    case 'BLIK':
    case 'DIRECT_EBANKING':
    case 'GIROPAY':
    case 'IDEAL':
    case 'ONLINE_BANKING_PL':
      return payWithAlternative(deposit, { paymentMethod: type }, press);
    default:
      throw new Error(`${type} isn't paid from here`);
  }
}

function fail(error: { handle: () => void }): PaymentOutcome {
  error.handle();
  return { state: 'failed' };
}
