import type { Translate } from '@/core/l10n/translate';

type Reason = string | null | undefined;

const explain = (reason: Reason, translate: Translate): string | undefined =>
  translate([
    ...(reason ? [`payments.refused.${reason}`] : []),
    // The bank's own reason may follow that it failed.
    ...(reason?.startsWith('truelayer-payment.') ? ['payments.refused.truelayer-payment.failed'] : []),
  ]);

/** That nothing was paid, why, and what helps. */
export const getRefusalText = (reason: Reason, translate: Translate): string =>
  explain(reason, translate) ?? translate('payments.refused.unknown');

/** Who it was that said no: not always the bank, and often nobody tells. */
export const getRefusalTitle = (reason: Reason, translate: Translate): string =>
  translate([`payments.refused.title.${reason}`, explain(reason, translate) ? 'payments.refused' : 'payments.refused.title.unknown']) ?? '';
