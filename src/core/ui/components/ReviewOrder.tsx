import { type ComponentType, type ReactNode, useState } from 'react';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import { useIsFocused } from '@/core/layout/screenFocus';
import { StatusNavBar } from '@/core/layout/StatusNavBar';
import { CoreScrollView } from '../CoreScrollView';
import { CoreText } from '../CoreText';
import { CoreView } from '../CoreView';
import { KeyValueItem } from '../KeyValueItem';
import { ScrollMask } from '../ScrollMask';
import { HorizontalSeparator } from '../separators';
import { useColors } from '../theme';

// What stands between an order and its sending, and then says what became of it: a receipt on the brand's colour.

export const ReviewOrderBorderRadius = 20;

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
  return (
    <CoreView
      flex={1}
      minHeight={minHeight}
      backgroundColor="brandBackground"
      justifyContent="center"
      paddingTop={paddingTop}
      paddingBottom={insets.bottom + 20}
      paddingHorizontal={20}
    >
      {insets.top > 0 && (
        <StatusNavBar
          debugID="review-order"
          isFocused={isFocused}
          statusBarStyle="light-content"
          androidNavBarButtonsStyle="light"
          androidNavBarUnderlayColor="transparent"
        />
      )}
      {title !== undefined && (
        <CoreView flex={1} justifyContent="flex-end" paddingBottom={20}>
          <CoreText.Heading textAlign="center" color="white" lineHeight="compact" role="heading">
            {title}
          </CoreText.Heading>
        </CoreView>
      )}
      <CoreView
        width="100%"
        maxWidth={420}
        alignSelf="center"
        flexShrink={1}
        height={shouldSetContainerHeight ? height : undefined}
        borderRadius={ReviewOrderBorderRadius}
        backgroundColor="mainBackground"
        overflow="hidden"
        onLayout={({ nativeEvent }) => shouldSetContainerHeight || setHeight(nativeEvent.layout.height)}
      >
        {children}
      </CoreView>
      {title !== undefined && <CoreView flex={1} />}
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
    <CoreScrollView bounces={false} flex="unset" flexShrink={1} contentContainerStyle={{ paddingHorizontal: 20, paddingBottom: 20 }}>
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
