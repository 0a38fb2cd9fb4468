/*
 * Renders the layer host at window sizes set through the metrics store and checks where column
 * layouts put screens, then checks the geometry of separators without rendering. The rendered
 * tests share the registered screens and the navigation state kept in modules, so their order
 * matters: the second starts from the item that the first one chose. Tests that open something
 * over the list go back or close it again, to leave the list for the next one.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { setErrorReporter } from '@/core/util/reportError';
import { delay } from '@/core/util/time';
import { handleBackPress } from './backPress';
import { registerCellController } from './cellOverrides';
import { getSeparator } from './drawing/CellSeparators';
import { LayerHost } from './LayerHost';
import { useBoundScreenOpener } from './layoutContexts';
import { type Cell, type LayoutDescriptor, LayoutPresets, type Side } from './layoutModel';
import { registerScreen } from './registerScreen';
import { registerTabsFrame } from './registry';
import { startLayout } from './RootLayer';
import { registerTab, showTabs, startFollowingTabs } from './tabs';
import { TabsContentOutlet } from './TabsContentOutlet';
import { useWindowMetricsStore } from './windowMetrics';

/**
 * From 690 wide, the list stands detached beside a stack for details; any narrower, a single
 * column holds everything. The column ids come from the list's name, so the cell controllers below
 * must use `listColumn` and `listDetails` to reach them.
 */
const twoColumns = (list: string): Record<'default', LayoutDescriptor> => ({
  default: {
    id: 'default',
    links: { screens: [list, 'item', 'note'], layouts: ['further:default'] },
    structure: {
      type: 'condition',
      if: { minWidth: 690 },
      then: {
        type: 'columns',
        columns: [
          { type: 'column', id: `${list}Column`, content: { type: 'detached-screen', id: list }, separators: { right: 1 } },
          { type: 'column', id: `${list}Details`, content: { type: 'screen-stack' } },
        ],
      },
      else: LayoutPresets.SingleColumn().default.structure,
    },
  },
});
const item = registerScreen<{ name: string }>({
  id: 'item',
  header: {},
  defaultParams: { name: 'nothing' },
  // Printing the index tells an item at the bottom of the details column (0) from one that lies
  // above the list in a single stack (1).
  content: ({ name, navigation }) => `Item ${name} at ${navigation?.indexInStack}`,
});
const note = registerScreen({ id: 'note', header: {}, layouts: LayoutPresets.SingleColumn(), content: () => 'Note' });
const alone = registerScreen({ id: 'alone', header: {}, layouts: LayoutPresets.SingleColumn(), content: () => 'Alone' });
registerScreen({
  id: 'list',
  header: { getTitle: () => 'List' },
  defaultParams: {},
  layouts: twoColumns('list'),
  // The three buttons cover three ways to open: a screen that this layout's links lack, an item
  // that replaces what the details column holds (`reset`), and one that gives way to what a
  // customer has opened (`fill`).
  content: function List() {
    const openItem = useBoundScreenOpener(item.open);
    const openAlone = useBoundScreenOpener(alone.open);
    return (
      <>
        <button onClick={() => void openAlone({})}>open what isn’t listed</button>
        <button onClick={() => void openItem({ name: 'chosen' }, { behaviour: 'reset' })}>choose</button>
        <button onClick={() => void openItem({ name: 'proposed' }, { behaviour: 'fill' })}>propose</button>
      </>
    );
  },
});
/**
 * This structure is itself a condition on width. Nested under the height condition below, it gives
 * columns only from 740 high and 690 wide; failing either bound gives a single column.
 */
const { default: beside } = twoColumns('further');
const further = registerScreen({
  id: 'further',
  header: { getTitle: () => 'Further' },
  defaultParams: {},
  // High enough only together with the header above the columns.
  layouts: {
    default: {
      ...beside,
      structure: {
        type: 'condition',
        if: { minHeight: 740 },
        then: beside.structure,
        else: LayoutPresets.SingleColumn().default.structure,
      },
    },
  },
  content: () => 'Further list',
});
const controller = registerCellController({ id: 'listColumn' });

