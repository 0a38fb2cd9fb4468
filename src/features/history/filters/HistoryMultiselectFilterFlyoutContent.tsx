import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { ListItem } from '@/core/ui/ListItem';
import type { HistoryMultiselectFilterProps } from './historyFilterFlyouts';
import { MultiselectFilter } from './MultiselectFilter';

export function HistoryMultiselectFilterFlyoutContent({
  options,
  selected,
  onSelect,
  close,
}: FlyoutContentProps<HistoryMultiselectFilterProps>) {
  const optionsByValue = new Map(options.map((option) => [option.value, option]));
  return (
    <MultiselectFilter
      values={[...optionsByValue.keys()]}
      selected={selected}
      renderOption={(value, row) => {
        const { label, icon } = optionsByValue.get(value)!;
        return <ListItem.Master key={value} title={label} leftIcon={icon} checkbox {...row} />;
      }}
      onConfirm={(values) => {
        onSelect(values);
        close();
      }}
    />
  );
}
