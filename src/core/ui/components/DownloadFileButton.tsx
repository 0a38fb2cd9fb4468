import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreButton } from '../CoreButton';
import { useShareFile } from './useShareFile';

/** Fetches a file and hands it to another app. */
export function DownloadFileButton({ url, fileName }: { url: string; fileName?: string }) {
  const translate = useTranslate();
  const [share, isDownloading] = useShareFile(url, { sharedFileName: fileName });
  return (
    <CoreButton.Icon
      icon="download-file"
      iconSize={25}
      loading={isDownloading}
      aria-label={translate('Accessibility.download')}
      onPress={share}
    />
  );
}
