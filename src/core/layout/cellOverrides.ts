import { createContext, useContext } from 'react';
import { z } from 'zod';
import { keepOnDevice } from '@/core/storage/keepOnDevice';
import { LocalStorageClient, createLocalStorageMap } from '@/core/storage/localStorageClient';
import { useEventCallback } from '@/core/util/hooks';
import { createAppStore } from '@/core/util/stores';
import type { Cell } from './layoutModel';
import type { LayoutRoute } from './places';
import { registry } from './registry';

/** What the customer, or a feature for them, made of a cell. */
const LayoutCellOverridesSchema = z
  .object({ collapsed: z.boolean(), size: z.number(), maxSize: z.number(), separatorsHidden: z.boolean() })
  .partial();
export type CellOverrides = z.infer<typeof LayoutCellOverridesSchema>;
export type CellOverridesByCellId = Readonly<Record<string, CellOverrides>>;

const storage = new LocalStorageClient({
  cellOverridesByCellId: createLocalStorageMap('document-dir', LayoutCellOverridesSchema),
});

export const useLayoutStore = createAppStore<{ cellOverridesByCellId: CellOverridesByCellId }>(
  'How wide a column is suits the device, whoever is logged in',
  () => ({ cellOverridesByCellId: {} }),
);
keepOnDevice(useLayoutStore, 'cellOverridesByCellId', storage, 'cellOverridesByCellId');

/** They hold for every cell of that id, in all layouts. */
export function overrideCell(cell: Cell, changes: CellOverrides): void {
  const { id } = cell;
  if (id === undefined) {
    console.warn(`[layout-manager] Attempted to change a cell with no id. Please add an id to the cell. Cell: ${JSON.stringify(cell)}`);
    return;
  }
  useLayoutStore.setState(({ cellOverridesByCellId: all }) => ({ cellOverridesByCellId: { ...all, [id]: { ...all[id], ...changes } } }));
}

const isCollapsed = (id: string | undefined): boolean =>
  id !== undefined && useLayoutStore.getState().cellOverridesByCellId[id]?.collapsed === true;

const hasCollapsedStack = (value: unknown): boolean => {
  if (typeof value !== 'object' || value === null) return false;
  const { id, content } = value as Partial<Cell>;
  return (content?.type === 'screen-stack' && isCollapsed(id)) || Object.values(value).some(hasCollapsedStack);
};

/** What opened in there would be seen by nobody. */
export const isStackFoldedAway = ({ layout, screens }: LayoutRoute): boolean =>
  screens.getState().detachedIds.length > 0 && hasCollapsedStack(layout.structure);

const toSize = (size: number | 'default') => (size === 'default' ? undefined : size);

/** Lets a feature change the cells of that id from anywhere. */
export function registerCellController({ id }: { id: string }) {
  const change = (changes: CellOverrides) => {
    const [cell] = registry.getCellsById(id);
    if (cell) overrideCell(cell, changes);
  };
  const selectIsCollapsed = ({ cellOverridesByCellId: all }: { cellOverridesByCellId: CellOverridesByCellId }) =>
    all[id]?.collapsed ?? false;
  return {
    resize: (size: number | 'default'): void => change({ size: toSize(size) }),
    collapse: (collapsed: boolean): void => change({ collapsed }),
    hideSeparators: (separatorsHidden: boolean): void => change({ separatorsHidden }),
    setMaxSize: (size: number | 'default'): void => change({ maxSize: toSize(size) }),
    getIsCollapsed: (): boolean => selectIsCollapsed(useLayoutStore.getState()),
    useIsCollapsed: (): boolean => useLayoutStore(selectIsCollapsed),
  };
}
export type CellController = ReturnType<typeof registerCellController>;

/** The cell that a component is drawn in. */
export const CellContext = createContext<Cell | null>(null);

function useOverrideCell(): (changes: CellOverrides) => void {
  const cell = useContext(CellContext);
  return useEventCallback((changes: CellOverrides) => {
    if (cell) overrideCell(cell, changes);
  });
}

/** @public */
export function useCollapseCell(): (collapsed: boolean) => void {
  const override = useOverrideCell();
  return useEventCallback((collapsed: boolean) => override({ collapsed }));
}

/** @public */
export function useResizeCell(): (size?: number) => void {
  const override = useOverrideCell();
  return useEventCallback((size?: number) => override({ size }));
}
