import { fireEvent, screen, waitFor, within } from '@testing-library/react';
import { getInstrument } from '@/features/instruments/instrumentsStore';
import { instruments } from '@/features/instruments/registerInstruments';
import { renderInApp, setUpSession } from '@/store/testing';
import { instrumentPage } from '../registerInstrumentPage';
import { StockKeyStats } from './KeyStats';

setUpSession({ features: [instrumentPage, instruments] });

beforeAll(() => {
  jest.spyOn(HTMLElement.prototype, 'offsetWidth', 'get').mockReturnValue(280);
  globalThis.ResizeObserver = class {
    constructor(private readonly tell: ResizeObserverCallback) {}
    observe(target: Element) {
      this.tell([{ target } as ResizeObserverEntry], this);
    }
    unobserve() {}
    disconnect() {}
  };
});

test('a press on the volatility explains it, also on a narrow phone', async () => {
  renderInApp(<StockKeyStats instrument={getInstrument('ALDR_EQ')!} />);
  await screen.findByText(/^(Low|Medium|High)$/);
  // Beneath its name once the width is known.
  const getColumn = () => screen.getByText('Volatility').parentElement!.parentElement!;
  await waitFor(() => expect(getColumn().textContent).toMatch(/^Volatility(Low|Medium|High)$/));
  fireEvent.click(within(getColumn()).getByText(/^(Low|Medium|High)$/));
  expect(await screen.findByTestId('flyout-info')).toBeTruthy();
});
