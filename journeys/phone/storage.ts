import { randomBytes, randomUUID } from 'node:crypto';
import { SharedObject } from './nativeObjects';

/** What a phone keeps when the app ends. */
export type Kept = { disk: Map<string, Buffer>; keychain: Map<string, string> };

/** Makes values of the app's own engine. */
export type Realm = { toBytes: (buffer: Uint8Array) => Uint8Array<ArrayBuffer>; Error: ErrorConstructor };

type Part = string | { uri: string };
const join = (parts: Part[]) =>
  parts
    .map((part) => (typeof part === 'string' ? part : part.uri))
    .join('/')
    .replace(/([^:/])\/{2,}/g, '$1/');

/** The disk as Expo's modules see it. */
export function createFileSystem({ disk }: Kept, { toBytes, Error }: Realm) {
  class FileSystemFile extends SharedObject {
    uri: string;
    constructor(...parts: Part[]) {
      super();
      this.uri = join(parts);
    }
    validatePath() {}
    get exists() {
      return disk.has(this.uri);
    }
    get size() {
      return disk.get(this.uri)?.length ?? 0;
    }
    info = () => ({ exists: this.exists, size: this.size, uri: this.uri });
    read = () => {
      const content = disk.get(this.uri);
      if (!content) throw new Error(`There is no file ${this.uri}`);
      return content;
    };
    text = async () => this.read().toString('utf8');
    base64 = async () => this.read().toString('base64');
    bytes = async () => toBytes(this.read());
    async write(content: string | Uint8Array, options?: { encoding?: BufferEncoding }) {
      disk.set(this.uri, typeof content === 'string' ? Buffer.from(content, options?.encoding ?? 'utf8') : Buffer.from(content));
    }
    create() {
      disk.set(this.uri, Buffer.alloc(0));
    }
    delete() {
      this.read();
      disk.delete(this.uri);
    }
    async copy(to: { uri: string }) {
      disk.set(to.uri, this.read());
    }
    async move(to: { uri: string }) {
      await this.copy(to);
      disk.delete(this.uri);
      this.uri = to.uri;
    }
  }
  class FileSystemDirectory extends SharedObject {
    uri: string;
    constructor(...parts: Part[]) {
      super();
      this.uri = join(parts).replace(/\/?$/, '/');
    }
    validatePath() {}
    getUris = () => [...disk.keys()].filter((uri) => uri.startsWith(this.uri));
    get exists() {
      return this.getUris().length > 0;
    }
    create() {
      disk.set(this.uri, Buffer.alloc(0));
    }
    delete() {
      for (const uri of this.getUris()) disk.delete(uri);
    }
    listAsRecords() {
      const isOwn = (uri: string) => /^[^/]+\/?$/.test(uri.slice(this.uri.length));
      return this.getUris()
        .filter(isOwn)
        .map((uri) => ({ isDirectory: uri.endsWith('/'), uri }));
    }
  }
  const folders = { documentDirectory: 'file:///document/', cacheDirectory: 'file:///cache/', bundleDirectory: 'asset:///' };
  return { FileSystemFile, FileSystemDirectory, ...folders };
}

export function createCrypto({ toBytes }: Realm) {
  /** A key, or what was sealed with one: nobody else reads this disk. */
  class Secret extends SharedObject {
    constructor(readonly content: Buffer) {
      super();
    }
    static generate = async () => new Secret(randomBytes(32));
    static import = async (text: string, encoding: BufferEncoding) => new Secret(Buffer.from(text, encoding));
    static fromCombined = (text: string) => new Secret(Buffer.from(text, 'base64'));
    encoded = async (encoding: BufferEncoding) => this.content.toString(encoding);
    combined = this.encoded;
  }
  return {
    ExpoCrypto: { randomUUID },
    ExpoCryptoAES: {
      EncryptionKey: Secret,
      SealedData: Secret,
      encryptAsync: async (text: Uint8Array) => new Secret(Buffer.from(text)),
      decryptAsync: async ({ content }: Secret) => toBytes(content),
    },
  };
}

export const createSecureStore = ({ keychain }: Kept) => ({
  AFTER_FIRST_UNLOCK: 0,
  AFTER_FIRST_UNLOCK_THIS_DEVICE_ONLY: 1,
  getValueWithKeyAsync: async (key: string) => keychain.get(key) ?? null,
  async setValueWithKeyAsync(value: string, key: string) {
    // Some phones take no more.
    if (value.length > 2048) throw new Error(`The key chain refuses ${value.length} bytes for ${key}`);
    keychain.set(key, value);
  },
  deleteValueWithKeyAsync: async (key: string) => void keychain.delete(key),
});
