import { memo } from 'react';
import { CoreView } from '@/core/ui/CoreView';
import { cardColorBackgroundMap } from '../card-picture/cardLook';
import type { CardColor } from '../cardSchemas';

/** The edge of a card that lies so many cards beneath. */
export const FakeCardPreview = memo(({ color, layer }: { color: CardColor; layer: number }) => (
  <CoreView
    position="absolute"
    top={0}
    bottom={0}
    right={-6 * layer}
    width={50}
    borderRadius={10}
    backgroundColor={cardColorBackgroundMap[color]}
  />
));
