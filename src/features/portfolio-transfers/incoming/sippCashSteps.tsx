import { useRef } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useIncomingPortfolioTransferSetFocusedScreen } from '@/core/layout/focusedFlowScreen';
import { TransferToPotMsImage } from '@/core/ui/images/moneyImages';
import type { FormFieldHandle } from '@/core/ui/inputs/FormField';
import { FormPage } from '@/core/ui/pages/FormPage';
import { PresentationPage } from '@/core/ui/pages/PresentationPage';
import { updateSippDetails, useIncomingPortfolioTransferFlowStore } from '../incomingTransferFlow';
import { incomingPortfolioTransferInstrumentsScreen, incomingPortfolioTransferSippCashAmountScreen } from '../incomingTransferScreens';
import { CashAmountInput } from './CashAmountInput';

// Cash that lies in a pension beside its holdings

const Picture = () => <TransferToPotMsImage forceDimensions={{ width: 200, height: 200 }} />;

export function IncomingPortfolioTransferSippAnyUninvestedCashScreenContent() {
  useIncomingPortfolioTransferSetFocusedScreen();
  const translate = useTranslate();
  return (
    <PresentationPage
      ImageComponent={Picture}
      title={translate('portfolio-transfer.incoming.sipp.cash.title')}
      subtitle={translate('portfolio-transfer.incoming.sipp.cash.description')}
      primaryButton={{
        text: translate('UIControls.Yes'),
        onPress: incomingPortfolioTransferSippCashAmountScreen.useOpen(),
        testID: 'has-uninvested-cash',
      }}
      secondaryButton={{
        text: translate('UIControls.No'),
        onPress() {
          updateSippDetails({ requestedAmount: undefined });
          return incomingPortfolioTransferInstrumentsScreen.open();
        },
        testID: 'no-uninvested-cash',
      }}
    />
  );
}

export function IncomingPortfolioTransferSippCashAmountScreenContent() {
  useIncomingPortfolioTransferSetFocusedScreen();
  const translate = useTranslate();
  const input = useRef<FormFieldHandle>(null);
  const amount = useIncomingPortfolioTransferFlowStore(({ sippDetails }) => sippDetails?.requestedAmount);
  return (
    <FormPage
      title={translate('portfolio-transfer.incoming.sipp.cash-amount.title')}
      missing={amount === undefined ? translate('portfolio-transfer.incoming.sipp.cash-amount.missing') : undefined}
      button={{
        text: translate('UIControls.next'),
        onPress: () => (input.current?.validate() ? incomingPortfolioTransferInstrumentsScreen.open() : undefined),
        testID: 'transfer-next',
      }}
    >
      <CashAmountInput ref={input} value={amount} onChange={(requestedAmount) => updateSippDetails({ requestedAmount })} />
    </FormPage>
  );
}
