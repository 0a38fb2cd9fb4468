import { useTranslate } from '@/core/l10n/useTranslate';
import { presentationFlyout } from '@/core/ui/components/presentationFlyout';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { RecurringFirstPayment } from '@/features/payments/RecurringFirstPayment';
import { useRecurringIntervalFormatter } from '@/features/payments/recurringIntervals';
import { selectRecurringIntervalFlyout } from '@/features/payments/selectRecurringIntervalFlyout';
import { TrueLayerBankAccountInfo } from '@/features/payments/TrueLayerBankAccountInfo';
import type { PresentPayment } from '@/features/payments/useNextPayment';
import { getDepositMethod, setDepositRecurringInterval, useDepositRecurringInterval } from '../paying/depositFlowStore';
import { useIsDepositUnderWay } from '../paying/payDeposit';

type Props = {
  currency: string;
  isUnsupportedByBank: boolean;
  onChangeDepositMethodPress: () => void;
  canClearInterval?: boolean;
  /** While it is changed. */
  presentPayment?: PresentPayment;
};

/** Whether and when the deposit repeats. */
export function RecurringButton({ isUnsupportedByBank, onChangeDepositMethodPress, canClearInterval = true, presentPayment }: Props) {
  const translate = useTranslate();
  const recurringInterval = useDepositRecurringInterval();
  const formatInterval = useRecurringIntervalFormatter();
  const isUnderWay = useIsDepositUnderWay();
  const choose = selectRecurringIntervalFlyout.useOpen(() => ({
    recurringInterval,
    canClear: canClearInterval,
    withFirstPayment: true,
    presentPayment,
    onChange: setDepositRecurringInterval,
  }));
  const explain = () => {
    const choice = getDepositMethod();
    if (choice?.type !== 'saved' || choice.method.type !== 'INSTANT_BANKING') return;
    const { name, providerLogoUrl } = choice.method;
    void presentationFlyout.open({
      ImageComponent: () => <TrueLayerBankAccountInfo name={name} providerLogoUrl={providerLogoUrl} />,
      subtitle: translate('payments.recurring-limit.unsupported'),
      primaryButton: {
        text: translate('payments.change-method'),
        onPress(close) {
          close();
          onChangeDepositMethodPress();
        },
      },
      // It was chosen for another method.
      secondaryButton:
        recurringInterval && canClearInterval
          ? {
              text: translate('recurring.clear'),
              onPress(close) {
                close();
                setDepositRecurringInterval();
              },
              testID: 'recurring-clear',
            }
          : undefined,
    });
  };
  const interval = isUnsupportedByBank
    ? translate('label.not-supported')
    : recurringInterval
      ? formatInterval(recurringInterval)
      : translate('UIControls.off');
  return (
    <CoreView alignItems="center" gap={5}>
      <CoreRow
        gap={6}
        minHeight={30}
        hitSlop={7}
        onPress={isUnderWay ? undefined : isUnsupportedByBank ? explain : choose}
        testID="recurring-button"
      >
        <Icon name="calendar-size-default" size={16} color="altIcon" />
        <CoreText.DescriptionRegular
          numberOfLines={1}
          lineHeight="compact"
          color="text2"
          linkColor={recurringInterval ? 'brand' : 'text1'}
          flexShrink={1}
        >
          {translate('recurring.button', { interval })}
        </CoreText.DescriptionRegular>
      </CoreRow>
      {recurringInterval && !isUnsupportedByBank && <RecurringFirstPayment {...{ recurringInterval, presentPayment }} />}
    </CoreView>
  );
}
