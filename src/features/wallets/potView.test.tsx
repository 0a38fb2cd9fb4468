/*
 * Tests the cash screen with and without the possibility of a card, the title of a wallet's
 * flyout, and that a first card is offered only once the service has said there is none. The card
 * flag comes from one mocked object, which the tests that depend on it set before they open or
 * render anything. The session is shared, so open modals are closed before each test, and the last
 * test changes the service's answer and then takes the change back.
 */
import { fireEvent, renderHook, screen, waitFor } from '@testing-library/react';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { cards } from '@/features/cards/registerCards';
import { renderInApp, setUpSession } from '@/store/testing';
import { useGetAccountHasEverHadCard } from './hadCard';
import { usePotItems } from './potItems';
import { PotTile } from './pots';
import { potViewScreen, walletDetailsFlyout } from './potScreens';
import { wallets } from './registerWallets';

/**
 * Jest moves the mock below above the imports and lets its factory refer to outer variables only
 * if their names start with mock. The object is read when the hook is called, so changing its
 * field is enough.
 */
const mockFlags = { isCardFeatureEnabled: false };
jest.mock('@/store/customer/cardsFeatureFlags', () => ({ useCardsFeatureFlags: () => mockFlags }));

const session = setUpSession({ features: [wallets, cards], email: 'hana@example.com' });

beforeEach(() => {
  // The app is rendered empty first, and the screens that the tests open appear in it.
  renderInApp(<></>);
  potViewScreen.closeAllModals();
});

test('who can’t have a card sees all cash as one pot', async () => {
  mockFlags.isCardFeatureEnabled = false;
  await potViewScreen.open({ sourceUI: 'test' });
  expect(await screen.findByTestId('pot-withdraw-button')).toBeTruthy();
  // Looked for only after the withdraw button has appeared: on a screen that is still loading,
  // both absences would hold for the wrong reason.
  expect(screen.queryByTestId('pot-move-cash-button')).toBeNull();
  expect(screen.queryByRole('tab', { name: /Cash for investing/ })).toBeNull();
});

test('who can have one sees the pots, what is overdrawn, and what pots are for', async () => {
  mockFlags.isCardFeatureEnabled = true;
  // Set up before the screen opens, because the event is logged as part of opening. No pot is
  // passed, so 'invest' shows that the default reaches the log.
  const log = jest.spyOn(AmplitudeLogger, 'logEvent');
  await potViewScreen.open({ sourceUI: 'test' });
  expect(log).toHaveBeenCalledWith('pot-view-opened', { pot: 'invest', sourceUI: 'test' });
  expect(await screen.findByTestId('pot-move-cash-button')).toBeTruthy();
  expect(await screen.findByText('Your EUR balance is below zero.')).toBeTruthy();
  fireEvent.click(screen.getByRole('button', { name: 'More information' }));
  expect(await screen.findByText('Your cash has two pots')).toBeTruthy();
});

test('a wallet is called by its currency’s name', async () => {
  await walletDetailsFlyout.open({ sourceUI: 'test', walletCurrencyCode: 'USD', potType: 'invest' });
  await waitFor(() => expect(screen.getByText('USD - US dollar')).toBeTruthy());
});

test('nobody is offered their first card before it is known that they have none', async () => {
  mockFlags.isCardFeatureEnabled = true;
  const path = '/rest/cards/v1/accounts/has-cards';
  await session.service.control('answer', { path, status: 500, body: {} });
  // Drops whatever was learned about cards earlier in the session; with an answer still cached,
  // the failure set up above would not show.
  useGetAccountHasEverHadCard.reset();
  const { result } = renderHook(usePotItems);
  renderInApp(<PotTile type="get-card" variant="normal" />);
  expect(await screen.findByTestId('pot-tile-get-card')).toBeTruthy();
  // The tile itself is already there at this point, so the missing text means that the offer is
  // held back and not that nothing was rendered.
  expect(screen.queryByText('Get a card')).toBeNull();
  await waitFor(() => expect(result.current.error).not.toBeNull(), { timeout: 60_000 });
  // While it is unknown whether there was a card, an error other than null turns the offer off,
  // which leaves only the pot for investing.
  expect(result.current.data).toEqual(['invest']);
  await session.service.control('answer', { path });
  // Nothing here asks again or renders anew: the hook has to recover by itself once the service
  // answers, and the tile has to follow.
  await waitFor(() => expect(result.current).toEqual({ data: ['invest', 'get-card'], error: null }), { timeout: 60_000 });
  expect(await screen.findByText('Get a card')).toBeTruthy();
});
