import type { OpenPosition } from '@/core/schemas/openPosition';
import type { Pie, PieId, PieInstrumentIssue } from '@/core/schemas/pies';
import { getPositions } from '@/store/account/positions';
import { extractPieTotalValue, isSliceNotRemovedFromPie } from './pieFacts';
import type { PieImportExportPayload } from './pieSchemas';
import type { EditableSlice } from './pieSlices';
import { getPie } from './pieStore';

// Holdings that move between the account and a pie

/** `allShares`: the whole holding. */
export type PieSelectedShares = { ticker: string; quantity: number; allShares: boolean };
type Slices = readonly Pick<EditableSlice, 'ticker' | 'expectedShare'>[];

/** The least target of an instrument that comes into a pie with its shares. */
export const PieImportInvestmentDefaultExpectedShare = 0.01;

/** What the account holds of these tickers outside its pies. A pie that follows a ready-made one takes only what it has already. */
export function extractImportablePositionsForPie(tickers: Readonly<Record<string, unknown>>, pie: Pie | undefined): OpenPosition[] {
  const own = pie?.institutionalPieId === undefined ? undefined : new Set(pie.instruments.map(({ ticker }) => ticker));
  return getPositions({ sorted: false }).filter(
    ({ code, sellableQuantity }) => !!tickers[code] && (sellableQuantity == null || sellableQuantity > 0) && (!own || own.has(code)),
  );
}

const toItems = (slices: Slices, selected: readonly PieSelectedShares[], sign: 1 | -1): PieImportExportPayload =>
  slices.map(({ ticker, expectedShare }) => {
    const shares = selected.find((one) => one.ticker === ticker);
    return {
      ticker,
      share: expectedShare,
      quantityChange: shares ? sign * shares.quantity : 0,
      allShares: shares?.allShares ?? false,
    };
  });

export const getImportInvestmentsPayload = (slices: Slices, selected: readonly PieSelectedShares[]): PieImportExportPayload =>
  toItems(slices, selected, 1);

/** What is no slice any more leaves the pie: its target is gone, and as many of its shares as the customer chose. */
export function getExportInvestmentsPayload(slices: Slices, selected: readonly PieSelectedShares[]): PieImportExportPayload {
  const leaving = selected.filter(({ ticker }) => !slices.some((slice) => slice.ticker === ticker));
  return [
    ...toItems(slices, selected, -1),
    ...leaving.map(({ ticker, quantity, allShares }) => ({ ticker, share: 0, quantityChange: -quantity, allShares })),
  ];
}

type Move = {
  pieId: PieId;
  mode: 'import' | 'export';
  importExportSelectedShares: readonly PieSelectedShares[];
  issuesByTicker: Readonly<Record<string, readonly PieInstrumentIssue[]>>;
};

function getValue({ ticker, quantity }: PieSelectedShares): number {
  const position = getPositions({ sorted: false }).find(({ code }) => code === ticker);
  return position?.value ? (position.value * quantity) / position.quantity : 0;
}

/** The slices whose targets the customer adjusts next. They may add up to more than 1. */
export function getInitialImportExportSlices({ pieId, mode, importExportSelectedShares: selected, issuesByTicker }: Move): EditableSlice[] {
  const pie = getPie(pieId);
  const slices: EditableSlice[] = pie?.instruments.filter(isSliceNotRemovedFromPie) ?? [];
  if (mode === 'export') {
    if (pie?.institutionalPieId !== undefined) return slices;
    const staying = slices.filter(({ ticker }) => !selected.some((one) => one.ticker === ticker && one.allShares));
    return staying.length > 0 ? staying : slices.map(({ ticker, issues, expectedShare }) => ({ ticker, issues, expectedShare }));
  }
  const newcomers = selected.filter(({ ticker }) => !slices.some((slice) => slice.ticker === ticker));
  // By what they are worth beside the pie: with less, the next rebalance would sell them.
  const total = (pie && extractPieTotalValue(pie)) || newcomers.reduce((sum, shares) => sum + getValue(shares), 0) || 1;
  const coming = newcomers.map((shares) => ({
    ticker: shares.ticker,
    issues: issuesByTicker[shares.ticker] ?? [],
    expectedShare: Math.max(PieImportInvestmentDefaultExpectedShare, getValue(shares) / total),
  }));
  return [...slices, ...coming].toSorted((a, b) => Number(!!b.issues?.length) - Number(!!a.issues?.length));
}
