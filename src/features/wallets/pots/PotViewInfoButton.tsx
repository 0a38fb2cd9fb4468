import { CoreButton } from '@/core/ui/CoreButton';
import { spendingPotsOnboardingScreen } from '@/features/cards/spendingPotsOnboardingScreen';
import { useCardsFeatureFlags } from '@/store/customer/cardsFeatureFlags';

/** Explains the pots to whoever may have both. */
export function PotViewInfoButton() {
  const { isCardFeatureEnabled } = useCardsFeatureFlags();
  const onPress = spendingPotsOnboardingScreen.useOpen({ sourceUI: 'pot-view' }, { strategy: 'modal' });
  return isCardFeatureEnabled ? <CoreButton.Icon icon="info" iconSize={24} onPress={onPress} /> : null;
}
