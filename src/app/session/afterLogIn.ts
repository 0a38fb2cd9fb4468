import { setCrashReportUser } from '@/core/analytics/crashReporter';
import { fetchFeaturesEdge } from '@/core/flags/featuresEdge';
import { fetchCustomerAndAccountPrefs } from '@/core/flags/prefs';
import { getAreTabsShown, showTabs } from '@/core/layout/tabs';
import { connectWebSocket } from '@/core/socket/connection';
import { joinPositionsRoom } from '@/core/socket/portfolioRooms';
import { appArch } from '@/core/util/appArch';
import { reportError } from '@/core/util/reportError';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { getAccountTradingType, getCustomerState } from '@/store/customer';
import { getStartTabId } from '../tabs/mainTabs';
import { buildAndSetApiHeaders } from '../startUp/apiClient';

type Step = () => void | Promise<unknown>;
const secondarySteps: Step[] = [];

/** For what a feature loads with every log-in, side by side with the others. What shows the customer something isn't waited for: return nothing. */
export const onAfterLogIn = (step: Step): void => void secondarySteps.push(step);

/** All that follows a log-in, in its order. The stores of an earlier customer or account have emptied themselves by now. */
export async function afterLogIn({ hasAccountChanged }: { hasAccountChanged: boolean }): Promise<void> {
  const stamp = getSessionStamp();
  const customer = getCustomerState();
  if (!customer.isLoggedIn) return;
  const { customerId: id, email, dealer, currentAccount: account } = customer;
  setCrashReportUser({ customer: { id, email, dealer }, account });
  buildAndSetApiHeaders();

  connectWebSocket();
  joinPositionsRoom();
  if (hasAccountChanged || !getAreTabsShown()) showTabs(getStartTabId(getAccountTradingType()));

  const steps = [fetchFeaturesEdge, fetchCustomerAndAccountPrefs, ...secondarySteps].map(async (step) => step());
  for (const outcome of await Promise.allSettled(steps)) if (outcome.status === 'rejected') reportError(outcome.reason, 'After log-in');
  if (isCurrentSession(stamp)) appArch.emit('essentialDataLoaded');
}
