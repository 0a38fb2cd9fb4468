/*
 * Shows the animated components next to the placeholders, loaders and retry views used while
 * content is missing. Two flags drive the fade and the collapsible, and the shake is started
 * through a ref rather than state. The scroll view's own ref is shared with the collapsible and
 * the shakeable, which take it as their parent scroll view.
 */
import { useRef, useState } from 'react';
import type { ScrollViewInstance } from 'react-native';
import { Rect } from 'react-native-svg';
import { useShakeableRef } from '@/core/ui/animations/Shakeable';
import { HeavyLoaderProgress } from '@/core/ui/components/HeavyLoaderProgress';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { SkeletonContainer } from '@/core/ui/legacy/SkeletonContainer';
import { Loader } from '@/core/ui/Loader';
import { Retry } from '@/core/ui/Retry';
import { Skeleton } from '@/core/ui/Skeleton';
import { useColors } from '@/core/ui/theme';

/**
 * Mirrors the loaded list so that the fade does not shift what is below: three rows of 40, the
 * circle's diameter, with gaps of 14 make 3 × 40 + 2 × 14 = 148, the same as the real rows. A
 * change to the height, gap or count in one place needs the same change in the other.
 */
const Placeholder = () => (
  <Skeleton.Container gap={14}>
    {[1, 2, 3].map((row) => (
      <Skeleton.Row key={row} gap={14}>
        <Skeleton.Skull diameter={40} />
        <Skeleton.Col flex={1} gap={8}>
          <Skeleton.Bone width="70%" height={14} />
          <Skeleton.Bone width="40%" height={10} />
        </Skeleton.Col>
        <Skeleton.Wurst width={64} height={20} />
      </Skeleton.Row>
    ))}
  </Skeleton.Container>
);

/** What moves, and what stands in while something loads. */
export function MotionSection() {
  const colors = useColors();
  // Null until the scroll view has mounted, so the children get the ref object itself and can read
  // it later.
  const scrollViewRef = useRef<ScrollViewInstance>(null);
  // The "Shake" button calls shake() on this handle with optional chaining, so a press does
  // nothing while no shakeable is mounted.
  const shakeable = useShakeableRef();
  // False shows the placeholder and true the list. The button flips it both ways, so the fade can
  // be watched in either direction.
  const [isLoaded, setIsLoaded] = useState(false);
  // The collapsible asks the opposite question, hence the negation where it is passed as
  // collapsed.
  const [isOpen, setIsOpen] = useState(false);
  // In the SVG skeleton, the rectangle fills the whole view box of 335 by 120. With
  // preserveAspectRatio set to none it stretches to the available width, while the style height of
  // 120 keeps the vertical scale at 1; on a width of 670 it would be drawn twice as wide.
  return (
    <CoreScrollView ref={scrollViewRef} contentContainerStyle={{ padding: 20, gap: 20 }}>
      <CoreButton.SecondarySmall text={isLoaded ? 'Load again' : 'Load'} onPress={() => setIsLoaded(!isLoaded)} />
      <CoreAnimations.FadeInOut condition={isLoaded} FalseComponent={Placeholder}>
        <CoreView gap={14}>
          {['Made-up Motors', 'Invented Foods', 'Fictional Bank'].map((name) => (
            <CoreRow key={name} height={40} justifyContent="space-between">
              <CoreText.ContentLight>{name}</CoreText.ContentLight>
              <CoreText.ContentLight monospacedDigits>£12.40</CoreText.ContentLight>
            </CoreRow>
          ))}
        </CoreView>
      </CoreAnimations.FadeInOut>
      <CoreButton.SecondarySmall text={isOpen ? 'Show less' : 'Show more'} onPress={() => setIsOpen(!isOpen)} />
      <CoreAnimations.Collapsible collapsed={!isOpen} parentScrollViewRef={scrollViewRef}>
        <CoreView padding={20} borderRadius={12} backgroundColor="altBackground">
          <CoreText.ContentLight>What you pay when you trade, hold and withdraw. There is nothing else to pay.</CoreText.ContentLight>
          <CoreButton.LinkSmall text="All fees" onPress={() => {}} />
        </CoreView>
      </CoreAnimations.Collapsible>
      <CoreRow gap={12}>
        <CoreButton.SecondarySmall text="Shake" onPress={() => shakeable.current?.shake()} />
        <CoreAnimations.Shakeable ref={shakeable} parentScrollViewRef={scrollViewRef}>
          <CoreText.ContentLight>Please tick this first</CoreText.ContentLight>
        </CoreAnimations.Shakeable>
      </CoreRow>
      <SkeletonContainer viewBox="0 0 335 120" preserveAspectRatio="none" style={{ height: 120 }}>
        <Rect width={335} height={120} rx={10} />
      </SkeletonContainer>
      <CoreView flexDirection="row" height={60}>
        <Loader indicatorSize="small" />
        <Loader indicatorSize="large" indicatorColor={colors.brand} />
      </CoreView>
      <CoreView alignItems="center" borderRadius={12} padding={20} backgroundColor="altBackground">
        <HeavyLoaderProgress text="Checking your documents" loaderColor={colors.positive} />
      </CoreView>
      <Retry onRetry={() => {}} minHeight={120} />
      <Retry onRetry={() => {}} horizontal isLoading />
    </CoreScrollView>
  );
}
