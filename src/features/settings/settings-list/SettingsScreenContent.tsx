import { Fragment } from 'react';
import { useIsDetached } from '@/core/layout/layoutContexts';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { ListItem } from '@/core/ui/ListItem';
import { HorizontalSeparator } from '@/core/ui/separators';
import { type SettingsRow, useSettingsRows } from './useSettingsRows';

export function SettingsScreenContent() {
  return (
    <CoreScrollView>
      {useSettingsRows().map((rows, group) => (
        <Fragment key={rows[0]?.id}>
          {group > 0 && <HorizontalSeparator height={5} color="altBackground" />}
          {rows.map((row, index) => (
            <Row key={row.id} row={row} isLast={index === rows.length - 1} />
          ))}
        </Fragment>
      ))}
    </CoreScrollView>
  );
}

type Props = { row: SettingsRow; isLast: boolean };

function Row({ row, isLast }: Props) {
  const look = {
    title: row.title,
    titleWeight: row.id === 'my-account' ? (500 as const) : undefined,
    description: row.warning ?? row.description,
    descriptionColor: row.warning ? ('warning' as const) : undefined,
    rightText: row.value,
    bottomSeparator: !isLast,
    testID: row.id,
  };
  if ('screen' in row) return <ScreenRow {...look} screen={row.screen} />;
  const Item = row.leadsOn ? ListItem.RightArrow : ListItem.Master;
  return <Item {...look} onPress={row.onPress as () => unknown} />;
}

function ScreenRow({
  screen,
  ...props
}: Parameters<typeof ListItem.RightArrow>[0] & Pick<Extract<SettingsRow, { screen: unknown }>, 'screen'>) {
  const isBeside = useIsDetached();
  const open = screen.useOpen({}, { behaviour: isBeside ? 'reset' : 'push' });
  const isOpen = screen.useIsOpen() && isBeside;
  return <ListItem.RightArrow {...props} onPress={open} highlightColor={isOpen ? 'highlightBrand' : undefined} />;
}