/**
 * Waiting inside `act` applies the state updates that land during the 400 ms before the next
 * assertion runs.
 */
const settle = () => act(() => delay(400));
const sees = (text: string) => screen.queryByText(text) !== null;

// Runs once, so tabs, stacks and the window size carry over between tests. The window of 1000 by
// 800 meets both the width bound of 690 and the height bound of 740.
beforeAll(async () => {
  startLayout();
  startFollowingTabs();
  registerTabsFrame(TabsContentOutlet);
  useWindowMetricsStore.getState().setWindowMetrics({ dimensions: { width: 1000, height: 800 } });
  showTabs(registerTab({ id: 'list', layoutId: 'list:default' }).id);
});
// The testing library unmounts after each test, so the host is rendered anew over the navigation
// state that remained.
beforeEach(async () => {
  render(<LayerHost />);
  await settle();
});

test('a list opens what is chosen in the column beside it, in place of what was there', async () => {
  // No test has opened an item yet, so the name is the one from `defaultParams`.
  expect(sees('Item nothing at 0')).toBe(true);
  await act(async () => fireEvent.click(screen.getByText('choose')));
  expect([sees('Item chosen at 0'), sees('Item nothing at 0')]).toEqual([true, false]);
});

test('what fills the column beside a list goes with it, and never takes the place of what customers have opened', async () => {
  const resize = (width: number) => act(() => useWindowMetricsStore.getState().setWindowMetrics({ dimensions: { width, height: 800 } }));
  const propose = () => act(async () => fireEvent.click(screen.getByText('propose')));
  // The item chosen in the test before counts as opened by the customer, so the proposal must
  // leave it alone.
  await propose();
  expect(sees('Item chosen at 0')).toBe(true);
  // 400 is below 690, so both columns merge into one stack: the list at 0 and the chosen item
  // above it at 1.
  await resize(400);
  expect(sees('Item chosen at 1')).toBe(true);
  // Takes the chosen item off the stack, so that the next proposal finds nothing of the customer's
  // in its way.
  act(() => void handleBackPress());
  await settle();

  await resize(1000);
  await propose();
  expect(sees('Item proposed at 0')).toBe(true);
  await resize(400);
  await settle();
  // In a single column there is nothing beside the list to fill, so the proposal must not cover
  // the list.
  await propose();
  expect(screen.queryByText(/Item/)).toBeNull();

  await resize(1000);
  await propose();
  // Pressing inside the proposed item makes it the customer's own. That is why it now outlasts the
  // narrowing, which removed the untouched one above.
  fireEvent.mouseDown(screen.getByText(/Item proposed/));
  await resize(400);
  await settle();
  expect(sees('Item proposed at 1')).toBe(true);
  act(() => void handleBackPress());
  await settle();
  // The tests that follow expect columns and measure against a width of 1000.
  await resize(1000);
});

test('what a layout doesn’t list is named when it should open in there', async () => {
  const report = jest.fn();
  setErrorReporter(report);
  await act(async () => fireEvent.click(screen.getByText('open what isn’t listed')));
  // Joining the calls turns the reported error into text, in which the screen's id has to come
  // before the layout's.
  expect(report.mock.calls.join()).toMatch(/"alone".*"list:default"/);
});

test('a collapsed column gives its room away, and comes back by its tab', async () => {
  const getWidth = () => (screen.getByTestId('screen-item').parentElement as HTMLElement).style.width;
  // The columns share what the separator of 1 leaves: (1000 - 1) / 2 = 499.5.
  expect(getWidth()).toBe('499.5px');
  act(() => controller.collapse(true));
  // The separator gives up its room along with the column, hence the full 1000 and not 999.
  expect([getWidth(), controller.getIsCollapsed()]).toEqual(['1000px', true]);
  fireEvent.click(screen.getByTestId('layout-cell-expand-right'));
  expect([getWidth(), controller.getIsCollapsed()]).toEqual(['499.5px', false]);
});

