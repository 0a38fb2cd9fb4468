import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { closeAllAlerts } from '@/core/ui/components/alerts';
import { round } from '@/core/util/rounding';
import { abandonPresses, asPress } from '@/core/util/unansweredPresses';
import { useInstrumentsStore } from '@/features/instruments/instrumentsStore';
import { instruments } from '@/features/instruments/registerInstruments';
import { fetchAllPies } from '@/features/pies/fetchPies';
import { getInitialImportExportSlices } from '@/features/pies/movePieHoldings';
import { useExportFromPie, useImportToPie, useUpdatePieSlices } from '@/features/pies/pieEndpoints';
import { extractPieTotalValue } from '@/features/pies/pieFacts';
import { getPie } from '@/features/pies/pieStore';
import { pies } from '@/features/pies/registerPies';
import { useAccountTradingDataStore } from '@/store/account/accountTradingData';
import { getPositions, setPositions } from '@/store/account/positions';
import { holdAnswer, press, renderInApp, setUpSession } from '@/store/testing';
import type { EditedSlice } from '../new-pie/createPieStore';
import { shareOut } from '../targetShares';
import { beginImportExport } from './beginImportExport';
import { type AvailableItem, type ImportExportMode, PiesImportExportActions, getPiesImportExportValue } from './importExportStore';
import { continueWithShares, ensureFitsIntoPie, getSelectedShares, submitMove } from './moveShares';
import { PiesImportExportSelectSharesScreenContent } from './PiesImportExportSelectSharesScreenContent';
import { getNextSelection, getSelectionState } from './selection';

const session = setUpSession({ features: [instruments, pies] });
const [HOME_TEAM, SOMEDAY] = [1012, 1013];
const getOwned = (pieId: number) =>
  Object.fromEntries(getPie(pieId)!.instruments.map(({ ticker, ownedQuantity }) => [ticker, ownedQuantity]));
const isHere = () => true;
afterEach(closeAllAlerts);

const item = (ticker: string, selectable: boolean, ...severities: AvailableItem['issues'][number]['severity'][]): AvailableItem => ({
  ticker,
  selectable,
  typeIssues: selectable ? 'instrumentIssue' : 'nonSelectableReasons',
  issues: severities.map((severity) => ({ name: severity, severity })),
});
const items = [item('A', true), item('B', true, 'INFORMATIVE'), item('C', true, 'REVERSIBLE'), item('D', false)];

test.each<[ImportExportMode, string[], string, string[]]>([
  ['import', [], 'unchecked', ['A', 'B']],
  ['import', ['A', 'B'], 'indeterminate', ['A', 'B']],
  ['export', ['A'], 'indeterminate', ['A', 'B', 'C']],
  ['export', ['A', 'B', 'C'], 'checked', []],
])('the box for all, in an %s with %j chosen, is %s and then chooses %j', (mode, selected, state, next) => {
  expect(getSelectionState(items, selected)).toBe(state);
  expect(getNextSelection(mode, items, getSelectionState(items, selected))).toEqual(next);
});

test('a part of what is held outside moves into the pie, and nothing of an earlier visit with it', async () => {
  await fetchAllPies(true);
  PiesImportExportActions.setQuantityByTicker('CDNC_EQ', 5);
  expect(await beginImportExport({ pieId: SOMEDAY, mode: 'import', sourceUI: 'test' })).toEqual({ continue: true });
  PiesImportExportActions.setSelectedTickers(['ALDR_EQ', 'CDNC_EQ', 'WRLD_EQ']);
  PiesImportExportActions.setQuantityByTicker('ALDR_EQ', 12);
  PiesImportExportActions.setQuantityByTicker('WRLD_EQ', 0);
  expect(getSelectedShares()).toEqual([
    { ticker: 'ALDR_EQ', quantity: 12, allShares: false },
    { ticker: 'CDNC_EQ', quantity: 11.5, allShares: true },
  ]);
  const slices = getInitialImportExportSlices({
    pieId: SOMEDAY,
    mode: 'import',
    importExportSelectedShares: getSelectedShares(),
    issuesByTicker: {},
  }).map((slice): EditedSlice => ({ ...slice, issues: [] }));
  await submitMove(getSelectedShares(), shareOut(slices), isHere);
  expect(getOwned(SOMEDAY)).toMatchObject({ ALDR_EQ: 12, CDNC_EQ: 11.5 });
});

