import { useMemo } from 'react';
import { type LayoutRoute, type ScreenRoute, closePlace, getTopLayout, goBack, leaveScreen, setRouteParams } from '../places';
import type { ScreenNavigation, ScreenProps } from '../screenProps';

/** What a screen's content and header get. Without a place in the stack there is no way back from it. */
export function useRouteProps(target: LayoutRoute, route: ScreenRoute, indexInStack?: number): ScreenProps {
  const { key, screenId, params, context, backHandlers } = route;

  const navigation = useMemo<ScreenNavigation | undefined>(
    () =>
      indexInStack === undefined
        ? undefined
        : {
            close: () => closePlace(target.place),
            // A form that was saved after the customer had left it takes no other screen away.
            goBack(count) {
              const isThere = target.screens.getState().routes.some((route) => route.key === key);
              if (isThere && getTopLayout(target.place) === target) goBack(target, count);
            },
            leave: () => leaveScreen(target, key),
            setParams: (changes) => setRouteParams(target, key, changes),
            addBackHandler(handler, { isAskedWhenCovered = false } = {}) {
              backHandlers.set(handler, isAskedWhenCovered);
              return () => void backHandlers.delete(handler);
            },
            indexInStack,
            screenId,
          },
    [target, key, backHandlers, indexInStack, screenId],
  );
  return useMemo(() => {
    const useScreenContext = () => [context(), context.setState];
    return { ...params, navigation, useScreenContext } as unknown as ScreenProps;
  }, [params, navigation, context]);
}
