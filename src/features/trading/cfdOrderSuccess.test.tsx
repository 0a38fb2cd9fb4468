import { screen } from '@testing-library/react';
import { instruments } from '@/features/instruments/registerInstruments';
import { NotificationBannersManager } from '@/features/notifications/NotificationBannersManager';
import { notifications } from '@/features/notifications/registerNotifications';
import { renderInApp, setUpSession } from '@/store/testing';
import { useGetCfdAccountInfo } from './cfdAccountInfo';
import { openCfdOrderSuccessFlyout } from './cfdOrderSuccess';
import { trading } from './registerTrading';

const session = setUpSession({ features: [instruments, notifications, trading], email: 'bruno@example.com' });

test('what becomes of a future is said only when it is known', async () => {
  renderInApp(<NotificationBannersManager />);
  const path = '/rest/trading/v1/account-info/cfd';
  const trade = { ticker: 'NORTHOIL', quantity: 3, price: 71, showRateOurAppBanner: false, action: 'create' } as const;
  await session.service.control('answer', { path, status: 500 });
  useGetCfdAccountInfo.reset();
  await openCfdOrderSuccessFlyout(trade);
  expect((await screen.findAllByText(/^Bought 3 /))[0]!.textContent).not.toContain('contract');
  await session.service.control('answer', { path });
  await openCfdOrderSuccessFlyout({ ...trade, quantity: 4 });
  expect((await screen.findAllByText(/^Bought 4 /))[0]!.textContent).toContain('goes on in the next one');
});
