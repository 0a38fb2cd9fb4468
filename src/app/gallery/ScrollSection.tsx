/*
 * Demonstrates scroll views together with what surrounds them: a header separator, a panel of
 * bottom actions, a horizontal strip with arrows, and a mask over a nested list. Scrolling the
 * outer view feeds the separator through its handler, while choosing a named row swaps the set of
 * actions in the bottom panel. The numbered cards and rows are filler that gives each view
 * something to scroll.
 */
import { useState } from 'react';
import { FadeInOut } from '@/core/ui/animations/FadeInOut';
import { useAnimatedHeaderSeparator } from '@/core/ui/components/headerSeparator';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { ListItem } from '@/core/ui/ListItem';
import { ScrollMask, ScrollMaskDefaultScrollContentContainerStyle } from '@/core/ui/ScrollMask';

const noop = () => {};
/**
 * The keys are the row titles as well as the values of the selection, so renaming one also means
 * changing the initial selection if it is that one. "Side by side" marks its primary button as
 * loading, to show that state next to a normal button.
 */
const panels = {
  'One button': { primaryButton: { text: 'Continue', onPress: noop } },
  'All it can hold': {
    description: 'You’ll get the next price that the market offers.',
    primaryButton: { text: 'Buy now', onPress: noop },
    secondaryButton: { text: 'Set a limit', onPress: noop },
    tertiaryButton: { text: 'Not now', onPress: noop },
    finePrint: 'Your capital is at risk.',
  },
  'Side by side': {
    horizontal: true,
    primaryButton: { text: 'Save', onPress: noop, loading: true },
    secondaryButton: { text: 'Cancel', onPress: noop },
  },
};

/** What a scroll view floats over its end, and a header that parts itself from what scrolls under it. */
export function ScrollSection() {
  // The hook returns a pair that belongs together. The separator is rendered before the scroll
  // view, not inside it, so it stays put while content moves, and the handler goes to the outer
  // view alone; the two nested ones are not given it.
  const { AnimatedHeaderSeparator, onScrollUpdateAnimatedHeaderSeparator } = useAnimatedHeaderSeparator();
  // Inferred as a plain string, hence the cast at the lookup. That holds as long as the setter
  // receives only the ids of the rows, which are made from the keys of panels.
  const [panel, setPanel] = useState('All it can hold');
  return (
    <>
      <AnimatedHeaderSeparator />
      <CoreScrollView onScroll={onScrollUpdateAnimatedHeaderSeparator} bottomActionsProps={panels[panel as keyof typeof panels]}>
        <CoreScrollView
          horizontal
          horizontalScrollArrowsProps={{ gradient: true, bordered: true }}
          contentContainerStyle={{ gap: 10, paddingHorizontal: 20 }}
        >
          {Array.from({ length: 12 }, (_, index) => (
            <CoreView key={index} width={120} height={72} borderRadius={12} padding={12} backgroundColor="altBackground">
              <CoreText.Caption>Card {index + 1}</CoreText.Caption>
            </CoreView>
          ))}
        </CoreScrollView>
        {Object.keys(panels).map((name) => (
          <ListItem.Master key={name} id={name} title={name} leftColumn selected={name === panel} onPress={setPanel} bottomSeparator />
        ))}
        <CoreView height={260} margin={20} borderWidth={1} borderColor="stroke" borderRadius={12} overflow="hidden">
          <CoreScrollView contentContainerStyle={ScrollMaskDefaultScrollContentContainerStyle}>
            {Array.from({ length: 9 }, (_, index) => (
              <ListItem.Master key={index} small title={`Fades under the footer, ${index + 1}`} />
            ))}
          </CoreScrollView>
          <ScrollMask paddingHorizontal={20}>
            <FadeInOut condition>
              <CoreText.DescriptionStrong>Total £1,204.50</CoreText.DescriptionStrong>
            </FadeInOut>
          </ScrollMask>
        </CoreView>
        {Array.from({ length: 6 }, (_, index) => (
          <ListItem.RightArrow key={index} title={`Row ${index + 1}`} onPress={noop} bottomSeparator />
        ))}
      </CoreScrollView>
    </>
  );
}
