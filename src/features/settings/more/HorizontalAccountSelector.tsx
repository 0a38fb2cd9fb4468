/*
 * Lays out a tile for each account type and keeps the selected one in view. The width of the row
 * and the place of the selected tile arrive through layout events and are kept in refs, as they
 * serve only to scroll and needn't cause a render. A press goes up from the tile to the selector,
 * which either switches account or opens an introduction. Few or narrow tiles share the room
 * evenly, and compact ones take the width of their logo.
 */
import { memo, useEffect, useRef } from 'react';
import type { LayoutRectangle, ScrollViewInstance } from 'react-native';
import { useContainerDimensions } from '@/core/layout/container';
import type { TradingType } from '@/core/schemas/accountKinds';
import { TradingTypeLogo, shouldRenderCompactTradingTypeTiles } from '@/core/ui/components/TradingTypeLogo';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreView } from '@/core/ui/CoreView';
import { useHeightWithText } from '@/core/ui/fontScale';
import { Icon } from '@/core/ui/Icon';
import { Retry } from '@/core/ui/Retry';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { Skeleton } from '@/core/ui/Skeleton';
import { tradingTypeIntroFlyout } from '@/features/accounts/tradingTypeIntroFlyout';
import { useAccountTradingType, useAccountType } from '@/store/customer/customer';
import { Customer } from '@/store/customer/customerActions';
import { useRetrieveCustomerAccounts } from '@/store/customer/customerRecords';
import { useSelectorTradingTypes } from './useSelectorTradingTypes';

/**
 * Before it is adapted to the size of text in the tile; the skeleton takes it as it is.
 */
const TILE_HEIGHT = 85;
const GAP = 15;
/** A tile's border and padding, on both sides. */
const FRAME = 32;
/** Of the tick that stands out over a tile's corner: a scroll view would cut it off. */
const BLEED = 8;

/** The customer's accounts side by side: a press changes to one, or introduces one that they don't have yet. */
export const HorizontalAccountSelector = memo(function HorizontalAccountSelector() {
  const { sortedTradingTypes, isLoadingWithNoData, error, onRefresh } = useSelectorTradingTypes();
  const current = useAccountTradingType();
  const subSystem = useAccountType();
  const { data: accounts } = useRetrieveCustomerAccounts();
  const scrollView = useRef<ScrollViewInstance>(null);
  // Of the visible part of the row, not of its content; 0 until the first layout.
  const width = useRef(0);
  const { width: room } = useContainerDimensions();
  // Of the selected tile within the scrolled content, so its x can be compared with a scroll
  // offset.
  const place = useRef<LayoutRectangle>(undefined);

  // Scrolls so that the selected tile is in the middle. In a row 300 wide, a tile at x 400 with a
  // width of 100 gives 400 - (300 - 100) / 2 = 300, which leaves 100 free on either side. Near the
  // start the result would be negative, hence the 0. Without a known place it goes to the start,
  // and without a known width it does nothing.
  const showSelected = (animated: boolean) => {
    const { x, width: ownWidth } = place.current ?? { x: 0, width: 0 };
    if (width.current) scrollView.current?.scrollTo({ x: Math.max(0, x - (width.current - ownWidth) / 2), animated });
  };
  // Only a change of account is animated; layout events put the row in place at once, so that it
  // doesn't slide about while the screen opens.
  useEffect(() => showSelected(true), [current]);

  if (isLoadingWithNoData) return <AccountSelectorSkeleton />;
  // An error takes the place of the row only when there is nothing to show; types that are already
  // known stay on display.
  if (error && sortedTradingTypes.length === 0) return <Retry flex="unset" horizontal marginHorizontal={20} onRetry={onRefresh} />;

  const choose = (tradingType: TradingType) => {
    // Nothing to do before the kind of account is known, or for the tile that is already selected.
    if (!subSystem || tradingType === current) return;
    // The switch introduces a practice account that isn't there yet.
    const isOwned = subSystem === 'DEMO' || accounts?.LIVE.some((account) => account.tradingType === tradingType);
    if (isOwned) Customer.actions.switchAccount({ type: 'by-trading-type', subSystem, tradingType, sourceUI: 'more' });
    else void tradingTypeIntroFlyout.open({ tradingType, sourceUI: 'more' });
  };
  // For all tiles at once, so that small and large logos never stand side by side.
  const compact = shouldRenderCompactTradingTypeTiles(sortedTradingTypes);
  const count = sortedTradingTypes.length;
  // What one tile gets when paddings and gaps are taken off. With a room of 390, three tiles and a
  // padding of, say, 20: (390 - 40 - 30) / 3 is about 107, of which FRAME leaves about 75 for the
  // logo. Without tiles the division by 0 gives no usable number, but then no tile reads it
  // either.
  const share = (room - 2 * DefaultScrollViewPadding - (count - 1) * GAP) / count;
  return (
    <CoreScrollView
      ref={scrollView}
      horizontal
      marginTop={-BLEED}
      marginBottom={-BLEED}
      contentContainerStyle={{ flexGrow: 1, gap: GAP, paddingVertical: BLEED, paddingHorizontal: DefaultScrollViewPadding }}
      onLayout={({ nativeEvent }) => {
        // The width and the selected tile's place may come in either order, so both handlers store
        // their part and then scroll.
        width.current = nativeEvent.layout.width;
        showSelected(false);
      }}
    >
      {sortedTradingTypes.map((tradingType) => (
        <AccountSelectorTile
          key={tradingType}
          tradingType={tradingType}
          selected={tradingType === current}
          logoWidth={compact ? undefined : share - FRAME}
          onPress={choose}
          onSelectedLayout={(layout) => {
            place.current = layout;
            showSelected(false);
          }}
        />
      ))}
    </CoreScrollView>
  );
});

