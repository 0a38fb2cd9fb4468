import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { useAccountCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { PieId } from '@/core/schemas/pies';
import { FeatureStatusIndicator } from '@/core/ui/components/FeatureStatusIndicator';
import { startGlobalLoaderDebounced } from '@/core/ui/components/globalLoader';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView, type CoreViewProps } from '@/core/ui/CoreView';
import { KeyValueItem } from '@/core/ui/KeyValueItem';
import { VerticalSeparator } from '@/core/ui/separators';
import { useEventCallback } from '@/core/util/hooks';
import { PiesAddPaymentMethodButton } from '@/features/payments/PiesAddPaymentMethodButton';
import { pieAutoInvestScreen } from '../pieAutoInvestScreen';
import { selectPiePaymentMethodScreen, setUpPieInvestmentPlanScreen } from '../piePlanScreens';
import {
  useIsPiePlanRunning,
  usePieAutoInvestAmount,
  usePieDepositOnItsWay,
  usePieHasMissingPaymentMethod,
  usePieInstitutionalPieId,
  usePieRecurringPayment,
} from '../pieStore';
import { PieWidgetContainer, PieWidgetEmptyState } from './PieWidget';
import { useRecurringIntervalTexts } from './useRecurringIntervalTexts';

type Props = Pick<CoreViewProps, 'marginTop' | 'marginHorizontal'> & { pieId: PieId; sourceUI: string };

/** Whether the pie is filled by itself, how often and with how much. */
export function PieAutoInvestWidget({ pieId, sourceUI, ...margins }: Props) {
  const translate = useTranslate();
  const recurringPayment = usePieRecurringPayment(pieId);
  const isActive = useIsPiePlanRunning(pieId);
  const lacksPaymentMethod = usePieHasMissingPaymentMethod(pieId);
  const depositOnItsWay = usePieDepositOnItsWay(pieId);
  const format = useAccountCurrencyFormatter('precision-2');
  const institutionalPieId = usePieInstitutionalPieId(pieId);
  const methodScreen = selectPiePaymentMethodScreen.useOpen();
  const log = (state: 'enabled' | 'disabled' | 'noPaymentMethod') =>
    AmplitudeLogger.logEvent('pie-autoinvest-widget-press', { pieId, institutionalPieId, state });

  const open = useEventCallback(async () => {
    log(recurringPayment ? 'enabled' : 'disabled');
    if (recurringPayment) return void pieAutoInvestScreen.open({ pieId, sourceUI });
    const stopLoader = startGlobalLoaderDebounced('with-mask', 500);
    await setUpPieInvestmentPlanScreen.open({ pieId, sourceUI });
    stopLoader();
  });
  const hasFigures = isActive && !lacksPaymentMethod && depositOnItsWay === undefined;
  const Status = () => (
    <FeatureStatusIndicator
      status={isActive ? 'on' : 'off'}
      underline
      onPress={() => void open()}
      hitSlop={10}
      testID="pie-social-widget-status"
    />
  );
  return (
    <PieWidgetContainer
      {...margins}
      header={translate('AutoInvest.title')}
      pieId={pieId}
      InfoComponent={Status}
      onPress={() => void open()}
      paddingHorizontal={20}
      paddingVertical={hasFigures ? 10 : 20}
      testID="pie-autoinvest-widget"
    >
      {hasFigures ? (
        <PlanFigures pieId={pieId} />
      ) : isActive && lacksPaymentMethod ? (
        <CoreView gap={15}>
          <CoreText.Master fontSize={15} lineHeight={25} weight={400} color="text2">
            {translate('pies.autoinvest.missing-payment-method.title')}
          </CoreText.Master>
          <PiesAddPaymentMethodButton
            loading={methodScreen.isLoading}
            onPress={() => {
              if (!recurringPayment) return;
              log('noPaymentMethod');
              void methodScreen.open({ pieId, recurringPayment });
            }}
          />
        </CoreView>
      ) : (
        <PieWidgetEmptyState
          description={
            depositOnItsWay === undefined
              ? translate('pies.autoinvest.description')
              : translate('pies.deposit.pending', { amount: format(depositOnItsWay) })
          }
        />
      )}
    </PieWidgetContainer>
  );
}

function PlanFigures({ pieId }: { pieId: PieId }) {
  const translate = useTranslate();
  const format = useAccountCurrencyFormatter('precision-2', 'never');
  const amount = usePieAutoInvestAmount(pieId);
  const texts = useRecurringIntervalTexts(pieId);
  if (!amount || !texts) return null;
  return (
    <CoreView flexDirection="row" gap={20}>
      <KeyValueItem.Vertical variant="compact" flex={1} keyText={texts.periodicity} valueText={texts.executionDate} />
      <VerticalSeparator marginVertical={10} />
      <KeyValueItem.Vertical
        variant="compact"
        flex={1}
        keyText={translate('label.amount')}
        valueText={format(amount)}
        valueNumberOfLines={1}
      />
    </CoreView>
  );
}
