/*
 * Shows the first deposit of a pie's plan and pays it with the method that is pressed. The deposit
 * is read from the pie once and kept in state, so what is paid is what is shown. Each outcome goes
 * through `show`, which either stays here with a message, takes over changed terms, or says so in
 * a toast and leaves through `onSuccess`. The amount, the method list and the payment all use that
 * same kept deposit.
 */
import { useState } from 'react';
import { useAccountCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { PieId } from '@/core/schemas/pies';
import { RecurringIntervalBaseSchema } from '@/core/schemas/recurringPayments';
import { showToast } from '@/core/ui/components/showToast';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { ValueText } from '@/core/ui/ValueText';
import { useValueBefore } from '@/core/util/hooks';
import { useGetAvailableDepositMethods, useGetDepositFees, useGetSavedDepositMethods } from '@/features/payments/depositEndpoints';
import type { DepositMethodChoice } from '@/features/payments/depositMethodChoice';
import { DepositMethods } from '@/features/payments/DepositMethods';
import { useRecurringIntervalFormatter } from '@/features/payments/recurringIntervals';
import { useAccountCurrencyCode } from '@/store/customer/customer';
import { getPie } from '../pieStore';
import { type InitialDepositOutcome, type PieDeposit, getPaysInitialDeposit } from './payInitialDeposit';
import { useExecuteInitialPieDeposit } from './useExecuteInitialPieDeposit';

const payload = { path: { category: 'autoinvest' } } as const;

/**
 * Without a recurring payment there is no plan and so no deposit. A missing initial investment
 * counts as 0.
 */
function readDeposit(pieId: PieId): PieDeposit | undefined {
  const settings = getPie(pieId)?.settings;
  const { recurringPayment, initialInvestment = 0 } = settings ?? {};
  return recurringPayment ? { ...settings, pieId, initialAmount: initialInvestment, recurringPayment } : undefined;
}

/** Pays the first deposit of a pie's plan with whatever the customer presses. */
export function SelectPiePaymentMethodContent({ pieId, onSuccess }: { pieId: PieId; onSuccess: () => void }) {
  const translate = useTranslate();
  const format = useAccountCurrencyFormatter('precision-2');
  const formatInterval = useRecurringIntervalFormatter();
  const currency = useAccountCurrencyCode() ?? '';
  const { data: available } = useGetAvailableDepositMethods(payload);
  const { data: saved } = useGetSavedDepositMethods(payload);
  const { data: fees } = useGetDepositFees({});
  // The initialiser runs on the first render alone. Later changes to the pie don't alter the
  // amount under the customer's finger; they come in through the outcome `changed`.
  const [deposit, setDeposit] = useState(() => readDeposit(pieId));
  // After `unpaid` the warning makes way while another method is being tried, but after `unknown`
  // it stays, because the earlier payment may still have gone through.
  const [lastOutcome, setLastOutcome] = useState<InitialDepositOutcome>();
  const show = (outcome: InitialDepositOutcome) => {
    setLastOutcome(outcome);
    // Nothing is paid again by itself here. If 50 was shown and the pie now says 75, the heading
    // turns to 75 and the customer has to press once more. If the plan is gone, the old deposit
    // stays on the screen.
    if (outcome === 'changed') return setDeposit(readDeposit(pieId) ?? deposit);
    // Both keep the customer here, where the warning is shown and another method can be pressed.
    if (outcome === 'unpaid' || outcome === 'unknown') return;
    // What is left, such as `paid` or `pending`, needs no further choice. The outcome is part of
    // the text key, so a new one also needs its text and its entry in `computedTexts`.
    showToast(translate(`pies.deposit.${outcome}`, { amount: format(deposit?.initialAmount ?? 0) }));
    onSuccess();
  };
  // The hook is given `show` as well, so it may run outside of `pay`; it therefore relies on
  // nothing that `pay` sets.
  const { execute, loadingMethodId } = useExecuteInitialPieDeposit(show);
  // What is being paid makes the next one dearer before its answer comes.
  const shownFees = useValueBefore(loadingMethodId !== undefined, fees);
  // Waits for both method lists but not for the fees, which are passed on as undefined until they
  // come. It has to stay below the hooks, which must run in the same order on every render.
  if (!available || !saved || !deposit) return null;

  const { initialAmount, recurringPayment } = deposit;
  const amount = format(initialAmount);
  const pay = async (method: DepositMethodChoice) => {
    const { outcome } = await execute(deposit, method);
    // Without an outcome there is nothing to tell, and the screen stays as it was.
    if (outcome) show(outcome);
  };
  // Of an earlier try: nobody knows yet whether this one has paid.
  const isUnsettled = lastOutcome === 'unknown' || (lastOutcome === 'unpaid' && !loadingMethodId);
  // The available methods are narrowed down to those that can pay a first deposit, while the saved
  // ones are handed over as they are.
  return (
    <CoreScrollView contentContainerStyle={{ paddingTop: 10, gap: 10 }}>
      <CoreView alignItems="center" paddingHorizontal={20} gap={5}>
        <CoreText.DescriptionLight color="text2">{translate('AutoInvest.details.initialDeposit')}</CoreText.DescriptionLight>
        <ValueText Text={CoreText.Heading} fontSize={42} lineHeight={50} monospacedDigits testID="pie-initial-deposit-amount">
          {amount}
        </ValueText>
        <CoreText.DescriptionLight
          color={isUnsettled ? 'warning' : 'text2'}
          textAlign="center"
          lineHeight="compact"
          aria-live="polite"
          testID="pie-initial-deposit-state"
        >
          {isUnsettled
            ? translate(`pies.deposit.${lastOutcome}`, { amount })
            : translate('pies.deposit.then', {
                amount: format(recurringPayment.amount),
                interval: formatInterval(RecurringIntervalBaseSchema.parse(recurringPayment)),
              })}
        </CoreText.DescriptionLight>
      </CoreView>
      <DepositMethods
        title={translate('pies.deposit.now-with', { amount })}
        depositMethods={available.filter(({ name }) => getPaysInitialDeposit(name))}
        savedMethods={saved}
        depositFees={shownFees ?? undefined}
        depositCurrency={currency}
        depositAmount={initialAmount}
        loadingMethodId={loadingMethodId}
        onDepositMethodPress={pay}
      />
    </CoreScrollView>
  );
}
