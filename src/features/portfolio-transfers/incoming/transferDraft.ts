import { z } from 'zod';
import { LocalStorageClient, createLocalStorageMap } from '@/core/storage/localStorageClient';
import { getToday } from '@/core/util/calendarDate';
import { getUkTaxYear } from '@/core/util/ukTaxYear';
import { getAccountId } from '@/store/customer/customer';
import {
  IncomingTransferInstrumentSchema,
  IsaPortfolioTransferSubscriptionSchema,
  IsaTransferCategorySchema,
  PortfolioTransferBrokerSchema,
} from '../transferRecords';

const TransferRoadSchema = z.enum(['CASH', 'IN_SPECIE']);

const TransferDraftSchema = z.object({
  selectedBroker: PortfolioTransferBrokerSchema,
  clientId: z.string(),
  sortCode: z.string(),
  transferCategory: IsaTransferCategorySchema.optional(),
  isaDetails: z.object({ transferType: TransferRoadSchema.optional() }).optional(),
  currentIsaTaxYearSubscription: IsaPortfolioTransferSubscriptionSchema.optional(),
  previousIsaTaxYearsSubscription: IsaPortfolioTransferSubscriptionSchema.optional(),
  taxYear: z.string().optional(),
  sippDetails: z
    .object({
      transferType: TransferRoadSchema.optional(),
      isFull: z.boolean().optional(),
      transferValue: z.number().optional(),
      requestedAmount: z.number().optional(),
    })
    .optional(),
  instruments: z.array(IncomingTransferInstrumentSchema).readonly(),
  earlierIds: z.array(z.number()).readonly().optional(),
});
export type TransferDraft = z.infer<typeof TransferDraftSchema>;

const { get, resetToDefault, update } = new LocalStorageClient({
  incomingTransferDraftByAccountId: createLocalStorageMap('secure', TransferDraftSchema),
});

export const forgetTransferDrafts = (): Promise<void> => resetToDefault('incomingTransferDraftByAccountId');

/** A phone may end the app while the customer reads in another one what they hold there. */
export function getTransferDraft(): TransferDraft | undefined {
  const draft = get('incomingTransferDraftByAccountId')[getAccountId() ?? ''];
  if (!draft || draft.taxYear === getUkTaxYear(getToday())) return draft;
  return { ...draft, currentIsaTaxYearSubscription: undefined, previousIsaTaxYearsSubscription: undefined };
}

/** Nothing forgets it. */
export function keepTransferDraft(draft: TransferDraft | undefined): void {
  const accountId = getAccountId();
  if (accountId === undefined) return;
  void update('incomingTransferDraftByAccountId', ({ value }) => {
    if (draft) value[accountId] = draft as never;
    else delete value[accountId];
  });
}
