import { fireEvent, waitFor } from '@testing-library/react';
import { dispatch } from '@/core/centralStore/centralStore';
import { setCurrentLanguageCode } from '@/core/l10n/localisationStore';
import { closeModallyPresentedUI } from '@/core/layout/closeModallyPresentedUI';
import { delay } from '@/core/util/time';
import { resetAccountScreen } from '@/features/accounts/resetAccountScreen';
import { spendingPotsMoveCashScreen } from '@/features/cards/spendingPotsMoveCashScreen';
import { openCfdTradeScreen } from '@/features/cfd-trading/openCfdTradeScreen';
import { moveFundsScreen } from '@/features/deposits/moveFundsScreens';
import { startDepositFlow } from '@/features/deposits/startDepositFlow';
import { fetchAllPies } from '@/features/pies/fetchPies';
import { editPieInvestmentPlanScreen } from '@/features/pies/piePlanScreens';
import { pieGoalFlyout } from '@/features/pies/pieSettingsFlyouts';
import { piesSlice } from '@/features/pies/piesSlice';
import { priceAlertScreen } from '@/features/price-alerts/priceAlertScreen';
import { taxExemptionDetailsScreen } from '@/features/tax/taxExemptionScreens';
import { cryptoTradeScreen } from '@/features/trading/cryptoTradeScreen';
import { openEquityTradeScreen } from '@/features/trading/openEquityTradeScreen';
import { exchangeFundsScreen } from '@/features/wallets/exchangeFundsScreen';
import { withdrawalAmountScreen } from '@/features/withdrawals/withdrawalAmountScreen';
import { renderInApp, setUpSession } from '@/store/testing';
import { firstFeatures } from './firstRegistrations';
import { features } from './registrations';

const [, , ...ownFirst] = firstFeatures;
const session = setUpSession({ features: [...ownFirst, ...features] });

const sourceUI = 'test';
const asModal = { strategy: 'modal' } as const;
const steadyGrowth = { pieId: 1011, sourceUI };
const trade = { ticker: 'ALDR_EQ', direction: 'buy', sourceUI } as const;

/** Only whole amounts are taken there. */
const whole = true;

type Case = [email: string, what: string, label: string, open: () => unknown, isWhole?: boolean];

const cases: Case[] = [
  ['ada', 'an order by value', 'Value', () => openEquityTradeScreen({ ...trade, initialTab: 'MARKET' })],
  ['ada', 'a limit', 'Price', () => openEquityTradeScreen({ ...trade, initialTab: 'LIMIT' })],
  ['ada', 'a quantity', 'Shares', () => openEquityTradeScreen({ ...trade, initialTab: 'LIMIT' })],
  ['ada', 'a deposit', 'Amount', () => startDepositFlow({ sourceUI } as never), whole],
  ['ada', 'a withdrawal', 'Amount', () => withdrawalAmountScreen.open({ sourceUI }, asModal)],
  ['ada', 'a price alert', 'Price', () => priceAlertScreen.open({ mode: 'create', ticker: 'ALDR_EQ', sourceUI }, asModal)],
  ['ada', 'money for a pie', 'Amount', () => dispatch(piesSlice.actions.openInvest(steadyGrowth))],
  ['ada', 'money from a pie', 'Amount', () => dispatch(piesSlice.actions.openWithdraw(steadyGrowth))],
  ['ada', 'a pie’s plan', 'Amount', () => editPieInvestmentPlanScreen.open(steadyGrowth as never, asModal), whole],
  ['ada', 'a pie’s goal', 'Goal', () => pieGoalFlyout.open(steadyGrowth), whole],
  ['lena', 'a conversion', 'You sell', () => exchangeFundsScreen.open({ sourceUI, potType: 'invest' }, asModal)],
  ['lena', 'its other side', 'You get', () => exchangeFundsScreen.open({ sourceUI, potType: 'invest' }, asModal)],
  ['lena', 'money for another account', 'From', () => moveFundsScreen.open({}, asModal)],
  ['bea', 'cash for the card', 'Amount to move', () => spendingPotsMoveCashScreen.open({ fromPot: 'invest', sourceUI }, asModal)],
  ['cleo', 'coins', 'Value', () => cryptoTradeScreen.open({ ticker: 'NOVA', direction: 'buy', sourceUI })],
  [
    'bruno',
    'a position',
    'Quantity',
    () => openCfdTradeScreen({ sourceUI, mode: 'create', tab: 'ORDER', direction: 'buy', ticker: 'GERM40' } as never),
  ],
  ['finn', 'practice money', 'Amount', () => resetAccountScreen.open({}, asModal), whole],
  [
    'greta',
    'a tax exemption',
    'Exemption order',
    () => taxExemptionDetailsScreen.open({ sourceUI: 'tax-overview-exemption-section-header' }, asModal),
  ],
];

const find = (label: string) =>
  [...document.querySelectorAll<HTMLInputElement>(`input[aria-label="${label}"]`)].findLast((input) =>
    /decimal|numeric/.test(input.inputMode),
  );

/** In a field of its own, or by the keys of a computer where a numpad types. */
function enter(field: HTMLInputElement, keys: readonly string[]) {
  if (field.readOnly) {
    for (let length = field.value.length; length > 0; length--) fireEvent.keyDown(document.body, { key: 'Backspace' });
    for (const key of keys) {
      if (key.length === 1) fireEvent.keyDown(document.body, { key });
      else fireEvent.paste(document.body, { clipboardData: { getData: () => key } });
    }
    return;
  }
  fireEvent.focus(field);
  fireEvent.change(field, { target: { value: '' } });
  for (const key of keys) fireEvent.change(field, { target: { value: field.value + key } });
}

test('every amount is typed and pasted alike, in English and in German', async () => {
  let current = 'ada';
  const all: unknown[] = [];
  const expected: unknown[] = [];
  for (const [email, what, label, open, isWhole] of cases) {
    if (email !== current) await session.logIn(`${email}@example.com`);
    current = email;
    if (email === 'ada') await fetchAllPies(false);
    const { unmount } = renderInApp(<></>);
    await open();
    await waitFor(() => expect(find(label)).toBeTruthy());
    // Limits come a moment later.
    await delay(700);
    for (const [language, point, comma] of [
      ['en', '.', ','],
      ['de', ',', '.'],
    ] as const) {
      setCurrentLanguageCode(language);
      await delay(100);
      const read = async (keys: readonly string[]) => {
        const field = find(label)!;
        enter(field, keys);
        await delay(50);
        return field.value;
      };
      // Either sign, as keyboards offer that of the device.
      const seen = [await read([...`12${point}5`]), await read([...`12${comma}5`]), await read([`1${comma}250`])];
      const typed = isWhole ? `12${point}` : `12${point}5`;
      all.push([what, language, ...seen]);
      expected.push([what, language, typed, typed, `1${comma}250`]);
    }
    setCurrentLanguageCode('en');
    closeModallyPresentedUI();
    await delay(500);
    unmount();
  }
  expect(all).toEqual(expected);
});
