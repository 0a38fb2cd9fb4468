import { translate } from '@/core/l10n/translate';
import { fetchFile, readContent } from '@/core/storage/files';
import { PrivateFiles } from '@/core/storage/privateFiles';
import { reportError } from '@/core/util/reportError';
import { answerPresses, followPress } from '@/core/util/unansweredPresses';
import { addSchemeToUrlIfNeeded, getUrlPathLastPart } from '@/core/util/urls';
import { type ShareAnswer, shareAddress, shareMessage } from '@/platform/share';
import { showSomethingWentWrongAlert } from './alerts';
import { showToast } from './showToast';

export type ShareResult =
  | { shareSheetOpened: false }
  | { shareSheetOpened: true; action: { type: 'share'; sharedTo: string } | { type: 'copy' } | { type: 'cancel' } };

async function toResult(sharing: Promise<ShareAnswer>): Promise<ShareResult> {
  answerPresses();
  try {
    const answer = await sharing;
    if (answer.type === 'dismissed') return { shareSheetOpened: true, action: { type: 'cancel' } };
    if (answer.type === 'copied') showToast(translate('UIControls.copied'));
    const sharedTo = (answer.type === 'shared' && answer.target) || 'unknown';
    const isCopy = answer.type === 'copied' || /copy/i.test(sharedTo);
    return { shareSheetOpened: true, action: isCopy ? { type: 'copy' } : { type: 'share', sharedTo } };
  } catch (error) {
    reportError(error, 'Sharing');
    // Else the press would have done nothing.
    showSomethingWentWrongAlert();
    return { shareSheetOpened: false };
  }
}

/** A file is handed on as `fileName`: in a browser its address doesn't tell it. */
export const shareUrl = (url: string, fileName?: string): Promise<ShareResult> =>
  toResult(shareAddress(addSchemeToUrlIfNeeded(url), fileName));

export const shareText = ({ text, title, tintColorIOS }: { text: string; title?: string; tintColorIOS?: string }): Promise<ShareResult> =>
  toResult(shareMessage(text, { title, tintColor: tintColorIOS }));

export type ShareFileOptions = { sharedFileName?: string; onDownloadDidStart?: () => void; onDownloadDidFinish?: () => void };

/** Rejects when the file can't be fetched. */
export async function shareFile(
  url: string,
  { sharedFileName, onDownloadDidStart, onDownloadDidFinish }: ShareFileOptions = {},
): Promise<ShareResult> {
  const source = addSchemeToUrlIfNeeded(url);
  // A picture may be its own address.
  const [, kind] = /^data:image\/(\w+)/.exec(source) ?? [];
  const name = sharedFileName ?? (kind ? `file.${kind}` : getUrlPathLastPart(source)) ?? 'file';
  let content: Parameters<typeof PrivateFiles.keep>[2] = source;
  if (kind || source.startsWith('http')) {
    onDownloadDidStart?.();
    try {
      const file = await followPress(() => fetchFile(source, readContent));
      if (!file) return { shareSheetOpened: false };
      content = file;
    } finally {
      onDownloadDidFinish?.();
    }
  } else if (!/^(file|blob):/.test(source)) {
    return { shareSheetOpened: false };
  }
  // Whoever takes it reads it later.
  return toResult(shareAddress(await PrivateFiles.keep('shared', name, content), name));
}
