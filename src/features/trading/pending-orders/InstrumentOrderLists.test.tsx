import { act, screen } from '@testing-library/react';
import { instruments } from '@/features/instruments/registerInstruments';
import { useAccountTradingDataStore } from '@/store/account/accountTradingData';
import { renderInApp, setUpSession } from '@/store/testing';
import { trading } from '../registerTrading';
import { instrumentPendingOrdersScreen } from './instrumentOrderScreens';

setUpSession({ features: [instruments, trading] });

test('a list that a message opened calls itself empty only once the account is known', async () => {
  renderInApp(<></>);
  void instrumentPendingOrdersScreen.open({ ticker: 'NONE' });
  await screen.findByText('Orders');
  for (const [dataInitialStatus, shown] of [
    ['loading', 'loader'],
    ['failed', 'retry-button'],
    ['fetched', 'empty-state'],
  ] as const) {
    act(() => useAccountTradingDataStore.setState({ dataInitialStatus }));
    expect(await screen.findByTestId(shown)).toBeTruthy();
  }
});
