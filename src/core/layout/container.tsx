import { createContext, useContext } from 'react';
import type { EdgeInsets } from 'react-native-safe-area-context';
import { useWindowDimensions, useWindowSafeAreaInsets } from './windowMetrics';

/** The cell, modal, flyout or layer that a component is drawn in. The layout provides one wherever it differs from the window. */
export type Container = { width: number; height: number; insets: EdgeInsets };

const ContainerContext = createContext<Container | null>(null);
export const ContainerProvider = ContainerContext.Provider;

export function useContainerDimensions(): { width: number; height: number } {
  const window = useWindowDimensions();
  return useContext(ContainerContext) ?? window;
}

export function useContainerSafeAreaInsets(): EdgeInsets {
  const window = useWindowSafeAreaInsets();
  return useContext(ContainerContext)?.insets ?? window;
}
