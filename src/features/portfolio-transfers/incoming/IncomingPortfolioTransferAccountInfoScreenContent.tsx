import { useEffect, useRef } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useIncomingPortfolioTransferSetFocusedScreen } from '@/core/layout/focusedFlowScreen';
import { infoFlyout } from '@/core/ui/components/infoFlyout';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView, type CoreViewProps } from '@/core/ui/CoreView';
import type { FormFieldHandle } from '@/core/ui/inputs/FormField';
import { TempFormInput } from '@/core/ui/inputs/TempFormInput';
import { FormPage } from '@/core/ui/pages/FormPage';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { TavoSegmentedControl } from '@/core/ui/TavoSegmentedControl';
import { useOneAtATime } from '@/core/util/hooks';
import { isTradingTypeIsa, useAccountTradingType } from '@/store/customer/customer';
import { BrokerItem } from '../brokers/BrokerItem';
import { getBrokerQueue, getIsIsaTransferOffered } from '../brokers/brokerSettings';
import { setAccountDetails, setTransferCategory, useIncomingPortfolioTransferFlowStore } from '../incomingTransferFlow';
import { incomingPortfolioTransferIsaDetailsScreen, incomingPortfolioTransferSippDetailsScreen } from '../incomingTransferScreens';
import { useOpenNextStep } from './nextStep';

/** Where customers of that broker find what is asked for here. */
export function FreetradeAccountInfoLink({ marginTop }: Pick<CoreViewProps, 'marginTop'>) {
  const translate = useTranslate();
  const open = infoFlyout.useOpen(() => ({
    title: translate('portfolio-transfer.info.freetrade-account-info.title'),
    text: translate('portfolio-transfer.info.freetrade-account-steps.message'),
  }));
  return (
    <CoreView marginTop={marginTop} alignSelf="center" hitSlop={12} onPress={open}>
      <CoreText.Caption underline color="brand">
        {translate('portfolio-transfer.info.link.title')}
      </CoreText.Caption>
    </CoreView>
  );
}

/** How the other broker knows the customer. */
export function IncomingPortfolioTransferAccountInfoScreenContent() {
  useIncomingPortfolioTransferSetFocusedScreen();
  const translate = useTranslate();
  const tradingType = useAccountTradingType();
  const isIsa = isTradingTypeIsa(tradingType);
  const { selectedBroker, clientId, sortCode, transferCategory } = useIncomingPortfolioTransferFlowStore();
  const sortCodeInput = useRef<FormFieldHandle>(null);
  const next = useOpenNextStep();
  useEffect(() => {
    if (isIsa && !transferCategory) setTransferCategory(tradingType === 'CASH_ISA' ? 'CASH' : 'STOCKS_AND_SHARES');
  }, [isIsa, transferCategory, tradingType]);

  const getMissing = () => {
    if (isIsa && transferCategory && !getIsIsaTransferOffered(selectedBroker, transferCategory, tradingType)) {
      return translate('portfolio-transfer.incoming.account.isa-not-offered');
    }
    return clientId.trim() ? undefined : translate('portfolio-transfer.incoming.account.missing');
  };
  const goOn = useOneAtATime(async () => {
    if (sortCodeInput.current?.validate() === false) return;
    if (isIsa) await incomingPortfolioTransferIsaDetailsScreen.open();
    else if (tradingType === 'SIPP') await incomingPortfolioTransferSippDetailsScreen.open();
    else await next.open(getBrokerQueue(selectedBroker, { externalAccountType: 'EQUITY' }));
  });
  return (
    <FormPage
      title={translate('portfolio-transfer.incoming.account.title')}
      missing={getMissing()}
      validate={() => sortCodeInput.current?.validate()}
      button={{ text: translate('UIControls.next'), onPress: goOn, loading: next.isLoading, testID: 'transfer-next' }}
    >
      {selectedBroker && (
        <CoreView marginHorizontal={-DefaultScrollViewPadding}>
          <BrokerItem name={selectedBroker.prettyName} resourcesKey={selectedBroker.resourcesKey} />
        </CoreView>
      )}
      {isIsa && transferCategory && (
        <TavoSegmentedControl
          segments={[
            { id: 'STOCKS_AND_SHARES', value: translate('portfolio-transfer.incoming.category.STOCKS_AND_SHARES') },
            { id: 'CASH', value: translate('portfolio-transfer.incoming.category.CASH') },
          ]}
          selectedSegmentId={transferCategory}
          onValueChanged={setTransferCategory}
        />
      )}
      <TempFormInput
        inputType="string"
        label={translate('portfolio-transfer.incoming.account.client-id')}
        value={clientId}
        onChange={(value) => setAccountDetails({ clientId: value })}
        maxLength={50}
        disableAutoFill
        autoFocusWhenEmpty
        testID="broker-client-id"
      />
      {transferCategory === 'CASH' && (
        <TempFormInput
          ref={sortCodeInput}
          inputType="string"
          label={translate('portfolio-transfer.incoming.account.sort-code')}
          value={sortCode}
          onChange={(value) => setAccountDetails({ sortCode: value })}
          keyboardType="number-pad"
          // Room for the spaces with which it is pasted.
          maxLength={20}
          disableAutoFill
          shouldValidate
          isRequired={false}
          validations={[{ error: translate('Error.invalid'), isValid: (text) => /^\d{6}$/.test(text.replace(/[\s-]/g, '')) }]}
          testID="broker-sort-code"
        />
      )}
      {selectedBroker?.resourcesKey === 'freetrade' && <FreetradeAccountInfoLink marginTop={8} />}
    </FormPage>
  );
}
