import { type Ref, useEffect, useImperativeHandle, useRef } from 'react';
import { type LayoutChangeEvent, ScrollView, type ScrollViewInstance, type ScrollViewProps, type ViewInstance } from 'react-native';
import Animated from 'react-native-reanimated';
import { dismissKeyboard } from '@/platform/keyboard';
import { BottomActions, type BottomActionsProps } from './BottomActions';
import { CoreView, type CoreViewProps } from './CoreView';
import { type Reload, ReloadButton, useRefreshControl } from './ReloadButton';
import { getScrollBarStyle, getScrollPadding } from './scrollBar';
import { DefaultScrollEventThrottle, useBottomActionsContainerStyle, useScrollIndicatorInsets } from './scrollInsets';
import { setCoveredHeight } from './scrollToElementInScrollView';
import { useColors } from './theme';
import { useTypingInView } from './useTypingInView';
import { WebHorizontalScrollArrows, type WebHorizontalScrollArrowsProps } from './WebHorizontalScrollArrows';

type OuterBox = Pick<CoreViewProps, 'flex' | 'flexGrow' | 'flexShrink' | 'marginTop' | 'marginBottom' | 'marginHorizontal'>;

export type CoreScrollViewProps = Omit<ScrollViewProps, 'ref' | 'automaticallyAdjustKeyboardInsets'> &
  OuterBox &
  Reload & {
    ref?: Ref<ScrollViewInstance>;
    /** Main buttons that float over the end of the content. */
    bottomActionsProps?: BottomActionsProps;
    horizontalScrollArrowsProps?: WebHorizontalScrollArrowsProps;
  };

type ListBottomActionsProps = {
  ref?: Ref<ViewInstance>;
  bottomActionsProps?: BottomActionsProps;
  onBottomActionsLayout: (event: LayoutChangeEvent) => void;
  testID?: string;
};

export const ListBottomActions = ({ ref, bottomActionsProps, onBottomActionsLayout, testID }: ListBottomActionsProps) =>
  bottomActionsProps && (
    <CoreView ref={ref} position="absolute" bottom={0} left={0} right={0} testID={testID} pointerEvents="box-none">
      <BottomActions
        {...bottomActionsProps}
        onLayout={(event) => {
          onBottomActionsLayout(event);
          bottomActionsProps.onLayout?.(event);
        }}
      />
    </CoreView>
  );

/** Holds the content of a screen or flyout. Fills the free space; with `flex` "unset" it is as high as its content. */
export function CoreScrollView({
  ref,
  horizontal,
  flex,
  // Like this it fills a screen, and in a modal that is as high as its content it is that high.
  flexGrow = flex === undefined && !horizontal ? 1 : undefined,
  flexShrink = flex === undefined && !horizontal ? 1 : undefined,
  marginTop,
  marginBottom,
  marginHorizontal,
  contentContainerStyle: ownContentContainerStyle,
  scrollIndicatorInsets,
  bottomActionsProps,
  horizontalScrollArrowsProps,
  onRefresh,
  refreshing,
  progressViewOffset,
  style,
  children,
  ...props
}: CoreScrollViewProps) {
  const colors = useColors();
  const scrollView = useRef<ScrollViewInstance>(null);
  useImperativeHandle(ref, () => scrollView.current as ScrollViewInstance);
  const { contentContainerStyle, bottomActionsHeight, bottomActionsRef, onBottomActionsLayout } = useBottomActionsContainerStyle({
    horizontal,
    bottomActionsProps,
    contentContainerStyle: ownContentContainerStyle,
  });
  const indicatorInsets = useScrollIndicatorInsets(bottomActionsHeight, scrollIndicatorInsets);
  const reload = { onRefresh, refreshing, progressViewOffset };
  useEffect(() => {
    // Not when the buttons are laid out: the view may not be there yet.
    if (scrollView.current) setCoveredHeight(scrollView.current, bottomActionsHeight);
  });
  const typing = useTypingInView(scrollView, props);
  const isAtRest = props.pointerEvents === 'none';
  useEffect(() => {
    // Whoever has pressed a button beneath it still types, and would change what is being sent.
    if (isAtRest) dismissKeyboard();
  }, [isAtRest]);
  return (
    <CoreView
      flex={flex}
      flexGrow={flexGrow}
      flexShrink={flexShrink}
      marginTop={marginTop}
      marginBottom={marginBottom}
      marginHorizontal={marginHorizontal}
    >
      <ScrollView
        refreshControl={useRefreshControl(reload)}
        keyboardShouldPersistTaps="handled"
        scrollEventThrottle={DefaultScrollEventThrottle}
        showsHorizontalScrollIndicator={false}
        {...props}
        // In a browser, the keyboard doesn't get there either.
        {...{ inert: isAtRest }}
        // A row cuts off what its buttons draw around themselves.
        {...(horizontal && { dataSet: { sideways: true } })}
        {...(!horizontal && typing)}
        ref={scrollView}
        horizontal={horizontal}
        scrollIndicatorInsets={indicatorInsets}
        contentContainerStyle={contentContainerStyle}
        style={[getScrollBarStyle(colors), getScrollPadding(bottomActionsHeight), style]}
      >
        <ReloadButton {...reload} />
        {children}
      </ScrollView>
      {horizontal && horizontalScrollArrowsProps && <WebHorizontalScrollArrows {...horizontalScrollArrowsProps} />}
      <ListBottomActions ref={bottomActionsRef} bottomActionsProps={bottomActionsProps} onBottomActionsLayout={onBottomActionsLayout} />
    </CoreView>
  );
}

/** Takes scroll handlers and styles that run off the script thread. */
export const CoreAnimatedScrollView = Animated.createAnimatedComponent(CoreScrollView);
