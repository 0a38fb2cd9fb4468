/*
 * Lists a switch for each column that may be hidden, in the order of the columns, and a row that
 * resets the layout. The table's id comes in as a prop; state is read from the store and changed
 * through its actions, so nothing is kept here.
 */
import { memo } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { FlyoutScrollView } from '@/core/layout/flyouts/FlyoutScrollView';
import { ListItem } from '../ListItem';
import type { AnyColumn } from './tableColumns';
import { useTablesStore } from './tablesStore';

export const CoreTableColumnsSettingsScreenToggleVisibilityItem = memo(function CoreTableColumnsSettingsScreenToggleVisibilityItem({
  tableId,
  column: { id, getTitle },
}: {
  tableId: string;
  column: AnyColumn;
}) {
  const translate = useTranslate();
  // A missing flag counts as visible, so the switch is then on.
  const isHidden = useTablesStore((state) => state.columnsStateByTableId[tableId]?.hiddenColumnsById[id]);
  return (
    <ListItem.Master
      small
      switch
      title={getTitle?.(translate) ?? ''}
      selected={!isHidden}
      onPress={() => useTablesStore.getState().toggleColumnVisibility(tableId, id)}
    />
  );
});

export function CoreTableColumnsSettingsMenuContent({ tableId }: { tableId: string }) {
  const translate = useTranslate();
  const order = useTablesStore((state) => state.columnsStateByTableId[tableId]?.columnsOrder);
  const columns = useTablesStore((state) => state.columnsByTableIdByColumnId[tableId]);
  return (
    <FlyoutScrollView>
      {order?.map((id) => {
        // Hidden columns stay in the order and so keep their switch; those with `noHide` or
        // without a definition get none.
        const column = columns?.[id];
        return (
          column && !column.noHide && <CoreTableColumnsSettingsScreenToggleVisibilityItem key={id} tableId={tableId} column={column} />
        );
      })}
      <ListItem.Master
        small
        topSeparatorWider
        title={translate('table.reset')}
        onPress={() => useTablesStore.getState().resetToDefault(tableId)}
      />
    </FlyoutScrollView>
  );
}
