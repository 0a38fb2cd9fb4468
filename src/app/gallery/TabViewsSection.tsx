/*
 * Puts two tab views on one page: a lazy one with many long titles, and the main one, whose three
 * scenes hold a list, controls and a further tab view. The index of each lives in the section's
 * state and changes only when the pager reports a new one, and a scene can ask for a move through
 * jumpTo. Settings that do not change are kept at module level, so they are the same objects on
 * each render. The scenes carry draw counts in their test ids, and the main pager's reports are
 * printed below it.
 */
import { memo, useRef, useState } from 'react';
import Animated, { useAnimatedScrollHandler, useAnimatedStyle, useSharedValue } from 'react-native-reanimated';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreFlatList } from '@/core/ui/CoreFlatList';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { ListItem } from '@/core/ui/ListItem';
import { CoreSlider } from '@/core/ui/slider/CoreSlider';
import { TabView, type TabViewSceneProps, useTabViewActiveRouteIndex } from '@/core/ui/tabView/TabView';
import { TavoTabView, type TavoTabSceneProps } from '@/core/ui/tabView/TavoTabView';
import { useColors } from '@/core/ui/theme';

/**
 * The rows double as list keys, so they have to be distinct.
 */
const rows = Array.from({ length: 200 }, (_, index) => `Row ${index + 1}`);
/**
 * Must name the same index that renderRow treats as the sticky row.
 */
const sticky = [0];
const HEAD = 60;
/** What stays of the head; the sticky row stops beneath it. */
const BAR = 34;
/**
 * Equal to what is left of the head, so the sticky row comes to rest right under it.
 */
const belowBar = { offset: BAR };
const insets = { top: HEAD };

const StickyRow = () => (
  <CoreView height={40} justifyContent="center" paddingHorizontal={20} backgroundColor="mainBackground">
    <CoreText.Caption>This row stays</CoreText.Caption>
  </CoreView>
);

/**
 * Index 0 becomes the sticky row, so the text "Row 1" is never drawn and the titles begin at "Row
 * 2".
 */
const renderRow = ({ item, index }: { item: string; index: number }) =>
  index === 0 ? <StickyRow /> : <ListItem.RightArrow title={item} bottomSeparator onPress={() => {}} />;

/** A list under a head that goes up with it. */
function ListScene() {
  const { highlightBrand } = useColors();
  // A shared value moves the head without a React render, so scrolling does not raise the scene's
  // draw count.
  const scrolled = useSharedValue(0);
  const onScroll = useAnimatedScrollHandler(({ contentOffset }) => {
    scrolled.value = contentOffset.y;
  });
  // Follows the scroll but is held between 0 and 60 - 34 = 26. At 10 the head is up by 10; at 100
  // it is up by 26, leaving 34 in view. Negative offsets from an overscroll count as 0, so the
  // head is not pulled down.
  const headStyle = useAnimatedStyle(() => ({ transform: [{ translateY: -Math.min(HEAD - BAR, Math.max(0, scrolled.value)) }] }));
  // The head comes after the list so that it paints over it. The list's own padding is 26, the
  // distance the head travels; with the sticky offset of 34 that makes the head's full 60.
  return (
    <>
      <CoreFlatList
        testID="tab-list"
        data={rows}
        renderItem={renderRow}
        keyExtractor={(row) => row}
        onScroll={onScroll}
        stickyHeaderIndices={sticky}
        stickyHeaderConfig={belowBar}
        scrollIndicatorInsets={insets}
        contentContainerStyle={{ paddingTop: HEAD - BAR }}
      />
      <Animated.View
        style={[
          {
            position: 'absolute',
            top: 0,
            left: 0,
            right: 0,
            height: HEAD,
            backgroundColor: highlightBrand,
            justifyContent: 'flex-end',
            paddingBottom: 5,
          },
          headStyle,
        ]}
      >
        <CoreText.DescriptionStrong textAlign="center">A head that goes up with the list</CoreText.DescriptionStrong>
      </Animated.View>
    </>
  );
}

function ControlsScene({ jumpTo }: { jumpTo: (index: number) => void }) {
  // Kept in this scene rather than higher up, so a drag redraws the controls without drawing Scene
  // again.
  const [value, setValue] = useState(30);
  return (
    <CoreScrollView contentContainerStyle={{ paddingVertical: 20, gap: 20 }}>
      <CoreView paddingHorizontal={20}>
        <CoreSlider aria-label="Share" value={value} maxValue={100} onChange={setValue} />
        <CoreText.DescriptionLight testID="slider-value">{value}</CoreText.DescriptionLight>
      </CoreView>
      <CoreScrollView horizontal testID="cards" contentContainerStyle={{ gap: 10, paddingHorizontal: 20 }}>
        {Array.from({ length: 12 }, (_, index) => (
          <CoreView key={index} width={120} height={72} borderRadius={12} padding={12} backgroundColor="altBackground">
            <CoreText.Caption>Card {index + 1}</CoreText.Caption>
          </CoreView>
        ))}
      </CoreScrollView>
      <CoreButton.SecondarySmall text="To the first tab" onPress={() => jumpTo(0)} />
    </CoreScrollView>
  );
}

