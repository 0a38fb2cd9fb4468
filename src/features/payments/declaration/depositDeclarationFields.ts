import type { Translate } from '@/core/l10n/translate';
import type { DepositDeclarationOrigin } from '../depositDeclaration';

export type DeclarationField = { id: string; type: 'date' | 'free-text'; getLabel: (translate: Translate) => string };

const field = (id: string, type: DeclarationField['type'] = 'free-text'): DeclarationField => ({
  id,
  type,
  getLabel: (translate) => translate(`Deposit.declaration.detail.${id}`) ?? '',
});

/** Who or what the money came from, and when, where that was a single event. */
export const KoraDepositDeclarationSourceDetails: Readonly<Record<DepositDeclarationOrigin, readonly DeclarationField[]>> = {
  EMPLOYMENT_INCOME: [field('employer'), field('position')],
  SALE_OF_PROPERTY: [field('property'), field('saleDate', 'date')],
  LOTTERY_WINNINGS: [field('lottery'), field('winningDate', 'date')],
  SAVINGS: [field('savings')],
  ROYALTIES: [field('work'), field('payer')],
  GIFT: [field('giver'), field('relation'), field('giftDate', 'date')],
  DIVORCE_SETTLEMENT: [field('settlementDate', 'date')],
  INHERITANCE: [field('deceased'), field('relation'), field('inheritanceDate', 'date')],
  DIVIDENDS_OR_COMPANY_PROFITS: [field('company')],
  OTHER: [field('description')],
};
