import { fireEvent, screen, waitFor } from '@testing-library/react';
import { useMoveFunds } from '@/features/deposits/moveFundsEndpoints';
import { useGetIsaAllowance } from '@/features/payments/isaAllowance';
import { payments } from '@/features/payments/registerPayments';
import { useGetSippContributions } from '@/features/payments/sippContributions';
import { useGetCashIsaChartSnapshots, useGetCashIsaSummary } from '@/features/wallets/cashIsaEndpoints';
import { switchAccount } from '@/store/session/switchAccount';
import { holdAnswer, renderInApp, setUpSession } from '@/store/testing';
import { CashIsaHome } from './cash-isa/CashIsaHome';
import { setSelectedChartSnapshot } from './cash-isa/cashIsaHomeStore';
import { IsaAllowanceWidgetFlyoutContent } from './isa/IsaAllowanceWidgetFlyoutContent';
import { IsaTaxYearAllowanceItems } from './IsaAllowance';
import { SippContributionsFlyoutContent } from './pension/SippContributionsFlyoutContent';
import { tax } from './registerTax';
import { sippIntroFlyout } from './sippIntroFlyout';
import { IsaAllowanceWidget } from './wrapperTiles';

const session = setUpSession({ features: [payments, tax], email: 'theo@example.com' });
const getValue = (testId: string) => screen.getByTestId(testId).textContent;

test('the sheet of the allowance has all that the sum on its tile is made of', async () => {
  renderInApp(
    <>
      <IsaAllowanceWidget forceLoading={false} />
      <IsaAllowanceWidgetFlyoutContent />
    </>,
  );
  expect(await screen.findByText('£12,700.00')).toBeTruthy();
  expect(screen.getByText('£11,500.00')).toBeTruthy();
  expect(screen.getByText('£1,200.00')).toBeTruthy();
});

test('the home of a cash ISA has what it holds, and of the allowance what is left', async () => {
  renderInApp(<CashIsaHome />);
  await waitFor(() => expect(getValue('isa-tax-year-allowance-remaining-value')).toBe('£11,500.00'));
  expect(getValue('isa-tax-year-allowance-used-CASH_ISA-value')).toBe('£8,500.00');
  expect(getValue('isa-replaceable-funds')).toContain('£1,200.00');
  await waitFor(() => expect(useGetCashIsaSummary.getData({})).not.toBeNull());
  const summary = useGetCashIsaSummary.getData({})!;
  const chart = await useGetCashIsaChartSnapshots.execute({ query: { period: 'LAST_MONTH' } });
  expect(chart.ok && chart.data.at(-1)?.totalValue).toBe(summary.total);
  await waitFor(() => expect(getValue('cash-isa-total')?.replace(/[£,]/g, '')).toBe(summary.total.toFixed(2)));
  expect(screen.getByTestId('deposit-funds-button')).toBeTruthy();

  // A finger on the chart: all figures are those of that day.
  setSelectedChartSnapshot({
    time: '2026-08-13T00:00:00Z',
    totalValue: 100.5,
    cash: 100,
    pendingInterest: 0.5,
    dailyEarnings: 0.01,
    dailyInterest: 0.04,
  });
  await waitFor(() => expect(getValue('cash-isa-total')).toBe('£100.50'));
  expect(getValue('cash-isa-home-chart-pending-interest')).toBe('£0.50');
  await session.logIn('sara@example.com');
  await waitFor(() => expect(screen.queryByTestId('cash-isa-selected-date')).toBeNull());
});

test('an allowance that couldn’t be loaded is never 0, and can be asked for again', async () => {
  await session.service.control('answer', { path: '/rest/v1/isa-allowance', status: 500 });
  useGetIsaAllowance.reset();
  renderInApp(
    <>
      <IsaTaxYearAllowanceItems />
      <IsaAllowanceWidget forceLoading={false} />
    </>,
  );
  await waitFor(() => expect(screen.getAllByTestId('retry-button')).toHaveLength(2));
  expect(screen.queryByText('£0.00')).toBeNull();
  await session.service.control('answer', { path: '/rest/v1/isa-allowance' });
  fireEvent.click(screen.getAllByTestId('retry-button')[0]!);
  await waitFor(() => expect(getValue('isa-tax-year-allowance-remaining-value')).toBe('£0.00'));
});

test('a pension says what went in this year, and hears at once of more', async () => {
  await session.logIn('percy@example.com');
  renderInApp(<SippContributionsFlyoutContent />);
  await screen.findByTestId('sipp-restriction');
  await waitFor(() => expect(useGetSippContributions.getData({})).not.toBeNull());
  const { depositedAmount, receivedTaxRelief, pendingTaxRelief, monthlyBreakdown } = useGetSippContributions.getData({})!;
  expect(monthlyBreakdown.reduce((sum, month) => sum + month.depositedAmount, 0)).toBe(depositedAmount);
  expect(receivedTaxRelief + pendingTaxRelief).toBe(depositedAmount / 4);
  const format = (amount: number) => new Intl.NumberFormat('en-GB', { style: 'currency', currency: 'GBP' }).format(amount);
  await waitFor(() => expect(getValue('sipp-contributions-total')).toContain(format(depositedAmount + receivedTaxRelief)));
  expect(getValue('top-up-pending-tax-relief')).toContain(format(pendingTaxRelief));
});

test('a pension counts what came from another account, too', async () => {
  await session.logIn('lena@example.com');
  const [accountIdFrom, accountIdTo] = [1301, 1303];
  await useMoveFunds.execute({ body: { accountIdFrom, accountIdTo, amountFrom: 100, amountTo: 100 } });
  await switchAccount({ type: 'by-account-id', accountId: accountIdTo, subSystem: 'LIVE', sourceUI: 'more' });
  expect(await useGetSippContributions.execute({})).toMatchObject({ ok: true, data: { depositedAmount: 9100 } });
});

test('a pension is introduced without a rate until that is known', async () => {
  const rates = holdAnswer('/interest/rates', true);
  renderInApp(<></>);
  void sippIntroFlyout.open();
  await rates.isHeld();
  expect(await screen.findByText('Interest on cash')).toBeTruthy();
  rates.letThrough();
  expect(await screen.findByText(/^[\d.]+% interest a year on cash$/)).toBeTruthy();
});
