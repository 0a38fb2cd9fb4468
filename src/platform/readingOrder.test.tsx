import { fireEvent, render, screen, waitFor } from '@testing-library/react';
import { useReadingOrder } from './readingOrder';

const Row = ({ name, index }: { name: string; index: number }) => (
  <p id={useReadingOrder(index)}>
    <button>{name}</button>
  </p>
);
const draw = (places: Record<string, number>) => (
  <section data-testid="list">
    {Object.entries(places).map(([name, index]) => (
      <Row key={name} {...{ name, index }} />
    ))}
  </section>
);
const read = () =>
  screen
    .getByTestId('list')
    .getAttribute('aria-owns')
    ?.split(' ')
    .map((id) => document.getElementById(id)?.textContent);

test('rows are read from the top, whichever was made first', async () => {
  const { rerender } = render(draw({ a: 0, b: 1, c: 2 }));
  rerender(draw({ a: 2, b: 0, c: 1 }));
  await waitFor(() => expect(read()).toEqual(['b', 'c', 'a']));
  rerender(draw({ b: 0, a: 1 }));
  await waitFor(() => expect(read()).toBeUndefined());
});

test('Tab goes through them from the top, and on from the row it is in', () => {
  const { rerender } = render(draw({ a: 0, b: 1, c: 2, d: 3 }));
  const focused = screen.getByRole('button', { name: 'c' });
  focused.focus();
  rerender(draw({ a: 3, b: 0, c: 1, d: 2 }));
  fireEvent.keyDown(focused, { key: 'Tab' });
  expect(screen.getAllByRole('button').map(({ textContent }) => textContent)).toEqual(['b', 'c', 'd', 'a']);
  expect(document.activeElement).toBe(focused);
  // React still finds them.
  rerender(draw({ e: 0, b: 1, d: 2 }));
  fireEvent.keyDown(focused, { key: 'Tab' });
  expect(screen.getByTestId('list').textContent).toBe('ebd');
});
