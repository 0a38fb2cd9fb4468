/*
 * Shows one story page, either full-screen with the texts laid over the media or boxed with the
 * texts beneath. The page is marked as seen once it is mounted, its media address comes from the
 * cache state, and a failed load moves on to the fallback address. The texts report their measured
 * height back, which sizes the gradient behind them in the full-screen layout.
 */
import Color from 'color';
import { LinearGradient } from 'expo-linear-gradient';
import { useEffect, useRef, useState } from 'react';
import { useContainerDimensions, useContainerSafeAreaInsets } from '@/core/layout/container';
import { lazy } from '@/core/layout/lazy';
import { useIsFocused } from '@/core/layout/screenFocus';
import { ScreenHeaderCloseButton } from '@/core/layout/ScreenHeader';
import type { ScreenProps } from '@/core/layout/screenProps';
import { StatusNavBar } from '@/core/layout/StatusNavBar';
import { CoreView, fillParent } from '@/core/ui/CoreView';
import { EdgeFade } from '@/core/ui/EdgeFade';
import { ImageBase } from '@/core/ui/ImageBase';
import { ThemeOverride, useColors } from '@/core/ui/theme';
import { getColorFromString } from '../plugs/GenericPlugContent';
import { maybeMarkPlugAsSeen } from '../plugs/seenPlugs';
import type { StoryPage, StoryParams } from '../plugSchemas';
import { StoryTextAndBottomActions } from './StoryTextAndBottomActions';
import { type StoryMediaUri, useStoryPageMediaCacheState, useStoryPageMediaUri } from './useStoryPageMedia';

/**
 * Loaded lazily, so a story with an image doesn't need the video module.
 */
const StoryFilm = lazy(() => import('./StoryFilm').then((module) => module.StoryFilm));

/** Only the first page is shown. */
export function StoryScreenContent({ pages, navigation }: ScreenProps<StoryParams>) {
  // The ref holds the page of the first render, so a changed list can't swap the story while it is
  // open or mark a second one as seen. An empty list gives undefined, and then nothing is drawn or
  // marked.
  const page = useRef(pages[0]).current;
  useEffect(() => {
    if (page) void maybeMarkPlugAsSeen(page.name, 'modal');
  }, [page]);
  return (
    page && (
      <ThemeOverride themeName={page.layout === 'full-screen' ? 'dark' : page.theme}>
        <StoryPageContent page={page} onClose={() => navigation?.close()} />
      </ThemeOverride>
    )
  );
}

type PageProps = { page: StoryPage; onClose: () => void };

function StoryPageContent({ page, onClose }: PageProps) {
  const colors = useColors();
  const { top } = useContainerSafeAreaInsets();
  // Zero until the first layout, when the bottom gradient is just 100 high; a measured text height
  // of 220 makes it 320.
  const [textHeight, setTextHeight] = useState(0);
  // Built once, ahead of the choice of layout, so that both layouts use the same media and the
  // hooks run whichever is chosen.
  const media = <StoryMedia page={page} uri={useStoryPageMediaUri(page, useStoryPageMediaCacheState(page))} />;
  const isDark = page.theme === 'dark';
  const isFullScreen = page.layout === 'full-screen';
  const texts = (
    <StoryTextAndBottomActions page={page} onClose={onClose} onLayout={({ nativeEvent }) => setTextHeight(nativeEvent.layout.height)} />
  );
  // With a top inset of 47 a boxed page starts at 47 and its close button at 62; with no inset
  // these are 20 and 25. Full-screen media start at 0, and the button then sits at 47 or 10.
  return (
    <CoreView
      flex={1}
      paddingTop={isFullScreen ? 0 : Math.max(top, 20)}
      backgroundColor={isFullScreen ? colors.black : (getColorFromString(colors, page.backgroundColor) ?? colors.mainBackground)}
      testID="story"
    >
      <StatusNavBar
        isFocused={useIsFocused()}
        debugID="story"
        statusBarStyle={isDark ? 'light-content' : 'dark-content'}
        androidNavBarUnderlayColor={colors.transparent}
        androidNavBarButtonsStyle={isDark ? 'light' : 'dark'}
      />
      {isFullScreen ? (
        <>
          {media}
          <FullScreenStoryGradients bottomGradientHeight={textHeight + 100} />
          <CoreView position="absolute" left={0} right={0} bottom={0}>
            {texts}
          </CoreView>
        </>
      ) : (
        <>
          <CoreView flex={1} marginHorizontal={20} borderRadius={15} borderWidth={1} borderColor={colors.stroke} overflow="hidden">
            {media}
            <BoxedStoryGradients />
          </CoreView>
          {texts}
        </>
      )}
      <CoreView position="absolute" top={Math.max(top, 10) + (isFullScreen ? 0 : 15)} right={isFullScreen ? 10 : 25}>
        <ScreenHeaderCloseButton color={colors.white} onPress={onClose} />
      </CoreView>
    </CoreView>
  );
}

function StoryMedia({ page: { media }, uri }: { page: StoryPage; uri: StoryMediaUri }) {
  // Nothing is drawn until there is an address to load.
  if (!uri.value) return null;
  // The film is keyed by its address, so changing to the fallback mounts it anew with a new
  // player, whereas the image just receives another source.
  return (
    <CoreView {...fillParent}>
      {media.type === 'image' ? (
        <ImageBase source={uri.value} width="100%" height="100%" fadeInDuration={150} onError={uri.changeToFallback} />
      ) : (
        <StoryFilm key={uri.value} uri={uri.value} isMuted={media.noVolume === true} onError={uri.changeToFallback} />
      )}
    </CoreView>
  );
}

/**
 * A fixed shade along the top of the box, where the white close button lies over media of any
 * brightness.
 */
const BoxedStoryGradients = () => (
  <EdgeFade color={useColors().black} colorOpacity={0.34} towards="top" top={0} left={0} right={0} height={100} />
);

/**
 * The top shade takes 30 percent of the container, 240 of 800. At the bottom the opacity rises
 * from 0 to 0.25 over the first quarter and to 0.75 at the edge: at a height of 320 the quarter is
 * 80, so 0.25 is reached 20 above the texts.
 */
function FullScreenStoryGradients({ bottomGradientHeight }: { bottomGradientHeight: number }) {
  const { black } = useColors();
  const { height } = useContainerDimensions();
  // Even the clear end is black with alpha 0, so the blend changes in opacity and not in hue.
  const shade = (opacity: number) => Color(black).alpha(opacity).string();
  return (
    <>
      <EdgeFade color={black} colorOpacity={0.5} towards="top" top={0} left={0} right={0} height={Math.floor(height * 0.3)} />
      <LinearGradient
        colors={[shade(0), shade(0.25), shade(0.75)]}
        locations={[0, 0.25, 1]}
        pointerEvents="none"
        style={{ position: 'absolute', bottom: 0, left: 0, right: 0, height: bottomGradientHeight }}
      />
    </>
  );
}
