/*
 * Runs the list in jsdom with made-up measurements, so that rows have a size and scrolling changes
 * which of them are drawn. One test scrolls through many items to see that views used again keep
 * nothing of an earlier item. The other changes the search while a field has the focus. Time is
 * faked, and moves on after each scroll or new drawing to let the list settle.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { useState } from 'react';
import { dismissKeyboardOnDrag } from '@/platform/keyboard';
import { CoreFlatList } from './CoreFlatList';

// jsdom lays nothing out.
jest.mock('@shopify/flash-list/dist/recyclerview/utils/measureLayout', () => ({
  ...jest.requireActual('@shopify/flash-list/dist/recyclerview/utils/measureLayout'),
  measureParentSize: () => ({ width: 400, height: 500 }),
  measureFirstChildLayout: () => ({ x: 0, y: 0, width: 400, height: 0 }),
  // Rows of 50 in a list of 500: ten fit in view, and item n begins at n × 50.
  measureItemLayout: () => ({ x: 0, y: 0, width: 400, height: 50 }),
}));

const items = Array.from({ length: 200 }, (_, index) => ({ id: `item ${index}` }));

function Row({ id }: { id: string }) {
  // Keeps the id with which the row was mounted. If its state passed to another item, the text
  // would read like 'item 57 shows item 3'.
  const [first] = useState(id);
  return <p>{first === id ? id : `${id} shows ${first}`}</p>;
}
const renderRow = ({ item }: { item: (typeof items)[number] }) => <Row id={item.id} />;

test('each item starts afresh, and what is in view is told to the latest callback', async () => {
  jest.useFakeTimers();
  const seen: string[] = [];
  const draw = (name: string) => (
    <CoreFlatList
      testID="list"
      data={items}
      renderItem={renderRow}
      keyExtractor={({ id }) => id}
      onViewableItemsChanged={({ viewableItems }) => void seen.push(`${name}: ${viewableItems[0]?.item.id}`)}
    />
  );
  const { rerender, container } = render(draw('first'));
  await act(() => jest.advanceTimersByTimeAsync(1000));
  expect(screen.getByText('item 0')).toBeTruthy();
  rerender(draw('second'));
  // Each step moves by five rows, half of what is in view. The last offset, 5000, puts item 100 at
  // the top, as 5000 / 50 = 100.
  for (let top = 0; top <= 5000; top += 250) {
    fireEvent.scroll(screen.getByTestId('list'), { target: { scrollTop: top } });
    await act(() => jest.advanceTimersByTimeAsync(300));
  }
  const rows = [...container.querySelectorAll('p')].map((row) => row.textContent);
  expect(rows).toContain('item 100');
  expect(rows.filter((text) => text.includes('shows'))).toEqual([]);
  // Of 200 items only those near the view may be drawn; a list that drew them all would pass the
  // checks above.
  expect(rows.length).toBeLessThan(40);
  // The callback was replaced after the first report, and the last one reaches the new one.
  expect([seen[0], seen.at(-1)]).toEqual(['first: item 0', 'second: item 100']);
  jest.useRealTimers();
});

test('what is found by another text begins at the top, and only a finger takes the keyboard from who types it', async () => {
  jest.useFakeTimers();
  const draw = (text: string) => (
    <>
      <input />
      <CoreFlatList
        testID="list"
        data={items.filter(({ id }) => id.includes(text))}
        searchedBy={text}
        renderItem={renderRow}
        keyExtractor={({ id }) => id}
        {...dismissKeyboardOnDrag}
      />
    </>
  );
  // Matches items 1, 10 to 19 and 100 to 199: 111 rows, 5550 high, so that an offset of 1000 lies
  // well within them.
  const { rerender } = render(draw('item 1'));
  const field = screen.getByRole('textbox');
  const list = screen.getByTestId('list');
  field.focus();
  fireEvent.scroll(list, { target: { scrollTop: 1000 } });
  await act(() => jest.advanceTimersByTimeAsync(300));
  rerender(draw('1'));
  await act(() => jest.advanceTimersByTimeAsync(300));
  expect(list.scrollTop).toBe(0);
  // The list has scrolled to the top by itself, which must not end the typing; the touch that
  // follows must.
  expect(document.activeElement).toBe(field);
  fireEvent.touchMove(list, { changedTouches: [{ identifier: 0, target: list }], touches: [] });
  expect(document.activeElement).not.toBe(field);
  jest.useRealTimers();
});
