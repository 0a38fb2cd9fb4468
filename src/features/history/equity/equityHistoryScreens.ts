import { getAccountNameByTradingType } from '@/core/l10n/specificTranslate';
import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import { getCustomerFacts } from '@/core/util/customerFacts';
import type { EquityHistoryRecord, HistoryLocalizedText } from '../historyRecords';
import { EquityHistoryScreenIds } from '../historyScreenIds';
import { createHistoryLayout } from '../records/historyLayout';

const getAccountName = () => {
  const { tradingType } = getCustomerFacts();
  return tradingType && getAccountNameByTradingType(tradingType);
};

/** All that has happened in an Invest, ISA or pension account. */
export const equityHistoryScreen = registerScreen({
  id: 'equityHistory',
  header: {
    getTitle: (translate) => translate('history.title'),
    getDescription: getAccountName,
    buttons: [lazy(() => import('../export/OpenExportEquityHistoryButton').then((module) => module.OpenExportEquityHistoryButton))],
  },
  defaultParams: {},
  layouts: createHistoryLayout('equityHistory', EquityHistoryScreenIds),
  content: lazy(() => import('./EquityHistoryScreenContent').then((module) => module.EquityHistoryScreenContent)),
});

export type EquityHistoryRecordDetailsParams = {
  recordType: string;
  recordId: string;
  /** Shown while the details are on their way. */
  heading?: HistoryLocalizedText;
  /** As the list has it. */
  record?: EquityHistoryRecord;
  sourceUI: string;
};

export const equityHistoryRecordDetailsScreen = registerScreen<EquityHistoryRecordDetailsParams>({
  id: 'instrumentHistoryRecordDetails',
  header: { getLabel: (translate) => translate('history.title') },
  layouts: LayoutPresets.ShortModal(),
  content: lazy(() => import('./EquityHistoryRecordDetailsScreenContent').then((module) => module.EquityHistoryRecordDetailsScreenContent)),
});
