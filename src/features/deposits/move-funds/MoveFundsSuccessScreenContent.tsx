import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { ResultPage } from '@/core/ui/pages/ResultPage';

export function MoveFundsSuccessScreenContent({ moved, hasLeftIsa, navigation }: ScreenProps<{ moved: string; hasLeftIsa?: boolean }>) {
  const t = useTranslate();
  return (
    <ResultPage
      state="done"
      title={t('UIControls.success')}
      description={hasLeftIsa ? `${moved} ${t('isa.money-left')}` : moved}
      button={{ text: t('UIControls.done'), onPress: () => navigation?.close(), testID: 'move-funds-success-done-button' }}
    />
  );
}
