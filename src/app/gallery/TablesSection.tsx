/*
 * Shows a table of 2,000 generated positions, plain, grouped by sector or empty. A position is
 * nothing but an id; its name, sector and quantity are computed from that id whenever a cell, a
 * sort or a group needs them. Results are the exception: they sit in a store, a timer alters them,
 * and each result cell reads its own entry. The table is therefore handed the same rows
 * throughout, while the numbers in its cells move.
 */
import { useEffect, useState } from 'react';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { CoreTable } from '@/core/ui/table/CoreTable';
import { CoreTableColumnsSettingsButton } from '@/core/ui/table/CoreTableColumnsSettingsButton';
import { CoreTableDefaultColumnContentComponent, CoreTableGroupToggle } from '@/core/ui/table/tableCells';
import type { CoreTableCellProps, CoreTableColumn, CoreTableGroupRow, CoreTableItemRow } from '@/core/ui/table/tableColumns';
import { TavoSegmentedControl } from '@/core/ui/TavoSegmentedControl';
import { getThemeColorNameForNumber } from '@/core/ui/theme';
import { createAppStore } from '@/core/util/stores';

const sectors = ['Energy', 'Health', 'Software', 'Transport', 'Water'];
const ids = Array.from({ length: 2000 }, (_, index) => `${index}`);
/**
 * Id 9 gives 9 % 7 = 2, so "Cedar & Sons 9". The id at the end keeps names unique.
 */
const getName = (id: string) => `${['Alder', 'Birch', 'Cedar', 'Dogwood', 'Elm', 'Fir', 'Hazel'][Number(id) % 7]} & Sons ${id}`;
const getSector = (id: string) => sectors[Number(id) % sectors.length]!;
/**
 * Scatters quantities over 0 to 999 in a repeatable way: id 9 gives 71,271 % 1000 = 271.
 */
const getQuantity = (id: string) => (Number(id) * 7919) % 1000;

/**
 * Amounts start between -400,000 and 499,999 cents; id 9 gives 942,561 % 900,000 - 400,000 =
 * -357,439. Ids such as 3 and 14, with a remainder of 3 when divided by 11, start as undefined.
 */
const useResults = createAppStore<{ cents: Readonly<Record<string, number | undefined>> }>(
  'Made-up results are the same for everyone',
  () => ({
    // Some have none.
    cents: Object.fromEntries(ids.map((id) => [id, Number(id) % 11 === 3 ? undefined : ((Number(id) * 104_729) % 900_000) - 400_000])),
  }),
);

/** Every tenth changes, five times a second. */
function useMovingResults(): void {
  // The timer lives as long as the component, and the cleanup keeps a second one from running
  // after a remount. The store is outside the component, so results carry on from where they were.
  useEffect(() => {
    let turn = 0;
    const timer = setInterval(() => {
      turn += 1;
      useResults.setState(({ cents }) => {
        // The copy gives the store a new object instead of changing the one that readers hold.
        const next = { ...cents };
        // In turn 1 this picks ids 9, 19, 29 and so on, and id 9 moves by 9 % 700 - 300 = -291. An
        // id comes round every ten turns, which is two seconds. Missing results are skipped, so
        // they stay missing instead of becoming NaN.
        for (const id of ids) if ((Number(id) + turn) % 10 === 0 && next[id] !== undefined) next[id] += ((Number(id) * turn) % 700) - 300;
        return { cents: next };
      });
    }, 200);
    return () => clearInterval(timer);
  }, []);
}

type CellProps = CoreTableCellProps<CoreTableItemRow<string>>;
type GroupCellProps = CoreTableCellProps<CoreTableGroupRow<string, { sector: string }>>;

const Name = ({ row: { item }, alignment, paddingHorizontal }: CellProps) => (
  <CoreView alignItems={alignment} paddingHorizontal={paddingHorizontal}>
    <CoreText.DescriptionStrong numberOfLines={1} lineHeight="compact">
      {getName(item)}
    </CoreText.DescriptionStrong>
  </CoreView>
);
const Sector = ({ row: { item } }: CellProps) => <CoreTableDefaultColumnContentComponent text={getSector(item)} />;
const Quantity = ({ row: { item } }: CellProps) => <CoreTableDefaultColumnContentComponent text={String(getQuantity(item))} />;

