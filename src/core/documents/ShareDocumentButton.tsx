import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { shareFile } from '@/core/ui/components/share';
import { CoreButton } from '@/core/ui/CoreButton';
import { useBusy } from '@/core/util/hooks';
import { openUrlInBrowser } from '@/core/util/openUrl';
import { followPress } from '@/core/util/unansweredPresses';
import { getDocumentFile } from './documentFiles';
import { type PdfPreviewParams, getPdfFileName } from './pdfPreviewScreen';

/** Hands on the copy that is on display. */
export function ShareDocumentButton(params: ScreenProps<PdfPreviewParams>) {
  const translate = useTranslate();
  const [isLoading, share] = useBusy(async () => {
    // The page waits for the same copy, and tells of its failure.
    const file = await followPress(() => getDocumentFile(params.source).catch(() => undefined));
    if (!file) return;
    // A browser that may not read it can still open it.
    await (file.startsWith('http') ? openUrlInBrowser(file) : shareFile(file, { sharedFileName: getPdfFileName(params) }));
  });
  return (
    <CoreButton.Icon
      icon="download-file"
      iconSize={25}
      loading={isLoading}
      aria-label={translate('Accessibility.download')}
      onPress={share}
    />
  );
}
