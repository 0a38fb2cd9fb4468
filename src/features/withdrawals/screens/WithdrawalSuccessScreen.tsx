import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { PresentationView } from '@/core/ui/components/PresentationView';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { PositiveImage } from '@/core/ui/images/outcomeImages';

export function WithdrawalSuccessScreen({ navigation }: ScreenProps) {
  const t = useTranslate();
  return (
    <CoreScrollView
      contentContainerStyle={{ flexGrow: 1, justifyContent: 'center' }}
      bottomActionsProps={{ primaryButton: { text: t('UIControls.OK'), onPress: () => navigation?.close(), testID: 'next-button' } }}
    >
      <PresentationView
        ImageComponent={PositiveImage}
        title={t('Payment.submitted')}
        subtitle={t('payments.withdraw.request-submitted.description')}
      />
    </CoreScrollView>
  );
}
