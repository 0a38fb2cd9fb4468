/*
 * Shows a pending result page saying that additional information is required; its only button
 * closes the flow through the navigation, and does nothing when there is none.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { ResultPage } from '@/core/ui/pages/ResultPage';

export function AdditionalInformationScreenContent({ navigation }: ScreenProps) {
  const t = useTranslate();
  return (
    <ResultPage
      state="pending"
      title={t('identity-verification.additional-information-required.title') ?? ''}
      description={t('identity-verification.additional-information-required.description')}
      button={{ text: t('UIControls.OK'), onPress: () => navigation?.close() }}
    />
  );
}
