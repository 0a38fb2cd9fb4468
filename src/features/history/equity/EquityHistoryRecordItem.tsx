import { useBoundScreenOpener, useIsDetached } from '@/core/layout/layoutContexts';
import { cardsCashbackDetailsScreen } from '@/features/cards/cardsCashbackDetailsScreen';
import { cardTransactionDetailsScreen } from '@/features/cards/cardTransactionDetailsScreen';
import type { EquityHistoryRecord, HistoryLocalizedText } from '../historyRecords';
import { HistoryRecordRow } from '../records/HistoryRecordRow';
import { equityHistoryRecordDetailsScreen } from './equityHistoryScreens';
import type { HistoryItem } from './joinInterest';

export type OpenRecordDetails = (recordId: string, recordType: string, heading: HistoryLocalizedText, record: EquityHistoryRecord) => void;

type Props = {
  item: HistoryItem;
  withDate: boolean;
  withoutBadge: boolean;
  isTable: boolean;
  openRecordDetails: OpenRecordDetails;
  /** Where all of the interest is. */
  openInterest: () => void;
  sourceUI: string;
};

/** "{record type}/{id}" */
export function splitDetailsPath(detailsPath: string): [recordType: string, recordId: string] {
  const slash = detailsPath.indexOf('/');
  return [detailsPath.slice(0, Math.max(0, slash)), detailsPath.slice(slash + 1)];
}

export function EquityHistoryRecordItem({ item, openRecordDetails, openInterest, sourceUI, ...look }: Props) {
  const isDetached = useIsDetached();
  const openTransaction = useBoundScreenOpener(cardTransactionDetailsScreen.open);
  const [recordType, recordId] = splitDetailsPath(item.detailsPath);
  const { opens } = item;
  const transactionId = opens?.type === 'card-transaction' ? opens.transactionId : undefined;
  const isRecordOpen = equityHistoryRecordDetailsScreen.useIsOpen({ recordType, recordId });
  const isTransactionOpen = cardTransactionDetailsScreen.useIsOpen({ transactionId });
  const days = 'days' in item ? item.days : 1;
  const open = () => {
    if (days > 1) return openInterest();
    if (transactionId !== undefined) {
      const options = { behaviour: isDetached ? 'reset' : 'push' } as const;
      return void openTransaction({ transactionId, openCardInModal: true, sourceUI }, options);
    }
    if (opens?.type === 'cashback') return void cardsCashbackDetailsScreen.open({ cashbackId: opens.cashbackId }, { strategy: 'modal' });
    return openRecordDetails(recordId, recordType, item.heading, item);
  };
  return (
    <HistoryRecordRow
      {...look}
      record={
        days > 1 ? { ...item, description: { key: 'history.record.interest.days', context: { count: days }, meta: undefined } } : item
      }
      isOpen={days === 1 && (isRecordOpen || (transactionId !== undefined && isTransactionOpen))}
      onPress={open}
      testID={`history-record-${item.detailsPath}`}
    />
  );
}
