/*
 * Gives a CFD history transaction its title key and its translated description, telling money in
 * from money out by the sign that the schema has already put on the amount.
 */
import { getAccountNameByTradingType } from '@/core/l10n/specificTranslate';
import type { Translate } from '@/core/l10n/translate';
import type { CfdHistoryTransaction } from '../cfdHistorySchemas';

const keysByType: Partial<Record<string, string>> = {
  TAX_ADJUSTMENT: 'history.type.taxAdjustment',
  DIVIDEND: 'history.type.dividendAdjustment',
  RESULT_ADJUSTMENT: 'history.type.resultAdjustment',
  GOODWILL: 'history.type.adjustment',
  // One that was cancelled comes back, and is no deposit.
  WITHDRAWAL: 'UIControls.withdrawal',
};

/**
 * A row has either `sum` or `sumNet`; a sum of 0 is kept, as `??` passes over null and undefined
 * alone.
 */
export const getTransactionAmount = ({ sum, sumNet }: CfdHistoryTransaction): number => sum ?? sumNet ?? NaN;
/**
 * NaN fails `>= 0`, so for an amount that could not be read the direction decides.
 */
const isPositive = (transaction: CfdHistoryTransaction) =>
  getTransactionAmount(transaction) >= 0 || (Number.isNaN(getTransactionAmount(transaction)) && transaction.direction === 'positive');

/** The key of its title. */
export function getTransferTypeKey(transaction: CfdHistoryTransaction): string {
  if (transaction.transferContext) return 'label.transfer';
  const { [transaction.type]: key } = Object.hasOwn(keysByType, transaction.type) ? keysByType : {};
  return key ?? (isPositive(transaction) ? 'UIControls.depositNoColon' : 'UIControls.withdrawal');
}

export function getCfdHistoryTransactionDescription(transaction: CfdHistoryTransaction, translate: Translate): string | undefined {
  const { type, notes, fee, transferContext } = transaction;
  // The order of the checks matters: a recurring deposit keeps this text even if it has notes,
  // notes win over a fee, and a fee over a transfer.
  if (type.toUpperCase() === 'RECURRING') return translate('label.recurring-deposit');
  if (notes) return translate(`cfd.history.transaction.description.${notes}`) ?? notes;
  if (fee) return translate('CashViewController.fee');
  if (!transferContext || transferContext.tradingType === 'UNKNOWN') return undefined;
  const values = { type: getAccountNameByTradingType(transferContext.tradingType) };
  return translate(isPositive(transaction) ? 'ReportsViewController.transferFrom' : 'ReportsViewController.transferTo', values);
}
