import { translate } from '@/core/l10n/translate';
import type { PieId } from '@/core/schemas/pies';
import { showAlert, showSomethingWentWrongAlert } from '@/core/ui/components/alerts';
import { round } from '@/core/util/rounding';
import { continuePress, getIsPressTooLate } from '@/core/util/unansweredPresses';
import { fetchInstrumentsByTickers } from '@/features/instruments/fetchInstrumentsByTickers';
import { useGetInstrumentsIssues } from '@/features/instruments/instrumentIssues';
import { getInstrument } from '@/features/instruments/instrumentsStore';
import { instrumentsLexicographicComparer } from '@/features/instruments/instrumentTexts';
import { getIsInstrumentEligibleForPies } from '@/features/instruments/pieEligibility';
import { fetchPie } from '@/features/pies/fetchPies';
import { extractImportablePositionsForPie } from '@/features/pies/movePieHoldings';
import { isSliceRemovedFromPie } from '@/features/pies/pieFacts';
import { getPie } from '@/features/pies/pieStore';
import { fetchAccountTradingData, getHasAccountTradingData } from '@/store/account/accountTradingData';
import { getPositions } from '@/store/account/positions';
import { type AvailableItem, type ImportExportMode, PiesImportExportActions } from './importExportStore';

type Holding = { ticker: string; totalShares: number; movableShares: number; isOnlyWhole: boolean };

const getHoldingsOutsidePies = (pieId: PieId): Holding[] => {
  const tickers = Object.fromEntries(getPositions({ sorted: false }).map(({ code }) => [code, true]));
  return extractImportablePositionsForPie(tickers, getPie(pieId)).map(({ code, quantity, autoInvestQuantity, sellableQuantity }) => {
    const totalShares = round(quantity - (autoInvestQuantity ?? 0), 8);
    return { ticker: code, totalShares, movableShares: Math.min(totalShares, sellableQuantity ?? totalShares), isOnlyWhole: false };
  });
};

const getHoldingsOfPie = (pieId: PieId): Holding[] =>
  (getPie(pieId)?.instruments ?? []).map((slice) => ({
    ticker: slice.ticker,
    totalShares: slice.ownedQuantity,
    movableShares: slice.ownedQuantity,
    isOnlyWhole: isSliceRemovedFromPie(slice),
  }));

/** What can be moved now, by ticker. */
export const findHoldings = (pieId: PieId, mode: ImportExportMode) =>
  Object.fromEntries(
    (mode === 'import' ? getHoldingsOutsidePies(pieId) : getHoldingsOfPie(pieId))
      .filter(({ movableShares }) => movableShares > 0)
      .map(({ ticker, ...holding }) => [ticker, holding]),
  );

/** Finds what can be moved. Nothing of an earlier visit stays: its quantities would be moved again. */
export async function beginImportExport({ pieId, mode, sourceUI }: { pieId: PieId; mode: ImportExportMode; sourceUI: string }) {
  PiesImportExportActions.resetState();
  // What it holds and its targets are sent with the move: another device may have changed them.
  const pie = await continuePress(fetchPie(pieId, true));
  if (!pie.ok) {
    pie.error.handle();
    return { continue: false };
  }
  if (mode === 'import' && !getHasAccountTradingData()) {
    await continuePress(fetchAccountTradingData());
    if (!getHasAccountTradingData()) {
      showSomethingWentWrongAlert();
      return { continue: false };
    }
  }
  const investmentDataByTicker = findHoldings(pieId, mode);
  const tickers = Object.keys(investmentDataByTicker);
  if (tickers.length === 0) {
    showAlert({ title: translate(`create-pie.${mode}.nothing`) });
    return { continue: false };
  }
  const [issues, instruments] = await continuePress(
    Promise.all([useGetInstrumentsIssues.execute({ body: { tickers } }), fetchInstrumentsByTickers(tickers)]),
  );
  // It would replace what has been begun since, perhaps with another pie.
  if (getIsPressTooLate()) return { continue: false };
  if (!issues.ok) {
    issues.error.handle();
    return { continue: false };
  }
  // What isn't known would pass for what no pie may hold.
  if (mode === 'import' && !instruments.ok) {
    instruments.error.handle();
    return { continue: false };
  }
  const issuesByTicker = Object.fromEntries(tickers.map((ticker) => [ticker, issues.data[ticker] ?? []]));
  const availableItems = tickers.map((ticker): AvailableItem => {
    const own = issuesByTicker[ticker] ?? [];
    const instrument = getInstrument(ticker);
    const canBeInPie =
      mode === 'export' ||
      (!!instrument && getIsInstrumentEligibleForPies(instrument) && own.every(({ severity }) => severity !== 'IRREVERSIBLE'));
    return { ticker, selectable: canBeInPie, typeIssues: canBeInPie ? 'instrumentIssue' : 'nonSelectableReasons', issues: own };
  });
  // What speaks for taking it out comes first.
  const rank = ({ issues: { length } }: AvailableItem) => (mode === 'export' && length > 0 ? 0 : 1);
  availableItems.sort((a, b) => rank(a) - rank(b) || instrumentsLexicographicComparer(getInstrument(a.ticker), getInstrument(b.ticker)));
  PiesImportExportActions.begin({ pieId, mode, sourceUI, availableItems, issuesByTicker, investmentDataByTicker });
  return { continue: true };
}
