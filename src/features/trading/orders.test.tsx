import { configure, screen, waitFor } from '@testing-library/react';
import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import { round } from '@/core/util/rounding';
import { instruments } from '@/features/instruments/registerInstruments';
import { wallets } from '@/features/wallets/registerWallets';
import { fetchAccountTradingData } from '@/store/account/accountTradingData';
import { getEquityInvestPotFreeFunds } from '@/store/account/cash';
import { getEquityPositionForInstrument } from '@/store/account/positions';
import { renderInApp, setUpSession } from '@/store/testing';
import { getEquityTicket } from './equityTradeSelectors';
import { equityTradeSlice } from './equityTradeSlice';
import { openEquityTradeScreen } from './openEquityTradeScreen';
import { getOrderState } from './orderMachine';
import { trading } from './registerTrading';

// A failure shows what was expected, not the page.
configure({ getElementError: (message) => new Error(message ?? '') });

const session = setUpSession({ features: [instruments, wallets, trading] });
const { setValue, setQuantity, reviewOrder, createOrder, setIsValueOrderSelectedFromDropdown } = equityTradeSlice.actions;

const getTicket = () => getReduxState(getEquityTicket);
const getPhase = () => getOrderState().phase;

async function openTicket(ticker: string, direction: 'buy' | 'sell' = 'buy') {
  openEquityTradeScreen({ ticker, direction, sourceUI: 'test' });
  await screen.findByTestId('screen-equityTrade', {}, { timeout: 4000 });
}

test('three presses', async () => {
  renderInApp(<></>);
  await openTicket('ALDR_EQ');
  console.log(JSON.stringify(getTicket(), null, 1));
  dispatch(setValue(50));
  dispatch(reviewOrder());
  await waitFor(() => expect(getPhase()).toBe('reviewing'), { timeout: 4000 });
  console.log(JSON.stringify(getOrderState(), null, 1));
  dispatch(createOrder());
  await waitFor(() => expect(getPhase()).toBe('done'), { timeout: 4000 });
  console.log(JSON.stringify(getOrderState(), null, 1));
  void [
    session,
    round,
    fetchAccountTradingData,
    getEquityInvestPotFreeFunds,
    getEquityPositionForInstrument,
    setQuantity,
    setIsValueOrderSelectedFromDropdown,
  ];
}, 20000);
