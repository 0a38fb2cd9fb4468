import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';

const load = () => import('./AccountProgressFlyoutContent');

/** What is left to do before the account may trade. Open it with `accountProgress.open`. */
export const accountProgressFlyout = registerFlyout<{ sourceUI: string }>({
  id: 'accountProgress',
  content: lazy(() => load().then((module) => module.AccountProgressFlyoutContent)),
  scrollable: false,
  header: { TitleComponent: lazy(() => load().then((module) => module.AccountProgressTitleComponent)) },
  getLabel: (translate) => translate('account-progress.widget.title'),
  onDidOpen: ({ sourceUI }) => AmplitudeLogger.logEvent('account-progress-open', { sourceUI }),
});

/** Scheduled, it waits for its turn, once, and invites nobody to what they can't do yet; asked for by the customer, it comes at once. */
export async function openAccountProgress({
  sourceUI,
  shouldSchedule = false,
}: {
  sourceUI: string;
  shouldSchedule?: boolean;
}): Promise<void> {
  if (shouldSchedule) {
    const stamp = getSessionStamp();
    const isHeldUp = await import('../cooling-off/coolingOff').then(({ getIsSetupHeldUp }) => getIsSetupHeldUp());
    if (isHeldUp || !isCurrentSession(stamp)) return;
  } else accountProgressFlyout.closeAll();
  void accountProgressFlyout.open({ sourceUI }, { priority: { schedule: shouldSchedule && 'when-free', id: 'account-progress' } });
}
