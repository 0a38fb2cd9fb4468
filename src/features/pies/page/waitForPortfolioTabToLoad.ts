import { delayUntilInteractionsFinished } from '@/core/layout/interactions';
import { Time, delay } from '@/core/util/time';
import { accountTradingDataArch, getHasAccountTradingData } from '@/store/account/accountTradingData';
import { getHasFetchedAllPies, onAllPiesFetched } from '../pieStore';

const LONGEST_WAIT = 3 * Time.SECOND;

const waitForPies = () =>
  new Promise<void>((resolve) => {
    const stop = onAllPiesFetched(() => {
      stop();
      resolve();
    });
  });

/** Until a pie can be opened on top of the portfolio's tab. It never fails: what hasn't come by then comes on the pie's own screen. */
export async function waitForPortfolioTabToLoad(): Promise<void> {
  await Promise.race([
    Promise.all([
      getHasAccountTradingData() || accountTradingDataArch.waitFor('accountTradingDataFetched'),
      getHasFetchedAllPies() || waitForPies(),
    ]),
    delay(LONGEST_WAIT),
  ]);
  await delayUntilInteractionsFinished();
  await delay(0);
}
