/*
 * Lays out a step's screen as a scroll view with the question on top, the answer under it and the
 * actions at the bottom. A list with a search bar gets a layout of its own, and everything else
 * shares the plain one. They are separate components, so each can run its own hooks
 * unconditionally. Both take their actions from one hook, which adds the main button when the step
 * can lead on.
 */
import { type ReactNode, type Ref, useDeferredValue, useMemo, useRef } from 'react';
import type { ScrollViewInstance, StyleProp, ViewStyle } from 'react-native';
import { useIsAfterInitialInteractions } from '@/core/layout/interactions';
import type { BottomActionsProps } from '@/core/ui/BottomActions';
import { SearchBar } from '@/core/ui/components/SearchBar';
import { SearchNoResults, SearchNoResultsStandardTopMargin } from '@/core/ui/components/SearchNoResults';
import { SelectableList, type SelectableListProps } from '@/core/ui/components/SelectableList';
import { useSearchSelectableListItems } from '@/core/ui/components/useSearchSelectableListItems';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import type { FlowStepId } from './flowDefinitions';
import { useFlowNextButton } from './FlowNextButton';

type Frame = {
  route: { name: FlowStepId };
  testID?: string;
  /** The step's question: see `FlowContentTitle`. */
  headerContent?: ReactNode;
  /** Without it there is no main button. */
  onNextPress?: () => void;
  nextButtonCustomText?: string;
  /**
   * Left out, it follows from the content: freeform content is enabled at once, a list as soon as
   * something is selected. False only fades the button, so `onNextPress` still has to cope with a
   * press.
   */
  isNextEnabled?: boolean;
  isNextLoading?: boolean;
  /** Beside the main button. */
  bottomActionsProps?: BottomActionsProps;
};

type FreeProps = Frame & {
  contentType?: 'freeform';
  /** Short content stands in the middle. */
  centerContentWhenNotScrollable?: boolean;
  contentContainerStyle?: StyleProp<ViewStyle>;
  scrollViewRef?: Ref<ScrollViewInstance>;
  children?: ReactNode;
};

type ListProps = Frame & {
  contentType: 'selectable-list';
  /**
   * `noScroll` is left out because both layouts set it themselves: the list stands inside the
   * frame's scroll view.
   */
  selectableListProps: Omit<SelectableListProps, 'noScroll'>;
  /** Stays in view above the list. */
  hasSearchBar?: boolean;
  searchBarPlaceholder?: string;
  /** When nothing matches. */
  searchEmptyStateContent?: ReactNode;
};

/** A step's name follows. */
export const FlowStepSearchBarTestID = 'flow-step-content-search-bar';

/** A step's question, and a few words on it. */
export function FlowContentTitle({ title, description, testID }: { title: string; description?: string; testID?: string }) {
  return (
    <CoreView gap={5} paddingBottom={20}>
      <CoreText.Heading textAlign="center" lineHeight="compact" role="heading" testID={testID}>
        {title}
      </CoreText.Heading>
      {description ? (
        <CoreText.ContentLight textAlign="center" lineHeight="compact">
          {description}
        </CoreText.ContentLight>
      ) : null}
    </CoreView>
  );
}

/** The frame of a step's screen: its question, what answers it, and the button that leads on. */
export const FlowStepContent = (props: FreeProps | ListProps) =>
  props.contentType === 'selectable-list' && props.hasSearchBar ? <SearchableStepContent {...props} /> : <PlainStepContent {...props} />;

/**
 * The button's props are worked out even without `onNextPress`, because a hook can't be called
 * conditionally. They are then dropped, and the step's own actions are returned as they came,
 * possibly undefined.
 */
function useBottomActions(props: FreeProps | ListProps): BottomActionsProps | undefined {
  const { onNextPress, bottomActionsProps, isNextLoading, nextButtonCustomText } = props;
  // Only undefined means that nothing is chosen; an empty string as id would count as a choice.
  const isChosen = props.contentType !== 'selectable-list' || props.selectableListProps.selectedItemId !== undefined;
  const primaryButton = useFlowNextButton({
    customText: nextButtonCustomText,
    isEnabled: props.isNextEnabled ?? isChosen,
    isLoading: isNextLoading,
    onPress: onNextPress,
  });
  // `primaryButton` comes last, so it replaces one given in `bottomActionsProps`.
  return onNextPress ? { ...bottomActionsProps, primaryButton } : bottomActionsProps;
}

