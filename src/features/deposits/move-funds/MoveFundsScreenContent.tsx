import { useRef, useState } from 'react';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { NumberFormatters } from '@/core/l10n/numberFormatters';
import { getAccountNameByTradingType } from '@/core/l10n/specificTranslate';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useTranslationLanguageCode } from '@/core/l10n/useTranslationLanguageCode';
import { ask } from '@/core/layout/flyouts/registerFlyout';
import type { ScreenProps } from '@/core/layout/screenProps';
import { useShakeableRef } from '@/core/ui/animations/Shakeable';
import { showAlert } from '@/core/ui/components/alerts';
import { EmptyState } from '@/core/ui/components/EmptyState';
import { selectableList } from '@/core/ui/components/selectableListFlyout';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView, fillParent } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { selectChosen } from '@/core/ui/inputs/selectChosen';
import { repeat } from '@/core/ui/repeat';
import { Retry } from '@/core/ui/Retry';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { Skeleton } from '@/core/ui/Skeleton';
import { useColors } from '@/core/ui/theme';
import { useValueBefore } from '@/core/util/hooks';
import { useGetIsaAllowance } from '@/features/payments/isaAllowance';
import { isaDeclarationRenewalScreen } from '@/features/tax/isaDeclarationRenewalScreen';
import { sippFundsAccessRestrictedScreen } from '@/features/withdrawals/sippFundsAccessRestrictedScreen';
import { dismissKeyboard } from '@/platform/keyboard';
import { getAccountId, isTradingTypeIsa, useAccountTradingType } from '@/store/customer/customer';
import { ACCOUNTS_FUNDS_LIFE, type AccountFunds, type AccountsFunds, useFxRates, useGetAccountsFunds } from '../moveFundsEndpoints';
import { moveFundsSuccessScreen } from '../moveFundsScreens';
import { confirmSippDeposit } from '../sippDepositWarning';
import { fundsMoves, moveFunds } from './moveFunds';
import { extractCurrencyPairsFromAccounts } from './moveFundsAmounts';
import { type AccountRole, type MoveInput, chooseAccounts, describeMove, findMoveProblem, getMoveAmounts } from './moveFundsProblem';
import { AccountBalance, AccountTypeButton, Input, type MoveInputHandle } from './movePanel';
import { useInputRefocus } from './useInputRefocus';

type Params = { accountIdFrom?: number; accountIdTo?: number };

export function MoveFundsScreenContent({ accountIdFrom, accountIdTo }: ScreenProps<Params>) {
  const t = useTranslate();
  const { data, error, isLoading, refresh } = useGetAccountsFunds({}, { staleAfterMs: ACCOUNTS_FUNDS_LIFE });
  if (data && Object.keys(data).length < 2) return <EmptyState textKey="move-funds.no-source" />;
  if (data) return <MoveFunds funds={data} accountIdFrom={accountIdFrom} accountIdTo={accountIdTo} />;
  if (error) return <Retry onRetry={refresh} isLoading={isLoading} message={t('move-funds.failed')} />;
  return (
    <CoreView paddingHorizontal={DefaultScrollViewPadding} paddingTop={10} gap={10}>
      {repeat(2, <Skeleton.Bone height={PANEL_HEIGHT} borderRadius={20} />)}
    </CoreView>
  );
}

const PANEL_HEIGHT = 110;
const roles = ['from', 'to'] as const;

