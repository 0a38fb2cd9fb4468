import { CfdHistoryContextProvider } from './cfd/CfdHistoryContext';
import { CfdHistoryList } from './cfd/CfdHistoryList';

type Props = { ticker: string; positionId: string; isShowingMigratedAccountData: boolean };

/** All that has happened to one CFD position, as the content of a tab. */
export const CfdPositionHistoryTabScreen = ({ ticker, positionId, isShowingMigratedAccountData }: Props) => (
  <CfdHistoryContextProvider sourceUI="cfd-trade" isShowingMigratedAccountData={isShowingMigratedAccountData}>
    <CfdHistoryList historyType="position" positionId={positionId} ticker={ticker} />
  </CfdHistoryContextProvider>
);
