/*
 * Answers two yes-or-no questions about a pie's notices by giving `notBuilt` a false, without
 * reading the arguments.
 */
import type { PieId } from '@/core/schemas/pies';
import { notBuilt } from '@/core/util/notBuilt';

export const useShouldDisplayPieRecurringPaymentError = (_pieId: PieId): boolean => notBuilt("failed deposits of a pie's plan", false);

export const useIsPieInlineNotificationDismissed = (_pieId: PieId, _type: 'instruments-issues'): boolean =>
  notBuilt("notices on a pie's page", false);
