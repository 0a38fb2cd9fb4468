import { createContext, useContext } from 'react';
import { useWindowDimensions } from 'react-native';
import { type EdgeInsets, SafeAreaInsetsContext } from 'react-native-safe-area-context';

/** The cell, modal, flyout or layer that a component is drawn in. The layout provides one wherever it differs from the window. */
export type Container = { width: number; height: number; insets: EdgeInsets };

const ContainerContext = createContext<Container | null>(null);
export const ContainerProvider = ContainerContext.Provider;

const noInsets: EdgeInsets = { top: 0, right: 0, bottom: 0, left: 0 };

export function useContainerDimensions(): { width: number; height: number } {
  const window = useWindowDimensions();
  return useContext(ContainerContext) ?? window;
}

export function useContainerSafeAreaInsets(): EdgeInsets {
  const window = useContext(SafeAreaInsetsContext);
  return useContext(ContainerContext)?.insets ?? window ?? noInsets;
}