function Result({ row: { item } }: CellProps) {
  // Selects a single number, so the cell depends on its own id and not on the whole record.
  const cents = useResults((state) => state.cents[item]);
  // The sign is written by hand and the amount made absolute, so the minus stands before the pound
  // sign: -357,439 becomes −£3,574.39. Zero takes the plus.
  return cents === undefined ? (
    <CoreTableDefaultColumnContentComponent text="-" />
  ) : (
    <CoreTableDefaultColumnContentComponent
      text={`${cents < 0 ? '−' : '+'}£${(Math.abs(cents) / 100).toLocaleString('en-GB', { minimumFractionDigits: 2 })}`}
      textColor={getThemeColorNameForNumber(cents, 0, 'text1')}
    />
  );
}

const Initial = ({ row: { item } }: CellProps) => (
  <CoreView
    width={32}
    height={32}
    borderRadius={16}
    alignSelf="center"
    alignItems="center"
    justifyContent="center"
    backgroundColor="highlightBrand"
  >
    <CoreText.CaptionStrong color="brand">{getName(item)[0]}</CoreText.CaptionStrong>
  </CoreView>
);

const GroupName = ({ row: { group, items }, alignment, paddingHorizontal }: GroupCellProps) => (
  <CoreView alignItems={alignment} paddingHorizontal={paddingHorizontal}>
    <CoreText.DescriptionStrong numberOfLines={1}>
      {group.sector} ({items.length})
    </CoreText.DescriptionStrong>
  </CoreView>
);
const GroupToggle = ({ row }: GroupCellProps) => <CoreTableGroupToggle row={row} />;
const GroupQuantity = ({ row: { items } }: GroupCellProps) => (
  <CoreTableDefaultColumnContentComponent text={String(items.reduce((sum, id) => sum + getQuantity(id), 0))} />
);

/**
 * One list serves both item rows and group rows; a column without GroupContentComponent supplies
 * nothing for the group row. The first and last columns are fixed at 50 wide and can be neither
 * dragged nor hidden. Sorting by result reads the store at the moment of the call, without
 * subscribing to it.
 */
const columns: readonly CoreTableColumn<string, { sector: string }>[] = [
  { id: 'logo', ContentComponent: Initial, GroupContentComponent: GroupToggle, minWidth: 50, maxWidth: 50, noDrag: true, noHide: true },
  {
    id: 'name',
    getTitle: () => 'Name',
    ContentComponent: Name,
    GroupContentComponent: GroupName,
    sortBy: getName,
    minWidth: 140,
    maxWidth: 320,
    flex: 2,
    alignment: 'flex-start',
  },
  { id: 'sector', getTitle: () => 'Sector', ContentComponent: Sector, sortBy: getSector, minWidth: 90 },
  {
    id: 'quantity',
    getTitle: () => 'Quantity',
    ContentComponent: Quantity,
    GroupContentComponent: GroupQuantity,
    sortBy: getQuantity,
    minWidth: 90,
  },
  { id: 'result', getTitle: () => 'Result', ContentComponent: Result, sortBy: (id) => useResults.getState().cents[id], minWidth: 120 },
  { id: 'settings', TitleComponent: CoreTableColumnsSettingsButton, minWidth: 50, maxWidth: 50, noDrag: true, noHide: true },
];

/**
 * The sector is the group key, and getGroup wraps that key into the object GroupName reads.
 */
const grouping = { getGroupKey: getSector, getGroup: (sector: string) => ({ sector }) };
const getKey = (id: string) => id;
/**
 * A constant, so the empty table gets the same array on each render.
 */
const none: readonly string[] = [];

const NothingHere = () => (
  <CoreView flex={1} alignItems="center" justifyContent="center" pointerEvents="none">
    <CoreText.DescriptionLight>No positions yet</CoreText.DescriptionLight>
  </CoreView>
);

const states = { rows: '2,000 rows', groups: 'Groups', empty: 'Empty' };
type State = keyof typeof states;

/** 2,000 positions whose results move; press, drag and pull the header. */
export function TablesSection() {
  // Starts the timer but reads nothing from the store, so a tick does not redraw this component.
  useMovingResults();
  const [state, setState] = useState<State>('rows');
  // The key makes React build a new table when the segment changes, so nothing held inside the old
  // one carries over. The id differs by segment too, as in gallery-groups.
  return (
    <>
      <CoreView padding={12}>
        <TavoSegmentedControl
          segments={Object.entries(states).map(([id, value]) => ({ id: id as State, value }))}
          selectedSegmentId={state}
          onValueChanged={setState}
        />
      </CoreView>
      <CoreTable
        key={state}
        id={`gallery-${state}`}
        columns={columns}
        rows={state === 'empty' ? none : ids}
        rowHeight={50}
        rowKeyExtractor={getKey}
        onRowPress={() => {}}
        groupingConfig={state === 'groups' ? grouping : undefined}
        EmptyStateComponent={NothingHere}
      />
    </>
  );
}
