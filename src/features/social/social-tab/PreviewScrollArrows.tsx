import { type RefObject, useRef } from 'react';
import type { ScrollViewInstance } from 'react-native';
import { useTranslate } from '@/core/l10n/useTranslate';
import { isMotionReduced } from '@/core/ui/animations/motion';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreView } from '@/core/ui/CoreView';

type Props = { flatListRef: RefObject<Pick<ScrollViewInstance, 'scrollTo'> | null>; itemWidth: number; maxItems: number };

const GAP = 10;

/** Step through a row of cards, for whoever can't swipe. */
export function PreviewScrollArrows({ flatListRef, itemWidth, maxItems }: Props) {
  const translate = useTranslate();
  const step = useRef(0);
  const scroll = (by: 1 | -1) => {
    step.current = Math.min(maxItems, Math.max(0, step.current + by));
    flatListRef.current?.scrollTo({ x: (itemWidth + GAP) * step.current, animated: !isMotionReduced() });
  };
  return (
    <CoreView flexDirection="row" justifyContent="flex-end">
      <CoreButton.Icon
        icon="forward-arrow"
        iconSize={20}
        aria-label={translate('social.communities.previous')}
        style={{ transform: [{ scaleX: -1 }] }}
        onPress={() => scroll(-1)}
      />
      <CoreButton.Icon icon="forward-arrow" iconSize={20} aria-label={translate('social.communities.next')} onPress={() => scroll(1)} />
    </CoreView>
  );
}
