import { fireEvent, render, screen } from '@testing-library/react';
import { nameIconsUnderMouse } from './iconWords';

test('under the mouse an icon says what it is, and what has words of its own says nothing more', () => {
  nameIconsUnderMouse();
  render(
    <>
      <button aria-label="Alerts">
        <svg data-testid="icon" />
        <span>2</span>
      </button>
      <button aria-label="Buy shares">Buy</button>
    </>,
  );
  fireEvent.mouseOver(screen.getByTestId('icon'));
  fireEvent.mouseOver(screen.getByText('Buy'));
  expect(screen.getAllByRole('button').map(({ title }) => title)).toEqual(['Alerts', '']);
});
