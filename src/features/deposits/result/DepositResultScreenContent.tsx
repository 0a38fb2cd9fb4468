import { type ComponentType, useState } from 'react';
import { useCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useTranslationLanguageCode } from '@/core/l10n/useTranslationLanguageCode';
import type { ScreenProps } from '@/core/layout/screenProps';
import { useOutcomeLabel } from '@/core/layout/useOutcomeLabel';
import { useWindowSupportsTabletLayout } from '@/core/layout/windowMetrics';
import { usePricesAreOldSince } from '@/core/socket/quotes';
import { PresentationView } from '@/core/ui/components/PresentationView';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreView } from '@/core/ui/CoreView';
import { NegativeImage, NewPositiveImage, PendingImage, WarningYellowImage } from '@/core/ui/images/outcomeImages';
import { KeyValueItem } from '@/core/ui/KeyValueItem';
import type { PressAction } from '@/core/ui/pressAction';
import { HorizontalSeparator } from '@/core/ui/separators';
import { filterFalsy } from '@/core/util/collections';
import { Dash } from '@/core/util/symbols';
import { useGetSavedDepositMethods } from '@/features/payments/depositEndpoints';
import { formatDepositMethodNameMasked } from '@/features/payments/depositMethodChoice';
import { RecurringFirstPayment } from '@/features/payments/RecurringFirstPayment';
import { useRecurringIntervalFormatter } from '@/features/payments/recurringIntervals';
import { useGetRecurringPayment } from '@/features/payments/recurringPaymentEndpoints';
import { getRecurringPaymentDescription } from '@/features/payments/recurringPaymentErrors';
import { useNextPayment } from '@/features/payments/useNextPayment';
import { openSupportChatConversationsScreen } from '@/features/support/supportChat';
import { useLogDepositStep } from '../logging/depositLogging';
import { editRecurringPaymentScreen } from '../recurring-payments/recurringPaymentsScreen';
import { type DepositRequest, type DepositResponse, getRecordPath, useDepositResult } from './depositResultStore';
import { describeDepositResult } from './describeDepositResult';
import { useBackToDepositScreen } from './useBackToDepositScreen';
import { useCashInCurrency } from './useCashInCurrency';
import { useListenForNotificationsUpdates } from './useListenForNotificationsUpdates';

const pictures: Record<ReturnType<typeof describeDepositResult>['state'] | 'unpaid', ComponentType> = {
  paid: NewPositiveImage,
  pending: PendingImage,
  refused: NegativeImage,
  unknown: WarningYellowImage,
  unpaid: WarningYellowImage,
};

/** Of a picture and two lines: what stands beneath keeps its place when a late answer says less. */
const STATEMENT_HEIGHT = 352;

export function DepositResultScreenContent({ navigation }: ScreenProps) {
  return <DepositResult onDone={() => navigation?.close()} tryAgain={useBackToDepositScreen()} />;
}

type Ways = { onDone: () => void; tryAgain: PressAction };

/** Changes while it is on display, when a payment that was on its way has an outcome. */
export function DepositResult(ways: Ways) {
  const { request, response } = useDepositResult();
  useListenForNotificationsUpdates();
  useLogDepositStep('result');
  return request && response ? <Result {...ways} request={request} response={response} /> : null;
}