test('who comes into a pie gets a target of what they are worth there, or the next rebalance would sell them', () => {
  const pie = getPie(HOME_TEAM)!;
  const { code: ticker, quantity, value = 0 } = getPositions({ sorted: false }).find(({ code }) => code === 'WRLD_EQ')!;
  const selected = [{ ticker, quantity: quantity / 2, allShares: false }];
  const move = { pieId: HOME_TEAM, mode: 'import' as const, importExportSelectedShares: selected, issuesByTicker: {} };
  const slices = shareOut(getInitialImportExportSlices(move) as EditedSlice[]);
  expect(slices.find((slice) => slice.ticker === ticker)!.expectedShare).toBeCloseTo(
    value! / 2 / (value! / 2 + extractPieTotalValue(pie)),
    2,
  );
});

test('what was removed from a pie leaves it whole, without a question about targets, and those of another device stay', async () => {
  const send = jest.spyOn(useExportFromPie, 'execute');
  await beginImportExport({ pieId: HOME_TEAM, mode: 'export', sourceUI: 'test' });
  const removed = getPie(HOME_TEAM)!.instruments.find(({ expectedShare }) => expectedShare === 0)!;
  expect(getPiesImportExportValue('investmentDataByTicker')[removed.ticker]).toMatchObject({ isOnlyWhole: true });
  const kept = getPie(HOME_TEAM)!.instruments.find(({ expectedShare }) => expectedShare > 0)!;
  PiesImportExportActions.setSelectedTickers([removed.ticker, kept.ticker]);
  const { unmount } = renderInApp(<PiesImportExportSelectSharesScreenContent />);
  expect((await screen.findByTestId('move-shares-next')).textContent).toBe('Next');
  act(() => PiesImportExportActions.setSelectedTickers([removed.ticker]));
  expect(screen.getByTestId('move-shares-next').textContent).toBe('Confirm');
  unmount();
  const [first, ...others] = getPie(HOME_TEAM)!.instruments.filter(({ expectedShare }) => expectedShare > 0);
  const elsewhere = Object.fromEntries(others.map(({ ticker }) => [ticker, 0.01]));
  const instrumentShares = { ...elsewhere, [first!.ticker]: round(1 - others.length / 100, 4) };
  await useUpdatePieSlices.endpoint.execute({ path: { pieId: HOME_TEAM }, body: { instrumentShares } });
  await continueWithShares(isHere);
  expect(send).toHaveBeenCalledTimes(1);
  send.mockRestore();
  expect(getOwned(HOME_TEAM)).not.toHaveProperty(removed.ticker);
  expect(getPie(HOME_TEAM)!.instruments.find(({ ticker }) => ticker === first!.ticker)?.expectedShare).toBe(
    instrumentShares[first!.ticker],
  );
});

test('shares leave once, though they are confirmed twice, and are found in the history when the answer is lost', async () => {
  renderInApp(<></>);
  const path = `/rest/autoinvest/buckets/${SOMEDAY}/export`;
  await session.service.control('lose-answer', { path, status: 500 });
  const send = jest.spyOn(useExportFromPie, 'execute');
  const { ALDR_EQ: before } = getOwned(SOMEDAY);
  await beginImportExport({ pieId: SOMEDAY, mode: 'export', sourceUI: 'test' });
  PiesImportExportActions.setSelectedTickers(['ALDR_EQ']);
  PiesImportExportActions.setQuantityByTicker('ALDR_EQ', 1);
  await Promise.all([continueWithShares(isHere), continueWithShares(isHere)]);
  expect(send).toHaveBeenCalledTimes(1);
  send.mockRestore();
  await session.service.control('lose-answer', { path });
  expect(getOwned(SOMEDAY).ALDR_EQ).toBe(before! - 1);
  expect(await screen.findByText('Your shares are out of the pie now')).toBeTruthy();
});

