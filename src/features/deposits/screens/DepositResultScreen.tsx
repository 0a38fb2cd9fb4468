import type { ComponentType } from 'react';
import { useCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { PresentationView } from '@/core/ui/components/PresentationView';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreView } from '@/core/ui/CoreView';
import { NegativeImage, PendingImage, PositiveImage, WarningYellowImage } from '@/core/ui/images/outcomeImages';
import { KeyValueItem } from '@/core/ui/KeyValueItem';
import { HorizontalSeparator } from '@/core/ui/separators';
import { Dash } from '@/core/util/symbols';
import { getPaymentState } from '@/features/payments/paymentResponses';
import { getRefusalText } from '@/features/payments/refusals';
import { openSupportChatConversationsScreen } from '@/features/support/supportChat';
import { useLogDepositStep } from '../depositLogging';
import { type DepositRequest, type DepositResponse, useDepositResultStore } from '../depositResultStore';
import { titles } from '../payDeposit';
import { useBackToDepositScreen } from '../useBackToDepositScreen';
import { useCashInCurrency } from '../useCashInCurrency';

const pictures: Record<keyof typeof titles, ComponentType> = {
  paid: PositiveImage,
  pending: PendingImage,
  refused: NegativeImage,
  unknown: WarningYellowImage,
};

export function DepositResultScreen(props: ScreenProps) {
  const { request, response } = useDepositResultStore();
  useLogDepositStep('result');
  return request && response ? <Result {...props} request={request} response={response} /> : null;
}

function Result({ request, response, navigation }: ScreenProps<{ request: DepositRequest; response: DepositResponse }>) {
  const translate = useTranslate();
  const state = response.resultCode === 'Unknown' ? 'unknown' : getPaymentState(response);
  const format = useCurrencyFormatter('precision-2', request.currency);
  const cash = useCashInCurrency(request.currency);
  const back = useBackToDepositScreen();
  const isRefused = state === 'refused';
  const amount = format(request.amount);
  const subtitle =
    'refusalReason' in response && isRefused
      ? getRefusalText(response.refusalReason, translate)
      : translate(`Deposit.result.${state}.description`);
  const facts = [
    { key: translate(isRefused ? 'Deposit.result.tried-with' : 'Deposit.result.paid-with'), value: request.methodName },
    isRefused
      ? { key: translate('Deposit.result.amount'), value: amount }
      : { key: translate('Deposit.fee.depositFee'), value: format(request.fee ?? 0) },
    { key: translate('Deposit.result.cash'), value: cash === undefined ? Dash : format(cash) },
  ];
  return (
    <CoreScrollView
      contentContainerStyle={{ flexGrow: 1, justifyContent: 'center', paddingBottom: 20 }}
      bottomActionsProps={
        isRefused
          ? {
              primaryButton: { text: translate('UIControls.tryAgain'), onPress: back, testID: 'deposit-try-again' },
              secondaryButton: { text: translate('Deposit.ask-us'), onPress: openSupportChatConversationsScreen },
            }
          : { primaryButton: { text: translate('UIControls.done'), onPress: () => navigation?.close(), testID: 'deposit-done' } }
      }
    >
      <CoreAnimations.FadeIn key={state}>
        <CoreView aria-live="polite" testID={`deposit-result-${state}`}>
          <PresentationView ImageComponent={pictures[state]} title={translate(titles[state], { amount })} subtitle={subtitle} />
        </CoreView>
      </CoreAnimations.FadeIn>
      <CoreView paddingHorizontal={20} marginTop={20}>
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
