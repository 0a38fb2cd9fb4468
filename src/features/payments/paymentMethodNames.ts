import type { Translate } from '@/core/l10n/translate';
import type { AnyPaymentMethodType } from '@/core/schemas/paymentMethods';

export const getPaymentMethodTypeName = (type: AnyPaymentMethodType, translate: Translate): string =>
  translate([`payments.method.${type}.name.v2`]) || translate(`payments.method.${type}.name`);

/** @public */
export const getPaymentMethodTypeDescription = (type: AnyPaymentMethodType, translate: Translate): string | undefined =>
  translate([`payments.method.${type}.description`]) || undefined;

/** Of these the saved name holds the last four digits. */
const masked: readonly AnyPaymentMethodType[] = ['VISA', 'MC', 'MAESTRO', 'CARTES_BANCAIRES', 'NEW_CARD', 'APPLE_PAY', 'GOOGLE_PAY'];

export function getFormattedPaymentMethodName(type: AnyPaymentMethodType, name: string, translate: Translate): string {
  if (masked.includes(type)) return `•••• •••• •••• ${name}`;
  if (type === 'ACCOUNT_CASH') return getPaymentMethodTypeName(type, translate);
  return name || (type === 'BANK' || type === 'INSTANT_BANKING' ? '' : '••••');
}
