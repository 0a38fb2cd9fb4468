/*
 * Draws the layouts of a place as a pile of cards, each as large as the container. useCards
 * decides which cards there are, including one that is still on its way out, and each card gets
 * the progress of the one above it.
 */
import { CoreView } from '@/core/ui/CoreView';
import { useContainerDimensions } from '../container';
import { type Place, leaveLayout } from '../places';
import { LayoutContainer } from './LayoutContainer';
import { ScreenCard, useCards } from './ScreenCard';

const origin = { x: 0, y: 0 };

/** Draws the layouts of a tab or modal; those beneath the top one are kept. */
export function PlaceView({ place }: { place: Place }) {
  const dimensions = useContainerDimensions();
  const cards = useCards(place.layouts().routes);
  // A leaving card is still the last in the list, but no longer the top.
  const top = cards.findLast((card) => !card.isLeaving);
  return cards.map((card, index) => {
    const { route } = card;
    return (
      <ScreenCard
        key={route.key}
        card={card}
        frame={{ position: origin, dimensions, hidden: false }}
        above={cards[index + 1]?.progress}
        onSwipedBack={index > 0 ? () => leaveLayout(route) : undefined}
      >
        <CoreView flex={1} backgroundColor="mainBackground">
          <LayoutContainer target={route} isTop={card === top} isPushed={index > 0} />
        </CoreView>
      </ScreenCard>
    );
  });
}
