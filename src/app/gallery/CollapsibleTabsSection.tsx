/*
 * Shows three tab pages that share one header and one tab bar, with a caption above them that
 * tells whether the scroll has passed 100 points. The section owns the selected tab, the header's
 * height and the threshold flag, and the tab view reports tab changes and threshold crossings back
 * to it. Each page gets bindings from the tab view and has to attach them to its own scroller,
 * drawing the header and the tab bar inside its own content.
 */
import { useState } from 'react';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreFlatList } from '@/core/ui/CoreFlatList';
import { CoreAnimatedScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { ListItem } from '@/core/ui/ListItem';
import { type CollapsiblePageBindings, TavoCollapsibleTabView } from '@/features/social/TavoCollapsibleTabView';

/**
 * The tab bar is itself an item, so 61 entries in all; its string serves as the key and as the
 * marker that renderItem tests for.
 */
const rows = ['tab-bar', ...Array.from({ length: 60 }, (_, index) => `Row ${index + 1}`)];
const sticky = [0];
/**
 * Only the key 'short' selects another page in renderScene; both other keys get the long list.
 */
const routes = [
  { key: 'list', tabLocalizationKey: 'UIControls.investments' },
  { key: 'short', tabLocalizationKey: 'UIControls.options' },
  { key: 'other', tabLocalizationKey: 'UIControls.history' },
];

function Rows({ scrollRef, scrollHandler, renderHeader, renderTabBar, contentContainerStyle }: CollapsiblePageBindings) {
  return (
    <CoreFlatList
      ref={scrollRef}
      onScroll={scrollHandler}
      contentContainerStyle={contentContainerStyle}
      ListHeaderComponent={<>{renderHeader()}</>}
      stickyHeaderIndices={sticky}
      data={rows}
      keyExtractor={(row) => row}
      renderItem={({ item }) => (item === 'tab-bar' ? <>{renderTabBar()}</> : <ListItem.RightArrow title={item} onPress={() => {}} />)}
    />
  );
}

const Short = ({ scrollRef, scrollHandler, renderHeader, renderTabBar, contentContainerStyle }: CollapsiblePageBindings) => (
  <CoreAnimatedScrollView ref={scrollRef} onScroll={scrollHandler} contentContainerStyle={contentContainerStyle} stickyHeaderIndices={[2]}>
    {renderHeader()}
    {renderTabBar()}
    <CoreText.DescriptionLight padding={20}>Only this</CoreText.DescriptionLight>
  </CoreAnimatedScrollView>
);

/** Three pages under one header. */
export function CollapsibleTabsSection() {
  const [index, setIndex] = useState(0);
  // Switches the header between 200 and 300 points while mounted, so the pages meet a header whose
  // height changes.
  const [isLong, setIsLong] = useState(false);
  // Starts false because nothing has been scrolled yet, and changes only through the two threshold
  // callbacks.
  const [isPast, setIsPast] = useState(false);
  return (
    <>
      <CoreText.Caption testID="past" padding={6}>
        {isPast ? 'Past 100 points' : 'At the top'}
      </CoreText.Caption>
      <TavoCollapsibleTabView
        routes={routes}
        index={index}
        onIndexChange={setIndex}
        scrollThresholdValue={100}
        onPassedScrollThresholdDown={() => setIsPast(true)}
        onPassedScrollThresholdUp={() => setIsPast(false)}
        renderHeader={() => (
          <CoreView padding={20} gap={10} height={isLong ? 300 : 200}>
            <CoreText.Heading>One header for all</CoreText.Heading>
            <CoreButton.SecondarySmall text="Longer or shorter" onPress={() => setIsLong(!isLong)} />
          </CoreView>
        )}
        renderScene={({ route }, bindings) => (route.key === 'short' ? <Short {...bindings} /> : <Rows {...bindings} />)}
      />
    </>
  );
}
