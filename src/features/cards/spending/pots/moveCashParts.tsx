/*
 * Holds the smaller pieces of the move screen: a balance, a deposit strip, a currency tag and the
 * switch between the pots. None keeps any state of the move; they show what they are given and
 * report presses through their props, except the strip, which starts the deposit itself. Where a
 * handler is optional, its absence can change the look too, as the info icon and the arrow go with
 * it.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { CurrencyAvatar } from '@/core/ui/CurrencyAvatar';
import { Icon, useIconLabel } from '@/core/ui/Icon';
import { LogobadgeTypeWarningImage } from '@/core/ui/images/badgeImages';
import type { ColorCode } from '@/core/ui/palettes';
import type { PressAction } from '@/core/ui/pressAction';
import { HorizontalSeparator } from '@/core/ui/separators';
import { useStartDepositFlow } from '@/features/deposits/startDepositFlow';

/**
 * Without a color the text is 'text2'. Without onInfoPress there is no icon, which is how the move
 * screen hides it for balances of zero or more.
 */
type BalanceProps = { text: string; color?: ColorCode; onBalancePress?: PressAction; onInfoPress?: PressAction; testID?: string };

/** What a pot holds. */
export function BalanceLabel({ text, color, onBalancePress, onInfoPress, testID }: BalanceProps) {
  // Read even when no icon is drawn, since a hook may not depend on a condition.
  const label = useIconLabel('info');
  return (
    <CoreRow minHeight={20}>
      <CoreView onPress={onBalancePress} hitSlop={12} flexShrink={1}>
        <CoreText.Caption color={color ?? 'text2'} monospacedDigits plain lineHeight={20} testID={testID}>
          {text}
        </CoreText.Caption>
      </CoreView>
      {onInfoPress && (
        <CoreView marginLeft={5} hitSlop={20} onPress={onInfoPress} aria-label={label}>
          <Icon name="info" size={16} color="text2" />
        </CoreView>
      )}
    </CoreRow>
  );
}

/** Nothing is left to move: pay something in. */
export function DepositSection({ selectedCurrency }: { selectedCurrency: string }) {
  const t = useTranslate();
  // The deposit starts in the currency chosen on the move screen, so what is paid in is meant for
  // the balance that ran out. While isLoading is set the button shows it.
  const { start, isLoading } = useStartDepositFlow();
  return (
    <CoreRow gap={8} minHeight={42} padding={6} paddingLeft={10} borderRadius={21} backgroundColor="altBackground">
      <LogobadgeTypeWarningImage forceDimensions={{ width: 24, height: 24 }} />
      <CoreText.FinePrint flex={1} lineHeight="compact" numberOfLines={2} testID="move-cash-low-balance-text">
        {t('cards.deposit-miniflow.low-balance-main-pot.message')}
      </CoreText.FinePrint>
      <CoreButton.PrimaryTiny
        text={t('label.deposit')}
        height={30}
        loading={isLoading}
        onPress={() => start({ sourceUI: 'move-cash', currency: selectedCurrency })}
        testID="move-cash-deposit-button"
      />
    </CoreRow>
  );
}

/** Pressable where there is another one to choose. */
export function ExchangeFundsCurrencyTag({
  currencyCode,
  onPress,
  testID,
}: {
  currencyCode: string;
  /**
   * The move screen leaves it out when there is just one currency or a move is being sent. The
   * arrow then goes as well, so the tag does not look as if it could be opened.
   */
  onPress?: PressAction;
  testID?: string;
}) {
  return (
    <CoreRow minHeight={30} hitSlop={10} onPress={onPress} testID={testID}>
      <CurrencyAvatar currencyCode={currencyCode} size={30} round />
      <CoreText.Master fontSize={22} lineHeight={30} weight={400} color="text1" marginLeft={10}>
        {currencyCode}
      </CoreText.Master>
      {onPress && <Icon name="direction-direction-down-thickness-thick" size={14} color="text1" marginLeft={8} />}
    </CoreRow>
  );
}

/** Between the two pots; turns the way round. */
export function HorizontalSwitchSeparator({ onSwitchPress, disabled }: { onSwitchPress: PressAction; disabled?: boolean }) {
  // The line lies at 25, half of the height of 50, so it runs through the middle of the icon. The
  // icon comes after it and has a background of its own, which covers the line behind it.
  return (
    <CoreView height={50} alignItems="center" justifyContent="center">
      <HorizontalSeparator position="absolute" left={0} right={0} top={25} />
      <Icon
        name="convert-orientation-vertical"
        size={24}
        color="brand"
        containerSize={50}
        borderWidth={1}
        borderColor="stroke"
        backgroundColor="mainBackground"
        onPress={onSwitchPress}
        disabled={disabled}
        aria-label={useTranslate()('spending-pots.turn-round')}
        testID="switch-button"
      />
    </CoreView>
  );
}