test('what opens while its column is folded away comes in a modal', async () => {
  const details = registerCellController({ id: 'listDetails' });
  const isInModal = () => screen.getByText('Note').closest('[role=dialog]') !== null;
  act(() => details.collapse(true));
  await act(() => note.open());
  await settle();
  expect(isInModal()).toBe(true);
  // `getByText` throws when several elements match, so the note in the modal has to be gone before
  // the second one opens.
  act(note.closeAllModals);
  await settle();
  act(() => details.collapse(false));
  await act(() => note.open());
  expect(isInModal()).toBe(false);
  act(() => void handleBackPress());
  await settle();
});

test('what opens from a card never appears beneath it', async () => {
  await act(() => alone.open());
  await settle();
  // The list's layout links `note`, so it could go to the details column, but `alone` now covers
  // that column. A dialog is the place where it can be seen.
  await act(() => note.open());
  await settle();
  expect(screen.getByText('Note').closest('[role=dialog]')).not.toBeNull();
  act(note.closeAllModals);
  act(alone.closeAllModals);
  await settle();
});

test('a layout pushed above another has one header for all its columns, which leads back', async () => {
  await act(() => further.open({}, { withLayout: 'default' }));
  await settle();
  // Counting the buttons is what proves the shared header: one header for each column would give
  // two.
  expect([sees('Further list'), screen.getAllByLabelText('Back').length]).toEqual([true, 1]);
  fireEvent.click(screen.getByLabelText('Back'));
  await settle();
  expect([sees('Further list'), sees('choose')]).toEqual([false, true]);

  await act(() => further.open({}, { strategy: 'modal' }));
  await settle();
  // As a modal the same layout offers Close, again once for both columns.
  const closes = screen.getAllByLabelText('Close');
  expect(closes.length).toBe(1);
  // By keyboard it comes before all that the columns hold.
  expect(closes[0]!.compareDocumentPosition(screen.getByText('Further list'))).toBe(Node.DOCUMENT_POSITION_FOLLOWING);
  act(() => void handleBackPress());
  await settle();
  expect(sees('Further list')).toBe(false);
});

const column = (rest: Partial<Cell>) => ({ type: 'column', content: { type: 'screen-stack' }, ...rest }) as Cell;
const row = { type: 'row', content: { type: 'screen-stack' }, separators: { top: 2 }, resize: { top: true, left: true } } as Cell;
// The boxes follow from a frame at x 10, y 20 that measures 100 by 200. A line starts its own
// thickness early along its length: 1 on the right gives left 10 + 100 = 110, top 20 - 1 = 19 and
// height 200 + 1 = 201, while 2 at the top gives top 18, left 8 and width 102. A collapsed cell
// keeps a strip of no width at its edge, from which it can be pulled open.
test.each<[string, Cell, boolean, Side, object | undefined]>([
  ['none', column({}), false, 'top', undefined],
  ['a line beside', column({ separators: { right: 1 } }), false, 'right', { top: 19, left: 110, width: 1, height: 201, resize: false }],
  ['one to drag', row, false, 'top', { top: 18, left: 8, width: 102, height: 2, resize: true }],
  [
    'collapsed: where it expands',
    column({ separators: { right: 1 }, float: 'left' }),
    true,
    'right',
    { top: 20, left: 10, width: 0, height: 200, resize: true },
  ],
  ['collapsed: nowhere else', column({ separators: { top: 1 } }), true, 'top', undefined],
])('separators: %s', (_name, cell, hidden, side, expected) => {
  // Spreading `false` adds nothing, so a hidden cell's frame has four zeros even where the cell
  // itself declares a separator.
  const separators = { top: 0, right: 0, bottom: 0, left: 0, ...(!hidden && cell.separators) };
  const safeAreaBorders = { top: false, right: false, bottom: false, left: false };
  const frame = { position: { x: 10, y: 20 }, dimensions: { width: hidden ? 0 : 100, height: 200 }, hidden, separators, safeAreaBorders };
  expect(getSeparator({ cell, frame }, side)).toEqual(expected);
});
