import { getApiHeaders, isServiceUrl } from '@/core/api/apiConfiguration';
import { renewEndedSession } from '@/core/api/executeRequest';
import { getSessionCertainty, onAccountReset } from '@/core/util/session';
import { Time } from '@/core/util/time';
import { deleteFile, getFileInfo, moveFile, writeFileAsBytes } from '@/platform/files';

/** Bytes. */
export const SizeMB = 1_000_000;

export const DOWNLOAD_TIMEOUT = 5 * Time.MINUTE;
/** Until the file begins to arrive: shorter than a press is covered, or it would open over what its customer does next. */
const ANSWER_TIMEOUT = 25 * Time.SECOND;

export const getFileExists = async (uri: string): Promise<boolean> => (await getFileInfo(uri)).exists;

/** In bytes, also of a data URI; 0 when there is no such file. */
export async function getFileSize(uri: string): Promise<number> {
  if (uri.startsWith('data:') && uri.includes('base64,')) return getBase64FileSize(uri);
  return (await getFileInfo(uri)).size ?? 0;
}

/** Not rounded. */
export function getBase64FileSize(dataUri: string): number {
  const marker = dataUri.indexOf('base64,');
  if (marker < 0) return 0;
  const start = marker + 'base64,'.length;
  let end = dataUri.length;
  while (end > start && dataUri[end - 1] === '=') end--;
  return (end - start) * 0.75;
}

/** `name` with percent escapes; a malformed one throws. */
export const getSafeFilename = (name: string): string => decodeURIComponent(name).replace(/[:/# ]/g, '-');

/** Rejects unless the whole file arrived; `target` is then as it was. */
export async function downloadFile(url: string, target: string): Promise<{ uri: string }> {
  const content = await fetchFile(url, readContent);
  const partial = `${target}.partial`;
  try {
    await writeFileAsBytes(partial, content);
    await moveFile({ from: partial, to: target });
  } catch (error) {
    await deleteFile(partial).catch(() => {});
    throw error;
  }
  return { uri: target };
}

/** Rejects an answer that isn't the file. */
export async function readContent(response: Response): Promise<Uint8Array<ArrayBuffer>> {
  if (!response.ok) throw new Error(`The download was answered with the status ${response.status}`);
  const content = new Uint8Array(await response.arrayBuffer());
  if (content.length === 0) throw new Error('The download was empty');
  return content;
}

/**
 * Asks the service with the session, which the platform's own download doesn't know, and any other host with nothing of ours. `read` gets
 * the answer, whatever its status. Nothing arrives once another account is on display, or none.
 */
export async function fetchFile<T>(url: string, read: (response: Response) => Promise<T>, answerTimeout = ANSWER_TIMEOUT): Promise<T> {
  const controller = new AbortController();
  const stopListening = onAccountReset(() => controller.abort());
  // Phones wait for ever.
  const timer = setTimeout(() => controller.abort(), DOWNLOAD_TIMEOUT);
  const isOurs = isServiceUrl(url);
  const ask = async () => {
    const answerTimer = setTimeout(() => controller.abort(), answerTimeout);
    const session: RequestInit = isOurs ? { headers: getApiHeaders(), credentials: 'include' } : { credentials: 'omit' };
    try {
      return await fetch(url, { signal: controller.signal, ...session });
    } finally {
      clearTimeout(answerTimer);
    }
  };
  try {
    if (isOurs) await getSessionCertainty();
    let response = await ask();
    if (isOurs && response.status === 401 && (await renewEndedSession('file'))) response = await ask();
    return await read(response);
  } finally {
    stopListening();
    clearTimeout(timer);
  }
}
