import type { Translate } from '@/core/l10n/translate';
import type { InstrumentsListMetadata } from '@/core/schemas/instrumentLists';

// What a list's metadata says about it. Without metadata there is no list, and nothing may be done to it.

type Metadata = InstrumentsListMetadata | undefined;

export const canAddInstrumentToWatchlist = (metadata: Metadata): boolean => !!metadata && !metadata.contentsLocked;
/** The service keeps its instruments. */
export const isWatchlistPinned = (metadata: Metadata): boolean => !!metadata?.contentsLocked;
export const getCanUpdateWatchlist = (metadata: Metadata): boolean => !!metadata && !metadata.metadataLocked;
export const getCanDeleteWatchlist = (metadata: Metadata): boolean => !!metadata && !metadata.metadataLocked;
/** @public */
export const extractIsSystemWatchlist = (metadata: Metadata): boolean => !!metadata?.metadataLocked;

export const getWatchlistLocalizationKey = (metadata: Metadata): string | undefined =>
  metadata?.localizationKey ? `watchlist.label.${metadata.localizationKey}` : undefined;

/** As it is shown. */
export function extractWatchlistName(metadata: InstrumentsListMetadata, translate: Translate): string;
export function extractWatchlistName(metadata: Metadata, translate: Translate): string | undefined;
export function extractWatchlistName(metadata: Metadata, translate: Translate): string | undefined {
  const key = getWatchlistLocalizationKey(metadata);
  return (key && translate(key)) || metadata?.readableCaption;
}

export const extractWatchlistNameField = (metadata: Metadata): string | undefined => metadata?.localizationKey ?? metadata?.readableCaption;