type TileProps = {
  tradingType: TradingType;
  selected: boolean;
  /** Of a large logo, which gets smaller where that is little. Without it the tile is as wide as its small one. */
  logoWidth: number | undefined;
  onPress: (tradingType: TradingType) => void;
  onSelectedLayout: (layout: LayoutRectangle) => void;
};

/**
 * Only the selected tile reports its layout, so the selector gets a single place to scroll to.
 * With a logo width the tile grows to its share of the row; without one it is as wide as its
 * content, but at least 86. The horizontal padding of 15 and border of 1, twice over, make up the
 * 32 of FRAME: change them together.
 */
function AccountSelectorTile({ tradingType, selected, logoWidth, onPress, onSelectedLayout }: TileProps) {
  return (
    <CoreView
      testID={`account-selector-${tradingType}${selected ? '-selected' : ''}`}
      flex={logoWidth === undefined ? undefined : 1}
      minWidth={86}
      height={useHeightWithText(TILE_HEIGHT)}
      paddingHorizontal={15}
      alignItems="center"
      justifyContent="center"
      borderWidth={1}
      borderRadius={15}
      borderColor={selected ? 'brand' : 'stroke'}
      backgroundColor={selected ? 'highlightBrand' : 'mainBackground'}
      hoverPressBaseColor={selected ? undefined : 'hover'}
      aria-current={selected}
      onPress={() => onPress(tradingType)}
      onLayout={selected ? ({ nativeEvent }) => onSelectedLayout(nativeEvent.layout) : undefined}
    >
      <TradingTypeLogo
        tradingType={tradingType}
        type={logoWidth === undefined ? 'vertical-small' : 'horizontal-medium'}
        forceDimensions={{ width: logoWidth, resizeMode: 'contain' }}
      />
      {selected && (
        <Icon
          name="tick"
          size={14}
          color="invertedText"
          containerSize={20}
          position="absolute"
          top={-7}
          right={-7}
          backgroundColor="brand"
        />
      )}
    </CoreView>
  );
}

/**
 * Has the gap and side padding of the real row, so that the tiles come in where the bones were.
 */
const AccountSelectorSkeleton = () => (
  <Skeleton.Container flexDirection="row" gap={GAP} paddingHorizontal={DefaultScrollViewPadding}>
    <Skeleton.Bone flex={1} height={TILE_HEIGHT} borderRadius={15} />
    <Skeleton.Bone flex={1} height={TILE_HEIGHT} borderRadius={15} />
  </Skeleton.Container>
);
