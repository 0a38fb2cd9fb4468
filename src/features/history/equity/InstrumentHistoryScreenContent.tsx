import { useBoundScreenOpener } from '@/core/layout/layoutContexts';
import { useIsFocused } from '@/core/layout/screenFocus';
import type { ScreenProps } from '@/core/layout/screenProps';
import { EquityHistoryRecordsList } from './EquityHistoryRecordsList';
import { equityHistoryRecordDetailsScreen } from './equityHistoryScreens';

const sourceUI = 'instrument-history-records';

export function InstrumentHistoryScreenContent({ ticker }: ScreenProps<{ ticker: string }>) {
  const openDetails = useBoundScreenOpener(equityHistoryRecordDetailsScreen.open);
  return (
    <EquityHistoryRecordsList
      recordType="all"
      instrumentCurrencyCode={ticker}
      openRecordDetails={(recordId, recordType, heading, record) => void openDetails({ recordId, recordType, heading, record, sourceUI })}
      isHistoryScreenOpened={useIsFocused()}
    />
  );
}
