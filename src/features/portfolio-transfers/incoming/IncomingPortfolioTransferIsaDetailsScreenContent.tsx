import { type Ref, useRef } from 'react';
import type { ScrollViewInstance } from 'react-native';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useIncomingPortfolioTransferSetFocusedScreen } from '@/core/layout/focusedFlowScreen';
import { Shakeable, useShakeableRef } from '@/core/ui/animations/Shakeable';
import { RadioButtonItem } from '@/core/ui/components/RadioButtonItem';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { GroupHeader } from '@/core/ui/GroupHeader';
import type { FormFieldHandle } from '@/core/ui/inputs/FormField';
import { PageTitle, useTitleScroll } from '@/core/ui/pages/pageTitle';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { TavoSegmentedControl } from '@/core/ui/TavoSegmentedControl';
import { useOneAtATime } from '@/core/util/hooks';
import { delay } from '@/core/util/time';
import { useAccountTradingType } from '@/store/customer/customer';
import { getBrokerQueue, getIsTransferOffered } from '../brokers/brokerSettings';
import { IsaInSpecieRollOut } from '../dashboard/disclaimers';
import {
  IsaTransferCategoryToExternalAccountType,
  IsaTransferTypeToTransferType,
  selectIsIncomingPortfolioTransferFlowCashOnly,
  setIsaTransferType,
  updateCurrentIsaTaxYearSubscription,
  updatePreviousIsaTaxYearsSubscription,
  useIncomingPortfolioTransferFlowStore,
} from '../incomingTransferFlow';
import { AllIsaPortfolioTransferSubscriptionTypes, type IsaPortfolioTransferSubscription, type TransferRoad } from '../transferRecords';
import { useCanCreateIsaInSpecieTransfers } from '../transferRules';
import { CashAmountInput } from './CashAmountInput';
import { waitForCashDisclaimerConfirmation } from './confirmations';
import { useOpenNextStep } from './nextStep';

type TypeProps = { transferType: TransferRoad; isOffered: boolean; isAllowed?: boolean; bottomSeparator?: boolean };

/** Sold first, or moved as it is. */
function TransferTypeItem({ transferType, isOffered, isAllowed = true, bottomSeparator }: TypeProps) {
  const translate = useTranslate();
  const isCashAccount = useAccountTradingType() === 'CASH_ISA';
  const isSelected = useIncomingPortfolioTransferFlowStore(({ isaDetails }) => isaDetails?.transferType === transferType);
  const disabled = !isOffered || !isAllowed;
  return (
    <>
      <RadioButtonItem
        id={transferType}
        title={translate(`portfolio-transfer.incoming.transfer.${transferType}`)}
        description={translate(
          isOffered
            ? `portfolio-transfer.incoming.transfer.${transferType}.description`
            : 'portfolio-transfer.incoming.transfer.type.disabled',
        )}
        selected={isSelected && !disabled}
        disabled={disabled}
        onPress={setIsaTransferType}
        bottomSeparator={bottomSeparator}
      />
      {isOffered && !isAllowed && (
        <CoreView paddingHorizontal={DefaultScrollViewPadding} paddingVertical={8}>
          {isCashAccount ? (
            <CoreText.FinePrint textAlign="center" lineHeight="compact" color="text2">
              {translate('portfolio-transfer.incoming.isa.cash-only')}
            </CoreText.FinePrint>
          ) : (
            <IsaInSpecieRollOut
              onLinkPress={() => AmplitudeLogger.logEvent('portfolio-transfer-rollout-link-tapped', { sourceUI: 'isa-in-specie' })}
            />
          )}
        </CoreView>
      )}
    </>
  );
}

type SubscriptionProps = {
  ref: Ref<FormFieldHandle>;
  title: string;
  subscription: IsaPortfolioTransferSubscription | undefined;
  update: (changes: Partial<IsaPortfolioTransferSubscription>) => void;
  /** Along with holdings, cash is asked for with them. */
  hasAmount: boolean;
};

function SubscriptionSection({ ref, title, subscription = { type: 'FULL' }, update, hasAmount }: SubscriptionProps) {
  const translate = useTranslate();
  return (
    <CoreView paddingHorizontal={DefaultScrollViewPadding} gap={10}>
      <GroupHeader multilineTitle title={title} disableLeftTitleSpacing disableRightTitleSpacing />
      <TavoSegmentedControl
        segments={AllIsaPortfolioTransferSubscriptionTypes.map((id) => ({
          id,
          value: translate(id === 'FULL' ? 'label.full' : 'label.partial'),
        }))}
        selectedSegmentId={subscription.type}
        onValueChanged={(type) => update({ type, amount: undefined })}
      />
      {subscription.type === 'PARTIAL' && hasAmount && (
        <CashAmountInput ref={ref} value={subscription.amount} onChange={(amount) => update({ amount })} />
      )}
    </CoreView>
  );
}

