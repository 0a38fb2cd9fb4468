import { memo } from 'react';
import { CoreButton } from '../CoreButton';
import { CoreText } from '../CoreText';
import type { CoreViewProps } from '../CoreView';
import { CoreView } from '../CoreView';
import type { Paint } from '../palettes';
import { HorizontalSeparator } from '../separators';
import type { CoreTableAppliedSorting, CoreTableGroupRow } from './tableColumns';
import { useArchInstance, useTableId } from './tableContexts';
import type { CoreTableRow } from './tableRows';
import { useTablesStore } from './tablesStore';

export const CoreTableCellPaddingHorizontal = 14;

export const CoreTableDefaultColumnTitleComponent = memo(function CoreTableDefaultColumnTitleComponent({
  text,
  appliedSorting,
}: {
  text: string;
  appliedSorting?: CoreTableAppliedSorting;
}) {
  return (
    <CoreText.Caption
      numberOfLines={1}
      selectable={false}
      color={appliedSorting ? 'brand' : 'text2'}
      textAlign="center"
      flexShrink={1}
      marginHorizontal={CoreTableCellPaddingHorizontal}
    >
      {text}
    </CoreText.Caption>
  );
});

type ContentProps = { text: string; textColor?: Paint; alignment?: CoreViewProps['alignItems']; paddingHorizontal?: number };

export const CoreTableDefaultColumnContentComponent = memo(function CoreTableDefaultColumnContentComponent({
  text,
  textColor,
  alignment,
  paddingHorizontal = CoreTableCellPaddingHorizontal,
}: ContentProps) {
  return (
    <CoreText.DescriptionLight
      plain
      numberOfLines={1}
      monospacedDigits
      selectable={false}
      color={textColor ?? 'text1'}
      textAlign="center"
      alignSelf={alignment}
      paddingHorizontal={paddingHorizontal}
    >
      {text}
    </CoreText.DescriptionLight>
  );
});

export type CoreTableRowWrapperProps<Row = CoreTableRow<unknown>> = Pick<CoreViewProps, 'children' | 'onPress'> & {
  row: Row;
  height: number;
  backgroundColor: Paint;
};

export function CoreTableDefaultRowWrapperComponent<Row>({ row: _row, ...props }: CoreTableRowWrapperProps<Row>) {
  return <CoreView {...props} hoverPressBaseColor={props.onPress && 'hover'} />;
}

export const CoreTableRowSeparator = () => (
  <HorizontalSeparator position="absolute" left={0} right={0} bottom={0} height={1} color="altBackground" />
);

/** Opens and closes a group. A single item needs none. */
export const CoreTableGroupToggle = memo(function CoreTableGroupToggle({
  row: { key, items, isExpanded },
}: {
  row: CoreTableGroupRow<unknown>;
}) {
  const tableId = useTableId();
  const arch = useArchInstance();
  if (items.length === 1) return null;
  return (
    <CoreButton.Icon
      icon={isExpanded ? 'direction-direction-down-thickness-default' : 'direction-direction-up-thickness-default'}
      iconSize={14}
      aria-expanded={isExpanded}
      pressDebounceDuration={0}
      onPress={() => {
        useTablesStore.getState().toggleGroupExpand(tableId!, key);
        if (!isExpanded) arch.emit('groupExpanded', { groupKey: key });
      }}
    />
  );
});