function MoveFunds({ funds, ...given }: Params & { funds: AccountsFunds }) {
  const t = useTranslate();
  const colors = useColors();
  const languageCode = useTranslationLanguageCode();
  const [chosen, setChosen] = useState(given);
  const [input, setInput] = useState<MoveInput>({ role: 'from' });
  const inputs = { from: useRef<MoveInputHandle>(null), to: useRef<MoveInputHandle>(null) };
  const balance = useShakeableRef();
  const focusedRole = useRef<AccountRole>('from');
  const { addInputFocusBlocker, removeInputFocusBlocker } = useInputRefocus(() => inputs[focusedRole.current].current);
  const isIsaCurrent = isTradingTypeIsa(useAccountTradingType());
  const { data: allowance } = useGetIsaAllowance(isIsaCurrent ? {} : null);

  const { from, to } = chooseAccounts(funds, { ...chosen, currentAccountId: getAccountId() });
  const isConverted = from.currency !== to.currency;
  const isLeavingIsa = isTradingTypeIsa(from.tradingType) && !isTradingTypeIsa(to.tradingType);
  const pairs = extractCurrencyPairsFromAccounts(funds, from.currency);
  const { rates, isLoading: isRateLoading } = useFxRates(isConverted ? pairs : null);

  const fxRate = isConverted ? rates?.[from.currency]?.[to.currency] : 1;
  const amounts = getMoveAmounts(input, from.freeForWithdraw, fxRate);
  const problem = findMoveProblem({ from, to }, amounts, { fxRate, isaRemaining: allowance?.totalAccountRemaining });

  const format = (amount: number, currency: string) => NumberFormatters.localised.currency['precision-2'](languageCode, currency)(amount);
  const getName = (role: AccountRole) => getAccountNameByTradingType({ from, to }[role].tradingType);
  // What was sent stays on display until it is known what became of it.
  const change = (next: MoveInput) => {
    if (isSending) return;
    // It is meant for these two, whatever cash comes or goes meanwhile.
    setChosen({ accountIdFrom: from.accountId, accountIdTo: to.accountId });
    setInput(next);
  };
  const swap = () => {
    if (isSending) return;
    setChosen({ accountIdFrom: to.accountId, accountIdTo: from.accountId });
    setInput({ role: input.role === 'from' ? 'to' : 'from', amount: input.amount });
  };

  const changeAccount = async (role: AccountRole) => {
    if (isSending) return;
    const other = { from: to, to: from }[role];
    const offered = Object.values(funds).filter((account) => account.supportsMoveFunds || account === { from, to }[role]);
    const select = (id: string) => {
      if (Number(id) === other.accountId) return swap();
      const ids = { accountIdFrom: from.accountId, accountIdTo: to.accountId };
      setChosen({ ...ids, [role === 'from' ? 'accountIdFrom' : 'accountIdTo']: Number(id) });
      // What was typed is money of another currency.
      if (role === input.role && funds[id]?.currency !== { from, to }[role].currency) setInput({ role });
    };
    await ask(selectableList, {
      title: t(`move-funds.${role}`),
      items: offered.map(({ accountId, tradingType, currency, freeForWithdraw }) => ({
        id: String(accountId),
        title: getAccountNameByTradingType(tradingType),
        description: t('move-funds.free', { amount: format(freeForWithdraw, currency) }),
        testID: `move-funds-account-${tradingType}`,
      })),
      initialSelectedItemId: String({ from, to }[role].accountId),
      insertInitialSelectedItemAtTop: false,
      onItemSelect: select,
    });
  };

  const getNotAllowedText = ({ tradingType }: AccountFunds) =>
    t('move-funds.not-allowed', { tradingType: getAccountNameByTradingType(tradingType) });
  const submit = async (isHere: () => boolean) => {
    if (from.tradingType === 'SIPP') {
      addInputFocusBlocker();
      await sippFundsAccessRestrictedScreen.openAndWait({ action: 'move-funds' }, { strategy: 'modal' });
      return removeInputFocusBlocker();
    }
    if (problem?.type === 'not-supported') return showAlert({ title: getNotAllowedText(problem.account) });
    if (problem?.type === 'too-much') return balance.current?.shake();
    if (problem || !amounts.from || !amounts.to)
      return roles.forEach((role, index) => inputs[role].current?.shake(index === 0 && problem?.type === 'empty' ? 'amount' : undefined));
    if (to.tradingType === 'SIPP' && !(await confirmSippDeposit(amounts.to))) return;

    const result = await moveFunds({ from, to, amountFrom: amounts.from, amountTo: amounts.to }, isHere);
    dismissKeyboard();
    if (!result) return;
    if (!result.ok) {
      if (result.error.type === 'IsaInactive') await isaDeclarationRenewalScreen.open({ sourceUI: 'move-funds' });
      else result.error.handle();
      return;
    }
    AmplitudeLogger.logEvent('move-funds-success', {
      fromAccountType: from.tradingType,
      toAccountType: to.tradingType,
      amount: amounts.from,
      currency: from.currency,
      isAmountConvertible: isConverted,
    });
    const names = { fromAccount: getName('from'), toAccount: getName('to') };
    const moved = t('deposit.move-funds.success', { ...names, currencyAmount: format(amounts.to, to.currency) }) ?? '';
    await moveFundsSuccessScreen.open({ moved, hasLeftIsa: isLeavingIsa }, { behaviour: 'replace-all' });
  };

  const getProblemText = () => {
    if (!problem || (problem.type === 'no-rate' && isRateLoading)) return undefined;
    if (problem.type === 'not-supported') return getNotAllowedText(problem.account);
    return t(`move-funds.problem.${problem.type}`, {
      account: getName('from'),
      limit: 'limit' in problem ? format(problem.limit, problem.type === 'too-much' ? from.currency : to.currency) : '',
    });
  };
  const getOutcome = () =>
    describeMove(
      t,
      { from, to },
      { amountTo: amounts.to!, replaceable: allowance?.replaceable, format: (amount) => format(amount, to.currency) },
    );
  const { isSending, getBottomActions } = fundsMoves.useForm({
    submit,
    describe: () => ({
      problem: problem?.type === 'empty' ? undefined : getProblemText(),
      hint: problem ? getProblemText() : getOutcome(),
      isReady: !problem,
    }),
    clear: () => setInput({ role: 'from' }),
  });
  // The other amount follows the rate.
  const shown = useValueBefore(isSending, { amounts, problem });

  const bottomActions = getBottomActions({
    text: shown.amounts.from
      ? t('move-funds.move-amount', { amount: format(shown.amounts.from, from.currency) })
      : t('MoveFundsViewController.title'),
    testID: 'move-funds-button',
  });

  const canChangeAccount = Object.keys(funds).length > 2;
  return (
    <CoreScrollView
      contentContainerStyle={{ paddingHorizontal: DefaultScrollViewPadding, paddingTop: 10 }}
      bottomActionsProps={bottomActions}
    >
      <CoreView gap={10}>
        {roles.map((role) => {
          const { tradingType, currency, freeForWithdraw } = { from, to }[role];
          const free = t('move-funds.free', { amount: format(freeForWithdraw, currency) }) ?? '';
          const isGiving = role === 'from';
          return (
            <CoreView
              key={role}
              role="group"
              backgroundColor="altBackground"
              borderRadius={20}
              paddingVertical={20}
              paddingHorizontal={15}
              gap={10}
            >
              <CoreRow gap={10}>
                <AccountTypeButton
                  accountRole={role}
                  tradingType={tradingType}
                  canChangeAccount={canChangeAccount}
                  onPress={changeAccount}
                  testID={`move-funds-${role}-account`}
                />
                <Input
                  ref={inputs[role]}
                  accountRole={role}
                  value={shown.amounts[role]}
                  currency={currency}
                  onChange={(amount) => change({ role, amount })}
                  onFocus={(focused) => (focusedRole.current = focused)}
                />
              </CoreRow>
              <CoreView flexDirection="row" justifyContent="space-between" gap={10}>
                <AccountBalance
                  text={free}
                  textColor={isGiving && shown.problem?.type === 'too-much' ? colors.warning : undefined}
                  onPress={
                    isGiving
                      ? () => {
                          change({ role, amount: freeForWithdraw || undefined });
                          selectChosen(inputs.from);
                        }
                      : undefined
                  }
                  disabled={!isGiving}
                  shakeableRef={isGiving ? balance : undefined}
                  aria-label={isGiving ? t('move-funds.all', { amount: format(freeForWithdraw, currency) }) : undefined}
                  testID={`move-funds-${role}-balance`}
                />
                <CoreText.Caption color="text2" lineHeight={20} textTransform="none">
                  {t(`move-funds.${role}`)}
                </CoreText.Caption>
              </CoreView>
            </CoreView>
          );
        })}
        <CoreView {...fillParent} alignItems="center" justifyContent="center" pointerEvents="box-none">
          <Icon
            name="convert-orientation-vertical"
            size={20}
            color="brand"
            containerSize={36}
            hitSlop={8}
            backgroundColor="mainBackground"
            onPress={swap}
            disabled={isSending}
            aria-label={t('move-funds.swap')}
            testID="move-funds-swap-button"
          />
        </CoreView>
      </CoreView>
    </CoreScrollView>
  );
}
