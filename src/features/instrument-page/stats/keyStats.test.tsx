/*
 * Checks two things that depend on late information: the volatility row, which changes its layout
 * once its width is known, and a screen title, which needs an instrument's name. Both run in the
 * full app with the page and instrument features set up, on a simulated narrow width.
 */
import { act, fireEvent, screen, waitFor, within } from '@testing-library/react';
import { localisationStore } from '@/core/l10n/localisationStore';
import { getInstrument, getInstrumentsByTicker, parseInstruments, setInstruments } from '@/features/instruments/instrumentsStore';
import { instruments } from '@/features/instruments/registerInstruments';
import { renderInApp, setUpSession } from '@/store/testing';
import { economicCalendarEventDetailsScreen } from '../calendarScreens';
import { instrumentMoreStatsScreen } from '../company/companyScreens';
import { instrumentPage } from '../registerInstrumentPage';
import { StockKeyStats } from './KeyStats';

setUpSession({ features: [instrumentPage, instruments] });

// jsdom does no layout, so widths would be 0 and no resize would be reported. The fake observer
// calls back at once when it starts to observe, with nothing but the target in the entry.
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

test('a title gets the name of an instrument that is known only later', async () => {
  localisationStore.setState({ currentTranslationLanguageCode: 'en' });
  // Kept before the store is emptied, so that the same instruments can be put back later.
  const records = Object.values(getInstrumentsByTicker());
  setInstruments(parseInstruments([]));
  renderInApp(<></>);
  await act(() =>
    economicCalendarEventDetailsScreen.open({ eventId: 1, sourceUI: '', instrumentScreenMode: 'trading' }, { strategy: 'modal' }),
  );
  await act(() => instrumentMoreStatsScreen.open({ ticker: 'ALDR_EQ' }));
  // With no instrument in the store the name's place in the title stays blank; trimming removes
  // the space that it leaves.
  expect((await screen.findByText(/statistics$/)).textContent?.trim()).toBe('statistics');
  act(() => setInstruments(parseInstruments(records)));
  expect(await screen.findByText('ALDR statistics')).toBeTruthy();
});
