import { selectableList } from '@/core/ui/components/selectableListFlyout';
import { PickerField, type PickerFieldProps } from '@/core/ui/inputs/PickerField';

type Props = Omit<PickerFieldProps, 'value' | 'onPress'> & {
  items: readonly { id: string; title: string }[];
  selectedItemId?: string;
  onValueChange: (id: string) => void;
};

/** A field for one of a few items. Its handle also shakes it, where the choice is missing. */
export function SelectorInput({ items, selectedItemId, onValueChange, ...props }: Props) {
  const list = selectableList.useOpen(() => ({ items, initialSelectedItemId: selectedItemId, onItemSelect: onValueChange }));
  return <PickerField borderRadius={10} {...props} value={items.find(({ id }) => id === selectedItemId)?.title ?? ''} onPress={list} />;
}