/** How an ISA moves here, and how much of it. */
export function IncomingPortfolioTransferIsaDetailsScreenContent() {
  useIncomingPortfolioTransferSetFocusedScreen();
  const translate = useTranslate();
  const onScroll = useTitleScroll();
  const scrollView = useRef<ScrollViewInstance>(null);
  const [current, previous] = [useRef<FormFieldHandle>(null), useRef<FormFieldHandle>(null)];
  const shakeable = useShakeableRef();
  const isInSpecieAllowed = useCanCreateIsaInSpecieTransfers();
  const flow = useIncomingPortfolioTransferFlowStore();
  const { selectedBroker, transferCategory = 'UNKNOWN', isaDetails } = flow;
  const isCashOnly = selectIsIncomingPortfolioTransferFlowCashOnly(flow);
  const hasChoice = transferCategory === 'STOCKS_AND_SHARES';
  const getIsOffered = (road: TransferRoad) =>
    getIsTransferOffered(selectedBroker, { externalAccountType: 'ISA', transferType: IsaTransferTypeToTransferType[road] });
  const canMoveInSpecie = isInSpecieAllowed && getIsOffered('IN_SPECIE');
  // What was chosen before the app ended may no longer be possible.
  const isMissing =
    hasChoice && !(isaDetails?.transferType === 'IN_SPECIE' ? canMoveInSpecie : isaDetails?.transferType && getIsOffered('CASH'));
  const next = useOpenNextStep();

  const goOn = useOneAtATime(async () => {
    if (isMissing) return shakeable.current?.shake('choice');
    if ([current, previous].map(({ current: input }) => input?.validate()).includes(false)) return;
    const queue = getBrokerQueue(selectedBroker, {
      externalAccountType: IsaTransferCategoryToExternalAccountType[transferCategory],
      transferType: isaDetails?.transferType && IsaTransferTypeToTransferType[isaDetails.transferType],
    });
    if (!isCashOnly) {
      updateCurrentIsaTaxYearSubscription({ amount: undefined });
      updatePreviousIsaTaxYearsSubscription({ amount: undefined });
      return next.open(queue);
    }
    if (hasChoice) {
      const confirmation = await waitForCashDisclaimerConfirmation({ isInSpecieTransferEnabled: canMoveInSpecie });
      if (!confirmation.ok) return;
      // The warning goes before the next one comes.
      if (queue) await delay(500);
    }
    await next.open(queue, { isaCashTransferSellSharesDisclaimerAccepted: hasChoice });
  });
  return (
    <CoreScrollView
      ref={scrollView}
      onScroll={onScroll}
      // The form is drawn up from what was checked at the press.
      pointerEvents={next.isLoading ? 'none' : 'auto'}
      contentContainerStyle={{ gap: 20 }}
      bottomActionsProps={{
        primaryButton: {
          text: translate('UIControls.next'),
          onPress: goOn,
          faded: isMissing,
          loading: next.isLoading,
          testID: 'transfer-next',
        },
      }}
    >
      <CoreView paddingHorizontal={DefaultScrollViewPadding}>
        <PageTitle>{translate('portfolio-transfer.incoming.isa.title')}</PageTitle>
      </CoreView>
      {hasChoice && (
        <Shakeable ref={shakeable} parentScrollViewRef={scrollView}>
          <CoreView role="radiogroup" aria-label={translate('portfolio-transfer.incoming.isa.title')}>
            <TransferTypeItem
              transferType="IN_SPECIE"
              isOffered={getIsOffered('IN_SPECIE')}
              isAllowed={isInSpecieAllowed}
              bottomSeparator
            />
            <TransferTypeItem transferType="CASH" isOffered={getIsOffered('CASH')} />
          </CoreView>
        </Shakeable>
      )}
      <SubscriptionSection
        ref={current}
        title={translate('label.current-tax-year')}
        subscription={flow.currentIsaTaxYearSubscription}
        update={updateCurrentIsaTaxYearSubscription}
        hasAmount={isCashOnly}
      />
      <SubscriptionSection
        ref={previous}
        title={translate('label.previous-tax-years')}
        subscription={flow.previousIsaTaxYearsSubscription}
        update={updatePreviousIsaTaxYearsSubscription}
        hasAmount={isCashOnly}
      />
    </CoreScrollView>
  );
}
