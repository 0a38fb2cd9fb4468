/*
 * Draws the card that tells whether a deposit repeats, in one of three states: unsupported, on or
 * off. Unsupported wins over an interval that is still set: the card is then faded, ignores
 * presses and has an info button where the clear button would be. The row holds no state of its
 * own and only reports presses to its caller.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import type { RecurringInterval } from '@/core/schemas/recurringPayments';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { PressableCard, PressableCardTitle } from '@/core/ui/PressableCard';
import type { PressAction } from '@/core/ui/pressAction';
import { useRecurringIntervalFormatter } from '@/features/payments/recurringIntervals';

/**
 * A missing interval means that the deposit doesn't repeat; there is no flag for it. After
 * `onClearPress` the row stays on until the caller passes no interval.
 */
type Props = {
  recurringInterval?: RecurringInterval;
  unsupported?: boolean;
  onPress: PressAction;
  onClearPress: () => void;
  onUnsupportedInfoPress: PressAction;
};

/** Whether the deposit repeats. */
export function RecurringRow({ recurringInterval, unsupported = false, onPress, onClearPress, onUnsupportedInfoPress }: Props) {
  const t = useTranslate();
  const formatInterval = useRecurringIntervalFormatter();
  // Decides the brand colour and the clear button together, so an interval left over from another
  // method shows neither.
  const isOn = !unsupported && recurringInterval !== undefined;
  // Has the same precedence as `isOn`: with `unsupported` set, the interval isn't formatted at
  // all.
  const getCaption = () => {
    if (unsupported) return t('Deposit.recurringUnsupported');
    return recurringInterval ? t('Deposit.recurringOn', { interval: formatInterval(recurringInterval) }) : t('Deposit.recurringOff');
  };
  return (
    <PressableCard
      flexDirection="row"
      alignItems="center"
      gap={10}
      minHeight={50}
      paddingHorizontal={15}
      borderWidth={1}
      borderRadius={10}
      borderColor={isOn ? 'brand' : 'stroke'}
      onPress={unsupported ? undefined : onPress}
      testID="recurring-button"
    >
      <CoreView opacity={unsupported ? 0.5 : 1}>
        <Icon name="calendar-size-default" size={24} color={isOn ? 'brand' : 'icon'} />
      </CoreView>
      <PressableCardTitle flex={1}>
        <CoreText.Caption
          textAlign="center"
          numberOfLines={2}
          adjustsFontSizeToFit
          lineHeight="compact"
          color={unsupported ? 'text2' : isOn ? 'brand' : 'text1'}
        >
          {getCaption()}
        </CoreText.Caption>
      </PressableCardTitle>
      {unsupported && (
        <CoreButton.Icon
          icon="info-size-small-platform-mobile-line-thickness-default-fill-no"
          onPress={onUnsupportedInfoPress}
          aria-label={t('Accessibility.info')}
          testID="info"
        />
      )}
      {isOn && (
        <CoreButton.Icon
          icon="clear-size-default-strength-strong"
          onPress={onClearPress}
          aria-label={t('Deposit.recurring-clear')}
          testID="clear"
        />
      )}
    </PressableCard>
  );
}