function Result({ request, response, onDone, tryAgain }: Ways & { request: DepositRequest; response: DepositResponse }) {
  const translate = useTranslate();
  const format = useCurrencyFormatter('precision-2', request.currency);
  const cash = useCashInCurrency(request.currency);
  // Whoever looks here for a payment without an answer must not find the sum of before it.
  const isCashKnown = usePricesAreOldSince() === undefined && cash !== undefined;
  const isWide = useWindowSupportsTabletLayout();
  const recordPath = getRecordPath(response);
  const { data: record } = useGetRecurringPayment(recordPath);
  // A new card has a name once the service keeps it. Another one may have made good what was refused.
  const methodId = record?.paymentMethodId ?? ('storedPaymentMethodId' in response ? response.storedPaymentMethodId : undefined);
  const saved = useGetSavedDepositMethods({ path: { category: 'deposit' } }).data?.find(({ id }) => id === methodId);
  const methodName = saved
    ? formatDepositMethodNameMasked({ type: 'saved', method: saved, supportsRecurring: false }, translate)
    : request.methodName;
  const amount = format(record?.amount ?? request.amount);
  const interval = record ?? request.recurringInterval;
  const formatInterval = useRecurringIntervalFormatter();
  const languageCode = useTranslationLanguageCode();
  const problem = record && getRecurringPaymentDescription(record, languageCode, translate);
  const [wasRefused, setWasRefused] = useState(false);
  if (problem && !wasRefused) setWasRefused(true);
  const { state, title, subtitle } = problem
    ? ({ state: 'unpaid', title: translate('RecurringPayment.saved-unpaid'), subtitle: problem } as const)
    : describeDepositResult(response, amount, translate, interval && formatInterval(interval));
  useOutcomeLabel(title);
  const editor = editRecurringPaymentScreen.useOpen({ id: recordPath?.path.id ?? '' }, { strategy: 'modal' });
  const isRefused = state === 'refused' || state === 'unpaid';
  // What is collected on a later day costs nothing today, and what another payment has made good had its own fee.
  const { isPaidNow } = useNextPayment(request);
  const hasFee = !request.recurringInterval || (isPaidNow && !wasRefused);
  const facts = filterFalsy([
    {
      key: translate(state === 'paid' || state === 'pending' ? 'Deposit.result.paid-with' : 'Deposit.result.tried-with'),
      value: methodName || Dash,
    },
    isRefused
      ? { key: translate('Deposit.result.amount'), value: amount }
      : hasFee && { key: translate('Deposit.fee.depositFee'), value: format(request.fee ?? 0) },
    { key: translate('Deposit.result.cash'), value: isCashKnown ? format(cash) : Dash },
  ]);
  const done = { text: translate('UIControls.done'), onPress: onDone, testID: 'deposit-done' };
  const getActions = () => {
    // Another deposit would repeat as well.
    if (state === 'unpaid')
      return {
        primaryButton: { text: translate('Deposit.result.pay-now'), onPress: editor, testID: 'deposit-pay-now' },
        secondaryButton: done,
      };
    if (state !== 'refused') return { primaryButton: done };
    return {
      primaryButton: { text: translate('UIControls.tryAgain'), onPress: tryAgain, testID: 'deposit-try-again' },
      secondaryButton: { text: translate('Deposit.ask-us'), onPress: () => openSupportChatConversationsScreen('deposit-result') },
    };
  };
  return (
    <CoreScrollView contentContainerStyle={{ paddingTop: isWide ? 0 : 50 }} bottomActionsProps={getActions()}>
      <CoreAnimations.FadeIn key={state}>
        <CoreView minHeight={STATEMENT_HEIGHT} aria-live="polite" testID={`deposit-result-${state}`}>
          <PresentationView ImageComponent={pictures[state]} title={title} subtitle={subtitle} />
          {/* Whoever doesn't read that today's has been paid pays it once more. */}
          {state === 'paid' && request.recurringInterval && record && (
            <CoreView marginBottom={20}>
              <RecurringFirstPayment recurringInterval={request.recurringInterval} />
            </CoreView>
          )}
        </CoreView>
      </CoreAnimations.FadeIn>
      <CoreView paddingHorizontal={20}>
        {facts.map(({ key, value }, index) => (
          <CoreView key={index}>
            {index > 0 && <HorizontalSeparator />}
            <KeyValueItem.HorizontalV2 keyText={key} valueText={value} />
          </CoreView>
        ))}
      </CoreView>
    </CoreScrollView>
  );
}
