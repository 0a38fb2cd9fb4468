/*
 * Edits the targets of a pie whose slices belong to the parent: a change goes out through
 * setSlices as a whole new list and comes back with the next render. Local state covers what the
 * slices can't tell, such as which row is open, whether a slider is moving, whether a field is
 * empty and whether the ring has scrolled away. Rows are grouped into those with issues, tradable
 * ones and removed ones, and report to shared handlers by ticker. The button submits once the
 * parts add up to WholePie and no field is empty; until then it shakes the sum.
 */
import { type ReactNode, type Ref, useCallback, useImperativeHandle, useRef, useState } from 'react';
import type { ScrollViewInstance } from 'react-native';
import { usePercentFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { PieId, PieInstrumentIssue } from '@/core/schemas/pies';
import type { ShakeableHandle } from '@/core/ui/animations/Shakeable';
import { infoFlyout } from '@/core/ui/components/infoFlyout';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { GroupHeader } from '@/core/ui/GroupHeader';
import { useEventCallback, useIsMounted, useOneAtATime } from '@/core/util/hooks';
import { useGetInstrumentsIssues } from '@/features/instruments/instrumentIssues';
import { openPieInstrumentIssue } from '@/features/pies/openPieInstrumentIssue';
import { PieCompositionOverview } from '@/features/pies/PieCompositionOverview';
import { PieSize } from '@/features/pies/pieSizes';
import { getPieSlicesForType } from '@/features/pies/pieSlices';
import { selectPieInstrumentsFromSearch } from '@/features/search/selectPieInstrumentsFromSearch';
import type { EditedSlice } from '../new-pie/createPieStore';
import { WholePie, areSharedEqually, pickTickers, setTarget, shareEqually, shareOut, sumParts } from '../targetShares';
import { AllocationHeader } from './AllocationHeader';
import { AllocationRing } from './AllocationRing';
import { AllocationSliceItem, type AllocationSliceItemProps } from './AllocationSliceItem';
import { getSearchScreenSourceUI } from './getSearchScreenSourceUI';
import { usePieAverageAnnualReturnFromSlices } from './usePieAverageAnnualReturnFromSlices';

export type AllocationEditorProps = {
  /** Where it scrolls. */
  ref?: Ref<ScrollViewInstance>;
  /**
   * Includes removed holdings, which stay in the list with an expectedShare of 0.
   */
  slices: readonly EditedSlice[];
  /**
   * Takes the complete list, not a change to it, so a caller has to start from the latest slices
   * or it undoes what came in between.
   */
  setSlices: (slices: readonly EditedSlice[]) => void;
  canAddOrRemoveSlices: boolean;
  /** Only ever with targets that add up to the whole pie. */
  onSubmit: (slices: readonly EditedSlice[]) => void;
  isSubmitInProgress: boolean;
  submitButtonText: string;
  sourceUI: string;
  descriptionText?: string;
  pieId?: PieId;
  /** The pie follows a ready-made one. */
  isPieInstitutional?: boolean;
  /** What the pie holds now, where somebody reviews what would change. */
  slicesBefore?: readonly EditedSlice[];
};

const STICKY = [2];

/** Where a customer says what a pie is made of, and how much of each. */
export function PiesAdjustAllocationScreenContent({
  ref,
  slices,
  setSlices,
  canAddOrRemoveSlices,
  onSubmit,
  isSubmitInProgress,
  submitButtonText,
  sourceUI,
  descriptionText,
  pieId,
  isPieInstitutional = false,
  slicesBefore,
}: AllocationEditorProps) {
  const translate = useTranslate();
  const scrollView = useRef<ScrollViewInstance>(null);
  // The parent gets the same instance that the rows receive as scrollView. It is null while the
  // empty state is shown, since that has a scroll view of its own.
  useImperativeHandle(ref, () => scrollView.current as ScrollViewInstance);
  const sum = useRef<ShakeableHandle>(null);
  /** As it was when it was opened: it stays in its place while its target changes, with the field or the slider that is in use. */
  const [openSlice, setOpenSlice] = useState<EditedSlice>();
  const openTicker = openSlice?.ticker;
  const [isSliding, setIsSliding] = useState(false);
  // A ref, because it is written on layout and read on scroll and needs no render of its own. It
  // stays 0 until the ring is laid out, and 0 never counts as passed.
  const ringEnd = useRef(0);
  const [isRingPassed, setIsRingPassed] = useState(false);
  // In percent, so a return of 7.5 is divided to 0.075 before it is formatted. While it is
  // undefined, the text for “not available” takes its place.
  const { data: returnInPercent } = usePieAverageAnnualReturnFromSlices(slices);
  const formatReturn = usePercentFormatter('const-precision', 2);
  const averageAnnualReturn =
    returnInPercent === undefined ? (translate('ChartDeltasCell.notAvailable') ?? '') : formatReturn(returnInPercent / 100);
  // Set by a row whose field has no usable target at the moment. The slices may still hold the old
  // share then, so their sum alone would let that old share be saved.
  const [isEmptied, setIsEmptied] = useState(false);
  const isComplete = sumParts(slices) === WholePie && !isEmptied;

  // A second press would take away what the search of the first begins with.
  const pick = useOneAtATime(async () => {
    // Holdings with a target of 0 aren't handed to the search as chosen; picking one there brings
    // it back.
    const tickers = slices.filter(({ expectedShare }) => expectedShare > 0).map(({ ticker }) => ticker);
    const picked = await selectPieInstrumentsFromSearch(getSearchScreenSourceUI(sourceUI), tickers);
    // Coming back with the same tickers in the same order writes nothing, so the targets stay as
    // they are. The comparison heeds order: “A,B” against “B,A” counts as a change.
    if (picked.join() !== tickers.join()) setSlices(pickTickers(slices, picked));
  });
  const isMounted = useIsMounted();
  // Kept apart from renewIssues so that it maps the slices as they are when the answer arrives;
  // mapping those from before the request would undo targets changed meanwhile. A ticker missing
  // from the answer gets an empty list.
  const setIssues = useEventCallback((issues: Record<string, PieInstrumentIssue[] | undefined>) =>
    setSlices(slices.map((slice) => ({ ...slice, issues: issues[slice.ticker] ?? [] }))),
  );
  // Runs after an issue was resolved. If the request fails or the screen has gone, the issues
  // already shown stay untouched.
  const renewIssues = useEventCallback(async () => {
    const issues = await useGetInstrumentsIssues.execute({ body: { tickers: slices.map(({ ticker }) => ticker) } });
    if (issues.ok && isMounted()) setIssues(issues.data);
  });
  // What the rows have in common. The handlers take the ticker as an argument, so one set serves
  // them all.
  const item: Omit<AllocationSliceItemProps, 'slice' | 'index' | 'isOpen'> = {
    canRemove: canAddOrRemoveSlices,
    onOpen: useEventCallback((ticker) => {
      // Keeps the slice as it is now, and later changes to its target don't reach this copy.
      setOpenSlice(slices.find((slice) => slice.ticker === ticker));
      // A phone's field may go without a word.
      setIsEmptied(false);
    }),
    onEmptiedChange: setIsEmptied,
    onTargetChange: useEventCallback((ticker, expectedShare) => setSlices(setTarget(slices, ticker, expectedShare))),
    onRemove: useEventCallback((ticker) => {
      // The press that left its field may have opened another.
      setOpenSlice((open) => (open?.ticker === ticker ? undefined : open));
      // The field goes with its row and can't report any more that it isn't empty; left set, this
      // would block saving.
      setIsEmptied(false);
      // Other holdings at 0 are left out of the tickers too. With A at 0.5, B at 0.5 and C at 0,
      // removing A passes just B.
      setSlices(
        pickTickers(
          slices,
          slices.filter((slice) => slice.expectedShare > 0 && slice.ticker !== ticker).map((slice) => slice.ticker),
        ),
      );
    }),
    onIssuePress: useCallback(
      (issue: PieInstrumentIssue, ticker: string) =>
        openPieInstrumentIssue({ pieId, ticker, issue, isChangingPie: true, onDidResolve: renewIssues }),
      [pieId, renewIssues],
    ),
    onSlide: setIsSliding,
    scrollView,
  };
  // For grouping alone, the open slice is replaced by its copy from when it was opened. One opened
  // at 0 and raised to 0.02 is still placed among the removed until another row is opened.
  const placed = slices.map((slice) => (slice.ticker === openTicker ? openSlice! : slice));
  const renderSlices = (type: 'with-issues' | 'tradable' | 'removed') =>
    getPieSlicesForType(placed, type).map(({ originalIndex }) => {
      // The group comes from the copy, the shown values from the live slice. This works because
      // placed has the same length and order as slices, so originalIndex fits both.
      const slice = slices[originalIndex]!;
      // Undefined when there is nothing to compare with, but 0 when the pie didn't hold this
      // ticker before, which marks it as new.
      const shareBefore = slicesBefore && (slicesBefore.find(({ ticker }) => ticker === slice.ticker)?.expectedShare ?? 0);
      return (
        <AllocationSliceItem
          {...item}
          key={slice.ticker}
          slice={slice}
          index={originalIndex}
          isOpen={slice.ticker === openTicker}
          shareBefore={shareBefore}
        />
      );
    });

  // Has to come after the hooks above, since the list can go from empty to filled while this stays
  // mounted.
  if (slices.length === 0) return <PiesAdjustAllocationEmptyState onAddMorePress={pick} />;
  const withIssues = renderSlices('with-issues');
  const tradable = renderSlices('tradable');
  // Built before the markup because its length decides whether the heading for removed holdings
  // appears.
  const removed = renderSlices('removed');
  return (
    <CoreScrollView
      ref={scrollView}
      stickyHeaderIndices={STICKY}
      scrollEnabled={!isSliding}
      onScroll={({ nativeEvent }) => setIsRingPassed(ringEnd.current > 0 && nativeEvent.contentOffset.y > ringEnd.current)}
      bottomActionsProps={{
        primaryButton: {
          text: submitButtonText,
          faded: !isComplete,
          loading: isSubmitInProgress,
          // The button is faded rather than disabled when the targets don't add up, so that a
          // press can still point to the sum.
          onPress: () => (isComplete ? onSubmit(slices) : sum.current?.shake()),
          testID: 'submit-allocation',
        },
      }}
    >
      <CoreView onLayout={({ nativeEvent }) => (ringEnd.current = nativeEvent.layout.height)}>
        {descriptionText && <PiesAdjustAllocationDescription descriptionText={descriptionText} />}
        <AllocationRing
          slices={slices}
          openSlice={slices.find(({ ticker }) => ticker === openTicker)}
          averageAnnualReturn={averageAnnualReturn}
        />
      </CoreView>
      <AllocationHeader
        ref={sum}
        slices={slices}
        averageAnnualReturn={isRingPassed ? averageAnnualReturn : undefined}
        onShareOut={() => setSlices(shareOut(slices))}
      />
      <ListHeader
        title={translate('pies.holdings')}
        info={translate(isPieInstitutional ? 'institutional-pie.holdings.description' : 'pies.create.holdings.description')}
      >
        {!areSharedEqually(slices) && (
          <CoreButton.TextMedium
            text={translate('create-pie.slices.equal')}
            onPress={() => setSlices(shareEqually(slices))}
            testID="share-equally"
          />
        )}
        {canAddOrRemoveSlices && (
          <CoreButton.TextMedium text={translate('create-pie.slices.add')} onPress={pick} testID="add-instruments" />
        )}
      </ListHeader>
      {withIssues}
      {tradable}
      {removed.length > 0 && (
        <ListHeader title={translate('create-pie.slices.removed')} info={translate('create-pie.slices.removed.description')} />
      )}
      {removed}
    </CoreScrollView>
  );
}

/**
 * The title opens a flyout with the explanation; a missing translation becomes an empty text. The
 * buttons passed as children share its row.
 */
function ListHeader({ title, info, children }: { title: string; info?: string; children?: ReactNode }) {
  return (
    <CoreRow paddingRight={8} minHeight={56}>
      <GroupHeader
        flex={1}
        title={title}
        titleIcon="info-small"
        titleIconSize={16}
        onTitlePress={infoFlyout.useOpen(() => ({ title, text: info ?? '' }))}
      />
      {children}
    </CoreRow>
  );
}

/**
 * It sits in the block whose height becomes ringEnd, so its 80 points also move the offset at
 * which the header takes over the return. Longer text shrinks to fit two lines.
 */
function PiesAdjustAllocationDescription({ descriptionText }: { descriptionText: string }) {
  return (
    <CoreView height={80} paddingHorizontal={20} justifyContent="center">
      <CoreText.ContentLight textAlign="center" color="text2" numberOfLines={2} adjustsFontSizeToFit>
        {descriptionText}
      </CoreText.ContentLight>
    </CoreView>
  );
}

/**
 * Stands in for the whole editor while there are no slices. Its button starts the same search as
 * “add”, beginning with no tickers, and the editor appears once something was picked.
 */
function PiesAdjustAllocationEmptyState({ onAddMorePress }: { onAddMorePress: () => void }) {
  const translate = useTranslate();
  return (
    <CoreScrollView
      contentContainerStyle={{ alignItems: 'center', paddingHorizontal: 20 }}
      bottomActionsProps={{
        primaryButton: { text: translate('AddInstrumentsViewController.title'), onPress: onAddMorePress, testID: 'next-button' },
      }}
    >
      <PieCompositionOverview
        slices={[]}
        size={PieSize.ExtraLarge}
        renderAllSlicesAsBalanced
        alignSelf="center"
        marginTop={25}
        marginBottom={30}
      />
      <CoreText.Heading fontSize={25} lineHeight={40} weight={350} textAlign="center">
        {translate('AutoInvest.create.search.title')}
      </CoreText.Heading>
      <CoreText.ContentLight textAlign="center" marginTop={10}>
        {translate('AutoInvest.create.emptyPortfolioHint')}
      </CoreText.ContentLight>
    </CoreScrollView>
  );
}
