/*
 * Puts the crypto history list on the screen, with the filters above it unless it is detached. One
 * store drives both filters and list: the local one when they are drawn together here, the global
 * one when the filters sit in another cell. A detached list also opens a first record beside
 * itself.
 */
import { useEffect, useRef } from 'react';
import { useBoundScreenOpener, useIsDetached } from '@/core/layout/layoutContexts';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreView } from '@/core/ui/CoreView';
import { useSearchCryptoHistory } from '../cryptoHistoryEndpoints';
import { useGlobalCryptoHistoryFiltersStore, useLocalCryptoHistoryFiltersStore } from '../filters/cryptoHistoryFilters';
import { CryptoHistoryFilters, MissingCryptoHistoryFilters } from './CryptoHistoryFilters';
import { CryptoHistoryRecordsList } from './CryptoHistoryRecordsList';
import { cryptoHistoryRecordDetailsScreen } from './cryptoHistoryScreens';
import { useCryptoHistoryFilterChoices } from './useCryptoHistoryFilterChoices';

/** Beside a record, the filters have a cell of their own. */
export function CryptoHistoryScreenContent() {
  const isDetached = useIsDetached();
  const global = useGlobalCryptoHistoryFiltersStore();
  const local = useLocalCryptoHistoryFiltersStore();
  // Both stores are read on every render, since hooks cannot be conditional. A detached list needs
  // the global store: the filters' cell writes there, and the local one would never change.
  const filtersStore = isDetached ? global : local;
  useNewestBeside(isDetached);
  return (
    <CoreView flex={1}>
      {!isDetached && <Filters filtersStore={local} />}
      <CryptoHistoryRecordsList filtersStore={filtersStore} />
    </CoreView>
  );
}

function Filters({ filtersStore }: { filtersStore: ReturnType<typeof useLocalCryptoHistoryFiltersStore> }) {
  const { choices } = useCryptoHistoryFilterChoices();
  return (
    <CoreAnimations.FadeInOut condition={choices !== null} FalseComponent={MissingCryptoHistoryFilters}>
      {choices && <CryptoHistoryFilters {...choices} filtersStore={filtersStore} />}
    </CoreAnimations.FadeInOut>
  );
}

function useNewestBeside(isDetached: boolean): void {
  // Searches with an empty body, so the chosen filters have no say in which record is opened.
  const newest = useSearchCryptoHistory(isDetached ? { body: {} } : null).data?.[0];
  const open = useBoundScreenOpener(cryptoHistoryRecordDetailsScreen.open);
  // A ref, because setting it needs no render. It stops the effect from opening another record
  // over the one being read when a later search brings a new first record.
  const hasOpened = useRef(false);
  useEffect(() => {
    // Leaving the detached layout clears the mark, so coming back to it opens a record again.
    if (!isDetached) hasOpened.current = false;
    if (!newest || hasOpened.current) return;
    hasOpened.current = true;
    void open({ id: newest.id, record: newest }, { behaviour: 'fill' });
  }, [isDetached, newest, open]);
}
