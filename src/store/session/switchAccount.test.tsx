import { render, waitFor } from '@testing-library/react';
import { setDeviceIdForInterceptors } from '@/core/api/bruteForceMitigation';
import { createCentralStore } from '@/core/centralStore/createCentralStore';
import { loadersSlice } from '@/core/centralStore/loaders';
import { connectWebSocket } from '@/core/socket/connection';
import { joinPositionsRoom } from '@/core/socket/portfolioRooms';
import { initLocalStorage } from '@/core/storage/localStorageClient';
import { appArch } from '@/core/util/appArch';
import { settings } from '@/core/util/buildSettings';
import { delay } from '@/core/util/time';
import { fetchAccountTradingData, startFollowingAccountTradingData } from '@/store/account/accountTradingData';
import { useEquityNetDeposit } from '@/store/account/cash';
import { usePositionsTickers } from '@/store/account/positions';
import { appSlice } from '@/store/customer/appSlice';
import { getAccountId, startTellingCustomerFacts, useAccountId } from '@/store/customer/customer';
import type { SwitchAccountConfig } from '@/store/customer/customerActions';
import { setCustomerCallbacks } from '@/store/customer/customerCallbacks';
import { startLocalService, type RunningService } from '~/local-service/testing';
import { heavyLoaderSlice } from './heavyLoader';
import { logInWithPassword, reLogIn, setAfterLogIn } from './session';
import { getSwitchAccountConfigFromPushNotification, switchAccount, switchAccountAndOpenInstrument } from './switchAccount';

let service: RunningService;
beforeAll(async () => {
  // It draws when it would, and not when the test says so.
  Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: false });
  service = await startLocalService();
  await initLocalStorage();
  settings.serviceUrls.public = `${service.url}/live`;
  setDeviceIdForInterceptors('device');
  createCentralStore({ slices: [appSlice, heavyLoaderSlice, loadersSlice] });
  startTellingCustomerFacts();
  startFollowingAccountTradingData();
  setAfterLogIn(async () => {
    connectWebSocket();
    joinPositionsRoom();
    await fetchAccountTradingData();
  });
});
afterAll(() => service.stop());

/** What never changes in Ada's accounts: what she paid in, and what she holds. */
const accounts: Record<number, string> = {
  101: '14890 ALDR_EQ AMIN_EQ BRKL_EQ CDNC_EQ DUNE_EQ GILT_EQ HLCN_EQ MAMSH_EQ MEMSH_EQ NETL_EQ WRLD_EQ',
  102: '8000 GILT_EQ WRLD_EQ',
  103: '50000 FLNT_EQ',
};

const frames: [accountId: number | undefined, figures: string][] = [];
function Screen() {
  const figures = [useEquityNetDeposit(), ...[...usePositionsTickers()].sort()].filter((part) => part !== undefined).join(' ');
  frames.push([useAccountId(), figures]);
  return null;
}

const to = (accountId: number): SwitchAccountConfig => ({
  type: 'by-account-id',
  accountId,
  subSystem: accountId === 103 ? 'DEMO' : 'LIVE',
  sourceUI: 'more',
});

test('however slow the answers, every number belongs to the account in the header, and the last one asked for holds', async () => {
  await logInWithPassword({ email: 'ada@example.com', password: 'Practice-1' });
  render(<Screen />);
  await service.control('delay', { path: '/rest/trading', ms: 1200 });
  await service.control('delay', { path: '/rest/v1/login', ms: 300 });

  const outcomes: Promise<boolean>[] = [];
  // Some while a log-in is under way, some while figures are.
  for (const [accountId, next] of [
    [103, 'at once'],
    [102, 'at once'],
    [101, 'once it is shown'],
    [102, 'once it is shown'],
    [103, 'once it is shown'],
    [102, 'at once'],
  ] as const) {
    outcomes.push(switchAccount(to(accountId)));
    await (next === 'at once' ? delay(50) : outcomes.at(-1));
  }
  // Who wants a new session meanwhile gets it in the account that is on display then.
  const renewal = reLogIn();
  expect(await Promise.all(outcomes)).toEqual([false, false, true, true, true, true]);
  expect([await renewal, getAccountId()]).toEqual([true, 102]);
  await waitFor(() => expect(frames.at(-1)).toEqual([102, accounts[102]]));

  // Cash and holdings are written one after the other.
  const wrong = frames.filter(([accountId, figures]) => !accounts[accountId ?? 0]?.startsWith(figures));
  expect(wrong).toEqual([]);
  expect(new Set(frames.map(([accountId]) => accountId))).toEqual(new Set([101, 102, 103]));
  await service.control('delay', { path: '/rest', ms: 0 });
});

test('a push leads to its account, unless that is on display', () => {
  // On display: 102, the ISA.
  const cases: [push: { acc?: number; acct?: 'DEMO'; acctt?: 'CFD' | 'ISA' }, target: object | undefined][] = [
    [{}, undefined],
    [{ acc: 102, acctt: 'CFD' }, undefined],
    [{ acc: 101 }, { type: 'by-account-id', accountId: 101, subSystem: 'LIVE' }],
    [{ acctt: 'ISA' }, undefined],
    [
      { acctt: 'ISA', acct: 'DEMO' },
      { type: 'by-trading-type', tradingType: 'ISA', subSystem: 'DEMO' },
    ],
    [
      { acctt: 'CFD', acct: 'DEMO' },
      { type: 'by-trading-type', tradingType: 'CFD', subSystem: 'DEMO' },
    ],
  ];
  for (const [push, target] of cases) {
    const config = getSwitchAccountConfigFromPushNotification({ i: '1', name: 'n', navigation: null, ...push });
    expect(config).toEqual(target && { ...target, sourceUI: 'push-notification' });
  }
});

test('a kind of account that the customer lacks is introduced, and an ISA is practised in an Invest account', async () => {
  const intros: unknown[] = [];
  setCustomerCallbacks({ openTradingTypeIntro: ({ tradingType }) => void intros.push(tradingType) });
  const switchTo = (tradingType: 'CFD' | 'ISA', subSystem: 'LIVE' | 'DEMO') =>
    switchAccount({ type: 'by-trading-type', tradingType, subSystem, sourceUI: 'more' });
  expect([await switchTo('CFD', 'LIVE'), getAccountId(), intros]).toEqual([false, 102, ['CFD']]);
  expect([await switchTo('ISA', 'DEMO'), getAccountId()]).toEqual([true, 103]);
});

test('of several instruments asked for in another account, only the last one opens there', async () => {
  const opened: string[] = [];
  setCustomerCallbacks({ openInstrument: ({ ticker }) => void opened.push(ticker) });
  const open = (ticker: string) =>
    switchAccountAndOpenInstrument({
      switchConfig: { type: 'by-trading-type', tradingType: 'ISA', subSystem: 'LIVE', sourceUI: 'more' },
      instrumentScreenParams: { ticker, sourceUI: 'more' },
    });
  const overtaken = open('WRLD_EQ');
  await open('GILT_EQ');
  appArch.emit('essentialDataLoaded');
  await overtaken;
  expect([getAccountId(), opened]).toEqual([102, ['GILT_EQ']]);
});
