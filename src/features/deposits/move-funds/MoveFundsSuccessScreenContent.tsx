import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { ResultPage } from '@/core/ui/pages/ResultPage';

export function MoveFundsSuccessScreenContent({ hasLeftIsa, navigation }: ScreenProps<{ hasLeftIsa?: boolean }>) {
  const t = useTranslate();
  return (
    <ResultPage
      state="done"
      title={t('UIControls.success')}
      description={hasLeftIsa ? t('isa.money-left') : t('MoveFundsSuccessViewController.message')}
      button={{ text: t('UIControls.done'), onPress: () => navigation?.close(), testID: 'move-funds-success-done-button' }}
    />
  );
}
