/*
 * Lays out a picture, an uncentred text and one button for adding a document; the caller supplies
 * the text and decides where the button leads, so the page itself depends on no particular screen.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import type { CoreButtonProps } from '@/core/ui/CoreButton';
import { DocumentImage } from '@/core/ui/images/identityImages';
import { PresentationPage } from '@/core/ui/pages/PresentationPage';

/** What the document must show. */
export function InstructionsPage({ text, onNext }: { text?: string; onNext: CoreButtonProps['onPress'] }) {
  const t = useTranslate();
  return (
    <PresentationPage
      ImageComponent={DocumentImage}
      subtitle={text}
      alignCenter={false}
      primaryButton={{ text: t('UIControls.addDocument'), testID: 'add-document-button', onPress: onNext }}
    />
  );
}
