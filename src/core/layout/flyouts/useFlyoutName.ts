import { createContext, useContext, useLayoutEffect } from 'react';

export const FlyoutNameContext = createContext<(name: string | undefined) => void>(() => {});

/** For what draws a title: screen readers call the surrounding flyout by it, should it have no other name. */
export function useFlyoutName(name: string | undefined): void {
  const setName = useContext(FlyoutNameContext);
  useLayoutEffect(() => setName(name), [setName, name]);
}
