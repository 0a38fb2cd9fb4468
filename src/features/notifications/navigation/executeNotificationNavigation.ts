import { translate } from '@/core/l10n/translate';
import { openServiceTarget } from '@/core/layout/serviceTargets';
import type { NotificationNavigation } from '@/core/schemas/notifications';
import { showToast } from '@/core/ui/components/showToast';

/** Opens what a message or a push is about. If that can't be, it gives the words that say why. */
export async function openNotificationTarget(
  navigation: NotificationNavigation,
  notificationId: string,
  sourceUI: string,
): Promise<string | undefined> {
  const result = await openServiceTarget(navigation, { notificationId, sourceUI });
  // Who refuses has said why.
  if (result.ok || result.error === 'refused') return undefined;
  return translate(result.error === 'failed' ? 'notifications.navigation.failed' : 'notifications.navigation.unknown');
}

export async function executeNotificationNavigation(...target: Parameters<typeof openNotificationTarget>): Promise<void> {
  const problem = await openNotificationTarget(...target);
  if (problem) showToast(problem);
}
