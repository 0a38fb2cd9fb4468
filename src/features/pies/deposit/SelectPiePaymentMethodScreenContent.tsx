/*
 * Lets the customer choose what pays a pie's plan from now on, and shows what pays it today or why
 * the last payment failed. A press runs `choose`, which gets a usable method from `authorise`,
 * reads the pie anew, asks the confirmations one after another and then sends the update. In
 * between it checks that the session and the screen are still there, as each question can stay
 * open for long. `choiceId` marks the pressed method as loading for as long as the run lasts.
 */
import { useState } from 'react';
import { useAccountCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useTranslationLanguageCode } from '@/core/l10n/useTranslationLanguageCode';
import type { ScreenProps } from '@/core/layout/screenProps';
import { type SavedDepositMethod, isWalletPaymentMethodType } from '@/core/schemas/depositMethods';
import type { PieAutoInvestRecurringPayment, PieId } from '@/core/schemas/pies';
import { RecurringIntervalBaseSchema, toPeriodicity } from '@/core/schemas/recurringPayments';
import { showToast } from '@/core/ui/components/showToast';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { ListItem } from '@/core/ui/ListItem';
import { ValueText } from '@/core/ui/ValueText';
import { EmptyArray } from '@/core/util/empty';
import { useIsMounted, useOneAtATime } from '@/core/util/hooks';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { confirmRecurringLimit } from '@/features/deposits/confirmRecurringLimit';
import { trueLayerConnectBankAccountAuthoriseScreen } from '@/features/deposits/connectBankScreens';
import { confirmSippRecurringDeposit } from '@/features/deposits/sippDepositWarning';
import { useAuthoriseAdyenCardForRecurringPayment, useAuthoriseWalletCardForRecurringPayment } from '@/features/payments/authoriseCard';
import { useGetAvailableDepositMethods, useGetDepositFees, useGetSavedDepositMethods } from '@/features/payments/depositEndpoints';
import { type DepositMethodChoice, formatDepositMethodNameMasked, getDepositMethodId } from '@/features/payments/depositMethodChoice';
import { DepositMethods } from '@/features/payments/DepositMethods';
import { useRecurringIntervalFormatter } from '@/features/payments/recurringIntervals';
import { useCollectableMethods } from '@/features/payments/recurringLimits';
import { getLocalizedRecurringPaymentError } from '@/features/payments/recurringPaymentErrors';
import { createAccountCashMethod, tellIfUnpaid, usePerformRecurringPaymentUpdate } from '@/features/payments/updateRecurringPayment';
import { useAccountCurrencyCode } from '@/store/customer/customer';
import { checkPlanIsAsShown } from '../auto-invest/planAsShown';
import { usePlanMethodName } from '../auto-invest/usePlanMethodName';
import { acknowledgePieRisks } from '../confirmPieActionConsents';
import { fetchPie } from '../fetchPies';
import { extractPieSlicesTickers, getHasPlanBeenPaid } from '../pieFacts';
import { selectInitialPiePaymentMethodScreen, selectPiePaymentMethodScreen } from '../piePlanScreens';
import { getPie, getPieRecurringPayment, usePie, usePieRecurringPayment } from '../pieStore';
import { useCloseOnceGone } from '../useCloseOnceGone';
import { confirmPlanPaymentNow } from './confirmPlanPaymentNow';
import { ensureNoInitialDepositIsUnderWay } from './payInitialDeposit';

type Props = ScreenProps<{ pieId: PieId; recurringPayment: PieAutoInvestRecurringPayment }>;

const payload = { path: { category: 'autoinvest' } } as const;
/**
 * Passed to both card authorisations, and to the first deposit screen as its `sourceUI`.
 */
const ORIGIN = 'pie-payment-method';

