/*
 * Draws the text of a notification, in full or cut to a number of lines, and in the second case
 * reports whether something was cut. For that an invisible copy without a limit is laid out along
 * with the visible one, and its lines are counted.
 */
import { useRef } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { type PlatformNotification, getNotificationText } from '@/store/customer/platformNotification';

const MOST_LINES = 4;

export type NotificationTextProps = {
  notification: PlatformNotification;
  compact?: boolean;
  ellipsizeTextIfTooLong?: boolean;
  /** Once, when the text has been measured. */
  onTextEllipsized?: (isEllipsized: boolean) => void;
};

export function NotificationText({ notification, compact, ellipsizeTextIfTooLong, onTextEllipsized }: NotificationTextProps) {
  const text = getNotificationText(notification, useTranslate());
  // Never reset, so a later change of text isn't reported; only a new mount measures again.
  const isMeasured = useRef(false);
  const Text = compact ? CoreText.FinePrint : CoreText.DescriptionLight;
  const plain = notification.plainText !== undefined;
  // On this path nothing is measured and `onTextEllipsized` isn't called.
  if (!ellipsizeTextIfTooLong) {
    return (
      <Text plain={plain} selectable={false} testID="notification-text">
        {text}
      </Text>
    );
  }
  return (
    <CoreView>
      {/* It reaches further down than what is seen, and on Android a text itself can't let a finger through. */}
      <CoreView aria-hidden pointerEvents="none" position="absolute" left={0} right={0} opacity={0}>
        <Text
          plain={plain}
          onTextLayout={({ nativeEvent: { lines } }) => {
            // With a limit of 4, four lines report false and five report true.
            if (isMeasured.current) return;
            isMeasured.current = true;
            onTextEllipsized?.(lines.length > MOST_LINES);
          }}
        >
          {text}
        </Text>
      </CoreView>
      <Text plain={plain} selectable={false} numberOfLines={MOST_LINES} testID="notification-text">
        {text}
      </Text>
    </CoreView>
  );
}
