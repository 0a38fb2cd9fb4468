/*
 * Carries requests to scroll a tab up to whichever component listens.
 */
import { createArch } from '@/core/util/arch';
import type { NotificationTab } from '../notificationsScreen';

export const centreArch = createArch<{ scrollTabToTop: NotificationTab }>();
