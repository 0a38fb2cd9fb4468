import type { Translate } from '@/core/l10n/translate';
import { useTranslate } from '@/core/l10n/useTranslate';
import {
  type DepositMethod,
  type DepositMethodType,
  type SavedDepositMethod,
  isCardPaymentMethodType,
  isWalletPaymentMethodType,
} from '@/core/schemas/depositMethods';
import type { AnyPaymentMethodType } from '@/core/schemas/paymentMethods';

/** What a deposit is paid with: a method used before, or one that is used for the first time. */
export type DepositMethodChoice =
  | { type: 'saved'; method: SavedDepositMethod; supportsRecurring: boolean }
  | { type: 'new'; method: DepositMethod };

/** Two choices with the same one are the same method. */
export const getDepositMethodId = (choice: DepositMethodChoice): string =>
  choice.type === 'saved'
    ? `${choice.method.providerId}-${choice.method.type}-${choice.method.id}`
    : `${choice.method.providerId}-${choice.method.name}`;

export const getDepositMethodType = (choice: DepositMethodChoice) => (choice.type === 'saved' ? choice.method.type : choice.method.name);

const schemeNames = { CARTES_BANCAIRES: 'CB', MAESTRO: 'Maestro', MC: 'Mastercard', VISA: 'Visa' };

/** Lists of methods may have longer ones. */
const getTypeName = (type: AnyPaymentMethodType, translate: Translate) => translate(`payments.method.${type}.name`);

export function formatDepositMethodNameLong(choice: DepositMethodChoice, translate: Translate): string {
  if (choice.type === 'new') return getTypeName(choice.method.name, translate);
  const { type, name } = choice.method;
  if (isCardPaymentMethodType(type)) return `${schemeNames[type]} •••• ${name}`;
  if (isWalletPaymentMethodType(type)) return `•••• •••• •••• ${name}`;
  return type === 'ACCOUNT_CASH' ? getTypeName(type, translate) : name;
}

/** Of an account number, just enough to know it by. */
export function formatDepositMethodNameShort(choice: DepositMethodChoice, translate: Translate): string {
  if (choice.type === 'new') return getTypeName(choice.method.name, translate);
  const { type, name } = choice.method;
  if (isCardPaymentMethodType(type) || isWalletPaymentMethodType(type)) return `•• ${name}`;
  if (type === 'ACCOUNT_CASH') return getTypeName(type, translate);
  // Its two check digits tell an IBAN from "USD savings".
  return /^[A-Z]{2}\d{2}/.test(name) ? `${name.slice(0, 2)}••••••${name.slice(-4)}` : name;
}

/** As long as it may be where others look on: an account number stays short. */
export const formatDepositMethodNameMasked = (choice: DepositMethodChoice, translate: Translate): string =>
  (['BANK', 'INSTANT_BANKING'].includes(getDepositMethodType(choice)) ? formatDepositMethodNameShort : formatDepositMethodNameLong)(
    choice,
    translate,
  );

export function useDepositMethodNameFormatter(variant: 'long' | 'short'): (choice: DepositMethodChoice) => string {
  const translate = useTranslate();
  const format = variant === 'long' ? formatDepositMethodNameLong : formatDepositMethodNameShort;
  return (choice) => format(choice, translate);
}

/** Whether the currency's fee is charged on it. */
export const getHasDepositFee = (choice: DepositMethodChoice): boolean =>
  choice.type === 'saved' ? (choice.method.hasDepositFee ?? true) : choice.method.hasFee;

/** They lead to the customer's bank for one payment, whatever is asked of them. */
const paidOnce: readonly DepositMethodType[] = ['BLIK', 'DIRECT_EBANKING', 'GIROPAY', 'IDEAL', 'ONLINE_BANKING_PL'];

export const getSupportsRecurring = (choice: DepositMethodChoice): boolean =>
  !paidOnce.includes(getDepositMethodType(choice)) &&
  (choice.type === 'saved' ? choice.supportsRecurring : choice.method.supportsRecurring);
