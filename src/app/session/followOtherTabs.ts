import { getSessionStamp, onAccountReset } from '@/core/util/session';
import { openTabChannel } from '@/platform/otherTabs';
import { AppNativeModule } from '@/platform/shell';

/**
 * A browser's tabs share one session. When one of them goes to another account or logs out, the service answers the others for
 * that account too, and they would show its money under the old name: they start again.
 */
export function startFollowingOtherTabs(): void {
  const tellOtherTabs = openTabChannel<number | null>((theirs) => {
    const { accountId } = getSessionStamp();
    if (accountId !== null && accountId !== theirs) void AppNativeModule.reloadScriptBundle();
  });
  onAccountReset(() => {
    const { customerId, accountId } = getSessionStamp();
    // An account that starts anew has none for a moment.
    if (accountId !== null || customerId === null) tellOtherTabs(accountId);
  });
}
