import { useAccountCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { DepositSourceUI } from '@/core/schemas/depositMethods';
import type { PotType } from '@/core/schemas/wallets';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { MostFontScaleInBars } from '@/core/ui/fontScale';
import { Icon } from '@/core/ui/Icon';
import type { PressAction } from '@/core/ui/pressAction';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { Skeleton } from '@/core/ui/Skeleton';
import { ValueText } from '@/core/ui/ValueText';
import { cardsOnboardingScreen } from '@/features/cards/cardsOnboardingScreen';
import { spendingPotsMoveCashScreen } from '@/features/cards/spendingPotsMoveCashScreen';
import { useStartDepositFlow } from '@/features/deposits/startDepositFlow';
import { withdrawalAmountScreen } from '@/features/withdrawals/withdrawalAmountScreen';
import { useEquityInvestPotFreeFunds, useEquitySpendingPotFreeFunds } from '@/store/account/cash';
import { useCardsFeatureFlags } from '@/store/customer/cardsFeatureFlags';
import { exchangeFundsScreen } from './exchangeFundsScreen';
import { useGetAccountHasEverHadCard, useHasEverHadCard } from './hadCard';
import { type PotItemType, getPotItemProperty, usePotItems } from './potItems';
import { potViewScreen } from './potScreens';

export type PotAction = 'deposit' | 'move-cash' | 'withdraw' | 'convert';

/** What the account's cash is shown as, with what a press on each opens. */
export function usePortfolioPotItems({ sourceUI }: { sourceUI: string }) {
  const { data, error } = usePotItems();
  const { isLoading, refresh } = useGetAccountHasEverHadCard({});
  const items = data.map((type): { type: PotItemType; onPress: PressAction } => ({
    type,
    onPress: () =>
      type === 'get-card'
        ? cardsOnboardingScreen.open({ sourceUI }, { strategy: 'modal' })
        : potViewScreen.open({ initialPotType: type, sourceUI }),
  }));
  return { data: items, error, isLoadingWithFallbackData: isLoading, refresh: () => void refresh() };
}

type PotTileProps = {
  type: PotItemType;
  /** "compact" for a choice between them. */
  variant: 'normal' | 'compact';
  onPress?: PressAction;
  isLoading?: boolean;
  selected?: boolean;
  /** For a picture of it. */
  value?: number;
};

export function PotTile({ type, variant, onPress, isLoading, selected = false, value }: PotTileProps) {
  const t = useTranslate();
  const format = useAccountCurrencyFormatter('precision-2');
  const balances = {
    investPotProp: useEquityInvestPotFreeFunds(),
    spendingPotProp: useEquitySpendingPotFreeFunds(),
    getCardProp: undefined,
  };
  const amount = value ?? getPotItemProperty<number | undefined>({ type, ...balances });
  const isCompact = variant === 'compact';
  const hasHadCard = useHasEverHadCard();
  // Who has a card sees its cash here a moment later.
  const isUnsure = type === 'get-card' && hasHadCard === undefined;
  return (
    <CoreView
      flex={1}
      gap={isCompact ? 2 : 5}
      padding={isCompact ? 12 : 15}
      borderRadius={isCompact ? 15 : 20}
      borderWidth={1}
      borderColor={selected ? 'brand' : 'transparent'}
      backgroundColor={selected ? 'highlightBrand' : 'altBackground'}
      onPress={isUnsure ? undefined : onPress}
      {...(isCompact && { role: 'tab', 'aria-selected': selected })}
      testID={`pot-tile-${type}`}
    >
      <CoreText.Caption flexGrow={1} color="text2" lineHeight="compact" numberOfLines={2} maxFontSizeMultiplier={MostFontScaleInBars}>
        {t(`pots.${isUnsure ? 'spending' : type}`)}
      </CoreText.Caption>
      {isUnsure || (isLoading && type !== 'get-card' && amount === undefined) ? (
        <Skeleton.Bone width={80} height={20} />
      ) : type === 'get-card' ? (
        <Icon name="actions-utilities-stepper-plus" size={20} color="brand" />
      ) : (
        <ValueText Text={isCompact ? CoreText.DescriptionStrong : CoreText.ContentStrong} lineHeight="compact" monospacedDigits>
          {amount === undefined ? '–' : format(amount)}
        </ValueText>
      )}
    </CoreView>
  );
}

type PotActionButtonsProps = {
  buttons: readonly PotAction[];
  sourceUI: DepositSourceUI;
  potType?: PotType;
  isLoading?: boolean;
  hideScrollArrows?: boolean;
};

/** What can be done with a pot's money. */
export function PotActionButtons({ buttons, sourceUI, potType, isLoading, hideScrollArrows }: PotActionButtonsProps) {
  const t = useTranslate();
  const deposit = useStartDepositFlow();
  const { isCardFeatureEnabled } = useCardsFeatureFlags();
  const neverHadCard = useHasEverHadCard() === false;
  // The money comes to the pot whose button it is.
  const fromPot = potType === 'invest' ? 'spending' : 'invest';
  const moveCash = spendingPotsMoveCashScreen.useOpen({ fromPot, sourceUI }, { strategy: 'modal' });
  const cardsOnboarding = cardsOnboardingScreen.useOpen({ sourceUI }, { strategy: 'modal' });
  const actions = {
    deposit: { text: t('UIControls.depositNoColon'), onPress: () => deposit.start({ sourceUI }), loading: deposit.isLoading },
    'move-cash': { text: t('label.move-cash'), onPress: neverHadCard ? cardsOnboarding : moveCash },
    withdraw: { text: t('label.withdraw'), onPress: () => withdrawalAmountScreen.open({ sourceUI }, { strategy: 'modal' }) },
    convert: { text: t('label.convert'), onPress: exchangeFundsScreen.useOpen({ sourceUI, potType: potType ?? 'invest' }) },
  };
  return (
    <CoreScrollView
      horizontal
      contentContainerStyle={{ gap: 10, paddingHorizontal: DefaultScrollViewPadding }}
      horizontalScrollArrowsProps={hideScrollArrows ? undefined : { small: true, gradient: true }}
    >
      {buttons
        .filter((button) => button !== 'move-cash' || isCardFeatureEnabled)
        .map((button) => (
          <CoreButton.SecondarySmall key={button} {...actions[button]} disabled={isLoading} testID={`pot-${button}-button`} />
        ))}
    </CoreScrollView>
  );
}
