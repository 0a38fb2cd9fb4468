import { useCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { FlyoutActions } from '@/core/layout/flyouts/flyoutPortals';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { useFlyoutPresentationStyle } from '@/core/layout/flyouts/useFlyoutPresentationStyle';
import { PresentationView } from '@/core/ui/components/PresentationView';
import { CoreView } from '@/core/ui/CoreView';
import { Dash } from '@/core/util/symbols';
import { getLocalizedRecurringIntervalPeriod } from '../recurringIntervals';
import type { RecurringLimitCheck } from '../recurringLimits';
import { TrueLayerBankAccountInfo } from '../TrueLayerBankAccountInfo';

type Props = FlyoutContentProps<RecurringLimitCheck & { maxAmount: number; onContinue: (close: () => void) => void }>;

export function RecurringLimitExceededFlyoutContent({
  bankAccount,
  period,
  amount,
  currency,
  providerDisplayName: provider,
  maxAmount,
  onContinue,
  close,
}: Props) {
  const translate = useTranslate();
  const format = useCurrencyFormatter('precision-2', currency);
  const isSheet = useFlyoutPresentationStyle() === 'flyout';
  return (
    <CoreView marginTop={isSheet ? -20 : 0}>
      <PresentationView
        ImageComponent={() => <TrueLayerBankAccountInfo {...bankAccount} />}
        subtitle={translate('payments.recurring-limit.exceeded', {
          amount: format(amount),
          maxAmount: format(maxAmount),
          period: getLocalizedRecurringIntervalPeriod(period, translate) ?? Dash,
          provider,
        })}
      />
      <FlyoutActions
        primaryButton={{ text: translate('UIControls.continue'), onPress: () => onContinue(close), testID: 'recurring-limit-continue' }}
        secondaryButton={{ text: translate('UIControls.edit'), onPress: () => close(), testID: 'recurring-limit-edit' }}
      />
    </CoreView>
  );
}
