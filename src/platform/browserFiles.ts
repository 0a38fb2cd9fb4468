import { type UseStore, createStore, get, promisifyRequest } from 'idb-keyval';

type Content = string | Blob;

let store: UseStore | undefined;
/** The page's own files, by URI: what `files.web.ts` keeps in place of a disk. Texts stay texts. */
export const browserFiles = (): UseStore => (store ??= createStore('files', 'files'));

/** Also reads what the page only holds for now (blob: and data: URIs). Rejects when there is no such file. */
export async function readContent(uri: string): Promise<Content> {
  if (!uri.startsWith('file:')) return (await fetch(uri)).blob();
  const content = await get<Content>(uri, browserFiles());
  if (content === undefined) throw new Error(`There is no file ${uri}`);
  return content;
}

export async function readBrowserFile(uri: string): Promise<Blob> {
  const content = await readContent(uri);
  return typeof content === 'string' ? new Blob([content]) : content;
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
