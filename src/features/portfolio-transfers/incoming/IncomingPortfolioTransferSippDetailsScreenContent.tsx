import { type Ref, useEffect, useImperativeHandle, useRef, useState } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useIncomingPortfolioTransferSetFocusedScreen } from '@/core/layout/focusedFlowScreen';
import { Shakeable, useShakeableRef } from '@/core/ui/animations/Shakeable';
import { RadioButtonItem } from '@/core/ui/components/RadioButtonItem';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreView } from '@/core/ui/CoreView';
import { GroupHeader } from '@/core/ui/GroupHeader';
import type { FormFieldHandle } from '@/core/ui/inputs/FormField';
import { ListItem } from '@/core/ui/ListItem';
import { useTitleScroll } from '@/core/ui/pages/pageTitle';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { TavoSegmentedControl } from '@/core/ui/TavoSegmentedControl';
import { useOneAtATime } from '@/core/util/hooks';
import { getIsBrokerSippCashTransferEnabled, getIsBrokerSippInSpecieTransferEnabled } from '../brokers/brokerSettings';
import { selectSippTransferBrokerSettings, updateSippDetails, useIncomingPortfolioTransferFlowStore } from '../incomingTransferFlow';
import type { TransferRoad } from '../transferRecords';
import { CashAmountInput } from './CashAmountInput';
import { acknowledgeIncomingSippPortfolioTransferWarning } from './confirmations';
import { useOpenNextStep } from './nextStep';

/** Only what the other broker takes part in. */
export function TransferTypeSection() {
  const translate = useTranslate();
  const { selectedBroker, sippDetails } = useIncomingPortfolioTransferFlowStore();
  const getProps = (transferType: TransferRoad, getIsEnabled: typeof getIsBrokerSippCashTransferEnabled) => {
    const disabled = !selectedBroker || !getIsEnabled(selectedBroker);
    return {
      id: transferType,
      title: translate(`portfolio-transfer.incoming.transfer.${transferType}`),
      description: disabled ? translate('portfolio-transfer.incoming.transfer.type.disabled') : undefined,
      selected: sippDetails?.transferType === transferType,
      disabled,
      onPress: () => updateSippDetails({ transferType }),
    };
  };
  return (
    <CoreView role="radiogroup" aria-label={translate('portfolio-transfer.incoming.transfer.type')}>
      <GroupHeader title={translate('portfolio-transfer.incoming.transfer.type')} />
      <RadioButtonItem {...getProps('IN_SPECIE', getIsBrokerSippInSpecieTransferEnabled)} bottomSeparator />
      <RadioButtonItem {...getProps('CASH', getIsBrokerSippCashTransferEnabled)} />
    </CoreView>
  );
}

type ValueProps = {
  ref: Ref<{ validate: () => boolean }>;
  setIsValid: (isValid: boolean) => void;
  /** Nothing is valid before it is chosen. */
  transferType: TransferRoad | undefined;
  supportsPartialTransfer: boolean;
};

/** All of the pension, or how much of it. */
export function TransferValueSection({ ref, setIsValid, transferType, supportsPartialTransfer }: ValueProps) {
  const translate = useTranslate();
  const { isFull = true, transferValue } = useIncomingPortfolioTransferFlowStore(({ sippDetails }) => sippDetails) ?? {};
  const input = useRef<FormFieldHandle>(null);
  const shakeable = useShakeableRef();
  const [isAmountValid, setIsAmountValid] = useState(false);
  const isPartial = supportsPartialTransfer && !isFull;
  const isValid = transferType !== undefined && (!isPartial || isAmountValid);
  useEffect(() => setIsValid(isValid), [isValid, setIsValid]);
  useImperativeHandle(ref, () => ({
    validate() {
      if (!transferType) shakeable.current?.shake('choice');
      return transferType !== undefined && (!isPartial || (input.current?.validate() ?? false));
    },
  }));
  return (
    <Shakeable ref={shakeable}>
      {/* Whether a part can move depends on the way. */}
      {transferType && (
        <CoreView paddingHorizontal={DefaultScrollViewPadding} gap={10}>
          <GroupHeader title={translate('portfolio-transfer.incoming.sipp.value')} disableLeftTitleSpacing disableRightTitleSpacing />
          {supportsPartialTransfer ? (
            <TavoSegmentedControl
              segments={[
                { id: 'FULL', value: translate('label.full') },
                { id: 'PARTIAL', value: translate('label.partial') },
              ]}
              selectedSegmentId={isFull ? 'FULL' : 'PARTIAL'}
              onValueChanged={(id) => updateSippDetails({ isFull: id === 'FULL', transferValue: undefined })}
            />
          ) : (
            <ListItem.Feature icon="info" title={translate('portfolio-transfer.incoming.sipp.full-only')} />
          )}
          {isPartial && (
            <CashAmountInput
              ref={input}
              label={translate('portfolio-transfer.incoming.sipp.amount')}
              value={transferValue}
              onChange={(value) => updateSippDetails({ transferValue: value })}
              onIsValidChange={setIsAmountValid}
            />
          )}
        </CoreView>
      )}
    </Shakeable>
  );
}

export function IncomingPortfolioTransferSippDetailsScreenContent() {
  useIncomingPortfolioTransferSetFocusedScreen();
  const translate = useTranslate();
  const onScroll = useTitleScroll();
  const flow = useIncomingPortfolioTransferFlowStore();
  const settings = selectSippTransferBrokerSettings(flow);
  const [isValid, setIsValid] = useState(false);
  const value = useRef<{ validate: () => boolean }>(null);
  const next = useOpenNextStep();
  const goOn = useOneAtATime(async () => {
    if (!isValid) return void value.current?.validate();
    // A part may have been chosen before the app ended, when the broker still allowed that.
    if (!settings?.sippSupportsPartial) updateSippDetails({ isFull: true, transferValue: undefined });
    if (await acknowledgeIncomingSippPortfolioTransferWarning()) await next.open(settings?.queue);
  });
  return (
    <CoreScrollView
      onScroll={onScroll}
      pointerEvents={next.isLoading ? 'none' : 'auto'}
      bottomActionsProps={{
        primaryButton: {
          text: translate('UIControls.next'),
          onPress: goOn,
          faded: !isValid,
          loading: next.isLoading,
          testID: 'transfer-next',
        },
      }}
    >
      <GroupHeader size="xl" multilineTitle title={translate('label.transfer-details')} />
      <TransferTypeSection />
      <TransferValueSection
        ref={value}
        setIsValid={setIsValid}
        transferType={flow.sippDetails?.transferType}
        supportsPartialTransfer={settings?.sippSupportsPartial ?? false}
      />
    </CoreScrollView>
  );
}
