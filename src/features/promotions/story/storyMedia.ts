/*
 * Works out where a story's media are loaded from and kept, and downloads them ahead of time where
 * the page's cache setting allows it. Address, file path and cache check all build on
 * getStoryPageMediaUri, so a download is found again under the same name.
 */
import { Platform } from 'react-native';
import { downloadFile, getFileExists, getSafeFilename } from '@/core/storage/files';
import { Prefetch } from '@/core/ui/prefetch';
import { settings } from '@/core/util/buildSettings';
import { FileSystemDirectories, mkdir } from '@/platform/files';
import { getConnectionType } from '@/platform/network';
import type { StoryPage } from '../plugSchemas';

const directory = `${FileSystemDirectories.cache}stories/`;

/** A browser keeps by itself what it has loaded, and draws no files of ours. */
const canKeepFiles = () => Platform.OS !== 'web';

export const getStoryPageMediaUri = ({ media: { uriKey } }: StoryPage): string =>
  /^https:\/\//i.test(uriKey) ? uriKey : `${settings.storyMediaUrl}/${uriKey}`;

/**
 * Only the last 200 characters are kept, which bounds the length of the name and keeps its ending.
 */
export const getStoryPageMediaFilePath = (address: string): string => directory + getSafeFilename(encodeURIComponent(address)).slice(-200);

/** What lies elsewhere has no second place. */
export const getStoryPageMediaFallbackUri = (address: string): string =>
  address.startsWith(`${settings.storyMediaUrl}/`)
    ? settings.storyMediaFallbackUrl + address.slice(settings.storyMediaUrl.length)
    : address;

export async function isStoryPageMediaCached(page: StoryPage): Promise<boolean> {
  if (page.media.cache === 'never' || !canKeepFiles()) return false;
  return getFileExists(getStoryPageMediaFilePath(getStoryPageMediaUri(page)));
}

/**
 * Downloads under way by address, so that simultaneous calls wait for the same one and don't write
 * one file twice.
 */
const downloads = new Map<string, Promise<unknown>>();

/** Without a word on it, nobody's mobile data are spent. */
export async function maybePrefetchStoryPageMedia(page: StoryPage): Promise<void> {
  const { cache = 'wifi-only', type } = page.media;
  const address = getStoryPageMediaUri(page);
  if (!canKeepFiles()) {
    if (type === 'image') await Prefetch.loadNow([address]);
    return;
  }
  // The file lookup comes last, as the setting and the connection can settle the matter without
  // it.
  if (cache === 'never' || (cache === 'wifi-only' && getConnectionType() !== 'wifi') || (await isStoryPageMediaCached(page))) return;
  const download = async () => {
    await mkdir(directory);
    await downloadFile(address, getStoryPageMediaFilePath(address));
  };
  // The entry goes on success and failure alike, so a failed download can be tried again. That
  // removal runs later than the set below, even for an immediate failure.
  const current = downloads.get(address) ?? download().finally(() => downloads.delete(address));
  downloads.set(address, current);
  // It is drawn from the network then.
  await current.catch(() => {});
}
