import { useMemo } from 'react';
import { CoreView } from '@/core/ui/CoreView';
import type { CardTransaction, Transaction3dsChallenge } from '../cardSchemas';
import { TransactionHistoryItem } from '../spending/transactions/TransactionHistoryItem';

/** The payment as it will stand in the list, should the customer confirm it. */
const toTransaction = ({ timeCreated, amount, currencyCode, merchant, type }: Transaction3dsChallenge): CardTransaction => ({
  id: 0,
  clientReferenceId: '',
  timeCreated,
  status: 'UNKNOWN',
  type: type === 'CARD_VERIFICATION' ? 'CARD_VERIFICATION' : 'UNKNOWN',
  isRecurring: false,
  amount,
  currencyCode,
  merchant: { ...merchant, address: '' },
  cardId: 0,
  statusReason: null,
  statusReasonParams: null,
  paymentChannel: 'OTHER',
  cashback: null,
  expectedReversalDate: null,
  currencyConversion: null,
  atmWithdrawalFee: null,
  canGenerateStatement: false,
  roundUp: null,
});

export function TransactionInfoSection({ challenge }: { challenge: Transaction3dsChallenge }) {
  return (
    <CoreView alignSelf="stretch" borderRadius={20} paddingHorizontal={15} backgroundColor="altBackground">
      <TransactionHistoryItem
        transaction={useMemo(() => toTransaction(challenge), [challenge])}
        timeOfDayOnly
        customStatusKey={challenge.type === 'SUBSCRIPTION' ? 'cards.transaction-details.subscription' : undefined}
      />
    </CoreView>
  );
}
