import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { PresentationView } from '@/core/ui/components/PresentationView';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { NewPositiveImage } from '@/core/ui/images/outcomeImages';

export function DepositDeclarationSuccessScreen({ isBeforePayment, navigation }: ScreenProps<{ isBeforePayment: boolean }>) {
  const translate = useTranslate();
  return (
    <CoreScrollView
      contentContainerStyle={{ flexGrow: 1, justifyContent: 'center' }}
      bottomActionsProps={{
        primaryButton: { text: translate('UIControls.OK'), onPress: () => navigation?.close(), testID: 'declaration-done' },
      }}
    >
      <PresentationView
        ImageComponent={NewPositiveImage}
        title={translate('DepositDeclarationResultViewController.title')}
        subtitle={translate(
          isBeforePayment ? 'DepositDeclarationResultViewController.before-payment' : 'DepositDeclarationResultViewController.subtitle',
        )}
      />
    </CoreScrollView>
  );
}
