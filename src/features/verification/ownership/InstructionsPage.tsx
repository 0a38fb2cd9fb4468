import { useTranslate } from '@/core/l10n/useTranslate';
import { PresentationView } from '@/core/ui/components/PresentationView';
import type { CoreButtonProps } from '@/core/ui/CoreButton';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { DocumentImage } from '@/core/ui/images/identityImages';

/** What the document must show. */
export function InstructionsPage({ text, onNext }: { text: string; onNext: CoreButtonProps['onPress'] }) {
  const t = useTranslate();
  return (
    <CoreScrollView
      contentContainerStyle={{ flexGrow: 1, justifyContent: 'center' }}
      bottomActionsProps={{ primaryButton: { text: t('UIControls.addDocument'), testID: 'add-document-button', onPress: onNext } }}
    >
      <PresentationView ImageComponent={DocumentImage} subtitle={text} />
    </CoreScrollView>
  );
}