function PlainStepContent(props: FreeProps | ListProps) {
  const { route, testID = route.name, headerContent } = props;
  // Centring needs the `flexGrow` below: it stretches short content to the height of the view. A
  // list is never centred.
  const isCentered = props.contentType !== 'selectable-list' && props.centerContentWhenNotScrollable;
  return (
    <CoreScrollView
      testID={testID}
      ref={props.contentType !== 'selectable-list' ? props.scrollViewRef : undefined}
      contentContainerStyle={[
        { padding: DefaultScrollViewPadding, flexGrow: 1, justifyContent: isCentered ? 'center' : undefined },
        props.contentType !== 'selectable-list' && props.contentContainerStyle,
      ]}
      bottomActionsProps={useBottomActions(props)}
    >
      {headerContent}
      {props.contentType !== 'selectable-list' ? (
        props.children
      ) : (
        <CoreView marginHorizontal={-DefaultScrollViewPadding}>
          <SelectableList
            {...props.selectableListProps}
            selectedItemInitialVisualizationMethod="insert-top"
            noScroll
            topmostSeparator="hidden"
          />
        </CoreView>
      )}
    </CoreScrollView>
  );
}

/** As many as a screen shows at first: the others come once it has opened. */
const FIRST_ROWS = 15;
/** After the scroll view's own reload button and the question. */
const STICKY = [2];

function SearchableStepContent(props: ListProps) {
  const { route, testID = route.name, headerContent, selectableListProps, searchBarPlaceholder, searchEmptyStateContent } = props;
  const scrollView = useRef<ScrollViewInstance>(null);
  // The search hook expects a list that it can scroll by offset. This object stands in for one and
  // moves the outer scroll view instead, looking up its ref only when called, since that is still
  // null on the first render.
  const flatListRef = useRef({
    scrollToOffset: ({ offset, animated }: { offset: number; animated: boolean }) => scrollView.current?.scrollTo({ y: offset, animated }),
  });
  const { items, selectedItemId } = selectableListProps;
  const { listItems, searchQuery, onSearchQueryChange } = useSearchSelectableListItems({ items, selectedItemId, flatListRef });
  const isOpen = useIsAfterInitialInteractions();
  // Keeps the item rows and drops other kinds. With 200 items, 15 are rendered while the screen
  // opens and all 200 afterwards, as a slice up to undefined cuts nothing off.
  const found = useMemo(
    () => listItems.flatMap((row) => (row.type === 'item' ? row.data : [])).slice(0, isOpen ? undefined : FIRST_ROWS),
    [listItems, isOpen],
  );
  // Typing stays fluent because the rows may lag behind the query. The search bar's count uses
  // `found` and can be ahead of the rows for a moment.
  const shown = useDeferredValue(found);
  // The view around the question is rendered even when there is no `headerContent`: `STICKY`
  // counts children, and without it the search bar would no longer be the one that sticks.
  return (
    <CoreScrollView testID={testID} ref={scrollView} stickyHeaderIndices={STICKY} bottomActionsProps={useBottomActions(props)}>
      <CoreView paddingTop={DefaultScrollViewPadding} paddingHorizontal={DefaultScrollViewPadding}>
        {headerContent}
      </CoreView>
      <CoreView
        backgroundColor="mainBackground"
        paddingHorizontal={DefaultScrollViewPadding}
        paddingVertical={10}
        testID={`${FlowStepSearchBarTestID}-${route.name}`}
      >
        <SearchBar
          takesKeys
          query={searchQuery ?? ''}
          onQueryChanged={onSearchQueryChange}
          foundCount={found.length}
          placeholder={searchBarPlaceholder}
        />
      </CoreView>
      {shown.length > 0 ? (
        <SelectableList {...selectableListProps} items={shown} noScroll topmostSeparator="hidden" />
      ) : (
        (searchEmptyStateContent ?? <SearchNoResults flex="unset" marginTop={SearchNoResultsStandardTopMargin} />)
      )}
    </CoreScrollView>
  );
}
