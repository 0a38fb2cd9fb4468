import { type UseStore, createStore, get, promisifyRequest } from 'idb-keyval';

type Content = string | Blob;

let store: UseStore | undefined;
/** The page's own files, by URI: what `files.web.ts` keeps in place of a disk. Texts stay texts. */
export const browserFiles = (): UseStore => (store ??= createStore('files', 'files'));

/** Nothing when there is no such file; rejects when that can't be said. Also reads what the page only holds for now (blob: and data: URIs). */
async function findContent(uri: string): Promise<Content | undefined> {
  if (uri.startsWith('file:')) return get<Content>(uri, browserFiles());
  const response = await fetch(uri).catch(() => undefined);
  return response?.blob();
}

export async function readContent(uri: string): Promise<Content> {
  const content = await findContent(uri);
  if (content === undefined) throw new Error(`There is no file ${uri}`);
  return content;
}

const toBlob = (content: Content): Blob => (typeof content === 'string' ? new Blob([content]) : content);

export const readBrowserFile = async (uri: string): Promise<Blob> => toBlob(await readContent(uri));

export async function getBrowserFileSize(uri: string): Promise<number | undefined> {
  const content = await findContent(uri);
  return content === undefined ? undefined : toBlob(content).size;
}

/** Of the files that lie directly in the directory. */
export const readTexts = (directory: string): Promise<[name: string, text: string][]> =>
  browserFiles()('readonly', async (files) => {
    const range = IDBKeyRange.bound(directory, `${directory}\uffff`);
    const [uris, contents] = await Promise.all([promisifyRequest(files.getAllKeys(range)), promisifyRequest(files.getAll(range))]);
    return uris
      .map((uri, index): [string, Content] => [String(uri).slice(directory.length), contents[index]])
      .filter((file): file is [string, string] => typeof file[1] === 'string' && !file[0].includes('/'));
  });
