import type { ImageSource } from 'expo-image';

/** A shipped picture (a number on a phone, where it lies at hand), a record with its address, or the address. */
export type PictureSource = number | string | ImageSource;

export const getPictureAddress = (source: PictureSource | undefined) => (typeof source === 'object' ? source.uri : source);

/** The form to log in with has no pictures, and doesn't wait for what draws them. */
const prefetch = async (addresses: string[]): Promise<boolean> => (await import('expo-image')).Image.prefetch(addresses);

const waiting = new Set<string>();
let isStarted = false;
let nextLoad: ReturnType<typeof setTimeout> | undefined;

async function load(): Promise<void> {
  isStarted = true;
  nextLoad = undefined;
  const addresses = [...waiting];
  waiting.clear();
  if (addresses.length === 0 || (await prefetch(addresses).catch(() => false))) return;
  for (const address of addresses) waiting.add(address);
  throw new Error('Pictures could not be loaded ahead');
}

/** Pictures to have at hand before they are first drawn. */
export const Prefetch = {
  /** Queues a picture until `load` is called; one that comes later is loaded at once. */
  enqueue(source: PictureSource): void {
    const address = getPictureAddress(source);
    if (typeof address !== 'string' || address.startsWith('data:')) return;
    waiting.add(address);
    if (isStarted) nextLoad ??= setTimeout(() => load().catch(() => {}));
  },
  /** For what isn't shown before its pictures are there. Says whether they are. */
  loadNow: (addresses: string[]): Promise<boolean> => (addresses.length > 0 ? prefetch(addresses) : Promise.resolve(true)),
  /** Loads what waits. Fails when a picture can't be had; the next call tries them again. */
  load,
};
