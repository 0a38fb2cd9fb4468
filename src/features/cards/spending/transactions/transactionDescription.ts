import { hasActiveCard } from '../../card-picture/cardLook';
import type { Card, CardTransaction } from '../../cardSchemas';
import type { CardLimitsTab } from '../../limits/cardLimitsScreen';
import { isTransactionIncreasingBalance } from './cardTransactionAmounts';

const limitReasons = new Set([
  'MONTHLY_SPENDING_LIMIT_EXCEEDED',
  'SINGLE_SPENDING_LIMIT_EXCEEDED',
  'DAILY_SPENDING_LIMIT_EXCEEDED',
  'MONTHLY_ATM_WITHDRAWAL_LIMIT_EXCEEDED',
  'DAILY_ATM_WITHDRAWAL_LIMIT_EXCEEDED',
  'SINGLE_ATM_WITHDRAWAL_LIMIT_EXCEEDED',
  'SINGLE_MONEY_TRANSFER_LIMIT_EXCEEDED',
  'DAILY_MONEY_TRANSFER_LIMIT_EXCEEDED',
  'MONTHLY_MONEY_TRANSFER_LIMIT_EXCEEDED',
]);

export type DeclineReason = 'limit' | 'unverified' | 'pin' | 'money' | 'frozen' | 'other';

export function getDeclineReason({ statusReason }: Pick<CardTransaction, 'statusReason'>): DeclineReason {
  if (limitReasons.has(statusReason ?? '')) return 'limit';
  if (statusReason === 'UNVERIFIED_WITHDRAWAL_LIMIT_EXCEEDED') return 'unverified';
  if (statusReason === 'BLOCKED_PIN') return 'pin';
  if (statusReason === 'INSUFFICIENT_FUNDS') return 'money';
  return statusReason === 'CARD_FROZEN' ? 'frozen' : 'other';
}

type Described = Pick<CardTransaction, 'status' | 'statusReason' | 'type' | 'paymentChannel' | 'expectedReversalDate'>;

/** What explains where a payment or a refund is, if anything does. Of a payment that was declined, its reason says more. */
export function getDescriptionKey(transaction: Described): string | undefined {
  const { status, statusReason, type, paymentChannel, expectedReversalDate } = transaction;
  const isWaiting = status === 'PENDING' && expectedReversalDate !== null;
  if (isTransactionIncreasingBalance(transaction)) {
    if (status === 'DECLINED') return 'incoming.declined';
    if (status === 'REVERTED') return 'incoming.reverted';
    return isWaiting ? 'incoming.pending' : undefined;
  }
  // It moves no money that could come back.
  if (type === 'CARD_VERIFICATION') return status === 'COMPLETED' ? 'verified.description' : undefined;
  if (isWaiting) return paymentChannel === 'ATM' ? 'pending-atm.description' : 'pending.description';
  return status === 'REVERTED' ? `revert-reason.${statusReason}` : undefined;
}

/** Where the limit stands that a payment went beyond. */
export function getLimitsTab({ statusReason }: Pick<CardTransaction, 'statusReason'>): CardLimitsTab {
  if (statusReason?.includes('MONEY_TRANSFER')) return 'MONEY_TRANSFERS';
  return statusReason && /ATM|UNVERIFIED_WITHDRAWAL/.test(statusReason) ? 'ATM_WITHDRAWALS' : 'TRANSACTIONS';
}

/** Where the way out leads nowhere any more. */
export function shouldHideLinkFromDescription(
  { statusReason, cardId }: Pick<CardTransaction, 'statusReason' | 'cardId'>,
  cards: readonly Card[],
): boolean {
  if (statusReason === 'UNVERIFIED_WITHDRAWAL_LIMIT_EXCEEDED') return !hasActiveCard(cards);
  const isOfCard = statusReason === 'BLOCKED_PIN' || statusReason === 'CARD_FROZEN';
  return isOfCard && cards.find(({ id }) => id === cardId)?.status === 'TERMINATED';
}