/** Chooses what pays a plan from now on. Whatever is pressed is agreed to first where its bank wants that. */
export function SelectPiePaymentMethodScreenContent({ pieId, recurringPayment: opened, navigation }: Props) {
  const current = usePieRecurringPayment(pieId);
  useCloseOnceGone(!!current, navigation);
  // Once the plan has gone from the store the screen closes. Until it has, the plan it was opened
  // with keeps the rest of the component supplied with values.
  const recurringPayment = current ?? opened;
  const translate = useTranslate();
  const languageCode = useTranslationLanguageCode();
  const format = useAccountCurrencyFormatter('precision-2');
  const formatInterval = useRecurringIntervalFormatter();
  const accountCurrency = useAccountCurrencyCode() ?? '';
  const available = useGetAvailableDepositMethods(payload).data ?? EmptyArray;
  const saved = useGetSavedDepositMethods(payload).data ?? EmptyArray;
  const fees = useGetDepositFees({}).data ?? undefined;
  const newCard = useAuthoriseAdyenCardForRecurringPayment(available, ORIGIN);
  const walletCard = useAuthoriseWalletCardForRecurringPayment(available, ORIGIN);
  const [choiceId, setChoiceId] = useState<string>();
  const isHere = useIsMounted();
  const { execute } = usePerformRecurringPaymentUpdate(recurringPayment);
  const { amount, paymentMethodId } = recurringPayment;
  const initialInvestment = usePie(pieId)?.settings.initialInvestment ?? 0;
  const interval = RecurringIntervalBaseSchema.parse(recurringPayment);

  /** Nothing when the customer left it, or goes on elsewhere. */
  const authorise = async (choice: DepositMethodChoice): Promise<SavedDepositMethod | undefined> => {
    // A saved method needs no step of its own, which is also what lets a newly connected bank
    // account pass through here the second time.
    if (choice.type === 'saved') return choice.method;
    const { name, providerId } = choice.method;
    // Account cash is no stored method, so one is made up for it and then treated like the saved
    // ones.
    if (name === 'ACCOUNT_CASH') return createAccountCashMethod(providerId);
    if (isWalletPaymentMethodType(name)) return walletCard.authorise(name);
    // Wallets and cash are dealt with above, so anything else but instant banking is authorised as
    // a new card.
    if (name !== 'INSTANT_BANKING') return newCard.authorise();
    // The bank is connected on a screen of its own. This run ends with `undefined`, and once the
    // account is there the callback returns to this screen and starts `choose` again with it as a
    // saved method. All checks after `authorise` are thus made in that second run.
    await trueLayerConnectBankAccountAuthoriseScreen.open({
      async onBankAccountConnected(method) {
        await selectPiePaymentMethodScreen.open({ pieId, recurringPayment }, { behaviour: 'navigate' });
        await choose({ type: 'saved', method, supportsRecurring: true });
      },
    });
    return undefined;
  };
  // Takes one press at a time, so two methods can't be set on the plan side by side. The order
  // inside matters: authorise, read the latest plan, ask, send. Any refusal returns early and
  // leaves the plan's method as it was.
  const choose = useOneAtATime(async (choice: DepositMethodChoice) => {
    // Taken before the first wait, so that an answer that comes after a change of session can be
    // told apart.
    const stamp = getSessionStamp();
    // The settings as the customer saw them when pressing. They are compared with the pie after it
    // has been fetched again, so they must be read before that.
    const shown = getPie(pieId)?.settings;
    const isWanted = () => isCurrentSession(stamp) && isHere();
    setChoiceId(getDepositMethodId(choice));
    try {
      // A plan without a method may just be paid for the first time, by which it gets one: nobody is asked to pay it again meanwhile.
      if (!paymentMethodId && !(await ensureNoInitialDepositIsUnderWay(pieId, isHere))) return;
      const paymentMethod = await authorise(choice);
      // `undefined` covers both a customer who gave up and the bank route, which carries on in
      // another run.
      if (!paymentMethod || !isWanted()) return;
      // The plan may have changed or ended since this screen opened, also on another device.
      const pie = await fetchPie(pieId, true);
      if (!isWanted()) return;
      if (!pie.ok) return void pie.error.handle();
      // Read from the store and not from `recurringPayment`, which belongs to the render in which
      // the press was made and may be older than the fetch.
      const latest = getPieRecurringPayment(pieId);
      if (!latest || !checkPlanIsAsShown(pieId, shown)) return;
      // Not before `authorise`: a new bank account comes back here, and nobody is told twice.
      if (!paymentMethodId && !(await acknowledgePieRisks(extractPieSlicesTickers(getPie(pieId)), isWanted))) return;
      // The amount and currency are those of the plan just fetched, so the update changes the
      // method and sends the other terms back as they are.
      const terms = { amount: latest.amount, currency: latest.currency ?? accountCurrency };
      const recurringInterval = RecurringIntervalBaseSchema.parse(latest);
      // Whatever way it came, the method is a saved one by now. The limit check and the masked
      // name both take it in this form.
      const depositMethod = { type: 'saved', method: paymentMethod, supportsRecurring: true } as const;
      // `isWanted` is asked again after the answer, because a yes may come when the screen has
      // already gone. The next two questions follow the same pattern.
      if (!(await confirmRecurringLimit({ depositMethod, ...terms, recurringInterval }, isWanted)) || !isWanted()) return;
      const name = formatDepositMethodNameMasked(depositMethod, translate);
      const isAccountCash = paymentMethod.type === 'ACCOUNT_CASH';
      const values = { amount: format(latest.amount), name, interval: formatInterval(recurringInterval), isAccountCash };
      // Comes after the limit check, so nobody agrees to a payment today with a method that was
      // turned down for its limit.
      if (!(await confirmPlanPaymentNow(latest, values, isWanted)) || !isWanted()) return;
      // Gets the plan before and after, which differ in the method alone.
      if (!(await confirmSippRecurringDeposit(latest, { ...latest, paymentMethodId: paymentMethod.id })) || !isWanted()) return;
      const outcome = await execute({ paymentMethod, update: { ...terms, ...toPeriodicity(recurringInterval) } });
      // What was changed, and what may have been, is read from the pie. Until then its page would ask for a method once more.
      if (outcome) await fetchPie(pieId, true);
      // From here on the session alone counts: the update has been sent, so an error is told even
      // to somebody who has left this screen.
      if (!outcome || !isCurrentSession(stamp)) return;
      if (!outcome.ok) return void outcome.error.handle();
      // Another one can be chosen right there.
      if (tellIfUnpaid(outcome.data)) return;
      showToast(translate('pies.payment-method.changed', { name }) ?? '');
      navigation?.goBack();
    } finally {
      // Runs on each of the early returns too; otherwise the pressed method would go on loading
      // after a refusal.
      setChoiceId(undefined);
    }
  });

  // A plan that has never been paid may still lack its first deposit, which is paid on a screen of
  // its own. With an initial investment of 0 there is none, and the row stays away.
  const mayOweFirstDeposit = !getHasPlanBeenPaid(recurringPayment) && initialInvestment > 0;
  const currentName = usePlanMethodName(paymentMethodId);
  // A failed payment without a specific text gets the general one, so it doesn't go unmentioned.
  // The failure is shown in place of the current method's name.
  const failure = recurringPayment.lastPaymentError
    ? (getLocalizedRecurringPaymentError(recurringPayment, languageCode, translate) ??
      translate('pies.notification.last-deposit-failed.description'))
    : undefined;
  // `useCollectableMethods` is a hook called within this markup, so no early return may be put
  // above it, nor may the list be rendered conditionally. New methods are filtered by whether they
  // support recurring payments.
  return (
    <CoreScrollView contentContainerStyle={{ paddingTop: 10, gap: 10 }}>
      <CoreView alignItems="center" paddingHorizontal={20} gap={5}>
        <CoreText.DescriptionLight color="text2">{formatInterval(interval)}</CoreText.DescriptionLight>
        <ValueText Text={CoreText.Heading} fontSize={42} lineHeight={50} monospacedDigits>
          {format(amount)}
        </ValueText>
        <CoreText.DescriptionLight
          color={failure || !currentName ? 'warning' : 'text2'}
          textAlign="center"
          lineHeight="compact"
          testID="pie-payment-method-state"
        >
          {failure ?? (currentName ? translate('pies.payment-method.now', { name: currentName }) : translate('pies.payment-method.none'))}
        </CoreText.DescriptionLight>
      </CoreView>
      {mayOweFirstDeposit && (
        <ListItem.RightArrow
          title={translate('pies.payment-method.first-deposit')}
          description={translate('pies.payment-method.first-deposit.description')}
          rightText={format(initialInvestment)}
          onPress={() => selectInitialPiePaymentMethodScreen.open({ pieId, sourceUI: ORIGIN })}
          testID="pie-pay-first-deposit"
        />
      )}
      <DepositMethods
        title={translate('pies.payment-method.title')}
        depositMethods={available.filter(({ supportsRecurring }) => supportsRecurring)}
        savedMethods={useCollectableMethods(saved)}
        depositFees={fees}
        depositCurrency={accountCurrency}
        depositAmount={amount}
        loadingMethodId={choiceId}
        onDepositMethodPress={choose}
      />
    </CoreScrollView>
  );
}
