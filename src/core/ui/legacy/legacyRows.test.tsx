import { act, fireEvent, render, screen } from '@testing-library/react';
import { appArch } from '@/core/util/appArch';
import { LegacyItem } from './LegacyItem';
import { LegacyKeyValueItem } from './LegacyKeyValueItem';
import { modifyColorOnPress } from './PressableText';

test('a press shows on its row and takes the line above it', () => {
  render(
    <>
      {[1, 2, 3, 4].map((index) => (
        <LegacyItem
          key={index}
          type="standard"
          id={`row${index}`}
          title={`${index}`}
          isListItem
          listId="addresses"
          index={index}
          onPress={() => {}}
        />
      ))}
    </>,
  );
  const countLines = () => [1, 2, 3, 4].map((index) => screen.getByTestId(`row${index}`).childElementCount - 1).join();
  const atRest = countLines();
  act(() => appArch.emit('itemPressedIn', { listId: 'other', index: 3 }));
  expect(countLines()).toBe(atRest);
  act(() => appArch.emit('itemPressedIn', { listId: 'addresses', index: 3 }));
  expect([atRest, countLines()]).toEqual(['2,2,2,2', '2,1,1,2']);
  act(() => appArch.emit('itemPressedOut', { listId: 'addresses', index: 3 }));
  expect(countLines()).toBe(atRest);
});

test('the key, the value or the whole row can be pressed', () => {
  const presses: string[] = [];
  const props = { layout: 'horizontal', keyText: 'Fee', valueText: '£1' } as const;
  const { rerender } = render(<LegacyKeyValueItem {...props} onInfoButtonPress={() => presses.push('key')} />);
  fireEvent.click(screen.getByText('£1'));
  fireEvent.click(screen.getByText('Fee'));
  rerender(<LegacyKeyValueItem {...props} pressableType="core-view" onPress={() => presses.push('row')} />);
  fireEvent.click(screen.getByText('£1'));
  expect(presses).toEqual(['key', 'row']);
});

test.each([
  ['hsl(0, 0%, 20%)', 50],
  ['hsl(0, 0%, 30%)', 0],
  ['hsl(0, 0%, 100%)', 70],
])('%s held down has the lightness %d', (color, lightness) => {
  const grey = Math.round(lightness * 2.55);
  expect(
    modifyColorOnPress(color)
      .match(/\d+/g)!
      .map(Number)
      .every((part) => Math.abs(part - grey) <= 1),
  ).toBe(true);
});
