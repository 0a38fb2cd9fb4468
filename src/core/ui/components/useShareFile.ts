import { useState } from 'react';
import { useEventCallback } from '@/core/util/hooks';
import { type ShareFileOptions, type ShareResult, shareFile } from './share';

export function useShareFile(
  url: string,
  { sharedFileName }: Pick<ShareFileOptions, 'sharedFileName'> = {},
): [share: () => Promise<ShareResult>, isDownloading: boolean] {
  const [isDownloading, setIsDownloading] = useState(false);
  const share = useEventCallback(() =>
    shareFile(url, {
      sharedFileName,
      onDownloadDidStart: () => setIsDownloading(true),
      onDownloadDidFinish: () => setIsDownloading(false),
    }),
  );
  return [share, isDownloading];
}
