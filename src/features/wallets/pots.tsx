import { useAccountCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import type { PressAction } from '@/core/ui/pressAction';
import { Skeleton } from '@/core/ui/Skeleton';
import { useColors } from '@/core/ui/theme';
import { ValueText } from '@/core/ui/ValueText';
import { notBuilt } from '@/core/util/notBuilt';
import { useGetAccountHasEverHadCard } from '@/features/cards/cardsEndpoints';
import { cardsOnboardingScreen } from '@/features/cards/cardsOnboardingScreen';
import { useEquityInvestPotFreeFunds, useEquitySpendingPotFreeFunds } from '@/store/account/cash';
import { type PotItemType, getPotItemProperty, usePotItems } from './potItems';
import { potViewScreen } from './potScreens';

export type PotAction = 'deposit' | 'move-cash' | 'withdraw';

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
  const colors = useColors();
  const format = useAccountCurrencyFormatter('precision-2');
  const balances = {
    investPotProp: useEquityInvestPotFreeFunds(),
    spendingPotProp: useEquitySpendingPotFreeFunds(),
    getCardProp: undefined,
  };
  const amount = value ?? getPotItemProperty<number | undefined>({ type, ...balances });
  const isCompact = variant === 'compact';
  return (
    <CoreView
      flex={1}
      gap={isCompact ? 2 : 5}
      padding={isCompact ? 12 : 15}
      borderRadius={isCompact ? 15 : 20}
      borderWidth={1}
      borderColor={selected ? colors.brand : colors.transparent}
      backgroundColor={selected ? colors.highlightBrand : colors.altBackground}
      onPress={onPress}
      {...(isCompact && { role: 'tab', 'aria-selected': selected })}
      testID={`pot-tile-${type}`}
    >
      <CoreText.Caption color={colors.text2} lineHeight="compact" numberOfLines={1}>
        {t(`pots.${type}`)}
      </CoreText.Caption>
      {type === 'get-card' ? (
        <Icon name="plus" size={20} color="brand" />
      ) : isLoading && amount === undefined ? (
        <Skeleton.Bone width={80} height={20} />
      ) : (
        <ValueText Text={isCompact ? CoreText.DescriptionStrong : CoreText.ContentStrong} lineHeight="compact" monospacedDigits>
          {amount === undefined ? '–' : format(amount)}
        </ValueText>
      )}
    </CoreView>
  );
}

type PotActionButtonsProps = { buttons: readonly PotAction[]; sourceUI: string; isLoading?: boolean; hideScrollArrows?: boolean };
export const PotActionButtons = (_props: PotActionButtonsProps) => notBuilt("what can be done with a pot's money", null);
