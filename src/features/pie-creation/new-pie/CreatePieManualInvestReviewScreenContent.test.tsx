/*
 * Confirms the review of a new pie several times while the service is slow, then checks that the
 * screen closed once, that one pie exists and that the money left the account once.
 */
import { fireEvent, screen, waitFor } from '@testing-library/react';
import type { ScreenNavigation } from '@/core/layout/screenProps';
import { delay } from '@/core/util/time';
import { instruments } from '@/features/instruments/registerInstruments';
import { fetchAllPies } from '@/features/pies/fetchPies';
import { getAllPies } from '@/features/pies/pieStore';
import { pies } from '@/features/pies/registerPies';
import { trading } from '@/features/trading/registerTrading';
import { fetchAccountTradingData } from '@/store/account/accountTradingData';
import { getEquityInvestPotFreeFunds } from '@/store/account/cash';
import { renderInApp, setUpSession } from '@/store/testing';
import { CreatePieManualInvestReviewScreenContent } from './CreatePieManualInvestReviewScreenContent';
import { CreatePieActions } from './createPieStore';

const session = setUpSession({ features: [instruments, trading, pies] });

test('a new pie is made and paid once, however often it is confirmed, for what its review says', async () => {
  const slices = ['WRLD_EQ', 'ALDR_EQ'].map((ticker) => ({ ticker, expectedShare: 0.5, issues: [] }));
  CreatePieActions.setSlices(slices);
  CreatePieActions.setName('Once');
  CreatePieActions.setInvestingPlanType('MANUAL');
  await fetchAccountTradingData();
  // Taken after the account data has loaded and before anything is confirmed, so that the last
  // check measures just this payment.
  const before = getEquityInvestPotFreeFunds()!;
  const close = jest.fn();
  // Two orders of 16.67 make the 33.34 that is passed as the total.
  const actionReviewRequestData = { valueOrders: slices.map(({ ticker }) => ({ ticker, value: 16.67 })), quantityOrders: [] };
  renderInApp(
    <CreatePieManualInvestReviewScreenContent
      {...{ name: 'Once', slices, actionReviewRequestData, totalAmount: 33.34, useScreenContext: () => [{ id: 'test' }, () => {}] }}
      navigation={{ close } as unknown as ScreenNavigation}
    />,
  );
  expect((await screen.findByTestId('order-total')).textContent).toContain('£33.34');
  // Each answer takes 600 ms while the presses come about 450 ms apart, so the second press falls
  // while the first request is still waiting. With a quick service, the overlap that this test is
  // about might not happen.
  await session.service.control('delay', { path: '/rest/autoinvest', ms: 600 });
  for (let presses = 0; presses < 4; presses += 1) {
    fireEvent.click(screen.getByTestId('submit-button'));
    await delay(450);
  }
  await waitFor(() => expect(close).toHaveBeenCalledTimes(1));
  await session.service.control('delay', { path: '/rest/autoinvest', ms: 0 });
  // The list is fetched anew, so that a second pie made by the service would be counted too.
  await fetchAllPies(true);
  expect(getAllPies().filter(({ settings }) => settings.name === 'Once')).toHaveLength(1);
  await fetchAccountTradingData();
  // A second payment would leave the funds 66.68 lower instead of 33.34.
  expect(getEquityInvestPotFreeFunds()).toBeCloseTo(before - 33.34, 2);
});
