/*
 * Draws the menu of one pie, a row for each entry of pieContextMenuItems. The list hands pieId and
 * close down to the rows, and a row runs the hooks its entry brings along to learn its title,
 * state and action. A press starts that action and then closes the menu, while a disabled entry
 * leaves it open and may explain itself.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import { FlyoutScrollView } from '@/core/layout/flyouts/FlyoutScrollView';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import type { PieId } from '@/core/schemas/pies';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';
import { ListItem } from '@/core/ui/ListItem';
import { type PieContextMenuItem, pieContextMenuItems } from './pieContextMenuItems';

export function PieContextMenuContent({ pieId, close }: FlyoutContentProps<{ pieId: PieId }>) {
  const paddingBottom = getFooterBottomOffset(useContainerSafeAreaInsets(), { min: 0 });
  return (
    <FlyoutScrollView contentContainerStyle={{ paddingBottom }}>
      {pieContextMenuItems.map((item) => (
        <PieContextMenuListItem key={item.id} pieId={pieId} item={item} close={close} />
      ))}
    </FlyoutScrollView>
  );
}

type Props = { pieId: PieId; item: PieContextMenuItem; close: () => void };

/**
 * The entry's hooks run before the early return for a hidden one, so their order stays the same
 * when visibility changes. For the same reason a mounted row must keep its item, which the key by
 * id sees to.
 */
export function PieContextMenuListItem({ pieId, item, close }: Props) {
  const title = item.useTitle(useTranslate(), pieId);
  const action = item.useOnItemPress(pieId);
  const onDisabledPress = item.useOnDisableItemPress?.(pieId);
  const isVisible = item.useIsVisible(pieId);
  const isDisabled = item.useIsDisabled(pieId);
  // Either source is enough: the entry's own hook, or the loading flag of an action that is an
  // object.
  const isLoading = item.useIsLoading?.(pieId) || (typeof action === 'object' && action.isLoading);
  if (!isVisible) return null;

  const press = async () => {
    if (isLoading) return;
    if (isDisabled) return onDisabledPress?.();
    // A function is only started, so the menu closes while its promise may still be running:
    // "delete" closes it before its question appears. An open or toggle is awaited first, and if
    // it throws, close isn't reached.
    const work = typeof action === 'function' ? action() : await ('open' in action ? action.open() : action.toggle());
    close();
    return work;
  };
  // A disabled row still takes presses if it has an explanation to give; without one it is
  // disabled outright.
  return (
    <ListItem.Master
      small
      title={title}
      LeftColumnContentComponent={item.LeftColumnComponent}
      backgroundColor="mainBackground"
      loading={isLoading}
      faded={isDisabled}
      disabled={isDisabled && !onDisabledPress}
      onPress={press}
      testID={`pie-menu-${item.id}`}
    />
  );
}
