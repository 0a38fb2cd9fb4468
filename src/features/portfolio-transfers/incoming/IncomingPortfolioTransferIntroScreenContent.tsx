import { useEffect } from 'react';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { useTranslate } from '@/core/l10n/useTranslate';
import {
  clearCurrentFocusedScreen,
  getCurrentFocusedScreen,
  useIncomingPortfolioTransferSetFocusedScreen,
} from '@/core/layout/focusedFlowScreen';
import { useOptionalScreenProps } from '@/core/layout/screenProps';
import { FeatureList } from '@/core/ui/components/FeatureList';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { TransferinImage } from '@/core/ui/images/moneyImages';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { useOneAtATime, useOnce } from '@/core/util/hooks';
import { useInterestOnCashPromoEligibility } from '@/features/wallets/useInterestOnCashInfo';
import { handleForbiddenActionForInactiveAccount } from '@/store/onboarding/readyToTrade';
import { endIncomingTransfer, resetState } from '../incomingTransferFlow';
import { incomingPortfolioTransferBrokersScreen, incomingPortfolioTransferIntroScreen } from '../incomingTransferScreens';
import { TransfersDisclaimer } from '../parts/disclaimers';
import { useCanCreatePortfolioTransfers, usePortfolioTransfersDisclaimer } from '../transferRules';
import { useGetPortfolioTransferBrokersWithValidation } from './brokersFetch';
import { useIncomingTransferIntroConfirmation } from './confirmations';

export function IncomingPortfolioTransferFeatureList(props: Omit<Parameters<typeof FeatureList>[0], 'id'>) {
  const { isPromoApplicableForTransferIn, isPromoForCurrentTaxYearFundsOnly } = useInterestOnCashPromoEligibility();
  const promo = isPromoForCurrentTaxYearFundsOnly ? 'portfolio-transfer-in.promo-current-tax-year' : 'portfolio-transfer-in';
  return <FeatureList {...props} id={isPromoApplicableForTransferIn ? promo : 'portfolio-transfer-in-no-promo'} />;
}

/** The flow ends with the screen that it began on. The dashboard, which shows the same, begins none. */
export function useIncomingPortfolioTransferInitialStepEffect(sourceUI: string): void {
  const navigation = useOptionalScreenProps()?.navigation;
  const firstStep = useOnce(
    navigation?.screenId === incomingPortfolioTransferIntroScreen.id && navigation.indexInStack === 0 ? navigation.screenId : undefined,
  );
  useEffect(() => {
    if (!firstStep) return;
    AmplitudeLogger.logEvent('incoming-portfolio-transfer-flow-open', { firstStep, sourceUI });
    return () => {
      const step = getCurrentFocusedScreen('incomingPortfolioTransfer');
      if (step) AmplitudeLogger.logEvent('incoming-portfolio-transfer-flow-cancelled', { step });
      clearCurrentFocusedScreen('incomingPortfolioTransfer');
      endIncomingTransfer();
    };
    // oxlint-disable-next-line react/exhaustive-deps -- once for each flow
  }, []);
}

const FlowStep = () => {
  useIncomingPortfolioTransferSetFocusedScreen();
  return null;
};

/** What bringing a portfolio here means. Also the dashboard, while there is nothing on it. */
export function IncomingPortfolioTransferIntroScreenContent({ sourceUI }: { sourceUI: string }) {
  const translate = useTranslate();
  const isInFlow = useOptionalScreenProps()?.navigation?.screenId === incomingPortfolioTransferIntroScreen.id;
  useIncomingPortfolioTransferInitialStepEffect(sourceUI);
  const canCreate = useCanCreatePortfolioTransfers();
  const disclaimer = usePortfolioTransfersDisclaimer();
  const { isLoading, executeFetch } = useGetPortfolioTransferBrokersWithValidation();
  const confirm = useIncomingTransferIntroConfirmation();
  const start = useOneAtATime(async () => {
    if (!canCreate) return handleForbiddenActionForInactiveAccount('portfolio-transfers');
    if (!(await confirm()) || !(await executeFetch())) return;
    resetState();
    if (isInFlow) await incomingPortfolioTransferBrokersScreen.open();
    // Nothing of it may stay on the dashboard.
    else await incomingPortfolioTransferBrokersScreen.open({}, { strategy: 'modal' });
  });
  return (
    <CoreScrollView
      contentContainerStyle={{ padding: DefaultScrollViewPadding, gap: 20 }}
      bottomActionsProps={
        disclaimer
          ? undefined
          : {
              primaryButton: {
                text: translate('portfolio-transfer.incoming.intro.button'),
                onPress: start,
                loading: isLoading,
                testID: 'start-incoming-transfer',
              },
            }
      }
    >
      {isInFlow && <FlowStep />}
      <CoreView alignItems="center">
        <TransferinImage forceDimensions={{ width: 200, height: 200 }} />
      </CoreView>
      <CoreText.Heading role="heading" textAlign="center" lineHeight="compact">
        {translate('portfolio-transfer.incoming.intro.title')}
      </CoreText.Heading>
      <TransfersDisclaimer />
      <IncomingPortfolioTransferFeatureList />
    </CoreScrollView>
  );
}
