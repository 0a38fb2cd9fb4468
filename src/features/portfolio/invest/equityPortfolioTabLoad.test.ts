import { startCrashReporter } from '@/core/analytics/crashReporter';
import { settings } from '@/core/util/buildSettings';
import { connectOutsideService } from '@/platform/outsideServices';
import { setUpSession } from '@/store/testing';
import { finishEquityPortfolioTabLoadTransaction, maybeCreateEquityPortfolioTabLoadTransaction } from './equityPortfolioTabLoad';

const session = setUpSession();

test("only an account's first opening of the portfolio is measured", async () => {
  const reportTrace = jest.fn();
  connectOutsideService('crashReports', { start: jest.fn(), reportTrace });
  Object.assign(settings, { crashReportUrls: { public: 'https://crashes.example' }, appMetricsCustomerIds: [] });
  startCrashReporter('public');
  expect(maybeCreateEquityPortfolioTabLoadTransaction()).toBeDefined();
  finishEquityPortfolioTabLoadTransaction(true, 'equityPortfolioTabLoadWithPrefetch');
  expect(maybeCreateEquityPortfolioTabLoadTransaction()).toBeUndefined();
  // The store still holds the finished trace, so this call reaches it a second time. The single
  // report expected below shows that a late failure neither adds one nor replaces the success.
  finishEquityPortfolioTabLoadTransaction(false);
  expect(reportTrace).toHaveBeenCalledTimes(1);
  expect(reportTrace).toHaveBeenCalledWith(expect.objectContaining({ name: 'equityPortfolioTabLoadWithPrefetch', status: 'success' }));
  // Another login brings a fresh account store, hence a new trace.
  await session.logIn('bruno@example.com');
  expect(maybeCreateEquityPortfolioTabLoadTransaction()).toBeDefined();
});
