import type { PotType } from '@/core/schemas/wallets';
import { CoreView } from '@/core/ui/CoreView';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { cardsOnboardingScreen } from '@/features/cards/cardsOnboardingScreen';
import { getPotItemProperty, usePotItems } from '../potItems';
import { PotTile } from '../pots';

/** Without texts: the bar draws pots. */
export const PotTabViewRoutes: readonly { key: PotType; tabLocalizationKey: string }[] = [
  { key: 'invest', tabLocalizationKey: '' },
  { key: 'spending', tabLocalizationKey: '' },
];

type Props = { activeRouteIndex: number; setActiveRouteIndex: (index: number) => void };

/** Switches between an account's pots, or leads to the card that it has none for yet. */
export function PotSelectorTabBar({ activeRouteIndex, setActiveRouteIndex }: Props) {
  const { data } = usePotItems();
  return (
    <CoreView role="tablist" flexDirection="row" gap={10} paddingHorizontal={DefaultScrollViewPadding}>
      {data.map((type, index) => (
        <PotTile
          key={type}
          type={type}
          variant="compact"
          selected={index === activeRouteIndex}
          onPress={getPotItemProperty({
            type,
            investPotProp: () => setActiveRouteIndex(0),
            spendingPotProp: () => setActiveRouteIndex(1),
            getCardProp: () => void cardsOnboardingScreen.open({ sourceUI: 'portfolio-cash-section' }, { strategy: 'modal' }),
          })}
        />
      ))}
    </CoreView>
  );
}
