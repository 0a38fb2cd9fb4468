import type { ComponentType } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { PresentationView } from '@/core/ui/components/PresentationView';
import type { CoreButtonProps } from '@/core/ui/CoreButton';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { NewPositiveImage, WarningYellowImage } from '@/core/ui/images/outcomeImages';
import { useAccountTradingType } from '@/store/customer/customer';
import { type CompletedTransfers, portfolioTransferDetailsScreen, portfolioTransfersDashboardScreen } from '../transferScreens';

type Props = {
  ImageComponent?: ComponentType;
  title: string;
  subtitle?: string;
  buttonText: string;
  onButtonPress: () => void;
  secondaryButton?: CoreButtonProps;
};

export const PortfolioTransferSuccessView = ({
  ImageComponent = NewPositiveImage,
  title,
  subtitle,
  buttonText,
  onButtonPress,
  secondaryButton,
}: Props) => (
  <CoreScrollView
    bounces={false}
    contentContainerStyle={{ flexGrow: 1, justifyContent: 'center' }}
    bottomActionsProps={{
      primaryButton: { text: buttonText, onPress: onButtonPress, testID: 'success-screen-done-button' },
      secondaryButton,
    }}
  >
    <PresentationView ImageComponent={ImageComponent} title={title} subtitle={subtitle} />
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

export function PortfolioTransferCompletedScreenContent({
  isStocksTransfer,
  isInPart,
  brokers,
  transferIds: [transferId, ...others],
  sourceUI,
  navigation,
}: ScreenProps<CompletedTransfers>) {
  const translate = useTranslate();
  const tradingType = useAccountTradingType();
  const ofWhole = [`portfolio-transfer.completed.${tradingType}.title`, 'portfolio-transfer.completed.stock.title'] as const;
  const toBeChecked = isStocksTransfer ? translate('portfolio-transfer.completed.stock.description') : undefined;
  return (
    <PortfolioTransferSuccessView
      ImageComponent={isInPart ? WarningYellowImage : undefined}
      title={translate(isInPart ? 'portfolio-transfer.completed.in-part.title' : ofWhole, { brokers: brokers.join(' & ') })}
      subtitle={isInPart ? translate('portfolio-transfer.completed.in-part.description') : toBeChecked}
      buttonText={translate('UIControls.done')}
      onButtonPress={() => navigation?.close()}
      secondaryButton={
        transferId === undefined
          ? undefined
          : {
              text: translate('portfolio-transfer.completed.check'),
              onPress: () =>
                others.length > 0
                  ? portfolioTransfersDashboardScreen.open()
                  : portfolioTransferDetailsScreen.open({ transferId, sourceUI }),
              testID: 'check-arrived-transfer',
            }
      }
    />
  );
}
