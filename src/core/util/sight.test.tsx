import { act, render, screen } from '@testing-library/react';
import { SightProvider } from './sight';
import { createMovingAccountStore } from './stores';

test('out of sight nothing is drawn for a price, but for a position that goes, and back in sight it is the latest', () => {
  const useStore = createMovingAccountStore<{ price: number; position?: object }>(() => ({ price: 1, position: {} }));
  const drawn: string[] = [];
  function Row() {
    const price = useStore((state) => state.price);
    const position = useStore((state) => state.position);
    drawn.push(`${price} ${position ? 'held' : 'gone'}`);
    return <p>{price}</p>;
  }
  const draw = (isInSight: boolean) => (
    <SightProvider isInSight={isInSight}>
      <Row />
    </SightProvider>
  );
  const { rerender } = render(draw(true));
  rerender(draw(false));
  drawn.length = 0;
  act(() => useStore.setState({ price: 2, position: {} }));
  expect(drawn).toEqual([]);
  act(() => useStore.setState({ price: 3, position: undefined }));
  expect(drawn).toEqual(['3 gone']);
  act(() => useStore.setState({ price: 4 }));
  rerender(draw(true));
  expect(screen.getByText('4')).toBeTruthy();
  act(() => useStore.setState({ price: 5 }));
  expect(screen.getByText('5')).toBeTruthy();
});
