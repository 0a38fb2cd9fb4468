import { act, screen } from '@testing-library/react';
import { closeLayers } from '@/core/layout/layers';
import { closeAllAlerts } from '@/core/ui/components/alerts';
import { getInstrument } from '@/features/instruments/instrumentsStore';
import { instruments } from '@/features/instruments/registerInstruments';
import { trading } from '@/features/trading/registerTrading';
import { wallets } from '@/features/wallets/registerWallets';
import { press, pressButton, renderInApp, setUpSession } from '@/store/testing';
import { fetchPie } from '../fetchPies';
import { PieScreenContent } from '../page/PieScreenContent';
import { cancelPieAction } from '../pieActionEndpoints';
import { PiesActions, getPie } from '../pieStore';
import { pies } from '../registerPies';

const session = setUpSession({ features: [instruments, wallets, trading, pies] });
beforeAll(() => session.hasSettled);
afterEach(() => closeLayers({ maxZIndex: 0 }));
const HOME = 1012;

test.each([
  ['REJECTED', 'VERY_UNBALANCED', false],
  ['CANCELLED', 'BALANCED', true],
] as const)('who invests hears which orders were %s, and may only send them again where that helps', async (status, balance, helps) => {
  renderInApp(<PieScreenContent pieId={HOME} sourceUI="test" useScreenContext={() => [{ id: 'test' }, () => {}]} />);
  const refuse = (actionId: number, ticker: string) => {
    const order = { id: actionId, ticker, status, isCancellable: false, isCancelling: false, value: 10, allShares: false };
    const path = `/rest/autoinvest/v1/pies/${HOME}/actions/${actionId}/orders`;
    return session.service.control('answer', { path, status: 200, body: [order] });
  };
  await fetchPie(HOME, true);
  const { ticker } = getPie(HOME)!.instruments.find(({ expectedShare, currentShare }) => currentShare < expectedShare)!;
  const id = status.length;
  await refuse(id, ticker);
  const action = { id, type: 'INVEST', status: 'EXECUTING', progress: 0.5 } as const;
  const balanceState = { status: balance, canRebalance: true } as const;
  act(() => PiesActions.updatePie(HOME, { action }));
  await press('pie-ongoing-action');
  await press('pie-action-cancel');
  const ended = { ...action, status: 'DONE', progress: 1 } as const;
  act(() => PiesActions.updatePie(HOME, { action: ended, balanceState }));
  expect(await screen.findByText((text) => text.includes(`only in part: ${getInstrument(ticker)?.fullName}`))).toBeTruthy();
  closeAllAlerts();
  // The question is older than the end.
  const cancel = jest.spyOn(cancelPieAction, 'execute');
  await pressButton('Yes');
  expect(await screen.findByText(/nothing left to cancel/)).toBeTruthy();
  expect(cancel).not.toHaveBeenCalled();
  closeAllAlerts();
  closeLayers({ maxZIndex: 0 });
  await press(await screen.findByTestId('pie-balance', undefined, { timeout: 60_000 }));
  expect(await screen.findByText(helps ? /stays in the pie\.$/ : /would only send them again/)).toBeTruthy();
  expect(!!screen.queryByTestId('pie-rebalance')).toBe(helps);
  // What the pie doesn't hold any more stands in nobody's way.
  await refuse(10 + id, 'ESKR_EQ');
  act(() => PiesActions.updatePie(HOME, { action: { ...ended, id: 10 + id }, balanceState }));
  expect(await screen.findByTestId('pie-rebalance')).toBeTruthy();
});
