import { act, render, renderHook } from '@testing-library/react';
import type { OpenPosition } from '@/core/schemas/openPosition';
import { changeSession } from '@/core/util/session';
import {
  getCanSellEquityPositionForInstrument,
  getHasPositionsForInstrument,
  getManualPositions,
  getPosition,
  getPositions,
  setPositions,
  useAreAllCfdPositionsForInstrumentInTheSameDirection,
  useCfdAggregatedPositionsDirectionForInstrument,
  useCfdAggregatedPositionsPartialDataForInstrument,
  useCfdCloseAllPositionItems,
  usePositionPpl,
  usePositionQuantityForInstrument,
  usePositions,
  usePositionsForInstrument,
  usePositionsIds,
  usePositionsStore,
  useTotalCfdPositionsPplForInstrument,
  useTotalCfdPositionsQuantityForInstrument,
} from './positions';

const open = (positionId: string, code: string, fields: Partial<OpenPosition> = {}): OpenPosition => ({
  category: 'open-position',
  positionId,
  code,
  humanId: positionId,
  ppl: 0,
  quantity: 1,
  averagePrice: 1,
  ...fields,
});
const copy = (positions: OpenPosition[]) => positions.map((position) => ({ ...position }));
const read = <Value,>(hook: () => Value) => renderHook(hook).result.current;

test('of 500 rows only those whose figure changed are drawn again', () => {
  const positions = Array.from({ length: 500 }, (_, index) => open(`p${index}`, `T${index}`));
  setPositions(positions);
  let draws = 0;
  const Row = ({ id, ticker }: { id: string; ticker: string }) => {
    draws += 1;
    usePositionsForInstrument(ticker, { sorted: true });
    return <>{usePositionPpl(id)}</>;
  };
  let lists = 0;
  const List = () => {
    lists += 1;
    return usePositionsIds().map((id) => <Row key={id} id={id} ticker={id.replace('p', 'T')} />);
  };
  render(<List />);
  expect([lists, draws]).toEqual([1, 500]);

  // A message about 20 instruments, of which 3 moved.
  const before = usePositionsStore.getState();
  const message = positions.slice(0, 20).map((position, index) => ({ ...position, ppl: index < 3 ? 5 : 0 }));
  const tickers = message.map(({ code }) => code);
  act(() => setPositions(message, tickers));
  expect([lists, draws]).toEqual([1, 503]);
  expect(getPosition('p7')).toBe(before.positionsById.get('p7'));

  const after = usePositionsStore.getState();
  act(() => setPositions(copy(message), tickers));
  expect(usePositionsStore.getState()).toBe(after);
  // The whole account anew, with nothing new in it.
  act(() => setPositions(copy([...after.positionsById.values()])));
  expect([lists, draws]).toEqual([1, 503]);
});

test('a message about some instruments leaves the others alone', () => {
  setPositions([open('1', 'A'), open('2', 'A'), open('3', 'B')]);
  setPositions([open('1', 'A'), open('4', 'C')], ['A']);
  expect(getPositions({ sorted: false }).map(({ positionId }) => positionId)).toEqual(['1', '3']);
  // What the service says of B can't be read: better what is known than a holding that vanishes.
  setPositions([], ['A', 'B'], ['B']);
  expect(getPositions({ sorted: false }).map(({ positionId }) => positionId)).toEqual(['3']);
  setPositions([open('1', 'A')], [], ['B']);
  expect(getPositions({ sorted: false })).toHaveLength(2);
  setPositions([], ['B']);
  expect([getHasPositionsForInstrument('A'), getHasPositionsForInstrument('B'), getHasPositionsForInstrument(undefined)]).toEqual([
    true,
    false,
    false,
  ]);
});

test('lists come newest first, and leave out what is held in pies alone', () => {
  setPositions([
    open('old', 'A', { created: '2026-01-02T10:00:00+02:00' }),
    open('undated', 'B', { autoInvestQuantity: 1 }),
    open('new', 'C', { created: '2026-01-02T09:00:00Z', sellableQuantity: 0 }),
  ]);
  expect(read(() => usePositions({ sorted: true })).map(({ positionId }) => positionId)).toEqual(['new', 'old', 'undated']);
  expect(getManualPositions().map(({ positionId }) => positionId)).toEqual(['old', 'new']);
  expect(['A', 'B', 'C', 'D'].map(getCanSellEquityPositionForInstrument)).toEqual([true, false, false, false]);
});

test('the positions of a CFD are taken together', () => {
  setPositions([
    open('1', 'OIL', { quantity: 3, ppl: 5, fxFee: 1 }),
    open('2', 'OIL', { quantity: -1, ppl: -3 }),
    open('3', 'GAS', { quantity: -2, ppl: 0 }),
    open('4', 'TIN', { ppl: 9 }),
  ]);
  const oil = { ticker: 'OIL', category: 'CFD' as const };
  const gas = { ticker: 'GAS', category: 'CFD' as const };
  expect(read(() => useTotalCfdPositionsQuantityForInstrument('OIL', oil))).toBe(2);
  expect([oil, gas].map((each) => read(() => useCfdAggregatedPositionsDirectionForInstrument(each.ticker, each)))).toEqual(['buy', 'sell']);
  expect([oil, gas].map((each) => read(() => useAreAllCfdPositionsForInstrumentInTheSameDirection(each.ticker, each)))).toEqual([
    false,
    true,
  ]);
  expect(read(() => useCfdAggregatedPositionsPartialDataForInstrument('OIL', oil, ['totalPpl', 'totalGrossPpl']))).toEqual({
    totalPpl: 2,
    totalGrossPpl: 1,
  });
  // The catalogue may lack it.
  expect(read(() => useTotalCfdPositionsPplForInstrument('OIL', undefined))).toBe(2);
  expect(read(() => usePositionQuantityForInstrument(oil))).toBeUndefined();

  expect(read(() => useCfdCloseAllPositionItems(['OIL', 'GAS']))).toEqual({
    all: { result: 2, positionsIds: ['1', '2', '3'] },
    profitable: { result: 5, positionsIds: ['1'] },
    losing: { result: -3, positionsIds: ['2'] },
    closedMarketPositions: ['TIN'],
  });
});

test('another account starts with none', () => {
  setPositions([open('1', 'A')]);
  changeSession({ customerId: 1, accountId: 2 });
  expect(getPositions({ sorted: false })).toEqual([]);
});
