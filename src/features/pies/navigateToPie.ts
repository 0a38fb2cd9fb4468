import { dispatch } from '@/core/centralStore/centralStore';
import { homeAdvancedInstrumentColumn } from '@/core/layout/homeAdvancedInstrumentColumn';
import { delayUntilInteractionsFinished } from '@/core/layout/interactions';
import { loadContent } from '@/core/layout/loadContent';
import { equityPortfolioTab } from '@/core/layout/mainTabs';
import { registry } from '@/core/layout/registry';
import type { OpenOptions } from '@/core/layout/screenProps';
import { getWindowDimensions } from '@/core/layout/windowMetrics';
import { getWindowSupportsTabletLayout } from '@/core/layout/windowThresholds';
import { useEventCallback } from '@/core/util/hooks';
import { Time } from '@/core/util/time';
import { getIsAdvancedModeOpened } from '@/store/customer/homeLayouts';
import { waitForPortfolioTabToLoad } from './page/waitForPortfolioTabToLoad';
import { type PieScreenParams, pieScreen } from './pieScreen';
import { piesSlice } from './piesSlice';

const { setHasPendingPieNavigation } = piesSlice.actions;

/** Beside a list there is room for one pie; else it comes on top. */
const getNavigateToPieNavigationBehaviour = (): 'reset' | 'push' =>
  getWindowSupportsTabletLayout(getWindowDimensions()) ? 'reset' : 'push';

/** Shows a pie where the account's pies are: beside the advanced home's tables, else in the portfolio. */
export async function navigateToPie(params: PieScreenParams): Promise<void> {
  const open = (behaviour: OpenOptions['behaviour']) => pieScreen.open(params, { strategy: 'drill-or-modal', behaviour });
  // What it was asked from may still be leaving.
  await delayUntilInteractionsFinished();
  try {
    if (getIsAdvancedModeOpened()) {
      homeAdvancedInstrumentColumn.collapse(false);
      // The charts' instrument takes its place there first: the way back leads to it, and coming later it would take the pie's.
      await loadContent(registry.getScreen('instrument')?.content);
      await delayUntilInteractionsFinished();
      return void (await open('navigate'));
    }
    dispatch(setHasPendingPieNavigation(true));
    if (!equityPortfolioTab.getIsOpened()) {
      equityPortfolioTab.open();
      await delayUntilInteractionsFinished();
    }
    await waitForPortfolioTabToLoad();
    await open(getNavigateToPieNavigationBehaviour());
  } finally {
    // The portfolio opens its first row by itself once nothing else is on its way there, nor was since a first deposit.
    setTimeout(() => dispatch(setHasPendingPieNavigation(false)), Time.SECOND);
  }
}

/** What is fixed wins over what is given. */
export const useNavigateToPie = <Fixed extends Partial<PieScreenParams>>(fixed: Fixed) =>
  useEventCallback((params: Omit<PieScreenParams, keyof Fixed> & Partial<PieScreenParams>) =>
    navigateToPie({ ...params, ...fixed } as unknown as PieScreenParams),
  );
