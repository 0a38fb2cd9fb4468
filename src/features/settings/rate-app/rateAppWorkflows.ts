import type { PayloadAction } from '@reduxjs/toolkit';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { call, put, select } from '@/core/centralStore/effects';
import { type PrefsState, prefsSlice, selectPref } from '@/core/flags/prefsSlice';
import { ask } from '@/core/layout/flyouts/registerFlyout';
import { settings } from '@/core/util/buildSettings';
import { reportError } from '@/core/util/reportError';
import { ServerTime } from '@/core/util/serverTime';
import { MinimumElapsedTimeSinceRegistrationForRoap } from '@/features/notifications/rateOurAppTimes';
import { requestStoreReview } from '@/platform/storeReview';
import { getNextEnjoyAppDate } from './getNextEnjoyAppDate';
import { enjoyAppFlyout, trustpilotScreen } from './rateAppScreens';

type Key = 'nextEnjoyingTheAppDate' | 'enjoyAppDismissCount' | 'enjoyingTheAppShowCount';
const keep = (key: Key, value: number) => put(prefsSlice.actions.setAndPersist({ type: 'customer', key, value }));

const areCustomerPrefsKnown = ({ prefs }: { prefs: PrefsState }) => prefs.downloadStateByPrefType.customer === 'succeeded';

async function askWhetherTheyEnjoyIt() {
  let isShown = false;
  const priority = { schedule: 'when-free', id: enjoyAppFlyout.id } as const;
  const action = await ask(enjoyAppFlyout, {}, { priority, onDidOpen: () => void (isShown = true) });
  return { isShown, action };
}

/** Asks now and then whether the customer likes the app: never while they do something else. */
export function* onShowEnjoyingTheApp({ payload: { source } }: PayloadAction<{ source: string }>) {
  if (!(yield* select(areCustomerPrefsKnown))) return;
  const dueAt = yield* select(selectPref('customer', 'nextEnjoyingTheAppDate'));
  // Whoever is new has seen too little of it.
  if (dueAt === undefined) {
    yield* keep('nextEnjoyingTheAppDate', ServerTime.now() + MinimumElapsedTimeSinceRegistrationForRoap);
    return;
  }
  if (dueAt > ServerTime.now()) return;

  const requestNumber = (yield* select(selectPref('customer', 'enjoyingTheAppShowCount'))) + 1;
  const { isShown, action } = yield* call(askWhetherTheyEnjoyIt);
  if (!isShown) return;
  const dismissesCount = yield* select(selectPref('customer', 'enjoyAppDismissCount'));
  const enjoyBannerDismissNumber = dismissesCount + (action ? 0 : 1);
  AmplitudeLogger.logEvent('enjoy-app-banner-displayed', {
    userGenericAction: action ?? 'none',
    source,
    requestNumber,
    enjoyBannerDismissNumber,
  });
  yield* keep('enjoyingTheAppShowCount', requestNumber);
  yield* keep(
    'nextEnjoyingTheAppDate',
    getNextEnjoyAppDate(action ? { primaryAction: 'rate', action } : { primaryAction: 'dismiss', dismissesCount }),
  );
  if (!action) yield* keep('enjoyAppDismissCount', enjoyBannerDismissNumber);
}

/** Whether the store was asked; it decides itself whether it asks the customer. */
export async function showRateAppDialog(): Promise<boolean> {
  try {
    return await requestStoreReview();
  } catch (error) {
    reportError(error, 'Asking for a review');
    return false;
  }
}

/** Whoever has pressed "Leave a review" gets a page for it where no store asks. */
export async function onShowRoap({ payload: { source } }: PayloadAction<{ source: string }>): Promise<void> {
  if (!(await showRateAppDialog()) && source === 'enjoy-app-banner') await onShowTrustpilot();
}

export const onShowTrustpilot = () => trustpilotScreen.open({ uri: settings.reviewPageUrl });
