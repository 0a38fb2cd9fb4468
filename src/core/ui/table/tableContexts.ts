import { createContext, useContext } from 'react';
import type { Arch } from '@/core/util/arch';
import type { AnyColumn } from './tableColumns';

export type CoreTableArch = Arch<{ groupExpanded: { groupKey: string } }>;

export const TableIdContext = createContext<string | undefined>(undefined);
export const ArchInstanceContext = createContext<CoreTableArch | null>(null);
export const ColumnIdContext = createContext('');

/** The columns in view. What can't be dragged at either end stands still; the body's columns change places. */
export type ColumnSections = Readonly<Record<'head' | 'body' | 'tail', readonly AnyColumn[]>>;
export const ColumnSectionsContext = createContext<ColumnSections>({ head: [], body: [], tail: [] });

export const useTableId = (): string | undefined => useContext(TableIdContext);

export function useArchInstance(): CoreTableArch {
  const arch = useContext(ArchInstanceContext);
  if (!arch) throw new Error('CoreTable - useArchInstance called outside of ArchInstanceContext.Provider');
  return arch;
}

export const useColumnId = (): string => useContext(ColumnIdContext);
