import type { ScreenProps } from '@/core/layout/screenProps';
import { useGetEquityHistoryForAccountAndType, useGetEquityHistoryRecordDetails } from '../equityHistoryEndpoints';
import type { EquityHistoryRecord } from '../historyRecords';
import { RecordDetails } from '../records/RecordDetails';
import { useLatestRecord } from '../records/useLatestRecord';
import type { EquityHistoryRecordDetailsParams } from './equityHistoryScreens';

const isSame = (one: EquityHistoryRecord, other: EquityHistoryRecord) => one.detailsPath === other.detailsPath && one.date === other.date;

export function EquityHistoryRecordDetailsScreenContent({
  recordType,
  recordId,
  heading,
  record,
  sourceUI,
}: ScreenProps<EquityHistoryRecordDetailsParams>) {
  const details = useGetEquityHistoryRecordDetails({ path: { type: recordType, id: recordId } });
  const latest = useLatestRecord(record, useGetEquityHistoryForAccountAndType, isSame);
  return <RecordDetails record={latest} heading={heading} details={details} sourceUI={sourceUI} />;
}
