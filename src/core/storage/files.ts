import { Time } from '@/core/util/time';
import { deleteFile, getFileInfo, moveFile, writeFileAsBytes } from '@/platform/files';

/** Bytes. */
export const SizeMB = 1_000_000;

const DOWNLOAD_TIMEOUT = 5 * Time.MINUTE;

export type DownloadFileOptions = { headers?: Record<string, string>; credentials?: 'include' | 'omit' };
type DownloadFileOptionsProvider = (url: string) => DownloadFileOptions | Promise<DownloadFileOptions>;

let getDownloadFileOptions: DownloadFileOptionsProvider = () => ({});

/** It sees the address, so that only the service's own hosts get the session. */
export function setDownloadFileOptionsProvider(provider: DownloadFileOptionsProvider): void {
  getDownloadFileOptions = provider;
}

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
export async function downloadFile(url: string, target: string, options: DownloadFileOptions = {}): Promise<{ uri: string }> {
  const content = await fetchFile(url, readContent, options);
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
  return new Uint8Array(await response.arrayBuffer());
}

/** Asks with the session, which the platform's own download doesn't know. `read` gets the answer, whatever its status. */
export async function fetchFile<T>(url: string, read: (response: Response) => Promise<T>, options: DownloadFileOptions = {}): Promise<T> {
  const defaults = await getDownloadFileOptions(url);
  const controller = new AbortController();
  // Phones wait for ever.
  const timer = setTimeout(() => controller.abort(), DOWNLOAD_TIMEOUT);
  try {
    const response = await fetch(url, {
      credentials: 'omit',
      ...defaults,
      ...options,
      headers: { ...defaults.headers, ...options.headers },
      signal: controller.signal,
    });
    return await read(response);
  } finally {
    clearTimeout(timer);
  }
}
