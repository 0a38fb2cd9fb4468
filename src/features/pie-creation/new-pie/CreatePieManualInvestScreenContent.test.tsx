/*
 * Renders the first-deposit screen with little and with plenty of free money, and checks the
 * amount that it proposes.
 */
import { cleanup, screen } from '@testing-library/react';
import { instruments } from '@/features/instruments/registerInstruments';
import { pies } from '@/features/pies/registerPies';
import { wallets } from '@/features/wallets/registerWallets';
import { fetchAccountTradingData } from '@/store/account/accountTradingData';
import { getAccountCash, setCash } from '@/store/account/cash';
import { renderInApp, setUpSession } from '@/store/testing';
import { CreatePieManualInvestScreenContent } from './CreatePieManualInvestScreenContent';
import { CreatePieActions } from './createPieStore';
import { fetchMinInvestment } from './prepareCreatePieScreens';

setUpSession({ features: [instruments, wallets, pies] });

test('the first deposit begins with an amount that the customer has', async () => {
  CreatePieActions.setSlices(['WRLD_EQ', 'GILT_EQ'].map((ticker) => ({ ticker, expectedShare: 0.5, issues: [] })));
  // Loaded before rendering, because the proposed amount is worked out on the first render and
  // isn't corrected later.
  await fetchMinInvestment();
  await fetchAccountTradingData();
  // 50.37 is below the usual deposit of 100 and is rounded down to 50; 5000 is cut to 100.
  for (const [investPot, expected] of [
    [50.37, '50.00'],
    [5000, '100.00'],
  ] as const) {
    setCash({ ...getAccountCash()!, investPot });
    renderInApp(<CreatePieManualInvestScreenContent />);
    expect((await screen.findByTestId<HTMLInputElement>('initial-deposit')).value).toBe(expected);
    // Unmounts the screen, so that the next round starts with a new proposal instead of keeping
    // this one.
    cleanup();
  }
});
