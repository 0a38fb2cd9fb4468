import type { Translate } from '@/core/l10n/translate';

/** That nothing was paid, why, and what helps. */
export const getRefusalText = (reason: string | null | undefined, translate: Translate): string =>
  translate([
    ...(reason ? [`payments.refused.${reason}`] : []),
    // The bank's own reason may follow that it failed.
    ...(reason?.startsWith('truelayer-payment.') ? ['payments.refused.truelayer-payment.failed'] : []),
    'payments.refused.unknown',
  ]) ?? '';

/** Who it was that said no: not always the bank, and often nobody tells. */
export const getRefusalTitle = (reason: string | null | undefined, translate: Translate): string =>
  translate([`payments.refused.title.${reason ?? 'unknown'}`, 'payments.refused']) ?? '';
