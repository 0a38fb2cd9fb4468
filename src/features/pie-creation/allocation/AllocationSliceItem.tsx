import { type RefObject, memo, useEffect, useRef } from 'react';
import type { ScrollViewInstance, ViewInstance } from 'react-native';
import { usePercentFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { PieInstrumentIssue } from '@/core/schemas/pies';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView, fillParent } from '@/core/ui/CoreView';
import { PressableCard, PressableCardTitle } from '@/core/ui/PressableCard';
import { scrollToElementInScrollView } from '@/core/ui/scrollToElementInScrollView';
import { getSliderStepsFromRanges } from '@/core/util/sliderSteps';
import { useInstrument } from '@/features/instruments/instrumentsStore';
import { PieInstrumentHoldingItemContent, PieSliceIssues } from '@/features/pies/PieInstrumentHoldingItem';
import { PieInstrumentHoldingItemAvatarOffsetFromChartContainer } from '@/features/pies/PieInstrumentHoldingItemAvatar';
import { ShareBox, ShareSlider } from '@/features/pies/ShareSlider';
import { runAfterPress } from '@/platform/afterPress';
import type { EditedSlice } from '../new-pie/createPieStore';
import { WholePie, toParts } from '../targetShares';

/** In percent: small slices are set more finely than large ones. */
const STEPS = getSliderStepsFromRanges({
  min: 0.5,
  max: 100,
  ranges: [
    { to: 5, step: 0.5 },
    { to: 40, step: 1 },
    { to: 100, step: 5 },
  ],
});

export type AllocationSliceItemProps = {
  slice: EditedSlice;
  /** Its place in the pie, which gives it its colour. */
  index: number;
  isOpen: boolean;
  /** Where somebody reviews a change: the target that it had, 0 for one that is new. */
  shareBefore?: number;
  canRemove: boolean;
  onOpen: (ticker: string | undefined) => void;
  onTargetChange: (ticker: string, expectedShare: number) => void;
  /** While its field names no target, the one before still counts, and yet can't be sent. */
  onEmptiedChange: (isEmptied: boolean) => void;
  onRemove: (ticker: string) => void;
  onIssuePress: (issue: PieInstrumentIssue, ticker: string) => void;
  onSlide: (isSliding: boolean) => void;
  scrollView: RefObject<ScrollViewInstance | null>;
};

/** One of fifty: only the one whose target is set has a field and a slider. */
export const AllocationSliceItem = memo(function AllocationSliceItem(props: AllocationSliceItemProps) {
  const { slice, isOpen, onOpen, onIssuePress, scrollView } = props;
  const { ticker, issues } = slice;
  const row = useRef<ViewInstance>(null);
  // Its slider may have opened beneath the buttons.
  useEffect(() => {
    if (isOpen) void scrollToElementInScrollView(scrollView, row);
  }, [isOpen, scrollView]);
  return (
    <CoreView
      ref={row}
      role={isOpen ? 'group' : undefined}
      backgroundColor={isOpen ? 'altBackground' : undefined}
      testID={`slice-${ticker}`}
    >
      {isOpen ? <OpenRow {...props} /> : <ClosedRow {...props} onPress={() => onOpen(ticker)} />}
      {slice.expectedShare > 0 && <PieSliceIssues ticker={ticker} issues={issues} onIssuePress={onIssuePress} />}
    </CoreView>
  );
});

/** The ring around the avatar reaches into the margin. */
const RING = PieInstrumentHoldingItemAvatarOffsetFromChartContainer;
/** In place of figures of the row's own. */
const nothing = <></>;

type ClosedRowProps = Pick<AllocationSliceItemProps, 'slice' | 'index' | 'shareBefore'> & { onPress: () => void };

function ClosedRow({ slice, index, shareBefore, onPress }: ClosedRowProps) {
  const translate = useTranslate();
  const formatTarget = usePercentFormatter('range-precision', 0, 2);
  return (
    <CoreView paddingLeft={20 - RING} paddingRight={20} onPress={onPress} aria-expanded={false}>
      <PieInstrumentHoldingItemContent
        slice={slice}
        index={index}
        mode="target"
        below={
          shareBefore !== undefined &&
          shareBefore !== slice.expectedShare && (
            <CoreText.DescriptionLight color="text2" lineHeight="compact">
              {shareBefore > 0
                ? translate('create-pie.slices.before', { share: formatTarget(shareBefore) })
                : translate('create-pie.slices.new')}
            </CoreText.DescriptionLight>
          )
        }
        right={<ShareBox share={slice.expectedShare} />}
      />
    </CoreView>
  );
}

function OpenRow({
  slice,
  index,
  canRemove,
  onOpen,
  onTargetChange,
  onEmptiedChange,
  onRemove,
  onSlide,
  scrollView,
}: AllocationSliceItemProps) {
  const { ticker } = slice;
  const translate = useTranslate();
  const instrument = useInstrument(ticker);
  const typed = useRef<number>(undefined);
  const remove = canRemove && slice.expectedShare > 0 && (
    <CoreText.DescriptionLight
      color="text2"
      lineHeight="compact"
      textDecorationLine="underline"
      onPress={() => onRemove(ticker)}
      role="button"
      testID={`remove-${ticker}`}
    >
      {translate('create-pie.slices.remove')}
    </CoreText.DescriptionLight>
  );
  return (
    <ShareSlider
      steps={STEPS}
      value={toParts(slice) / 100}
      onChange={(percent) => {
        typed.current = percent;
        onEmptiedChange(!percent && slice.expectedShare > 0);
        // On its way to another target, or to 0.5: only who leaves it at 0 means that.
        if (!percent) return;
        onTargetChange(ticker, Math.max(1, Math.round(percent * 100)) / WholePie);
      }}
      onBlur={() => {
        const isRemoved = typed.current === 0 && canRemove;
        typed.current = undefined;
        // The button whose press takes the focus would save what the others get instead before anybody has seen it.
        runAfterPress(() => (isRemoved ? onRemove(ticker) : onEmptiedChange(false)));
      }}
      label={translate('create-pie.slices.target', { instrument: instrument?.shortName ?? ticker })}
      onSlidingStart={() => onSlide(true)}
      onSlidingComplete={() => onSlide(false)}
      parentScrollViewRef={scrollView}
      testID={`target-${ticker}`}
    >
      <PressableCard flex={1} marginLeft={-RING} marginRight={10} onPress={() => onOpen(undefined)}>
        <PressableCardTitle {...fillParent} pointerEvents="none" aria-label={instrument?.fullName ?? ticker} aria-expanded />
        <PieInstrumentHoldingItemContent slice={slice} index={index} mode="target" right={nothing} below={remove || undefined} />
      </PressableCard>
    </ShareSlider>
  );
}
