/*
 * Shows one crypto history record with its details, which are fetched by id. The record passed in
 * goes through `useLatestRecord` first, along with the search endpoint.
 */
import type { ScreenProps } from '@/core/layout/screenProps';
import { useGetCryptoHistoryRecordDetails, useSearchCryptoHistory } from '../cryptoHistoryEndpoints';
import type { CryptoHistoryRecord } from '../historyRecords';
import { RecordDetails } from '../records/RecordDetails';
import { useLatestRecord } from '../records/useLatestRecord';
import type { CryptoHistoryRecordDetailsParams } from './cryptoHistoryScreens';

/**
 * Compared by id, since a record fetched again is a new object and `===` would not match it.
 */
const isSame = (one: CryptoHistoryRecord, other: CryptoHistoryRecord) => one.id === other.id;

export function CryptoHistoryRecordDetailsScreenContent({ id, record }: ScreenProps<CryptoHistoryRecordDetailsParams>) {
  const latest = useLatestRecord(record, useSearchCryptoHistory, isSame);
  return <RecordDetails record={latest} details={useGetCryptoHistoryRecordDetails({ path: { id } })} sourceUI="crypto-history" />;
}
