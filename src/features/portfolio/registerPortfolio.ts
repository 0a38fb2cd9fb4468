import type { Feature } from '@/core/centralStore/feature';
import { lazy } from '@/core/layout/lazy';
import { equityPortfolioTab, homeTab } from '@/core/layout/mainTabs';
import { setPieAnalysis } from '@/features/pies/pieAnalysis';
import {
  getExtendedMarketHoursPricesEnabled,
  onExtendedMarketHoursPricesEnabledChanged,
  useSetExtendedMarketHoursPricesEnabledEndpoint,
} from '@/features/trading/extendedHoursPrices';
import { fetchAccountTradingData } from '@/store/account/accountTradingData';
import { onAfterLogIn } from '@/store/session/sessionSteps';
import { maybeCreateEquityPortfolioTabLoadTransaction } from './invest/equityPortfolioTabLoad';
import './sections/portfolioReorderSectionsScreen';
import './tab/portfolioScreens';

const loadChart = () => import('./portfolioChartSnapshots');

export const portfolio: Feature = {
  start() {
    setPieAnalysis(lazy(() => import('./ai-analysis/PieAnalysisSection').then((module) => module.PieAnalysisSection)));
    equityPortfolioTab.traceWith(maybeCreateEquityPortfolioTabLoadTransaction);
    onAfterLogIn(async () => homeTab.getIsOpened() && (await loadChart()).prefetchEquityPortfolioChartSnapshots('LAST_DAY'));
    onAfterLogIn(async () => (await import('./ai-analysis/portfolioAnalysis')).maybeFetchPortfolioAnalysis());
    // It tells of each answer, also of one that changes nothing.
    let wasEnabled = getExtendedMarketHoursPricesEnabled();
    onExtendedMarketHoursPricesEnabledChanged(async () => {
      const isEnabled = getExtendedMarketHoursPricesEnabled();
      if (isEnabled === wasEnabled) return;
      wasEnabled = isEnabled;
      (await loadChart()).invalidatePortfolioChartSnapshots();
    });
    // The change shows before the service has made it: until then it works out the figures as before.
    useSetExtendedMarketHoursPricesEnabledEndpoint.onDidExecute(async () => {
      await fetchAccountTradingData();
      (await loadChart()).invalidatePortfolioChartSnapshots();
    });
  },
};
