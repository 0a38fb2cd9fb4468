import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { NewPositiveImage } from '@/core/ui/images/outcomeImages';
import { PresentationPage } from '@/core/ui/pages/PresentationPage';

export function DepositDeclarationSuccessScreenContent({ isBeforePayment, navigation }: ScreenProps<{ isBeforePayment: boolean }>) {
  const translate = useTranslate();
  return (
    <PresentationPage
      ImageComponent={NewPositiveImage}
      title={translate('DepositDeclarationResultViewController.title')}
      subtitle={translate(
        isBeforePayment ? 'DepositDeclarationResultViewController.before-payment' : 'DepositDeclarationResultViewController.subtitle',
      )}
      primaryButton={{ text: translate('UIControls.OK'), onPress: () => navigation?.close(), testID: 'declaration-done' }}
    />
  );
}
