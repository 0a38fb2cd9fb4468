import { sha256 } from '@noble/hashes/sha2.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';
import { sortBy } from '@/core/util/collections';
import { reportError } from '@/core/util/reportError';
import { getPlatformAppState } from '@/platform/appState';
import type * as files from '@/platform/files';
import type { Seal } from '@/platform/secureStore';

export type StorageFiles = Pick<
  typeof files,
  'getFileInfo' | 'mkdir' | 'readDirectory' | 'readFileAsString' | 'writeFileAsString' | 'moveFile' | 'deleteFile'
>;

const UNFINISHED = '.new';
const isUnfinished = (name: string): boolean => name.endsWith(UNFINISHED);

/**
 * Texts by key, each in a file of its own that is replaced as a whole. The file holds the key's line and the text's
 * line; without the last line break it was cut short.
 */
export class StoredTexts {
  private opening?: Promise<Seal | undefined>;

  constructor(
    private readonly files: StorageFiles,
    private readonly directory: string,
    private readonly openSeal?: () => Promise<Seal>,
  ) {}

  async load(): Promise<Map<string, string>> {
    const texts = new Map<string, string>();
    const seal = this.getSeal();
    seal.catch(() => {});
    const contents = await this.files.readDirectory(this.directory);
    // A first start doesn't wait for it.
    if (contents.length > 0) await seal;
    // A phone that wasn't unlocked since it was switched on withholds its files: they aren't damaged.
    if (contents.some(([, content]) => content === null) && getPlatformAppState() !== 'active') throw new Error('The files are locked');
    const files = await Promise.all(contents.map(async ([name, content]) => ({ name, line: await this.decode(content ?? '') })));
    for (const { name, line } of sortBy(files, (file) => isUnfinished(file.name))) {
      const isCurrent = line !== undefined && !texts.has(line[0]);
      if (isCurrent) texts.set(...line);
      if (!isCurrent || isUnfinished(name)) {
        await this.tidy(name, isCurrent).catch((error: unknown) => reportError(error, `Tidying ${this.directory}`));
      }
    }
    return texts;
  }

  /** Nothing for what isn't stored. Rejects when that can't be said. */
  async read(key: string): Promise<string | undefined> {
    const file = this.directory + nameOf(key);
    if (!(await this.files.getFileInfo(file)).exists) return undefined;
    const line = await this.decode(await this.files.readFileAsString(file));
    if (!line) throw new Error(`${file} is damaged`);
    return line[1];
  }

  async write(key: string, text: string): Promise<void> {
    const to = this.directory + nameOf(key);
    const from = to + UNFINISHED;
    const seal = await this.getSeal();
    await this.files.mkdir(this.directory);
    await this.files.writeFileAsString(from, `${JSON.stringify(key)}\n${seal ? await seal.seal(text) : text}\n`);
    await this.files.moveFile({ from, to });
  }

  async delete(key: string): Promise<void> {
    const file = this.directory + nameOf(key);
    for (const uri of [file + UNFINISHED, file]) if ((await this.files.getFileInfo(uri)).exists) await this.files.deleteFile(uri);
  }

  private getSeal(): Promise<Seal | undefined> {
    this.opening ??= Promise.resolve(this.openSeal?.()).catch((error: unknown) => {
      this.opening = undefined;
      throw error;
    });
    return this.opening;
  }

  private async tidy(name: string, isCurrent: boolean): Promise<void> {
    const from = this.directory + name;
    // The app ended between writing a file and putting it in the place of the old one, which may be gone already.
    if (isCurrent) return this.files.moveFile({ from, to: from.slice(0, -UNFINISHED.length) });
    if (isUnfinished(name)) return this.files.deleteFile(from);
    reportError(new Error(`${name} is damaged`), `Stored values in ${this.directory}`);
    await this.files.mkdir(`${this.directory}damaged/`);
    await this.files.moveFile({ from, to: `${this.directory}damaged/${name}` });
  }

  /** Nothing for what was cut short or can't be unsealed. */
  private async decode(content: string): Promise<[key: string, text: string] | undefined> {
    const [key = '', text = '', end] = content.split('\n');
    const seal = await this.getSeal();
    try {
      if (end === '') return [JSON.parse(key), seal ? await seal.unseal(text) : text];
    } catch {
      // Reported when it is set aside.
    }
  }
}

/** Keys may be long and hold any character. */
const nameOf = (key: string): string => bytesToHex(sha256(utf8ToBytes(key)));
