import { type ComponentType, type ReactNode, useState } from 'react';
import { useContainerDimensions, useContainerSafeAreaInsets } from '@/core/layout/container';
import { useIsFocused } from '@/core/layout/screenFocus';
import { StatusNavBar } from '@/core/layout/StatusNavBar';
import { CoreScrollView } from '../CoreScrollView';
import { CoreText } from '../CoreText';
import { CoreView } from '../CoreView';
import { EdgeFade } from '../EdgeFade';
import { useFontScale } from '../fontScale';
import { KeyValueItem } from '../KeyValueItem';
import { ScrollMask } from '../ScrollMask';
import { HorizontalSeparator } from '../separators';
import { useColors } from '../theme';

// What stands between an order and its sending, and then says what became of it: a receipt on the brand's colour.

export const ReviewOrderBorderRadius = 20;

const MARGIN = 20;
/** Beneath the last row, and over those that go on. */
const FADE = 20;
/** Between the phone's own bars. With less, what stands around a pie's rows leaves them no room to scroll in. */
const LEAST_HEIGHT = 570;

type ContainerProps = {
  title?: string;
  paddingTop?: number;
  minHeight?: number;
  /** Keeps the card as high as it was: what came of the order takes the place of its rows. */
  shouldSetContainerHeight?: boolean;
  children?: ReactNode;
};

export function ReviewOrderContainer({ title, paddingTop, minHeight, shouldSetContainerHeight, children }: ContainerProps) {
  const insets = useContainerSafeAreaInsets();
  const isFocused = useIsFocused();
  const [height, setHeight] = useState<number>();
  const [titleHeight, setTitleHeight] = useState(0);
  const room = useContainerDimensions().height - insets.top - insets.bottom;
  const isLow = room < LEAST_HEIGHT * useFontScale();
  // Its button is then the last of it: nobody sends an order whose costs they haven't seen.
  const scrollsAsWhole = title === undefined || isLow;
  // Whoever has a title has a header, too, which keeps clear of the clock.
  const spaceAbove = title === undefined ? insets.top + MARGIN : 0;
  return (
    <CoreView flex={1} minHeight={minHeight} backgroundColor="brandBackground">
      {insets.top > 0 && (
        <StatusNavBar
          debugID="review-order"
          isFocused={isFocused}
          statusBarStyle="light-content"
          androidNavBarButtonsStyle="light"
          androidNavBarUnderlayColor="transparent"
        />
      )}
      <CoreScrollView
        bounces={false}
        contentContainerStyle={{
          ...(scrollsAsWhole ? { flexGrow: 1 } : { height: '100%' }),
          justifyContent: 'center',
          paddingTop: paddingTop ?? spaceAbove,
          paddingBottom: insets.bottom + MARGIN,
          paddingHorizontal: MARGIN,
        }}
      >
        {title !== undefined && (
          <CoreView flex={1} minHeight={titleHeight} justifyContent="flex-end">
            <CoreView paddingBottom={20} onLayout={({ nativeEvent }) => setTitleHeight(nativeEvent.layout.height)}>
              <CoreText.Heading textAlign="center" color="white" lineHeight="compact" role="heading">
                {title}
              </CoreText.Heading>
            </CoreView>
          </CoreView>
        )}
        <CoreView
          width="100%"
          maxWidth={420}
          alignSelf="center"
          flexShrink={1}
          height={shouldSetContainerHeight && height && height + 2 * MARGIN <= room ? height : undefined}
          borderRadius={ReviewOrderBorderRadius}
          backgroundColor="mainBackground"
          overflow="hidden"
          onLayout={({ nativeEvent }) => shouldSetContainerHeight || setHeight(nativeEvent.layout.height)}
        >
          {children}
        </CoreView>
        {title !== undefined && <CoreView flex={1} />}
      </CoreScrollView>
    </CoreView>
  );
}

export const ReviewOrderFooterContainer = ({ children }: { children?: ReactNode }) => (
  <ScrollMask skipSafeAreaHandling paddingHorizontal={20} paddingBottom={20}>
    {children}
  </ScrollMask>
);

type KeyValueSummaryItem = {
  type: 'key-value';
  testID?: string;
  label: string;
  value: string;
  onInfoFlyoutOpen?: (item: KeyValueSummaryItem) => void;
};
export type ReviewOrderSummaryItem = KeyValueSummaryItem | { type: 'custom'; Component: ComponentType };

/** What the order is, and what it costs. */
export function ReviewOrderSummaryList({ items, children }: { items: readonly ReviewOrderSummaryItem[]; children?: ReactNode }) {
  return (
    <CoreView flexShrink={1}>
      <CoreScrollView bounces={false} flex="unset" flexShrink={1} contentContainerStyle={{ paddingHorizontal: 20, paddingBottom: FADE }}>
        {items.map((item, index) =>
          item.type === 'custom' ? (
            <item.Component key={index} />
          ) : (
            <CoreView key={index} minHeight={44} justifyContent="center">
              <KeyValueItem.HorizontalV2
                testID={item.testID}
                keyText={item.label}
                valueText={item.value}
                valueTestID="review-order-item-value"
                valueColor="text1"
                keyUnderline={item.onInfoFlyoutOpen !== undefined}
                onKeyAreaPress={item.onInfoFlyoutOpen && (() => item.onInfoFlyoutOpen?.(item))}
              />
              {index < items.length - 1 && <HorizontalSeparator position="absolute" bottom={0} left={0} right={0} />}
            </CoreView>
          ),
        )}
        {children}
      </CoreScrollView>
      <EdgeFade color="mainBackground" bottom={0} left={0} right={0} height={FADE} />
    </CoreView>
  );
}

/** Where the receipt can be torn: beneath it stands the total alone. */
export function ReviewOrderTearLine() {
  const colors = useColors();
  const notch = { width: 20, height: 20, borderRadius: 10, backgroundColor: colors.brandBackground, position: 'absolute', top: 0 } as const;
  return (
    <CoreView height={20} justifyContent="center">
      <CoreView marginHorizontal={20} borderTopWidth={1} borderColor="stroke" style={{ borderStyle: 'dashed' }} />
      <CoreView {...notch} left={-10} />
      <CoreView {...notch} right={-10} />
    </CoreView>
  );
}
