import type { useInstantSearch } from 'react-instantsearch-core';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { reportError } from '@/core/util/reportError';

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

/** Without a listener the library throws. Customers see the failure in place of the results. */
export const getErrorHandlingMiddleware =
  (): Middleware =>
  ({ instantSearchInstance }) => {
    const report = ({ error }: { error: Error }) => reportError(error, 'Searching');
    return {
      subscribe: () => void instantSearchInstance.on('error', report),
      unsubscribe: () => void instantSearchInstance.removeListener('error', report),
    };
  };
