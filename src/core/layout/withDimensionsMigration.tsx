/*
 * Wraps a component so that sizes, insets and facts about its placement arrive as props, each read
 * by a hook in the wrapper. A map pairs prop names with hooks and goes to `withHooks`, and parents
 * no longer pass these props themselves.
 */
import type { ComponentType, Ref } from 'react';
import type { EdgeInsets } from 'react-native-safe-area-context';
import { withHooks } from '@/core/ui/withHooks';
import { useAppHeaderStore } from './appHeader';
import { useContainerDimensions, useContainerSafeAreaInsets } from './container';
import { useFlyoutPresentationStyle } from './flyouts/useFlyoutPresentationStyle';
import { useIsDetached, useIsInModal } from './layoutContexts';
import { useWindowDimensions } from './windowMetrics';
import type { Size } from './windowThresholds';

/**
 * The keys also decide which props the wrapper's type takes away from parents, so a new one needs
 * a hook under the same name in the map below.
 */
export type DimensionsProps = {
  containerDimensions: Size;
  windowDimensions: Size;
  containerSafeAreaInsets: EdgeInsets;
  isInModal: boolean;
  isDetached: boolean;
  isAppHeaderShown: boolean;
  flyoutPresentationStyle: ReturnType<typeof useFlyoutPresentationStyle>;
};

/**
 * Wraps the store's selector in a hook without arguments, the form in which the map can take it.
 */
const useIsAppHeaderShown = () => useAppHeaderStore((store) => store.isShown);

/** Tells a class component, which has no hooks, how much room it has. */
export const withDimensionsMigration = <Props extends DimensionsProps>(
  Component: ComponentType<Props>,
): ComponentType<Omit<Props, keyof DimensionsProps> & { ref?: Ref<unknown> }> =>
  withHooks(
    {
      containerDimensions: useContainerDimensions,
      windowDimensions: useWindowDimensions,
      containerSafeAreaInsets: useContainerSafeAreaInsets,
      isInModal: useIsInModal,
      isDetached: useIsDetached,
      isAppHeaderShown: useIsAppHeaderShown,
      flyoutPresentationStyle: useFlyoutPresentationStyle,
    },
    Component,
  );
