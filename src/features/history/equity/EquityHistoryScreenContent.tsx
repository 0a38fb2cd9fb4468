import { useEffect, useMemo, useRef, useState } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useBoundScreenOpener, useIsDetached } from '@/core/layout/layoutContexts';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreView } from '@/core/ui/CoreView';
import { TagsHorizontalList } from '@/core/ui/TagsHorizontalList';
import { useCustomerFact } from '@/core/util/customerFacts';
import { useEventCallback } from '@/core/util/hooks';
import { writeOutCode } from '@/core/util/text';
import { useGetEquityHistoryForAccountAndType } from '../equityHistoryEndpoints';
import { useGetEquityHistoryRecordTypes } from '../historyExportEndpoints';
import { getHistoryTypeLocalizationKey, usualHistoryTypes } from '../historyRecords';
import { type OpenRecordDetails, splitDetailsPath } from './EquityHistoryRecordItem';
import { EquityHistoryRecordsList } from './EquityHistoryRecordsList';
import { equityHistoryRecordDetailsScreen } from './equityHistoryScreens';

const sourceUI = 'history';
const ALL = 'all';

export function EquityHistoryScreenContent() {
  const t = useTranslate();
  const isDetached = useIsDetached();
  const [type, setType] = useState(ALL);
  const { data: types, error } = useGetEquityHistoryRecordTypes({ query: { dealer: useCustomerFact('dealer') } });
  const tags = useMemo(
    // The others come in beside it: none changes its place under a finger.
    () =>
      [ALL, ...(types ?? (error ? usualHistoryTypes : []))].map((id) => ({
        id,
        props: { text: t([getHistoryTypeLocalizationKey(id)]) ?? writeOutCode(id) },
      })),
    [t, types, error],
  );
  const openDetails = useBoundScreenOpener(equityHistoryRecordDetailsScreen.open);
  const openRecordDetails: OpenRecordDetails = useEventCallback((recordId, recordType, heading, record) => {
    void openDetails({ recordId, recordType, heading, record, sourceUI }, { behaviour: isDetached ? 'reset' : 'push' });
  });
  useNewestBeside(isDetached);
  return (
    <CoreView flex={1} gap={10} paddingTop={5}>
      <CoreView>
        <TagsHorizontalList
          tags={tags}
          selectedTagId={type}
          onTagPress={({ id }) => setType(id)}
          scrollToSelectedTag
          testID="history-type"
        />
      </CoreView>
      <CoreAnimations.FadeIn key={type} duration={200} flex={1}>
        <EquityHistoryRecordsList
          recordType={type}
          openRecordDetails={openRecordDetails}
          openInterest={() => setType('interest')}
          isHistoryScreenOpened
          sourceUI={sourceUI}
        />
      </CoreAnimations.FadeIn>
    </CoreView>
  );
}

/** The column beside the list doesn't stay empty. */
function useNewestBeside(isDetached: boolean): void {
  const openDetails = useBoundScreenOpener(equityHistoryRecordDetailsScreen.open);
  const { data } = useGetEquityHistoryForAccountAndType(isDetached ? { path: { type: ALL }, query: {} } : null);
  const newest = data?.find(({ opens }) => !opens);
  const hasOpened = useRef(false);
  useEffect(() => {
    if (!isDetached) hasOpened.current = false;
    if (!newest || hasOpened.current) return;
    hasOpened.current = true;
    const [recordType, recordId] = splitDetailsPath(newest.detailsPath);
    void openDetails({ recordId, recordType, heading: newest.heading, record: newest, sourceUI }, { behaviour: 'fill' });
  }, [isDetached, newest, openDetails]);
}
