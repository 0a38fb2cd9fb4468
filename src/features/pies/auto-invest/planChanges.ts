/*
 * Tells the intent store what it needs to know about a change to a pie's plan: which pie it
 * concerns, how it reads to the customer, and what became of it. The sent plan supplies the
 * subject and the sentence, and is compared with a freshly fetched pie when traces are sought.
 * Traces and direct answers both take their reason from the pie's recurring payment.
 */
import type { z } from 'zod';
import { formatMoney } from '@/core/l10n/formatMoney';
import { getCurrentTranslationLanguageCode } from '@/core/l10n/localisationStore';
import { translate } from '@/core/l10n/translate';
import type { Pie, PieId } from '@/core/schemas/pies';
import { getLocalizedRecurringInterval } from '@/features/payments/recurringIntervals';
import { explainUnpaid } from '@/features/payments/updateRecurringPayment';
import { getAccountCurrencyCode } from '@/store/customer/customer';
import { createIntent } from '@/store/intents/createIntent';
import { fetchPie } from '../fetchPies';
import { getHasPlan } from '../piePlanEndpoints';
import type { UpdatePieAutoInvestPayloadSchema } from '../piePlanSchemas';
import { getPie, getPieName } from '../pieStore';

type SentPlan = { pieId: PieId; plan: z.infer<typeof UpdatePieAutoInvestPayloadSchema> };

/** Of a plan that runs. Some are paid at once. */
export const planChanges = createIntent({
  name: 'pie-plan',
  getSubject: ({ pieId }: SentPlan) => pieId,
  describe: ({ pieId, plan: { recurringPayment } }) =>
    translate('RecurringPayment.from-now-on.pie', {
      name: getPieName(pieId) ?? '',
      amount: formatMoney(recurringPayment.amount, getAccountCurrencyCode() ?? ''),
      interval: getLocalizedRecurringInterval(recurringPayment, getCurrentTranslationLanguageCode(), translate),
    }),
  async findTraces({ pieId, plan }) {
    const read = await fetchPie(pieId, true);
    // A pie that is gone gives an empty list, while any other failed read gives undefined, so
    // "nothing there" stays distinct from "couldn't look".
    if (!read.ok) return read.error.type === 'PieNotFound' ? [] : undefined;
    const pie = getPie(pieId)!;
    const { endDate, autoInvestDistributionType, recurringPayment } = pie.settings;
    // Built from the plan's own values, so another amount gives another id.
    const id = JSON.stringify([endDate, autoInvestDistributionType, recurringPayment]);
    return [{ id, says: getHasPlan(pieId, plan) ? 'done' : 'perhaps', found: pie, reason: explainUnpaid(recurringPayment) }];
  },
  readAnswer: ({ settings }: Pie) => ({ state: 'done', reason: explainUnpaid(settings.recurringPayment) }),
});
