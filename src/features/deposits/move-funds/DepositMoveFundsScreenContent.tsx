import { type ComponentProps, useEffect, useState } from 'react';
import { useShakeableRef } from '@/core/ui/animations/Shakeable';
import { DepositAmountInput } from '../amount/DepositAmountInput';
import { useLogDepositStep } from '../logging/depositLogging';
import { useDepositMoveFundsSuggestions, useDepositMoveFundsSyncAmountWithBalance, useMoveContext } from './depositMoveFundsHooks';
import { CurrencyConvert, Footer, FromAccountBalance } from './depositMoveFundsParts';

type Slot = NonNullable<ComponentProps<typeof DepositAmountInput>['FooterComponent']>;

const ConvertLines: Slot = ({ amount }) => {
  const [{ fromAccount, toAccount }] = useMoveContext();
  return <CurrencyConvert fromCurrency={fromAccount.currency} toCurrency={toAccount.currency} amount={amount} />;
};

export function DepositMoveFundsScreenContent() {
  const [{ fromAccount, toAccount, isMoving }, setContext] = useMoveContext();
  const [amount, setCurrentAmount] = useState(0);
  const shakeable = useShakeableRef();
  const setAmount = (next: number) => void (isMoving || setCurrentAmount(next));
  const { enableAmountBalanceSync, disableAmountBalanceSync } = useDepositMoveFundsSyncAmountWithBalance(setAmount);
  const suggestions = useDepositMoveFundsSuggestions({
    onSuggestionPress(next, isWholeBalance) {
      if (isWholeBalance) enableAmountBalanceSync();
      else disableAmountBalanceSync();
      setAmount(next);
    },
  });
  useLogDepositStep('move-funds', {
    fromAccount: fromAccount.tradingType,
    isCurrencyConversion: fromAccount.currency !== toAccount.currency,
  });
  useEffect(() => setContext({ amountInputShakeableRef: shakeable, clearAmount: () => setCurrentAmount(0) }), [setContext, shakeable]);
  return (
    <DepositAmountInput
      shakeableRef={shakeable}
      value={amount}
      currency={toAccount.currency}
      onChange={(next) => {
        disableAmountBalanceSync();
        setAmount(next);
      }}
      maximumFractionDigits={2}
      isSending={isMoving === true}
      InputMidSupplementComponent={ConvertLines}
      InputBottomSupplementComponent={FromAccountBalance}
      FooterComponent={Footer}
      {...suggestions}
    />
  );
}
