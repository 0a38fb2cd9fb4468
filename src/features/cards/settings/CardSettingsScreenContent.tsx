import { joinNeeds } from '@/core/api/joinNeeds';
import { useScreenProps } from '@/core/layout/screenProps';
import { Missing } from '@/core/ui/components/Missing';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { Loader } from '@/core/ui/Loader';
import { useGetCardPinIsSet } from '../cardsEndpoints';
import { type RouteCardId, useGetCard } from '../details/routeCards';
import { useCloseOnCardTermination } from '../details/useCloseOnCardTermination';
import { CardSettingsScreenLoadedContent } from './CardSettingsScreenLoadedContent';

const Loading = () => <Loader indicatorSize="large" height={200} />;

export function CardSettingsScreenContent() {
  const { cardId } = useScreenProps<{ cardId: RouteCardId }>();
  const card = useGetCard({ path: { cardId } });
  const pin = useGetCardPinIsSet(card.data?.type === 'PHYSICAL' ? { path: { cardId: card.data.id } } : null);
  useCloseOnCardTermination(cardId);
  if (joinNeeds(card, pin).error) return <Missing of={[card, pin]} />;
  const isLoaded = !!card.data && !pin.isLoadingWithNoData;
  return (
    <CoreScrollView testID="card-settings-screen">
      <CoreAnimations.FadeInOut condition={isLoaded} FalseComponent={Loading}>
        {card.data && <CardSettingsScreenLoadedContent card={card.data} showViewPin={pin.data?.isSet ?? false} />}
      </CoreAnimations.FadeInOut>
    </CoreScrollView>
  );
}
