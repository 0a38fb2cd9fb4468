import { useEffect, useRef, useState } from 'react';
import { ScrollView, type ScrollViewInstance } from 'react-native';
import { useContainerDimensions } from '@/core/layout/container';
import { getMotionDuration } from '@/core/ui/animations/motion';
import { CoreView } from '@/core/ui/CoreView';
import { SnappingItemStyle, getSnappingRowStyle } from '@/core/ui/snapping';
import { getCardWidth } from '../card-picture/cardLook';
import { CardPreview } from '../card-picture/CardPreview';
import type { Card } from '../cardSchemas';
import { getShownStatus } from '../new-card/getIsWaitingForDelivery';
import { type RouteCardId, getRouteCardId } from './routeCards';

const GAP = 10;

type Props = {
  cards: readonly Card[];
  activeCardId: RouteCardId;
  onActiveCardIdChange: (cardId: RouteCardId) => void;
};

/** The card in front, with the edges of its neighbours. */
export function CardsCarousel({ cards, activeCardId, onActiveCardIdChange }: Props) {
  const { width: container } = useContainerDimensions();
  const width = getCardWidth(container);
  const edge = (container - width) / 2;
  const scrollView = useRef<ScrollViewInstance>(null);
  const active = Math.max(
    0,
    cards.findIndex((card) => getRouteCardId(card) === activeCardId),
  );
  // A phone jumps wherever this says, also from under the finger.
  const [start] = useState({ x: active * (width + GAP), y: 0 });
  const shown = useRef(active);
  const drawnWidth = useRef(0);
  useEffect(() => {
    const isTurned = drawnWidth.current !== width;
    // Where the customer has swiped to already.
    if (!isTurned && shown.current === active) return;
    shown.current = active;
    drawnWidth.current = width;
    scrollView.current?.scrollTo({ x: active * (width + GAP), animated: !isTurned && getMotionDuration(1) > 0 });
  }, [active, width]);
  const settle = (x: number) => {
    const index = Math.min(cards.length - 1, Math.max(0, Math.round(x / (width + GAP))));
    const card = cards[index];
    if (!card || index === shown.current) return;
    shown.current = index;
    onActiveCardIdChange(getRouteCardId(card));
  };
  return (
    <ScrollView
      ref={scrollView}
      horizontal
      showsHorizontalScrollIndicator={false}
      snapToInterval={width + GAP}
      decelerationRate="fast"
      scrollEventThrottle={50}
      onScroll={({ nativeEvent }) => settle(nativeEvent.contentOffset.x)}
      contentOffset={start}
      style={getSnappingRowStyle(edge)}
      contentContainerStyle={{ paddingLeft: edge, gap: GAP }}
      testID="cards-carousel"
    >
      {cards.map((card, index) => (
        <CoreView
          key={card.id}
          // Whoever goes on by key or by ear would bring each to the front, and freeze the last one.
          {...(index !== active && { 'aria-hidden': true, tabIndex: -1 })}
          onPress={cards.length > 1 ? () => onActiveCardIdChange(getRouteCardId(card)) : undefined}
          noPressFeedback
          style={SnappingItemStyle}
        >
          <CardPreview
            size="big"
            width={width}
            color={card.color}
            status={getShownStatus(card)}
            type={card.type}
            lastFour={card.lastFour}
          />
        </CoreView>
      ))}
      {/* Browsers leave out the padding behind the last one. */}
      <CoreView width={Math.max(0, edge - GAP)} />
    </ScrollView>
  );
}
