import { NativeModules } from 'react-native';

type KvCache = {
  setKvCacheItem: (group: string, key: string, value: string) => Promise<void>;
  getKvCacheItem: (group: string, key: string) => Promise<string | null>;
};

function getKvCache(): KvCache {
  const cache = NativeModules.ZELVCorePublicReactUtilLocalStorage as KvCache | undefined;
  if (!cache) throw new Error('This shell has no key-value cache');
  return cache;
}

/** The shell's cache, which its own parts (a widget, for example) read too. Stored entries don't lie there. */
export const NativeModule = {
  methods: {
    setKvCacheItem: async (...item) => getKvCache().setKvCacheItem(...item),
    getKvCacheItem: async (...item) => getKvCache().getKvCacheItem(...item),
  } satisfies KvCache,
};
