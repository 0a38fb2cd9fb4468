import { PdfPreview } from '@/core/documents/PdfPreview';
import { CoreImage } from '@/core/ui/CoreImage';
import { CoreView } from '@/core/ui/CoreView';
import type { Size } from '@/platform/images';
import { type DocumentFile, PDF } from './documentFiles';

export const DocumentPreview = ({ file, width, height }: Size & { file: DocumentFile }) => (
  <CoreView pointerEvents="none" width={width} height={height} testID="document-preview">
    {file.mimeType === PDF ? (
      <PdfPreview source={file.uri} fitPolicy="width" spaceBetweenPages={0} disableScaling />
    ) : (
      <CoreImage source={file.uri} resizeMode="contain" width={width} height={height} />
    )}
  </CoreView>
);
