/*
 * Keeps one record of feed settings in local storage, shared by all instruments. Components read
 * it through the hook, and changes are merged into the same entry; the defaults stand in until
 * something is stored.
 */
import { z } from 'zod';
import { CommunityPostCategorySchema } from '@/core/schemas/socialCommunities';
import { LocalStorageClient, createLocalStorageEntry, useLocalStorageValue } from '@/core/storage/localStorageClient';

export const DefaultSocialFeedActiveFilter = 'new';
export const DefaultShowNewsInInstrumentFeedSection = true;

const storage = new LocalStorageClient({
  instrumentFeedSettings: createLocalStorageEntry({
    location: 'document-dir',
    schema: z.object({ activeFilter: CommunityPostCategorySchema, showNewsInSection: z.boolean() }),
    defaultValue: { activeFilter: DefaultSocialFeedActiveFilter, showNewsInSection: DefaultShowNewsInInstrumentFeedSection },
  }),
});

type Settings = ReturnType<typeof useInstrumentFeedSettings>;

/** How instruments' communities are listed, on all instruments' pages. */
export const useInstrumentFeedSettings = () => useLocalStorageValue(storage, 'instrumentFeedSettings');

/**
 * Fields left out of `changes` keep their value, but one given as undefined is copied too. The
 * inner `void` keeps the updater from returning the object it has just changed.
 */
export const changeInstrumentFeedSettings = (changes: Partial<Settings>): void =>
  void storage.update('instrumentFeedSettings', ({ value }) => void Object.assign(value, changes));
