import type { PieId, PieInstrumentIssue } from '@/core/schemas/pies';
import { createAccountStore } from '@/core/util/stores';

export type ImportExportMode = 'import' | 'export';

export type AvailableItem = {
  ticker: string;
  selectable: boolean;
  /** "nonSelectableReasons": it can't be in a pie at all. */
  typeIssues: 'instrumentIssue' | 'nonSelectableReasons';
  issues: readonly PieInstrumentIssue[];
};

type Holding = {
  /** On the side that the shares leave. */
  totalShares: number;
  /** Less what pending orders will sell. */
  movableShares: number;
  /** What was removed from the pie leaves it as a whole. */
  isOnlyWhole: boolean;
};

type State = {
  pieId: PieId;
  /** Into the pie, or out of it. */
  mode: ImportExportMode;
  availableItems: readonly AvailableItem[];
  selectedTickers: readonly string[];
  /** Absent for all that can be moved. */
  quantityByTicker: Readonly<Record<string, number>>;
  issuesByTicker: Readonly<Record<string, readonly PieInstrumentIssue[]>>;
  investmentDataByTicker: Readonly<Record<string, Holding>>;
  sourceUI: string;
};

/** Shares on their way between the account and a pie. */
export const usePiesImportExportStore = createAccountStore<State>(() => ({
  pieId: 0,
  mode: 'import',
  availableItems: [],
  selectedTickers: [],
  quantityByTicker: {},
  issuesByTicker: {},
  investmentDataByTicker: {},
  sourceUI: 'unknown',
}));
const { getState, setState, getInitialState } = usePiesImportExportStore;

export const getPiesImportExportValue = <Key extends keyof State>(key: Key): State[Key] => getState()[key];
export const usePiesImportExportSelector = <Key extends keyof State>(key: Key): State[Key] =>
  usePiesImportExportStore((state) => state[key]);

export const PiesImportExportActions = {
  resetState: (): void => setState(getInitialState(), true),
  begin: (state: Partial<State>): void => setState(state),
  setSelectedTickers: (selectedTickers: readonly string[]): void => setState({ selectedTickers }),
  setQuantityByTicker: (ticker: string, quantity: number): void =>
    setState(({ quantityByTicker }) => ({ quantityByTicker: { ...quantityByTicker, [ticker]: quantity } })),
};
