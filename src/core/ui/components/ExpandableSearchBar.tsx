import { type ComponentType, type Ref, useEffect, useImperativeHandle, useRef, useState } from 'react';
import type { ViewInstance } from 'react-native';
import Animated from 'react-native-reanimated';
import { useEventCallback } from '@/core/util/hooks';
import { getMotionDuration } from '../animations/motion';
import { CoreRow, type CoreViewProps } from '../CoreView';
import { useColors } from '../theme';
import { SearchBar, SearchBarHeight, type SearchBarHandle, type SearchBarProps, SearchIconWidth } from './SearchBar';

const DURATION = 300;

type ExpandableSearchBarHandle = SearchBarHandle & Pick<ViewInstance, 'measureLayout'>;

type Props = Omit<SearchBarProps, 'ref' | 'width'> &
  Pick<CoreViewProps, 'marginLeft' | 'marginRight' | 'marginTop' | 'marginBottom' | 'marginVertical' | 'marginHorizontal'> & {
    ref?: Ref<ExpandableSearchBarHandle>;
    RightSideComponent?: ComponentType;
    rightSideComponentWidth?: number;
    disableAnimation?: boolean;
  };

/** A magnifier that a press makes a search field, as wide as the row leaves room for. It closes when it is left without a query. */
export function ExpandableSearchBar({
  ref,
  RightSideComponent,
  rightSideComponentWidth = 0,
  disableAnimation = false,
  marginLeft,
  marginRight,
  marginTop,
  marginBottom,
  marginVertical,
  marginHorizontal,
  ...props
}: Props) {
  const { query, onQueryChanged, onFocus, onBlur } = props;
  const { mainBackground } = useColors();
  const row = useRef<ViewInstance>(null);
  const field = useRef<SearchBarHandle>(null);
  const [rowWidth, setRowWidth] = useState<number>();
  const [isFocused, setIsFocused] = useState(false);
  useImperativeHandle(ref, () => ({
    focus: () => field.current?.focus(),
    blur: () => field.current?.blur(),
    measureLayout: (...args) => row.current?.measureLayout(...args),
  }));

  const isExpanded = isFocused || query.trim() !== '';
  const duration = disableAnimation ? 0 : getMotionDuration(DURATION);
  const [isOpen, setIsOpen] = useState(isExpanded);
  const settle = useEventCallback(() => {
    setIsOpen(isExpanded);
    // Blanks look like no query, and are none.
    if (!isExpanded && query !== '') onQueryChanged('');
  });
  useEffect(() => {
    const timer = setTimeout(settle, isExpanded ? 0 : duration);
    return () => clearTimeout(timer);
    // oxlint-disable-next-line react/exhaustive-deps -- only opening and closing begin it
  }, [isExpanded, settle]);

  const fullWidth = rowWidth === undefined ? '100%' : rowWidth - rightSideComponentWidth;
  return (
    <CoreRow
      ref={row}
      {...{ marginLeft, marginRight, marginTop, marginBottom, marginVertical, marginHorizontal }}
      justifyContent="flex-end"
      backgroundColor="mainBackground"
      onLayout={({ nativeEvent }) => setRowWidth(nativeEvent.layout.width)}
    >
      <Animated.View
        style={{
          height: SearchBarHeight,
          width: isExpanded ? fullWidth : SearchIconWidth,
          maxWidth: fullWidth,
          overflow: isOpen && isExpanded ? 'visible' : 'hidden',
          borderRadius: SearchBarHeight / 2,
          transitionProperty: 'width',
          transitionDuration: duration,
        }}
      >
        <SearchBar
          {...props}
          ref={field}
          width="100%"
          style={[!isExpanded && !isOpen && { backgroundColor: mainBackground }, props.style]}
          onFocus={(event) => {
            setIsFocused(true);
            onFocus?.(event);
          }}
          onBlur={(event) => {
            setIsFocused(false);
            onBlur?.(event);
          }}
        />
      </Animated.View>
      {RightSideComponent && <RightSideComponent />}
    </CoreRow>
  );
}
