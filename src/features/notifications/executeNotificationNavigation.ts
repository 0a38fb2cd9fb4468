import { translate } from '@/core/l10n/translate';
import { openServiceTarget } from '@/core/layout/serviceTargets';
import type { NotificationNavigation } from '@/core/schemas/notifications';
import { showToast } from '@/core/ui/components/showToast';

/** Opens what a message or a push is about, or says why it can't; then it answers false. */
export async function executeNotificationNavigation(
  navigation: NotificationNavigation,
  notificationId: string,
  sourceUI: string,
): Promise<boolean> {
  const result = await openServiceTarget(navigation, { notificationId, sourceUI });
  if (result.ok || result.error === 'refused') return true;
  showToast(translate(result.error === 'failed' ? 'notifications.navigation.failed' : 'notifications.navigation.unknown'));
  return false;
}
