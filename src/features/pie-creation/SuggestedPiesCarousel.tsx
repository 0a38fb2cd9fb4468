/*
 * Lays out a horizontal row of pie group tiles that snaps from tile to tile and ends in one for
 * browsing, with page dots and an entry for a custom pie below. One step, the tile width plus the
 * gap, sets the snapping, the distance that the arrows scroll and the page number, so the three
 * agree. The page is the only state held here: it follows the scroll offset and feeds nothing but
 * the dots. Presses go straight to the callbacks of the parent.
 */
import { useState } from 'react';
import type { NativeScrollEvent, NativeSyntheticEvent } from 'react-native';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerDimensions } from '@/core/layout/container';
import { PageControl } from '@/core/ui/components/PageControl';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView, type CoreViewProps } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { PieStackMsImage } from '@/core/ui/images/investingImages';
import { SnappingItemStyle, getSnappingRowStyle } from '@/core/ui/snapping';
import type { InstitutionalPieGroup } from '@/features/pies/pieSchemas';
import { findSuggestedGroup } from './institutionalPieGroups';
import { type InstitutionalPieButtonMode, InstitutionalPieGroupTile } from './ready-made/InstitutionalPieGroupTile';
import { CreateCustomPieTile } from './start-investing/ChoosePieTypeTile';

/**
 * Counts in the step as well as in the row's style. If the two differed, snapping would drift
 * further from the tiles with each page.
 */
const GAP = 15;
const EDGE = 20;
/** Of the next tile, so that it is known to be there. */
const PEEK = 15;
const row = { gap: GAP, paddingHorizontal: EDGE } as const;

type Props = Pick<CoreViewProps, 'marginTop' | 'marginBottom' | 'flexGrow'> & {
  institutionalPieGroups: readonly InstitutionalPieGroup[];
  onPieGroupPress: (group: InstitutionalPieGroup) => void;
  onBrowseAllPies: () => void;
  onCreateCustomPie: () => void;
  institutionalPieButtonMode: InstitutionalPieButtonMode;
  customChoiceTileMode: 'normal' | 'compact';
  /**
   * An upper bound, not a fixed size: a narrow carousel still makes the tiles smaller.
   */
  tileWidth?: number;
  /**
   * Takes precedence over the width of the container.
   */
  width?: number;
  /** Lets the tiles fade out beneath the arrows of the web build. */
  webScrollArrowsGradient?: boolean;
};

