import { useEffect } from 'react';
import { useCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { getAccountNameByTradingType } from '@/core/l10n/specificTranslate';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useScreenProps } from '@/core/layout/screenProps';
import { BottomActions } from '@/core/ui/BottomActions';
import { showAlert } from '@/core/ui/components/alerts';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { Tag } from '@/core/ui/Tag';
import { bulletJoinStrings } from '@/features/payments/DepositMethodItems';
import { useGetIsaAllowance } from '@/features/payments/isaAllowance';
import { isaDeclarationRenewalScreen } from '@/features/tax/isaDeclarationRenewalScreen';
import { dismissKeyboard } from '@/platform/keyboard';
import { isTradingTypeIsa } from '@/store/customer/customer';
import { changeDepositMethodScreen } from '../depositScreen';
import { logDepositEvent } from '../logging/depositLogging';
import { useDepositResultStore } from '../result/depositResultStore';
import { useShowDepositWarning } from '../sippDepositWarning';
import { useAmountFrom, useDepositMoveFundsAccountBalance, useMoveContext } from './depositMoveFundsHooks';
import { depositMoveFundsSuccessScreen } from './depositMoveFundsScreens';
import { fundsMoves, moveFunds } from './moveFunds';
import { describeMove } from './moveFundsProblem';

export const LogoAvatar = () => (
  <Icon name="blue-arrow" size={12} containerSize={20} borderWidth={1} borderColor="stroke" backgroundColor="#000000" />
);

/** Where the money comes from; a press leads to what else could pay. */
export function FromAccountBalance() {
  const [{ fromAccount }] = useMoveContext();
  const { navigation } = useScreenProps();
  const { balance } = useDepositMoveFundsAccountBalance();
  const format = useCurrencyFormatter('monetary-precision', fromAccount.currency);
  const change = changeDepositMethodScreen.useOpen();
  return (
    <Tag.LargeArrow
      text={bulletJoinStrings([getAccountNameByTradingType(fromAccount.tradingType), format(balance)])}
      stroke
      LeftContentComponent={LogoAvatar}
      onPress={navigation?.indexInStack ? () => navigation.goBack() : change}
      testID="from-account"
    />
  );
}

type CurrencyConvertProps = { fromCurrency: string; toCurrency: string; amount: number };

/** What leaves the other account, and at which rate. */
export function CurrencyConvert({ fromCurrency, toCurrency, amount }: CurrencyConvertProps) {
  const t = useTranslate();
  const { amountFrom } = useAmountFrom(amount);
  const { fxRate } = useDepositMoveFundsAccountBalance();
  const formatFrom = useCurrencyFormatter('const-precision', fromCurrency, 2);
  const formatOne = useCurrencyFormatter('const-precision', fromCurrency, 0);
  const formatRate = useCurrencyFormatter('const-precision', toCurrency, 5);
  if (!fxRate) return null;
  const lines = [bulletJoinStrings([`= ${formatFrom(amountFrom)}`, t('label.no-fees')])];
  if (fromCurrency !== toCurrency) lines.push(`${formatOne(1)} = ${formatRate(fxRate)}`);
  return (
    <CoreView alignItems="center">
      {lines.map((line) => (
        <CoreText.DescriptionLight key={line} color="text2" monospacedDigits plain>
          {line}
        </CoreText.DescriptionLight>
      ))}
    </CoreView>
  );
}

/** What arrives, right above the press that moves it. */
export function Footer({ amount }: { amount: number }) {
  const t = useTranslate();
  const [{ fromAccount, toAccount, amountInputShakeableRef, clearAmount }, setContext] = useMoveContext();
  const { convertedBalance, fxRate, isLoading } = useDepositMoveFundsAccountBalance();
  const { amountFrom, isAmountValid } = useAmountFrom(amount);
  const mayGoOn = useShowDepositWarning('in-app');
  const isCounted = isTradingTypeIsa(toAccount.tradingType) && !isTradingTypeIsa(fromAccount.tradingType);
  const { data: allowance } = useGetIsaAllowance(isCounted ? {} : null);
  const isaLeft = allowance?.totalAccountRemaining[toAccount.tradingType as 'ISA'] ?? Infinity;
  const format = useCurrencyFormatter('monetary-precision', toAccount.currency);
  const formatTo = useCurrencyFormatter('precision-2', toAccount.currency);
  const fromName = getAccountNameByTradingType(fromAccount.tradingType);

  const submit = async (isHere: () => boolean) => {
    if (isLoading) return;
    const isCurrencyConversion = fromAccount.currency !== toAccount.currency;
    logDepositEvent('move-funds-main-button-tapped', { fromAccount: fromAccount.tradingType, isAmountValid, isCurrencyConversion });
    if (!isAmountValid) {
      if (fxRate && amount > convertedBalance)
        showAlert({ title: t('AmountViewController.alertMax', { currencyAmount: format(convertedBalance) }) });
      else amountInputShakeableRef?.current?.shake(amount ? undefined : 'amount');
      return;
    }
    dismissKeyboard();
    if (!(await mayGoOn(amount))) return;
    const result = await moveFunds({ from: fromAccount, to: toAccount, amountFrom, amountTo: amount }, isHere);
    if (!result) return;
    if (!result.ok) {
      if (result.error.type !== 'IsaInactive') return result.error.handle();
      return void (await isaDeclarationRenewalScreen.open({ sourceUI: 'deposit' }));
    }
    const { currency, tradingType: to } = toAccount;
    useDepositResultStore.setState({
      request: { amount, currency, paymentMethodType: 'MOVE_FUNDS', methodName: fromName, recurringInterval: undefined },
      response: { resultCode: 'Authorised' },
    });
    await depositMoveFundsSuccessScreen.open({ from: fromAccount.tradingType, to, currency, amount }, { behaviour: 'replace-all' });
  };

  const getProblem = () => {
    if (isLoading) return undefined;
    if (!fxRate) return t('move-funds.problem.no-rate');
    if (amount > convertedBalance) return t('move-funds.problem.too-much', { limit: format(convertedBalance), account: fromName });
    return amount > isaLeft ? t(`move-funds.problem.${isaLeft ? 'isa-exceeded' : 'isa-used'}`, { limit: format(isaLeft) }) : undefined;
  };
  const getOutcome = () =>
    describeMove(t, { from: fromAccount, to: toAccount }, { amountTo: amount, replaceable: allowance?.replaceable, format: formatTo });
  const { isSending, getBottomActions } = fundsMoves.useForm({
    submit,
    describe() {
      const problem = getProblem();
      return { problem, hint: isAmountValid ? getOutcome() : t('move-funds.problem.empty'), isReady: isAmountValid && !problem };
    },
    clear: () => clearAmount?.(),
  });
  useEffect(() => setContext({ isMoving: isSending }), [setContext, isSending]);
  return (
    <BottomActions
      {...getBottomActions({ text: t('UIControls.confirm'), testID: 'confirm-button' })}
      descriptionMinimumLines={2}
      backgroundGradient={false}
    />
  );
}
