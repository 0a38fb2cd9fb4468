import { useState } from 'react';
import { PdfPreview } from '@/core/documents/PdfPreview';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreImage } from '@/core/ui/CoreImage';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import type { Size } from '@/platform/images';
import { type DocumentFile, PDF } from './documentFiles';

export const DocumentPreview = ({ file, width, height }: Size & { file: DocumentFile }) => (
  <CoreView pointerEvents="none" width={width} height={height} testID="document-preview">
    {file.mimeType === PDF ? (
      <Pdf key={file.uri} uri={file.uri} />
    ) : (
      <CoreImage source={file.uri} resizeMode="contain" width={width} height={height} />
    )}
  </CoreView>
);

function Pdf({ uri }: { uri: string }) {
  const translate = useTranslate();
  const [hasFailed, setHasFailed] = useState(false);
  // Damaged, or locked with a password.
  if (hasFailed) {
    return (
      <CoreView flex={1} justifyContent="center" padding={20}>
        <CoreText.ContentLight textAlign="center">
          {translate('identity-verification.document-select.preview.failed')}
        </CoreText.ContentLight>
      </CoreView>
    );
  }
  return <PdfPreview source={uri} fitPolicy="width" spaceBetweenPages={0} disableScaling onLoad={(result) => setHasFailed(!result.ok)} />;
}