/** Ready-made pies to swipe through, all the others behind the last; beneath them the way to a pie of one's own. */
export function SuggestedPiesCarousel({
  institutionalPieGroups: groups,
  onPieGroupPress,
  onBrowseAllPies,
  onCreateCustomPie,
  institutionalPieButtonMode: buttonMode,
  customChoiceTileMode,
  tileWidth: wantedTileWidth = Infinity,
  width: ownWidth,
  webScrollArrowsGradient,
  ...layout
}: Props) {
  const translate = useTranslate();
  const container = useContainerDimensions();
  const width = ownWidth ?? container.width;
  // At a width of 390 the limit is 390 - 40 - 15 = 335. The first tile and its gap then end at 20
  // + 335 + 15 = 370, which leaves 20 of the next one in view. Without a wanted width, Infinity
  // lets this limit decide alone.
  const tileWidth = Math.min(wantedTileWidth, width - 2 * EDGE - PEEK);
  const [page, setPage] = useState(0);
  // The extra page is the browsing tile, which is there even without groups.
  const pages = groups.length + 1;
  // Compared by identity below, so a tile is marked only if this returns the very object that is
  // in the groups.
  const suggested = findSuggestedGroup(groups);
  // Three groups at a width of 390 make 4 * 350 = 1400, so there are dots; without groups the
  // single step of 350 fits and there are none.
  const hasDots = pages * (tileWidth + GAP) > width;
  // At a step of 350 an offset of 700 is page 2, and rounding turns the page halfway between two
  // tiles. The cap keeps the last dot lit when the scroll bounces past the end.
  const follow = ({ nativeEvent: { contentOffset } }: NativeSyntheticEvent<NativeScrollEvent>) =>
    setPage(Math.min(pages - 1, Math.round(contentOffset.x / (tileWidth + GAP))));
  return (
    <CoreView {...layout} width={width} testID="suggested-pies">
      <CoreScrollView
        horizontal
        snapToInterval={tileWidth + GAP}
        decelerationRate="fast"
        onScroll={follow}
        horizontalScrollArrowsProps={{ gradient: webScrollArrowsGradient, getScrollDistance: () => tileWidth + GAP }}
        style={getSnappingRowStyle(EDGE)}
        contentContainerStyle={row}
      >
        {groups.map((group) => (
          // Beside one that stands out by its band.
          <CoreView key={group.groupName} width={tileWidth} justifyContent="flex-end" style={SnappingItemStyle}>
            <InstitutionalPieGroupTile group={group} isSuggested={group === suggested} buttonMode={buttonMode} onPress={onPieGroupPress} />
          </CoreView>
        ))}
        <BrowseAllTile width={tileWidth} onPress={onBrowseAllPies} />
      </CoreScrollView>
      {hasDots && <PageControl pages={pages} currentPage={page} size={6} spaceBetween={8} style={{ marginTop: 15 }} />}
      {customChoiceTileMode === 'normal' ? (
        <CreateCustomPieTile title={translate('choose-pie-type.custom.title')} onPress={onCreateCustomPie} marginTop={20} />
      ) : (
        <CustomChoice onPress={onCreateCustomPie} />
      )}
    </CoreView>
  );
}

/**
 * Has to take the same width and snapping style as the group tiles, as the row counts it as one
 * more step.
 */
function BrowseAllTile({ width, onPress }: { width: number; onPress: () => void }) {
  const translate = useTranslate();
  return (
    <CoreView
      width={width}
      padding={20}
      gap={5}
      borderWidth={1}
      borderColor="stroke"
      borderRadius={20}
      alignItems="center"
      justifyContent="center"
      style={SnappingItemStyle}
      onPress={onPress}
      testID="browse-all-pies"
    >
      <PieStackMsImage forceDimensions={{ width: 130, height: 130, resizeMode: 'contain' }} />
      <CoreText.ContentTitle textAlign="center" lineHeight="compact">
        {translate('choose-pie-type.ready-made.title')}
      </CoreText.ContentTitle>
      <CoreText.DescriptionLight textAlign="center" color="text2" lineHeight="compact">
        {translate('choose-pie-type.ready-made.description')}
      </CoreText.DescriptionLight>
    </CoreView>
  );
}

/**
 * The outer row keeps the distance from the edges and limits the width, while the inner one
 * carries the background and the press, so the space beside the card doesn't react.
 */
function CustomChoice({ onPress }: { onPress: () => void }) {
  const translate = useTranslate();
  return (
    <CoreRow gap={12} alignSelf="center" width="100%" maxWidth={390} paddingHorizontal={EDGE} marginTop={20}>
      <CoreRow
        flex={1}
        gap={12}
        padding={15}
        borderRadius={20}
        backgroundColor="altBackground"
        hoverPressBaseColor="hover"
        onPress={onPress}
        testID="choose-pie-type-custom"
      >
        <Icon name="pies-fill-no" size={24} color="brand" />
        <CoreView flex={1} gap={2}>
          <CoreText.ContentTitle lineHeight="compact">{translate('choose-pie-type.custom.title')}</CoreText.ContentTitle>
          <CoreText.DescriptionLight color="text2" lineHeight="compact">
            {translate('choose-pie-type.custom.description')}
          </CoreText.DescriptionLight>
        </CoreView>
        <Icon name="direction-direction-forward-thickness-default" size={14} color="icon" />
      </CoreRow>
    </CoreRow>
  );
}