test('more shares than there are don’t go as fewer: their number is asked for again', async () => {
  await beginImportExport({ pieId: SOMEDAY, mode: 'export', sourceUI: 'test' });
  PiesImportExportActions.setSelectedTickers(['ALDR_EQ']);
  renderInApp(<PiesImportExportSelectSharesScreenContent />);
  fireEvent.change(await screen.findByTestId('quantity-ALDR_EQ'), { target: { value: '100' } });
  const send = jest.spyOn(useExportFromPie, 'execute');
  await press('move-shares-next');
  expect(await screen.findByText('You can enter 11 at most.')).toBeTruthy();
  expect(send).not.toHaveBeenCalled();
  send.mockRestore();
});

test('targets that were set for what moves aren’t lost without a question', async () => {
  renderInApp(<></>);
  await beginImportExport({ pieId: HOME_TEAM, mode: 'import', sourceUI: 'test' });
  PiesImportExportActions.setSelectedTickers(['DUNE_EQ']);
  await act(() => continueWithShares(isHere));
  await press(await screen.findByText('Equal'));
  await press('screen-header-close-button');
  await press(await screen.findByText('Leave'));
  await waitFor(() => expect(screen.queryByText('Equal')).toBeNull());
});

test('a pie takes no more instruments than it can hold', async () => {
  await beginImportExport({ pieId: HOME_TEAM, mode: 'import', sourceUI: 'test' });
  const held = getPie(HOME_TEAM)!.instruments.find(({ expectedShare }) => expectedShare > 0)!.ticker;
  const others = Array.from({ length: 48 }, (_, index) => `NEW${index}_EQ`);
  // Three slices are there, and another has been removed.
  PiesImportExportActions.setSelectedTickers([held, ...others.slice(1)]);
  expect(ensureFitsIntoPie()).toBe(true);
  PiesImportExportActions.setSelectedTickers([held, ...others]);
  expect(ensureFitsIntoPie()).toBe(false);
});

test('while the catalogue can’t tell what the shares are, they don’t pass for what no pie may hold', async () => {
  const before = useInstrumentsStore.getState();
  const { ALDR_EQ: _missing, ...instrumentsByTicker } = before.instrumentsByTicker;
  useInstrumentsStore.setState({ instrumentsByTicker });
  await session.service.control('answer', { path: '/instrumentarium/v2/instruments/find', status: 500, body: {} });
  expect(await beginImportExport({ pieId: SOMEDAY, mode: 'import', sourceUI: 'test' })).toEqual({ continue: false });
  await session.service.control('answer', { path: '/instrumentarium/v2/instruments/find' });
  useInstrumentsStore.setState(before);
});

test('who asks before the holdings have come isn’t told that there are none', async () => {
  useAccountTradingDataStore.setState({ dataInitialStatus: 'not-fetched' });
  setPositions([]);
  expect(await beginImportExport({ pieId: SOMEDAY, mode: 'import', sourceUI: 'test' })).toEqual({ continue: true });
});

test('a pie whose customer has gone on to another one doesn’t take its place, nor say anything', async () => {
  const begin = (pieId: number) => asPress(() => beginImportExport({ pieId, mode: 'export', sourceUI: 'test' }));
  const answer = holdAnswer(`/bucket-results/${HOME_TEAM}`, true);
  const late = begin(HOME_TEAM);
  await answer.isHeld();
  asPress(abandonPresses);
  expect(await begin(SOMEDAY)).toEqual({ continue: true });
  answer.letThrough();
  expect(await late).toEqual({ continue: false });
  expect(getPiesImportExportValue('pieId')).toBe(SOMEDAY);
});

test('with nothing to move, nothing is sent', async () => {
  const send = jest.spyOn(useImportToPie, 'execute');
  await beginImportExport({ pieId: SOMEDAY, mode: 'import', sourceUI: 'test' });
  await continueWithShares(isHere);
  expect(send).not.toHaveBeenCalled();
});
