import type { Translate } from '@/core/l10n/translate';
import { BigPhoneWidthThreshold, SmallPhoneWidthThreshold } from '@/core/layout/windowThresholds';
import { round } from '@/core/util/rounding';
import type { CardTransaction } from '../../cardSchemas';

type Pair = [characterCount: number, fontScale: number];

export const isTransactionIncreasingBalance = ({ type }: Pick<CardTransaction, 'type'>): boolean => type === 'REFUND' || type === 'PAYOUT';

export const getDisplayedTransactionAmount = (transaction: Pick<CardTransaction, 'type' | 'amount'>): number =>
  isTransactionIncreasingBalance(transaction) ? transaction.amount : -transaction.amount;

/** Whether the money has moved, or will. A shop's check moves none, but isn't struck out while the customer is asked to confirm it. */
export const hasClearedTransactionAmount = ({ status, type }: Pick<CardTransaction, 'status' | 'type'>): boolean =>
  status !== 'REVERTED' && status !== 'DECLINED' && (type !== 'CARD_VERIFICATION' || status === 'UNKNOWN');

export const getMerchantName = (translate: Translate, { paymentChannel, merchant }: CardTransaction): string =>
  paymentChannel === 'ATM' ? translate('cards.transaction-details.atm-title', { merchantName: merchant.name }) : merchant.name;

export function getAmountWithoutFees(transaction: CardTransaction): number {
  const { amount, currencyConversion, atmWithdrawalFee } = transaction;
  const fee = currencyConversion?.fee ?? 0;
  return round(isTransactionIncreasingBalance(transaction) ? amount + fee : amount - fee - (atmWithdrawalFee ?? 0), 2);
}

/** From so many characters on, an amount is drawn so much smaller. */
export function getAmountScalingThresholdsBasedOnDeviceSize({ width }: { width: number }): Pair[] | undefined {
  if (width >= BigPhoneWidthThreshold) return undefined;
  return width <= SmallPhoneWidthThreshold
    ? [
        [16, 0.7],
        [17, 0.6],
      ]
    : [
        [15, 0.9],
        [16, 0.8],
      ];
}
