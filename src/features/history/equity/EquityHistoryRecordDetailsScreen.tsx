import type { ScreenProps } from '@/core/layout/screenProps';
import { useGetEquityHistoryRecordDetails } from '../equityHistoryEndpoints';
import { RecordDetails } from '../records/RecordDetails';
import type { EquityHistoryRecordDetailsParams } from './equityHistoryScreens';

export function EquityHistoryRecordDetailsScreen({
  recordType,
  recordId,
  heading,
  record,
  sourceUI,
}: ScreenProps<EquityHistoryRecordDetailsParams>) {
  const details = useGetEquityHistoryRecordDetails({ path: { type: recordType, id: recordId } });
  return <RecordDetails record={record} heading={heading} details={details} sourceUI={sourceUI} />;
}
