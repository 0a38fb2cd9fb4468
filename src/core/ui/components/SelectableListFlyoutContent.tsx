import { useContainerSafeAreaInsets } from '@/core/layout/container';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { useFlyoutPresentationStyle } from '@/core/layout/flyouts/useFlyoutPresentationStyle';
import { getFooterBottomOffset } from '../getFooterBottomOffset';
import { SelectableList } from './SelectableList';
import type { SelectableListFlyoutProps } from './selectableListFlyout';

export function SelectableListFlyoutContent({
  items,
  initialSelectedItemId,
  onItemSelect,
  insertInitialSelectedItemAtTop = true,
  close,
}: FlyoutContentProps<SelectableListFlyoutProps>) {
  const isSheet = useFlyoutPresentationStyle() === 'flyout';
  const insets = useContainerSafeAreaInsets();
  return (
    <SelectableList
      items={items}
      selectedItemId={initialSelectedItemId}
      selectedItemInitialVisualizationMethod={insertInitialSelectedItemAtTop ? 'insert-top' : 'scroll'}
      topmostSeparator="hidden"
      bottommostSeparator="hidden"
      contentContainerStyle={{ paddingBottom: isSheet ? getFooterBottomOffset(insets) : 6 }}
      onSelect={(id) => {
        close();
        return onItemSelect(id);
      }}
    />
  );
}
