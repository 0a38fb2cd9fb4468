import { useEffect, useMemo, useRef, useState } from 'react';
import type { ScreenProps } from '@/core/layout/screenProps';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreView } from '@/core/ui/CoreView';
import { Loader } from '@/core/ui/Loader';
import { Retry } from '@/core/ui/Retry';
import { useFadeInWithScrollOpacity } from '@/core/ui/useFadeInWithScrollOpacity';
import { useGetCards } from '../cardsEndpoints';
import { CardDetailsContent } from './CardDetailsContent';
import type { CardDetailsContext, CardDetailsParams } from './cardDetailsScreen';
import { CardsCarousel } from './CardsCarousel';
import { getCardByRouteCardId, getRouteCardId } from './routeCards';
import { useCloseOnCardTermination } from './useCloseOnCardTermination';

export function CardDetailsScreenContent({ cardId, sourceUI, useScreenContext }: ScreenProps<CardDetailsParams, CardDetailsContext>) {
  const [context, setContext] = useScreenContext();
  const [activeCardId, setActiveCardId] = useState(cardId);
  const { data, error, isLoadingWithNoData, refresh } = useGetCards({});
  const { opacity, scrollViewProps, thresholdElementProps } = useFadeInWithScrollOpacity({ distanceToThreshold: 25 });
  const card = data ? getCardByRouteCardId(data, activeCardId) : undefined;
  const usable = useMemo(() => data?.filter(({ status }) => status !== 'TERMINATED') ?? [], [data]);
  useCloseOnCardTermination(activeCardId);

  const shownId = useRef<number>(undefined);
  useEffect(() => {
    if (card && !(context.card && shownId.current === card.id)) setContext({ card, headerOpacity: opacity });
    shownId.current = card?.id;
    // oxlint-disable-next-line react/exhaustive-deps -- the header shows nothing that changes with the same card
  }, [card?.id]);

  if (error && !data) return <Retry onRetry={refresh} isLoading={isLoadingWithNoData} />;
  if (!data) return <Loader indicatorSize="large" />;
  return (
    <CoreScrollView {...scrollViewProps} contentContainerStyle={{ paddingTop: 5, paddingBottom: 30 }} testID="card-details-screen">
      {card && (
        <>
          <CoreView {...thresholdElementProps}>
            <CardsCarousel cards={usable} activeCardId={getRouteCardId(card)} onActiveCardIdChange={setActiveCardId} />
          </CoreView>
          <CardDetailsContent key={card.id} card={card} sourceUI={sourceUI} />
        </>
      )}
    </CoreScrollView>
  );
}
