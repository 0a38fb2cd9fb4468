import { getAccountTradingType } from '@/store/customer/customer';
import { openCfdHistory } from './cfd/cfdHistoryScreens';
import { cryptoHistoryScreen } from './crypto/cryptoHistoryScreens';
import { equityHistoryScreen } from './equity/equityHistoryScreens';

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
