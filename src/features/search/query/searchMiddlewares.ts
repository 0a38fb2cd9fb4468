import type { useInstantSearch } from 'react-instantsearch-core';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import { getCurrentTranslationLanguageCode } from '@/core/l10n/localisationStore';
import { type GetElapsed, startTiming } from '@/core/util/elapsed';
import { reportError } from '@/core/util/reportError';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { Time } from '@/core/util/time';
import { getSearchConfig } from '../searchCalls';
import { selectSearchInitialData, searchSlice } from '../searchSlice';

type Middleware = Parameters<ReturnType<typeof useInstantSearch>['addMiddlewares']>[0];

/** What became of results, for whoever ranks them. What merely was on display isn't told. */
export const getInsightsMiddleware =
  (userToken: string): Middleware =>
  ({ instantSearchInstance }) => ({
    subscribe() {
      instantSearchInstance.sendEventToInsights = ({ insightsMethod, eventType, payload }) => {
        if (!insightsMethod || eventType.startsWith('view')) return;
        AmplitudeLogger.logEvent('search-result-event', { ...payload, userToken });
      };
    },
    unsubscribe() {
      instantSearchInstance.sendEventToInsights = () => {};
    },
  });

let getSinceRenewed: GetElapsed = () => Infinity;

/** Keys are replaced, and an app may run for weeks. With another one the library asks again by itself. */
async function renewKey(): Promise<void> {
  const stamp = getSessionStamp();
  const language = getCurrentTranslationLanguageCode();
  const config = await getSearchConfig.execute({ path: { language } });
  if (!config.ok || !isCurrentSession(stamp) || language !== getCurrentTranslationLanguageCode()) return;
  dispatch(searchSlice.actions.global.setInitialData({ ...getReduxState(selectSearchInitialData), baseConfig: config.data }));
}

/** Without a listener the library throws. Customers see the failure in place of the results. */
export const getErrorHandlingMiddleware =
  (): Middleware =>
  ({ instantSearchInstance }) => {
    const report = ({ error }: { error: Error & { status?: number } }) => {
      reportError(error, 'Searching');
      if ((error.status !== 401 && error.status !== 403) || getSinceRenewed() < Time.MINUTE) return;
      getSinceRenewed = startTiming();
      void renewKey();
    };
    return {
      subscribe: () => void instantSearchInstance.on('error', report),
      unsubscribe: () => void instantSearchInstance.removeListener('error', report),
    };
  };