const nested = [
  { key: 'orders', tabLocalizationKey: 'UIControls.orders' },
  { key: 'recurring', tabLocalizationKey: 'UIControls.recurring' },
  { key: 'documents', tabLocalizationKey: 'UIControls.documents' },
];

const NestedPage = ({ route }: TabViewSceneProps<(typeof nested)[number]>) => (
  <CoreView padding={20} minHeight={160}>
    <CoreText.ContentTitle>{route.key}</CoreText.ContentTitle>
  </CoreView>
);

function NestedScene() {
  // The opening tab is named by key, so it must be one of the keys in nested.
  const { activeTabViewRouteIndex, setActiveTabViewRouteIndex } = useTabViewActiveRouteIndex(nested, 'recurring');
  return (
    <CoreScrollView contentContainerStyle={{ paddingTop: 20 }}>
      <TabView
        testID="nested"
        tabBar="tags"
        tabBarTagsStroke
        routes={nested}
        activeRouteIndex={activeTabViewRouteIndex}
        onRouteIndexChange={setActiveTabViewRouteIndex}
        RouteComponent={NestedPage}
      />
      <CoreText.DescriptionLight paddingHorizontal={20}>Tags in a tab, with scenes of their own</CoreText.DescriptionLight>
    </CoreScrollView>
  );
}

/**
 * The order matters: the button in ControlsScene goes to index 0 and calls it the first tab, which
 * is the list.
 */
const routes = [
  { key: 'list', tabLocalizationKey: 'UIControls.investments', tabEmoji: '🌱' },
  { key: 'controls', tabLocalizationKey: 'UIControls.options' },
  { key: 'nested', tabLocalizationKey: 'UIControls.history' },
];
const longRoutes = [
  { key: 'result', tabLocalizationKey: 'UIControls.resultNoColon' },
  { key: 'terms', tabLocalizationKey: 'UIControls.termsAndConditions' },
  { key: 'orders', tabLocalizationKey: 'UIControls.orderDetails' },
  { key: 'lending', tabLocalizationKey: 'UIControls.shareLending' },
  { key: 'interest', tabLocalizationKey: 'UIControls.swap' },
];

/** How often each has been drawn. */
const Scene = memo(function Scene({ route, jumpTo }: TavoTabSceneProps<(typeof routes)[number]>) {
  // A ref can be raised during a render without causing another. The count ends up in the test id,
  // drawn-list-1 and then drawn-list-2, so a test can tell whether memo spared a scene whose props
  // stayed the same.
  const count = useRef(0);
  count.current += 1;
  return (
    <CoreView flex={1} testID={`drawn-${route.key}-${count.current}`}>
      {route.key === 'list' ? <ListScene /> : route.key === 'controls' ? <ControlsScene jumpTo={jumpTo} /> : <NestedScene />}
    </CoreView>
  );
});

const LongScene = ({ route }: TabViewSceneProps<(typeof longRoutes)[number]>) => (
  <CoreView padding={20}>
    <CoreText.DescriptionLight>{route.key}</CoreText.DescriptionLight>
  </CoreView>
);

/**
 * Keyed by route key, so the name has to match one in routes.
 */
const badges = { nested: { color: 'brand' } } as const;

/** Both faces of the one pager. Lists, sliders and rows of cards keep their own gestures. */
export function TabViewsSection() {
  const [index, setIndex] = useState(0);
  const [changes, setChanges] = useState<number[]>([]);
  const [longIndex, setLongIndex] = useState(0);
  return (
    <>
      <CoreView height={130}>
        <TabView lazy routes={longRoutes} activeRouteIndex={longIndex} onRouteIndexChange={setLongIndex} RouteComponent={LongScene} />
      </CoreView>
      <TavoTabView
        testID="tabs"
        routes={routes}
        index={index}
        badgesByTab={badges}
        onIndexChange={(next) => {
          setIndex(next);
          // Each report is appended, repeats included, so a pager that reports one move twice
          // shows it. Going to the second tab and back reads "Changes: 1 0".
          setChanges((before) => [...before, next]);
        }}
        SceneComponent={Scene}
      />
      <CoreText.Caption testID="changes" padding={6}>
        Changes: {changes.join(' ')}
      </CoreText.Caption>
    </>
  );
}
