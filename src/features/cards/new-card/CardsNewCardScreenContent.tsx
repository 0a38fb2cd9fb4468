/*
 * Offers the three kinds of card as tiles, each of which opens the first screen of its own order
 * path: colour for a virtual card, address for a physical one, and the order itself for a
 * single-use card. Limits and costs are fetched beside the tiles and don't hold them back, so the
 * screen can be used before either has arrived. A reached limit disables its tile and swaps the
 * description, while the physical tile depends on a feature flag instead.
 */
import { useCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreView } from '@/core/ui/CoreView';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { useCardsFeatureFlags } from '@/store/customer/cardsFeatureFlags';
import { CardPreview } from '../card-picture/CardPreview';
import type { CardColor } from '../cardSchemas';
import { useGetCardCreationCosts, useGetCardCreationLimits } from '../cardsEndpoints';
import { cardsNewPhysicalCardAddressScreen, cardsNewSingleUseCardScreen, cardsNewVirtualCardColorScreen } from '../newCardScreens';
import { FakeCardPreview } from './FakeCardPreview';
import { NewCardTile } from './NewCardTile';

const WIDTH = 112;
/**
 * Listed from the lowest card up. With three colours the layers are 3, 2 and 1, and the blue card
 * is drawn last, over them. The right margin grows with the list: 6 * 3 = 18.
 */
const beneath = ['GREEN', 'ORANGE', 'YELLOW'] as const;

export function CardsNewCardScreenContent({ sourceUI }: ScreenProps<{ sourceUI: string }>) {
  const t = useTranslate();
  const { isPhysicalCardEnabled } = useCardsFeatureFlags();
  const limits = useGetCardCreationLimits({}).data;
  const costs = useGetCardCreationCosts({}).data;
  const format = useCurrencyFormatter('precision-2', costs?.currencyCode);
  // Undefined until the costs are there. The tile tests it for truth, so a sum of 0 adds no price
  // to the description either, and the formatter isn't used before its currency is known.
  const price = costs && costs.manufacturing + costs.delivery;

  const options = { strategy: 'drill-or-modal' } as const;
  const [virtual, physical, singleUse] = [
    cardsNewVirtualCardColorScreen.useOpen({ sourceUI }, options),
    cardsNewPhysicalCardAddressScreen.useOpen({ sourceUI }, options),
    cardsNewSingleUseCardScreen.useOpen({ sourceUI }, options),
  ];
  // Limits that are still loading or have failed count as not reached, so the tile stays open to a
  // press until an answer says otherwise.
  const isVirtualReached = limits?.virtualCardLimitReached ?? false;
  const isSingleUseReached = limits?.singleUseCardLimitReached ?? false;
  return (
    <CoreScrollView contentContainerStyle={{ padding: DefaultScrollViewPadding, gap: 15 }} testID="new-card-screen">
      <CoreView onPress={virtual} disabled={isVirtualReached} testID="new-virtual-card">
        <NewCardTile
          heading={t('cards.new-card.virtual.title')}
          description={t(isVirtualReached ? 'cards.new-card.virtual.limit' : 'cards.new-card.virtual.description')}
          disabled={isVirtualReached}
          loading={virtual.isLoading}
        >
          <CoreView marginRight={6 * beneath.length}>
            {beneath.map((color, index) => (
              <FakeCardPreview key={color} color={color} layer={beneath.length - index} />
            ))}
            <Preview color="BLUE" />
          </CoreView>
        </NewCardTile>
      </CoreView>
      {isPhysicalCardEnabled && (
        <CoreView onPress={physical} testID="new-physical-card">
          <NewCardTile
            heading={t('cards.new-card.physical.title')}
            description={`${t('cards.new-card.physical.description')}${price ? ` ${format(price)}.` : ''}`}
            loading={physical.isLoading}
          >
            <Preview color="BLACK" />
          </NewCardTile>
        </CoreView>
      )}
      <CoreView onPress={singleUse} disabled={isSingleUseReached} testID="new-single-use-card">
        <NewCardTile
          heading={t('cards.new-card.single-use.title')}
          description={t(isSingleUseReached ? 'cards.new-card.single-use.limit' : 'cards.new-card.single-use.description')}
          disabled={isSingleUseReached}
          loading={singleUse.isLoading}
        >
          <Preview color="WHITE" />
        </NewCardTile>
      </CoreView>
    </CoreScrollView>
  );
}

const Preview = ({ color }: { color: CardColor }) => <CardPreview size="small" width={WIDTH} color={color} />;
