import { useState } from 'react';
import { PdfPreview } from '@/core/documents/PdfPreview';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useSecureScreen } from '@/core/ui/components/secureScreen';
import { CoreImage } from '@/core/ui/CoreImage';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import type { Size } from '@/platform/images';
import { type DocumentFile, PDF } from './documentFiles';

type Props = Size & { file: DocumentFile; onUnreadable?: () => void };

export function DocumentPreview({ file, width, height, onUnreadable }: Props) {
  useSecureScreen({ canBeCaptured: true });
  return (
    <CoreView pointerEvents="none" width={width} height={height} testID="document-preview">
      {file.mimeType === PDF ? (
        <Pdf key={file.uri} uri={file.uri} onUnreadable={onUnreadable} />
      ) : (
        <CoreImage source={file.uri} resizeMode="contain" width={width} height={height} />
      )}
    </CoreView>
  );
}

function Pdf({ uri, onUnreadable }: { uri: string; onUnreadable?: () => void }) {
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
  const follow = (result: { ok: boolean }) => {
    setHasFailed(!result.ok);
    if (!result.ok) onUnreadable?.();
  };
  return <PdfPreview source={uri} fitPolicy="width" spaceBetweenPages={0} disableScaling onLoad={follow} />;
}
