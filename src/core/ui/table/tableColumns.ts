import type { ComponentType } from 'react';
import type { ViewStyle } from 'react-native';
import { z } from 'zod';
import type { Translate } from '@/core/l10n/translate';
import type { ComparisonResult } from '@/core/util/result';

export const SortDirectionSchema = z.enum(['ascending', 'descending']);
export type SortDirection = z.infer<typeof SortDirectionSchema>;

export const CoreTableAppliedSortingSchema = z.object({ columnId: z.string(), sortDirection: SortDirectionSchema });
export type CoreTableAppliedSorting = z.infer<typeof CoreTableAppliedSortingSchema>;

export const CoreTableColumnsStateSchema = z.object({
  /** The width that the columns were last fitted to. */
  containerWidth: z.number(),
  /** Null leaves the rows in the caller's order. */
  appliedSorting: CoreTableAppliedSortingSchema.nullable(),
  /** Hidden ones included. */
  columnsOrder: z.array(z.string()),
  hiddenColumnsById: z.record(z.string(), z.boolean()),
  columnWidthsById: z.record(z.string(), z.number()),
});
export type CoreTableColumnsState = z.infer<typeof CoreTableColumnsStateSchema>;

export const CoreTableGroupingStateSchema = z.object({ groupingApplied: z.boolean(), collapsedGroupIds: z.array(z.string()) });
export type CoreTableGroupingState = z.infer<typeof CoreTableGroupingStateSchema>;

export type CoreTableItemRow<Item> = { item: Item };
export type CoreTableGroupRow<Item, Group = unknown> = { key: string; group: Group; items: readonly Item[]; isExpanded: boolean };

export type CoreTableCellProps<Row> = { row: Row; alignment?: ViewStyle['alignItems']; paddingHorizontal: number };
export type CoreTableColumnTitleProps = { isTableEmpty: boolean; appliedSorting?: CoreTableAppliedSorting };
export type CoreTableComparer<Item> = (a: Item, b: Item) => ComparisonResult;

export type CoreTableColumnSort<Item> = {
  sort?: CoreTableComparer<Item>;
  sortBy?: (item: Item) => number | string | null | undefined;
  sortByKey?: keyof Item & string;
};

export type CoreTableColumn<Item, Group = unknown> = CoreTableColumnSort<Item> & {
  id: string;
  getTitle?: (translate: Translate) => string;
  /** In place of the title; a header's button too. */
  TitleComponent?: ComponentType<CoreTableColumnTitleProps>;
  ContentComponent?: ComponentType<CoreTableCellProps<CoreTableItemRow<Item>>>;
  GroupContentComponent?: ComponentType<CoreTableCellProps<CoreTableGroupRow<Item, Group>>>;
  /** Also the width to start from. */
  minWidth?: number;
  maxWidth?: number;
  /** The share in width that is handed out or taken back. */
  flex?: number;
  alignment?: ViewStyle['alignItems'];
  noDrag?: boolean;
  noHide?: boolean;
  hiddenByDefault?: boolean;
};

export type CoreTableGroupingConfig<Item, Group = unknown> = {
  getGroupKey: (item: Item) => string;
  getGroup: (key: string, items: readonly Item[]) => Group;
};

/** A table's own parts don't look into its items. */
// oxlint-disable-next-line typescript/no-explicit-any
export type AnyColumn = CoreTableColumn<any, any>;
// oxlint-disable-next-line typescript/no-explicit-any
export type AnyGroupingConfig = CoreTableGroupingConfig<any, any>;
