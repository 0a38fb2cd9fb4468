/*
 * Wraps one beneficiary's row with what concerns its place in the list: the animations for coming,
 * moving and leaving, scrolling into view when opened, and the question before removal. The share
 * itself passes through untouched to the inner item, while sliding is reported upwards as the id
 * of who is being slid.
 */
import { useEffect, useRef } from 'react';
import type { ViewInstance } from 'react-native';
import Animated, { FadeInDown, FadeOutLeft, LinearTransition } from 'react-native-reanimated';
import { useTranslate } from '@/core/l10n/useTranslate';
import { showAlert } from '@/core/ui/components/alerts';
import { type ScrollViewRef, scrollToElementInScrollView } from '@/core/ui/scrollToElementInScrollView';
import { BeneficiarySliceAdjustableItem, type BeneficiarySliceAdjustableItemProps } from './BeneficiarySliceAdjustableItem';

/**
 * The four omitted props are set here; the rest go to the inner item as they come.
 */
type Props = Omit<BeneficiarySliceAdjustableItemProps, 'parentScrollViewRef' | 'onSlidingStart' | 'onSlidingComplete' | 'onRemovePress'> & {
  scrollViewRef: ScrollViewRef;
  isOnlyRemainingItem: boolean;
  isLastItem: boolean;
  setSlidingBeneficiaryId: (id: number | undefined) => void;
  onSliceRemove: (id: number) => void;
};

const DURATION = 300;

/** One who gets a share: how much, or nothing any more. */
export function BeneficiaryAdjustAllocationSliceItem({
  scrollViewRef,
  isOnlyRemainingItem,
  isLastItem,
  setSlidingBeneficiaryId,
  onSliceRemove,
  ...props
}: Props) {
  const translate = useTranslate();
  const { name, isOpen } = props;
  const row = useRef<ViewInstance>(null);
  // The wait equals the layout animation, so the scroll is measured against the row's full height.
  // Closing or unmounting within those 300 ms clears the timer, and no scroll follows for a row
  // that is no longer open.
  useEffect(() => {
    if (!isOpen) return;
    // Once it has grown.
    const timer = setTimeout(() => void scrollToElementInScrollView(scrollViewRef, row), DURATION);
    return () => clearTimeout(timer);
  }, [isOpen, scrollViewRef]);
  // A sole remaining row leaves without animation. Otherwise the last row takes the full 300 ms
  // and one further up 150 ms.
  return (
    <Animated.View
      ref={row}
      entering={FadeInDown.duration(DURATION)}
      layout={LinearTransition.duration(DURATION)}
      exiting={isOnlyRemainingItem ? undefined : FadeOutLeft.duration(isLastItem ? DURATION : DURATION / 2)}
    >
      <BeneficiarySliceAdjustableItem
        {...props}
        parentScrollViewRef={scrollViewRef}
        onSlidingStart={setSlidingBeneficiaryId}
        onSlidingComplete={() => setSlidingBeneficiaryId(undefined)}
        onRemovePress={(id) =>
          showAlert({
            title: translate('beneficiaries.adjust-allocation.remove.title', { name }),
            message: translate('beneficiaries.adjust-allocation.remove.message', { name }),
            buttons: [
              { text: translate('UIControls.cancel'), style: 'cancel' },
              {
                text: translate('beneficiaries.adjust-allocation.label.remove'),
                style: 'destructive',
                // Removal happens only from this button; cancelling leaves the slice and its share
                // as they were.
                onPress: () => onSliceRemove(id),
              },
            ],
          })
        }
      />
    </Animated.View>
  );
}
