import type { Translate } from '@/core/l10n/translate';

/** For the texts: any other reason gets the general one. */
export const refusalReasons = [
  'NOT_ENOUGH_BALANCE',
  'EXPIRED_CARD',
  'BLOCKED_CARD',
  'AUTHENTICATION_FAILED',
  'LIMIT_EXCEEDED',
  'CARD_NOT_SUPPORTED',
] as const;

/** What becomes of payments that a bank is asked for. */
export const bankRefusalReasons = ['truelayer-payment.cancelled', 'truelayer-payment.failed'] as const;

/** That nothing was paid, why, and what helps. */
export const getRefusalText = (reason: string | null | undefined, translate: Translate): string =>
  translate([
    ...(reason ? [`payments.refused.${reason}`] : []),
    // The bank's own reason may follow that it failed.
    ...(reason?.startsWith('truelayer-payment.') ? ['payments.refused.truelayer-payment.failed'] : []),
    'payments.refused.unknown',
  ]) ?? '';
