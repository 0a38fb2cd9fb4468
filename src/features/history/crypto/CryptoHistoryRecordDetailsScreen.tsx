/*
 * Shows one crypto history record: the details are fetched by id, and the record passed in by the
 * opener, if there is one, goes along.
 */
import type { ScreenProps } from '@/core/layout/screenProps';
import { useGetCryptoHistoryRecordDetails } from '../cryptoHistoryEndpoints';
import { RecordDetails } from '../records/RecordDetails';
import type { CryptoHistoryRecordDetailsParams } from './cryptoHistoryScreens';

export function CryptoHistoryRecordDetailsScreen({ id, record }: ScreenProps<CryptoHistoryRecordDetailsParams>) {
  return <RecordDetails record={record} details={useGetCryptoHistoryRecordDetails({ path: { id } })} sourceUI="crypto-history" />;
}
