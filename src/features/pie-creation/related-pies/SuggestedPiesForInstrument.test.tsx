import { fireEvent, screen, waitFor } from '@testing-library/react';
import { closeLayers } from '@/core/layout/layers';
import { ScreenPropsProvider } from '@/core/layout/screenProps';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { getInstrument } from '@/features/instruments/instrumentsStore';
import { instruments } from '@/features/instruments/registerInstruments';
import { pies } from '@/features/pies/registerPies';
import { useCustomerStore } from '@/store/customer/customer';
import { renderInApp, setUpSession } from '@/store/testing';
import { getCreatePieValue } from '../new-pie/createPieStore';
import { pieCreation } from '../registerPieCreation';
import { SuggestedPiesForInstrument } from './SuggestedPiesForInstrument';

setUpSession({ features: [instruments, pies, pieCreation] });

const show = (mode: string, ticker = 'MAMSH_EQ') =>
  renderInApp(
    <ScreenPropsProvider value={{ mode, useScreenContext: () => [{ id: 'test' }, () => {}] }}>
      <SuggestedPiesForInstrument instrument={getInstrument(ticker)!} />
    </ScreenPropsProvider>,
  );

test('who can’t have ready-made pies is led to none', async () => {
  await waitFor(() => expect(getInstrument('WRLD_EQ')).toBeDefined());
  const { dealer } = useCustomerStore.getState();
  useCustomerStore.setState({ dealer: 'ZELVAU' });
  const { unmount } = show('trading', 'WRLD_EQ');
  expect((await screen.findByTestId('suggested-pie-card-0')).textContent).not.toMatch(/Whole World/);
  unmount();
  useCustomerStore.setState({ dealer });
});

test('an instrument’s page leads to the ready-made pies that hold it, but not when it is opened from a pie', async () => {
  await appLocalStorage.set('hasSeenReadyMadePiesDisclaimer_v2', true);
  await waitFor(() => expect(getInstrument('MAMSH_EQ')).toBeDefined());
  const requests = jest.spyOn(globalThis, 'fetch');
  const getQueries = () => requests.mock.calls.map(([url]) => String(url)).filter((url) => url.includes('/suggested?'));
  show('view-in-pie').unmount();
  expect(getQueries()).toEqual([]);

  show('trading');
  const card = await screen.findByTestId('suggested-pie-card-0');
  expect(card.textContent).toMatch(/Whole World25% in .*\+9\.9%past 12 months/);
  expect(getQueries()).toEqual([expect.stringMatching(/ticker=MAMSH_EQ&countryCode=GB&currencyCode=GBP/)]);
  expect(screen.getByTestId('suggested-pie-card-empty')).toBeTruthy();
  fireEvent.click(card);
  await screen.findByTestId('select-pie-button');
  expect(getCreatePieValue('institutionalPieGroup')).toEqual({ id: 1, selectedPieId: 12 });
  closeLayers({ maxZIndex: 0 });
});
