import { getAccountTradingType } from '@/store/customer/customer';
import { openCfdHistory } from './cfdHistoryScreens';
import { cryptoHistoryScreen } from './cryptoHistoryScreens';
import { equityHistoryScreen } from './equityHistoryScreens';

/** All that has happened in the current account. */
export function openHistory(sourceUI: string): Promise<unknown> {
  switch (getAccountTradingType()) {
    case 'CFD':
      return openCfdHistory({ sourceUI, historyType: 'result', isShowingMigratedAccountData: false });
    case 'CRYPTO':
      return cryptoHistoryScreen.open();
    default:
      return equityHistoryScreen.open();
  }
}
