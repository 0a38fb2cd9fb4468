import { useEffect, useState } from 'react';
import { joinNeeds } from '@/core/api/joinNeeds';
import { useReduxState } from '@/core/centralStore/centralStore';
import { useCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { useShakeableRef } from '@/core/ui/animations/Shakeable';
import { Missing } from '@/core/ui/components/Missing';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { WarningColorYellowImage } from '@/core/ui/images/outcomeImages';
import { PresentationPage } from '@/core/ui/pages/PresentationPage';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { useValueBefore } from '@/core/util/hooks';
import { round } from '@/core/util/rounding';
import { ServerTime } from '@/core/util/serverTime';
import { spendingPotsMoveCashScreen } from '@/features/cards/spendingPotsMoveCashScreen';
import { getFormattedPaymentMethodName } from '@/features/payments/paymentMethodNames';
import { type WithdrawalMethod, useGetWithdrawalMethods } from '@/features/payments/withdrawalMethods';
import { Plug } from '@/features/promotions/Plug';
import { changeCurrencyFlyout } from '@/features/wallets/changeCurrencyFlyout';
import { getIsEligibleForWallets } from '@/features/wallets/walletsSlice';
import { dismissKeyboard } from '@/platform/keyboard';
import { isTradingTypeIsa, useAccountTradingType } from '@/store/customer/customer';
import { Customer } from '@/store/customer/customerActions';
import { WithdrawalActionRequiredScreenContent } from '../action-required/WithdrawalActionRequiredScreenContent';
import { submitWithdrawal, withdrawals } from '../submitWithdrawal';
import {
  useGetCustomerWithdrawStatus,
  useGetWithdrawalAccountDetails,
  useGetWithdrawalSettings,
  useGetWithdrawalTotalCash,
} from '../withdrawalEndpoints';
import { canWithdrawAmountUsingPaymentMethod } from './canWithdrawAmount';
import { SippFundsAccessRestrictedScreenContent } from './SippFundsAccessRestrictedScreenContent';
import { useWithdrawalAmount, useWithdrawalCurrency } from './withdrawalAmount';
import { WithdrawalAmountInput } from './WithdrawalAmountInput';
import { WithdrawalPaymentMethods } from './WithdrawalPaymentMethods';
import { findWithdrawalRestriction } from './withdrawalRestriction';
import { withdrawalSuccessScreen } from './withdrawalScreens';

export function WithdrawalAmountScreenContent({ navigation }: ScreenProps<{ sourceUI: string }>) {
  const t = useTranslate();
  const { data: state } = useGetCustomerWithdrawStatus({});
  const { data: settings } = useGetWithdrawalSettings({});
  const [isSending, setIsSending] = useState(false);
  const known = { canWithdraw: state?.canWithdraw, status: settings?.canWithdrawStatus, tradingType: useAccountTradingType() };
  // A withdrawal may use up the limit by itself: who has sent it sees first what became of it.
  const restriction = useValueBefore(isSending, findWithdrawalRestriction(known));
  if (restriction === 'pension') return <SippFundsAccessRestrictedScreenContent />;
  if (restriction === 'limit-reached' || restriction === 'other-account') {
    const switchToInvest = () =>
      Customer.actions.switchAccount({ type: 'by-trading-type', tradingType: 'EQUITY', subSystem: 'LIVE', sourceUI: 'account-status' });
    return (
      <PresentationPage
        ImageComponent={WarningColorYellowImage}
        title={t(`withdrawal.${restriction}`)}
        subtitle={t(`withdrawal.${restriction}.description`)}
        primaryButton={
          restriction === 'other-account'
            ? { text: t('UIControls.switchToInvest'), onPress: switchToInvest }
            : { text: t('UIControls.OK'), onPress: () => navigation?.goBack() }
        }
      />
    );
  }
  return restriction ? <WithdrawalActionRequiredScreenContent /> : <WithdrawalForm onSending={setIsSending} />;
}

function WithdrawalForm({ onSending }: { onSending: (isSending: boolean) => void }) {
  const t = useTranslate();
  const { currency, setCurrency, investPotAllowedCurrencies, spendingPotAllowedCurrencies } = useWithdrawalCurrency();
  const { isSending, getBottomActions } = withdrawals.useForm({
    async submit(isHere) {
      if (!isReady) return shakeable.current?.shake();
      dismissKeyboard();
      const pressedAt = ServerTime.now();
      const result = await submitWithdrawal({ currency, amount, withdrawalMethod: method }, isHere);
      const account = getFormattedPaymentMethodName(method.type, method.name, t);
      if (result?.ok) await withdrawalSuccessScreen.open({ currency, amount, account, pressedAt }, { behaviour: 'replace-all' });
      else result?.error.handle();
    },
    describe: () => ({ problem: getProblem(), hint: getHint(), isReady }),
    clear: () => clear(),
  });
  useEffect(() => onSending(isSending), [isSending, onSending]);
  const { amount, isAmountValid, minAmount, maxAmount, setAmount, clear } = useWithdrawalAmount(currency, isSending);
  const details = useGetWithdrawalAccountDetails({ query: { currency } });
  const total = useGetWithdrawalTotalCash({ query: { currency } });
  const [chosen, setChosen] = useState<{ currency: string; method: WithdrawalMethod | undefined }>();
  const method = chosen?.currency === currency ? chosen.method : undefined;
  const { data: methods } = useGetWithdrawalMethods({ query: { currency } });
  const isFromIsa = isTradingTypeIsa(useAccountTradingType());
  const hasWallets = useReduxState(getIsEligibleForWallets);
  const shakeable = useShakeableRef();
  const format = useCurrencyFormatter('precision-2', currency);
  const formatShort = useCurrencyFormatter('monetary-precision', currency);

  const otherCurrencies = { otherCurrenciesStrategy: 'collapse' } as const;
  const moveCash = (currencyCode: string) =>
    void spendingPotsMoveCashScreen.open({ fromPot: 'spending', currencyCode, sourceUI: 'withdraw' }, { strategy: 'modal' });
  const changeCurrency = changeCurrencyFlyout.useOpen(() => ({
    title: t('payments.change-currency-flyout.title'),
    initialPotType: 'invest',
    loggingProps: { sourceUI: 'withdraw' },
    exchangeFundsScreenParams: { sourceUI: 'withdraw', currencyCode: currency },
    includeLockedCash: true,
    canChangePot: true,
    investPotCurrencyWalletsProps: {
      ...otherCurrencies,
      allowedCurrencies: investPotAllowedCurrencies,
      selectedCurrencyCode: currency,
      onCurrencySelect: (code) => setCurrency(code),
      tabBarMarginBottom: 20,
    },
    spendingPotCurrencyWalletsProps: {
      ...otherCurrencies,
      allowedCurrencies: spendingPotAllowedCurrencies,
      walletRightButtonConfig: { type: 'move-cash' },
      onCurrencySelect: moveCash,
      tabBarMarginBottom: 20,
    },
  }));

  const canCarry = method !== undefined && canWithdrawAmountUsingPaymentMethod(amount, method);
  const getProblem = () => {
    if (maxAmount === undefined || minAmount === undefined) return undefined;
    if (maxAmount <= 0) return t('withdrawal.problem.nothing', { currency });
    if (amount > maxAmount) return t('withdrawal.problem.too-much', { limit: format(maxAmount) });
    if (amount === 0) return undefined;
    if (amount < minAmount) return t('withdrawal.problem.too-little', { limit: formatShort(minAmount) });
    const most = Math.max(...(methods ?? []).map(({ withdrawalLimit }) => withdrawalLimit ?? Infinity));
    if (methods?.length && amount > most) return t('withdrawal.problem.all-limits', { limit: format(most) });
    return method && !canCarry ? t('withdrawal.problem.method-limit', { limit: format(method.withdrawalLimit ?? 0) }) : undefined;
  };
  const isReady = isAmountValid && canCarry;
  const needs = [details, total];
  const hasFailed = joinNeeds(...needs).error !== null;
  const getHint = () => {
    if (hasFailed) return undefined;
    const rest = round((total.data?.amount ?? 0) - amount, 2);
    if (isReady) return isFromIsa ? t('move-funds.outcome.from-isa') : t('withdrawal.outcome', { rest: format(rest) });
    if (!amount) return t('withdrawal.problem.empty');
    // What can be withdrawn may still be on its way.
    return method ? undefined : t('withdrawal.problem.no-method');
  };

  return (
    <CoreScrollView
      bottomActionsProps={getBottomActions({
        text: amount > 0 ? t('withdrawal.withdraw-amount', { amount: formatShort(amount) }) : t('label.withdraw'),
        testID: 'withdraw-button',
      })}
    >
      <WithdrawalAmountInput
        currency={currency}
        value={amount}
        onChange={setAmount}
        valueMin={minAmount}
        valueMax={maxAmount}
        onCurrencyPress={hasWallets ? changeCurrency : undefined}
        shakeableRef={shakeable}
        isSending={isSending}
      />
      {hasFailed ? (
        // Another currency can still be chosen above.
        <Missing of={needs} flex="unset" minHeight={150} />
      ) : (
        <WithdrawalPaymentMethods
          currency={currency}
          amount={amount}
          withdrawalMethod={method}
          onMethodChange={(next) => void (isSending || setChosen({ currency, method: next }))}
        />
      )}
      <Plug id="withdraw-funds" marginHorizontal={DefaultScrollViewPadding} marginTop={20} />
    </CoreScrollView>
  );
}
