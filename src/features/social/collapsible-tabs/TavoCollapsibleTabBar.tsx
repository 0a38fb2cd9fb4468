import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated';
import { type TabBarRoute, TavoTabBar } from '@/core/ui/tabView/TavoTabBar';

/** How far a page's copy of what all pages share stands aside of its page, so that the copies look like one that stands still. */
export function getSwipeMergerShift(position: number, index: number, routesCount: number, layoutWidth: number): number {
  'worklet';
  const furthestLeft = index === 0 ? 0 : -1;
  const furthestRight = index > 0 && index === routesCount - 1 ? 0 : 1;
  return Math.min(furthestRight, Math.max(furthestLeft, position - index)) * layoutWidth;
}

export const useMagicSwipeMergerStyle = (position: SharedValue<number>, index: number, routesCount: number, layoutWidth: number) =>
  useAnimatedStyle(
    () => ({ transform: [{ translateX: getSwipeMergerShift(position.value, index, routesCount, layoutWidth) }] }),
    [index, routesCount, layoutWidth],
  );

type Position = { position: SharedValue<number>; index: number; routes: readonly TabBarRoute[]; layoutWidth: number };

export const StandingStill = ({ position, index, routes, layoutWidth, children }: Position & { children: ReactNode }) => (
  <Animated.View style={[styles.wide, useMagicSwipeMergerStyle(position, index, routes.length, layoutWidth)]}>{children}</Animated.View>
);

/** The tab bar as each page of a collapsible tab view draws it among its own content. */
export const TavoCollapsibleTabBar = ({ jumpToIndex, ...position }: Position & { jumpToIndex: (index: number) => void }) => (
  <StandingStill {...position}>
    <TavoTabBar variant="default" routes={position.routes} position={position.position} index={position.index} jumpTo={jumpToIndex} />
  </StandingStill>
);

const styles = StyleSheet.create({ wide: { width: '100%' } });
