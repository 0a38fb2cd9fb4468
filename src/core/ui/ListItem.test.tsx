import { fireEvent, render, screen } from '@testing-library/react';
import { CoreCheckBox } from './CoreCheckBox';
import { iconPaths, icons } from './iconDrawings';
import { ListItem, type ListItemProps } from './ListItem';

/** The icons that are drawn, by name and size. */
function readIcons(container: HTMLElement): string[] {
  return [...container.querySelectorAll('svg')].map((svg) => {
    const drawing = svg.querySelector('path')?.getAttribute('d');
    const name = Object.keys(icons).find((key) => iconPaths[icons[key]![0]] === drawing);
    return `${name} ${svg.getAttribute('width')}`;
  });
}

test.each<[keyof typeof ListItem, Partial<ListItemProps> & { icon?: 'info' }, string[]]>([
  ['RightArrow', { rightIcon: 'pdf', rightIconSize: 40 }, ['direction-direction-forward-thickness-default 14']],
  ['DownArrow', { rightIcon: 'pdf' }, ['direction-direction-down-thickness-default 16']],
  ['Feature', {}, ['check-size-default-with-bg 24']],
  ['Feature', { icon: 'info', leftIcon: 'copy' }, ['copy 24']],
  ['Master', { selected: true }, ['tick 30']],
  ['Master', { selected: true, leftColumn: true }, ['tick 30']],
  ['Master', { selected: true, switch: true }, []],
])('%s draws its own icons', (variant, props, expected) => {
  const Row = ListItem[variant];
  expect(readIcons(render(<Row title="Row" {...props} />).container)).toEqual(expected);
});

test('a press hands over the id of the row, which says what it turns on', () => {
  const onPress = jest.fn();
  const { rerender } = render(<ListItem.Master title="Reinvest" id="REINVEST" switch selected onPress={onPress} />);
  const row = screen.getByRole('switch', { name: 'Reinvest' });
  expect(row.getAttribute('aria-checked')).toBe('true');
  fireEvent.click(row);
  expect(onPress.mock.calls).toEqual([['REINVEST']]);

  for (const state of [{ disabled: true }, { loading: true }]) {
    rerender(<ListItem.Master title="Reinvest" onPress={onPress} {...state} />);
    fireEvent.click(screen.getByText('Reinvest'));
  }
  expect(onPress).toHaveBeenCalledTimes(1);
});

test('no button of a row lies within another, and each does its own', () => {
  const pressed: string[] = [];
  const press = (name: string) => () => pressed.push(name);
  const { container } = render(
    <>
      <ListItem.Master
        title="Statement"
        onPress={press('row')}
        rightButtonIcon="copy"
        onRightButtonPress={press('copy')}
        bottomButtonText="Open"
        onBottomButtonPress={press('open')}
      />
      <ListItem.Master title={'I know the <a id="risks">risks</a>'} checkbox onPress={press('box')} onTitleLinkPress={press('link')} />
    </>,
  );
  expect(container.querySelectorAll(':is([role=button], [role=checkbox]) :is([role=button], [role=link])')).toHaveLength(0);
  fireEvent.click(screen.getByText('Statement'));
  for (const name of ['Copy', 'Open']) fireEvent.click(screen.getByRole('button', { name }));
  fireEvent.click(screen.getByRole('checkbox', { name: 'I know the risks' }));
  fireEvent.click(screen.getByRole('link'));
  expect(pressed).toEqual(['row', 'copy', 'open', 'box', 'link']);
});

test.each([
  ['', {}, ['box', 'text']],
  [' with links beside it', { additionalContentHasInnerPressables: true }, ['box']],
  [' that only looks disabled', { faded: true }, ['box', 'text']],
  [' that is disabled', { disabled: true }, []],
  [' that is disabled, with links beside it', { disabled: true, additionalContentHasInnerPressables: true }, []],
])('a tick box%s takes presses on the right places', (_, props, expected) => {
  const pressed: string[] = [];
  for (const place of ['box', 'text']) {
    const { unmount } = render(
      <CoreCheckBox
        state="indeterminate"
        testID="box"
        onPress={() => pressed.push(place)}
        RightContentComponent={() => <span data-testid="text">I agree</span>}
        {...props}
      />,
    );
    expect(screen.getByRole('checkbox', { name: 'I agree' }).getAttribute('aria-checked')).toBe('mixed');
    fireEvent.click(screen.getByTestId(place));
    unmount();
  }
  expect(pressed).toEqual(expected);
});

test('the Space key turns a switch', () => {
  const onPress = jest.fn();
  render(<ListItem.Master title="Alerts" switch onPress={onPress} />);
  fireEvent.keyDown(screen.getByRole('switch'), { key: ' ' });
  expect(onPress).toHaveBeenCalledTimes(1);
});
