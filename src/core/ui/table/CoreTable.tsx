import { useLayoutEffect, useState } from 'react';
import { useContainerDimensions } from '@/core/layout/container';
import { createArch } from '@/core/util/arch';
import { useDebouncedValue, useEventCallback, useOnce, useValueDidUpdate } from '@/core/util/hooks';
import { CoreTableContent, type CoreTableProps } from './CoreTableContent';
import { ArchInstanceContext, type CoreTableArch, TableIdContext } from './tableContexts';
import { useTablesStore } from './tablesStore';

/** Those of one id share an entry: a screen keeps its table while another lies over it. */
const mounted = new Set<{ id: string; create: () => void }>();

/** Rows of one height under columns that the customer sorts, moves, resizes and hides. Two tables of one id can't stand side by side. */
export function CoreTable<Item, Group = unknown>(props: CoreTableProps<Item, Group>) {
  const { width } = useContainerDimensions();
  const id = useOnce(props.id);
  const create = () =>
    useTablesStore.getState().createTable(id, {
      containerWidth: width,
      columns: props.columns,
      hydrateFromLocalStorage: !props.disablePersistence,
      groupingConfig: props.groupingConfig,
    });
  useState(create);
  const createAgain = useEventCallback(create);
  useLayoutEffect(() => {
    // Another mount's end may have taken the entry: React mounts twice, and a layout swaps one table for another.
    if (!useTablesStore.getState().columnsStateByTableId[id]) create();
    const own = { id, create: createAgain };
    mounted.add(own);
    return () => {
      mounted.delete(own);
      const beneath = [...mounted].findLast((table) => table.id === id);
      if (beneath) beneath.create();
      else useTablesStore.getState().deleteTable(id);
    };
    // oxlint-disable-next-line react/exhaustive-deps -- for the table's life
  }, [id]);

  const settledWidth = useDebouncedValue(width, 10);
  useValueDidUpdate(settledWidth, () => useTablesStore.getState().setContainerWidth(id, width));

  const [arch] = useState<CoreTableArch>(createArch);
  return (
    <ArchInstanceContext.Provider value={arch}>
      <TableIdContext.Provider value={id}>
        <CoreTableContent {...props} />
      </TableIdContext.Provider>
    </ArchInstanceContext.Provider>
  );
}
