/*
 * Draws one menu row for a ticker from an item that brings its own hooks, title, test id and left
 * column. The row calls those hooks itself and renders nothing when the item says it is not
 * visible.
 */
import type { ComponentType } from 'react';
import type { Translate } from '@/core/l10n/translate';
import { useTranslate } from '@/core/l10n/useTranslate';
import { ListItem, type ListItemProps } from '@/core/ui/ListItem';

export type InstrumentContextMenuItem<Params = unknown> = {
  useIsVisible: (ticker: string) => boolean;
  useOnItemPress: (ticker: string, additionalParams?: Params) => ListItemProps['onPress'];
  getTitle: (translate: Translate) => string;
  getTestId: () => string;
  LeftColumnComponent: ComponentType;
};

type Props<Params> = { item: InstrumentContextMenuItem<Params>; ticker: string; additionalParams?: Params };

export function InstrumentContextMenuListItem<Params>({ item, ticker, additionalParams }: Props<Params>) {
  const translate = useTranslate();
  // Called before the visibility check returns, because the hooks must run in the same order
  // whether the row shows or not.
  const onPress = item.useOnItemPress(ticker, additionalParams);
  if (!item.useIsVisible(ticker)) return null;
  return (
    <ListItem.Master
      small
      title={item.getTitle(translate)}
      leftColumn
      LeftColumnContentComponent={item.LeftColumnComponent}
      backgroundColor="mainBackground"
      onPress={onPress}
      testID={item.getTestId()}
    />
  );
}
