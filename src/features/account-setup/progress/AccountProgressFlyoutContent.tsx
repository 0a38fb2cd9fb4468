import { type RefObject, useEffect, useRef } from 'react';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import { FlyoutScrollView } from '@/core/layout/flyouts/FlyoutScrollView';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import type { TradingType } from '@/core/schemas/accountKinds';
import type { AccountProgressStep } from '@/core/schemas/accountProgress';
import type { ShakeableHandle } from '@/core/ui/animations/Shakeable';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';
import { Or } from '@/core/ui/Or';
import { Retry } from '@/core/ui/Retry';
import { Skeleton } from '@/core/ui/Skeleton';
import { range } from '@/core/util/collections';
import { continuePress } from '@/core/util/unansweredPresses';
import { getAccountTradingType, useAccountTradingType, useIsCustomerRejected } from '@/store/customer/customer';
import { Customer } from '@/store/customer/customerActions';
import { canStartStep, selectCurrentAccountProgressStep } from '@/store/onboarding/accountProgress';
import { handleCurrentAccountProgressStep } from '@/store/onboarding/accountProgressSteps';
import {
  AccountProgressDefaultStepsCount,
  useAccountProgress,
  useDisplayedAccountProgressSteps,
} from '@/store/onboarding/useAccountProgress';
import { AccountProgressSteps } from '../AccountProgressSteps';

const titles: Partial<Record<TradingType, string>> = {
  CFD: 'UIControls.startTradingNow',
  CRYPTO: 'UIControls.startTradingNow',
  EQUITY: 'UIControls.startInvestingNow',
  ISA: 'UIControls.startInvestingNow',
  SIPP: 'UIControls.startInvestingNow',
  CASH_ISA: 'UIControls.startSavingNow',
};

export function AccountProgressTitleComponent() {
  const translate = useTranslate();
  const tradingType = useAccountTradingType();
  const isUnderWay = useAccountProgress().data?.steps[0]?.completed;
  const isRejected = useIsCustomerRejected();
  const key = isRejected
    ? 'identity-verification.rejected.title'
    : isUnderWay
      ? 'account-progress.almost-there'
      : tradingType && titles[tradingType];
  return (
    <CoreText.Heading textAlign="center" lineHeight="compact" numberOfLines={1} adjustsFontSizeToFit>
      {key && translate(key)}
    </CoreText.Heading>
  );
}

/** Somebody who went on with their next step didn't turn away from the list. */
function useLogAccountProgressDismiss({
  didStartCurrentStepRef,
  sourceUI,
}: {
  didStartCurrentStepRef: RefObject<boolean>;
  sourceUI: string;
}): void {
  useEffect(
    () => () => {
      if (!didStartCurrentStepRef.current) AmplitudeLogger.logEvent('account-progress-dismiss', { sourceUI });
    },
    [didStartCurrentStepRef, sourceUI],
  );
}

export function AccountProgressFlyoutContent({ sourceUI, close }: FlyoutContentProps<{ sourceUI: string }>) {
  const insets = useContainerSafeAreaInsets();
  const { data: progress, error, refresh } = useAccountProgress();
  const steps = useDisplayedAccountProgressSteps(progress?.steps);
  const action = useRef<ShakeableHandle>(null);
  const didStartCurrentStepRef = useRef(false);
  useLogAccountProgressDismiss({ didStartCurrentStepRef, sourceUI });

  // What greets the customer then waits until this has gone.
  const isDone = progress !== null && selectCurrentAccountProgressStep(progress) === undefined;
  useEffect(() => {
    if (isDone) close();
  }, [isDone, close]);

  const press = async (selectedStep: AccountProgressStep) => {
    const currentAccountProgressStep = progress ? selectCurrentAccountProgressStep(progress) : undefined;
    const isNext = selectedStep.name === currentAccountProgressStep?.name;
    if (!(await continuePress(canStartStep({ selectedStep, currentAccountProgressStep }))))
      return action.current?.shake(isNext ? undefined : 'step');
    didStartCurrentStepRef.current = true;
    await handleCurrentAccountProgressStep({ withGlobalLoader: false });
    close();
  };

  return (
    <FlyoutScrollView contentContainerStyle={{ paddingBottom: getFooterBottomOffset(insets) }}>
      {steps ? (
        <AccountProgressSteps steps={steps} onStepPress={press} rightActionShakeableRef={action} testID="account-progress-steps" />
      ) : error && error.type !== 'WrongReadyToTradeState' ? (
        <Retry flex="unset" paddingVertical={40} onRetry={refresh} />
      ) : (
        <Skeleton.Container paddingHorizontal={20}>
          {range(0, AccountProgressDefaultStepsCount).map((index) => (
            <CoreView key={index} height={70} justifyContent="center">
              <Skeleton.Bone height={40} />
            </CoreView>
          ))}
        </Skeleton.Container>
      )}
      <PracticeWithVirtualMoney close={close} />
    </FlyoutScrollView>
  );
}

function PracticeWithVirtualMoney({ close }: { close: () => void }) {
  const translate = useTranslate();
  const practise = () => {
    const tradingType = getAccountTradingType();
    if (!tradingType) return;
    close();
    Customer.actions.switchAccount({ type: 'by-trading-type', tradingType, subSystem: 'DEMO', sourceUI: 'account-progress' });
  };
  return (
    <>
      <Or marginTop={15} marginHorizontal={10} />
      <CoreButton.SecondarySmall
        marginHorizontal={20}
        marginTop={20}
        alignSelf="center"
        text={translate('UIControls.practiceWithVirtualMoney')}
        onPress={practise}
        testID="practise-with-virtual-money"
      />
    </>
  );
}
