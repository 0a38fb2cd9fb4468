import { useEffect, useState } from 'react';
import { Platform } from 'react-native';
import { isServiceUrl } from '@/core/api/apiConfiguration';
import { fetchFile, readContent } from '@/core/storage/files';
import { PrivateFiles } from '@/core/storage/privateFiles';
import { onCustomerReset } from '@/core/util/session';
import { getUrlPathLastPart } from '@/core/util/urls';

type Copy = { file: Promise<string>; holders: number };

/** By address: what shows a document, downloads and shares it has one copy, fetched once. */
const copies = new Map<string, Copy>();
onCustomerReset(() => copies.clear());

const isAtAddress = (source: string): boolean => /^https?:/i.test(source);

const keep = (url: string, content: Uint8Array<ArrayBuffer>): Promise<string> =>
  PrivateFiles.keep('documents', getUrlPathLastPart(url) ?? 'document.pdf', content);

async function download(url: string): Promise<string> {
  try {
    return await keep(url, await fetchFile(url, readContent));
  } catch (error) {
    // Most strangers let no page read their files, but show them in a frame.
    if (Platform.OS === 'web' && error instanceof TypeError && !isServiceUrl(url)) return url;
    throw error;
  }
}

function addCopy(url: string, file: Promise<string>): Copy {
  const copy = { file, holders: 0 };
  copies.set(url, copy);
  // The next one to ask tries again.
  file.catch(() => copies.get(url) === copy && copies.delete(url));
  return copy;
}

const getCopy = (url: string): Copy => copies.get(url) ?? addCopy(url, download(url));

/** The file on the device; a local address is its own. */
export const getDocumentFile = async (source: string): Promise<string> => (isAtAddress(source) ? getCopy(source).file : source);

/** Takes the file from an answer, which so isn't asked for again. Whoever shows it may do so at once, and wait there for the rest of it. */
export function keepDocumentFile(url: string, response: Response): Promise<string> {
  discard(url, copies.get(url));
  return addCopy(
    url,
    readContent(response).then((content) => keep(url, content)),
  ).file;
}

function discard(url: string, copy: Copy | undefined): void {
  if (!copy || copy.holders > 0) return;
  if (copies.get(url) === copy) copies.delete(url);
  // What can't be deleted now goes at log-out.
  copy.file.then((file) => (file === url ? undefined : PrivateFiles.delete(file))).catch(() => {});
}

function hold(url: string): () => void {
  const copy = getCopy(url);
  copy.holders++;
  return () => {
    copy.holders--;
    discard(url, copy);
  };
}

/** Fetches the document, and lets its copy go with the component. */
export function useDocumentFile(source: string, onError: (error: unknown) => void): string | undefined {
  const [file, setFile] = useState<{ source: string; uri: string }>();
  useEffect(() => {
    let isCurrent = true;
    const release = isAtAddress(source) ? hold(source) : undefined;
    getDocumentFile(source).then(
      (uri) => isCurrent && setFile({ source, uri }),
      (error) => isCurrent && onError(error),
    );
    return () => {
      isCurrent = false;
      release?.();
    };
    // oxlint-disable-next-line react/exhaustive-deps -- once for each source
  }, [source]);
  return file?.source === source ? file.uri : undefined;
}
