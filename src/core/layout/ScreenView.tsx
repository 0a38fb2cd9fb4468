/*
 * Joins a route with its registration and draws the result as a screen. `ScreenView` looks the
 * screen up and gives the focus to what is inside; `RegisteredScreen` builds one props object from
 * the route's parameters, a store of its own and the navigation functions. Header, guard and
 * content all receive that object, through context or directly. In an autosized modal it also
 * reports its height back to `ModalLayer`.
 */
import { type ReactNode, useMemo } from 'react';
import { CoreView } from '@/core/ui/CoreView';
import { PortalProvider } from '@/core/ui/Portal';
import { useColors } from '@/core/ui/theme';
import { createAppStore } from '@/core/util/stores';
import { ScreenHeader } from './ScreenHeader';
import { useModalInfo } from './layoutContexts';
import { type LayoutRoute, type ScreenRoute, closePlace, getTopLayout, goBack, setRouteParams } from './places';
import { type Params, type ScreenRegistration, registry } from './registry';
import { FocusExtensionProvider } from './screenFocus';
import { type ScreenProps, ScreenPropsProvider } from './screenProps';

type Props = { target: LayoutRoute; route: ScreenRoute; indexInStack: number; isDetached: boolean; isFocused: boolean };

/** One screen on display: its header, its content, and what both know of where they are. */
export function ScreenView({ target, route, indexInStack, isDetached, isFocused }: Props) {
  // A route whose screen is not registered draws nothing. The hooks that need the registration
  // live in `RegisteredScreen`, so they run only when there is one.
  const screen = registry.getScreen(route.screenId);
  return screen ? (
    <FocusExtensionProvider isFocused={isFocused}>
      <RegisteredScreen
        screen={screen}
        target={target}
        route={route}
        indexInStack={indexInStack}
        isDetached={isDetached}
        isFocused={isFocused}
      />
    </FocusExtensionProvider>
  ) : null;
}

function RegisteredScreen({ screen, target, route, indexInStack, isDetached }: Props & { screen: ScreenRegistration }) {
  const colors = useColors();
  const autosize = useModalInfo()?.autosize;
  const { key, screenId, params, backHandlers } = route;

  // One store for each mounted screen. Later parameter changes do not reset it, and `id` comes
  // last, so a default context cannot replace it.
  const useScreenContext = useMemo(() => {
    const useStore = createAppStore<Params>('It goes with its screen', () => ({ ...screen.defaultContext?.(params), id: screenId }));
    // The result calls a hook itself, so screens must call it by the rules of hooks.
    return (() => [useStore(), useStore.setState]) as unknown as ScreenProps['useScreenContext'];
    // oxlint-disable-next-line react/exhaustive-deps -- made once from the parameters that the screen opened with
  }, [screen]);

  // `useScreenContext` and `navigation` come after the parameters and win over any of the same
  // name. Without `navigation`, a detached screen's header shows no back button.
  const props = useMemo<ScreenProps>(
    () => ({
      ...params,
      useScreenContext,
      navigation: isDetached
        ? undefined
        : {
            // Closes the whole place with all its layouts, not just this screen.
            close: () => closePlace(target.place),
            // From one that is covered nothing lies ahead to undo.
            goBack: (count) => getTopLayout(target.place) === target && goBack(target, count),
            setParams: (changes) => setRouteParams(target, key, changes),
            addBackHandler(handler) {
              backHandlers.add(handler);
              // Gives back the removal, with no return value, so it can serve as an effect's
              // cleanup.
              return () => void backHandlers.delete(handler);
            },
            indexInStack,
            screenId,
          },
    }),
    [params, useScreenContext, isDetached, target, key, backHandlers, indexInStack, screenId],
  );

  const { content: Content, guard: Guard = PassThrough } = screen;
  // When autosized, the box must take its content's height. If it filled the modal, it would
  // report the modal's own height back and never shrink. The header stands outside the guard, so
  // it shows whatever the guard does.
  return (
    <ScreenPropsProvider value={props}>
      <CoreView
        flex={autosize ? 'unset' : 1}
        maxHeight={autosize?.maxHeight}
        backgroundColor={screen.getContentBackgroundColor?.(colors) ?? colors.mainBackground}
        onLayout={autosize && (({ nativeEvent }) => autosize.onContentHeight(nativeEvent.layout.height))}
        testID={`screen-${screenId}`}
      >
        <ScreenHeader screenId={screenId} />
        <CoreView flex={autosize ? 'unset' : 1} flexShrink={1}>
          <PortalProvider>
            <Guard {...props}>
              <Content {...props} />
            </Guard>
          </PortalProvider>
        </CoreView>
      </CoreView>
    </ScreenPropsProvider>
  );
}

const PassThrough = ({ children }: { children: ReactNode }) => children;
