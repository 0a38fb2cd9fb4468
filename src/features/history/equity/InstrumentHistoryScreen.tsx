import { useIsFocused } from '@/core/layout/screenFocus';
import type { ScreenProps } from '@/core/layout/screenProps';
import { equityHistoryRecordDetailsScreen } from '../equityHistoryScreens';
import { EquityHistoryRecordsList } from './EquityHistoryRecordsList';

const sourceUI = 'instrument-history-records';

export function InstrumentHistoryScreen({ ticker }: ScreenProps<{ ticker: string }>) {
  return (
    <EquityHistoryRecordsList
      recordType="all"
      instrumentCurrencyCode={ticker}
      openRecordDetails={(recordId, recordType, heading, record) =>
        void equityHistoryRecordDetailsScreen.open({ recordId, recordType, heading, record, sourceUI })
      }
      isHistoryScreenOpened={useIsFocused()}
    />
  );
}
