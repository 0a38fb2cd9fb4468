import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { PresentationView } from '@/core/ui/components/PresentationView';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { NewPositiveImage } from '@/core/ui/images/outcomeImages';
import { useAccountTradingType } from '@/store/customer/customer';

type Props = { title: string; subtitle?: string; buttonText: string; onButtonPress: () => void };

export const PortfolioTransferSuccessView = ({ title, subtitle, buttonText, onButtonPress }: Props) => (
  <CoreScrollView
    bounces={false}
    contentContainerStyle={{ flexGrow: 1, justifyContent: 'center' }}
    bottomActionsProps={{ primaryButton: { text: buttonText, onPress: onButtonPress, testID: 'success-screen-done-button' } }}
  >
    <PresentationView ImageComponent={NewPositiveImage} title={title} subtitle={subtitle} />
  </CoreScrollView>
);

export function PortfolioTransferSubmittedScreenContent({ navigation }: ScreenProps<object>) {
  const translate = useTranslate();
  return (
    <PortfolioTransferSuccessView
      title={translate('portfolio-transfer.submitted.title')}
      subtitle={translate('portfolio-transfer.submitted.description')}
      buttonText={translate('UIControls.done')}
      onButtonPress={() => navigation?.close()}
    />
  );
}

export function PortfolioTransferCompletedScreenContent({ isStocksTransfer, navigation }: ScreenProps<{ isStocksTransfer: boolean }>) {
  const translate = useTranslate();
  const tradingType = useAccountTradingType();
  return (
    <PortfolioTransferSuccessView
      title={translate([`portfolio-transfer.completed.${tradingType}.title`, 'portfolio-transfer.completed.stock.title'])}
      subtitle={isStocksTransfer ? translate('portfolio-transfer.completed.stock.description') : undefined}
      buttonText={translate('UIControls.done')}
      onButtonPress={() => navigation?.close()}
    />
  );
}
