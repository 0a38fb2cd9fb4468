import { useTranslate } from '@/core/l10n/useTranslate';
import { useIncomingPortfolioTransferSetFocusedScreen } from '@/core/layout/focusedFlowScreen';
import { useOptionalScreenProps } from '@/core/layout/screenProps';
import { FeatureList } from '@/core/ui/components/FeatureList';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { TransferinImage } from '@/core/ui/images/moneyImages';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { useOneAtATime } from '@/core/util/hooks';
import { useInterestOnCashPromoEligibility } from '@/features/wallets/useInterestOnCashInfo';
import { useAccountTradingType } from '@/store/customer/customer';
import { useGetPortfolioTransferBrokersWithValidation } from '../brokers/brokersFetch';
import { TransfersDisclaimer } from '../dashboard/disclaimers';
import { resetState } from '../incomingTransferFlow';
import { incomingPortfolioTransferBrokersScreen, incomingPortfolioTransferIntroScreen } from '../incomingTransferScreens';
import { ensureCanCreatePortfolioTransfers, useIsIsaMovedAsCash, usePortfolioTransfersDisclaimer } from '../transferRules';
import { useIncomingTransferIntroConfirmation } from './confirmations';
import { useIncomingPortfolioTransferInitialStepEffect } from './flowStart';
import { useHasLeft } from './useHasLeft';

export function IncomingPortfolioTransferFeatureList(props: Omit<Parameters<typeof FeatureList>[0], 'id'>) {
  const { isPromoApplicableForTransferIn, isPromoForCurrentTaxYearFundsOnly } = useInterestOnCashPromoEligibility();
  const promo = isPromoForCurrentTaxYearFundsOnly ? 'portfolio-transfer-in.promo-current-tax-year' : 'portfolio-transfer-in';
  const isCashIsa = useAccountTradingType() === 'CASH_ISA';
  const movesAsCash = useIsIsaMovedAsCash() || isCashIsa;
  const howItMoves = useTranslate()(`portfolio-transfer.incoming.intro.${movesAsCash ? 'as-cash' : 'as-they-are'}`);
  // The promotion lists what one gets, the other what one does, step by step.
  return isPromoApplicableForTransferIn ? (
    <FeatureList {...props} id={promo} translateParams={{ howItMoves }} />
  ) : (
    <FeatureList {...props} id="portfolio-transfer-in-no-promo" ordered />
  );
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
  const disclaimer = usePortfolioTransfersDisclaimer();
  const { isLoading, executeFetch } = useGetPortfolioTransferBrokersWithValidation();
  const confirm = useIncomingTransferIntroConfirmation();
  const hasLeft = useHasLeft();
  const start = useOneAtATime(async () => {
    if (!(await ensureCanCreatePortfolioTransfers()) || !(await confirm()) || !(await executeFetch()) || hasLeft.current) return;
    resetState();
    if (isInFlow) await incomingPortfolioTransferBrokersScreen.open();
    // Nothing of it may stay on the dashboard.
    else await incomingPortfolioTransferBrokersScreen.open({ sourceUI }, { strategy: 'modal' });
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
