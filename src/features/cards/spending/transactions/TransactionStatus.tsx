/*
 * Shows a payment's status as coloured text with a badge, both taken from one table.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow } from '@/core/ui/CoreView';
import {
  LogobadgeTypeResetImage,
  NotificationBadgeTypeCheckImage,
  NotificationBadgeTypePendingImage,
  NotificationBadgeTypeXImage,
} from '@/core/ui/images/badgeImages';
import type { CardTransaction } from '../../cardSchemas';

/**
 * Shared by two statuses, so a partly reverted payment looks the same as a completed one.
 */
const completed = { key: 'cards.transaction-details.completed', color: 'positive', Picture: NotificationBadgeTypeCheckImage } as const;
/**
 * Has no entry for UNKNOWN, so a lookup must come after that status has been ruled out.
 */
const looks = {
  PENDING: { key: 'cards.transaction-details.pending', color: 'text1', Picture: NotificationBadgeTypePendingImage },
  COMPLETED: completed,
  PARTIALLY_REVERTED: completed,
  REVERTED: { key: 'cards.transaction-details.reverted', color: 'brand', Picture: LogobadgeTypeResetImage },
  DECLINED: { key: 'cards.transaction-details.declined', color: 'negative', Picture: NotificationBadgeTypeXImage },
} as const;

/** What has become of it. */
export function TransactionStatus({ status, type }: Pick<CardTransaction, 'status' | 'type'>) {
  const t = useTranslate();
  // Must stay ahead of the lookup, which would otherwise find nothing to take apart.
  if (status === 'UNKNOWN') return null;
  // The text can still differ from the table: a completed card verification reads as verified, but
  // keeps the colour and badge of a completed payment.
  const { key, color, Picture } = looks[status];
  return (
    <CoreRow gap={8}>
      <CoreText.DescriptionRegular color={color} lineHeight={20} testID="transaction-status">
        {status === 'COMPLETED' && type === 'CARD_VERIFICATION' ? t('cards.transaction-details.verified') : t(key)}
      </CoreText.DescriptionRegular>
      <Picture forceDimensions={{ width: 24, height: 24 }} />
    </CoreRow>
  );
}
