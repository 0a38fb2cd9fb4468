import type { Feature } from '@/core/centralStore/feature';
import { equityPortfolioTab, homeTab } from '@/core/layout/mainTabs';
import { getExtendedMarketHoursPricesEnabled, onExtendedMarketHoursPricesEnabledChanged } from '@/features/trading/extendedHoursPrices';
import { onAfterLogIn } from '@/store/session/sessionSteps';
import { maybeCreateEquityPortfolioTabLoadTransaction } from './equityPortfolioTabLoad';
import './portfolioReorderSectionsScreen';
import './portfolioScreens';

const loadChart = () => import('./portfolioChartSnapshots');

export const portfolio: Feature = {
  start() {
    equityPortfolioTab.traceWith(maybeCreateEquityPortfolioTabLoadTransaction);
    onAfterLogIn(async () => homeTab.getIsOpened() && (await loadChart()).prefetchEquityPortfolioChartSnapshots('LAST_DAY'));
    onAfterLogIn(async () => (await import('./portfolioAnalysis')).maybeFetchPortfolioAnalysis());
    // It tells of each answer, also of one that changes nothing.
    let wasEnabled = getExtendedMarketHoursPricesEnabled();
    onExtendedMarketHoursPricesEnabledChanged(async () => {
      const isEnabled = getExtendedMarketHoursPricesEnabled();
      if (isEnabled === wasEnabled) return;
      wasEnabled = isEnabled;
      (await loadChart()).invalidatePortfolioChartSnapshots();
    });
  },
};
