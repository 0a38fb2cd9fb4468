/*
 * Times how long a screen of 50 texts takes to open in jsdom, in two apps rendered side by side:
 * one through the layout, one through React Navigation. Both show the same `Content`, which keeps
 * the number of mounted copies in `shown`; that count tells a measurement when a screen has come
 * or gone. Since the apps share it, they have to be measured one after the other. Each round gives
 * one ratio, and the median is returned.
 */
import { JSDOM } from 'jsdom';
import type { ComponentType } from 'react';
import { countRounds, median } from './tools';

const ROUNDS = countRounds(60);

/** Opening a screen with its header, until it is on the page: through the layout, against the bare navigation library. */
export async function run(): Promise<{ name: string; value: number; aim: number }> {
  const { window } = new JSDOM('<div id="ours"></div><div id="bare"></div>', { url: 'http://localhost', pretendToBeVisual: true });
  // Names that Node already has, such as `performance`, keep Node's version; only missing ones are
  // taken from jsdom.
  for (const name of Object.getOwnPropertyNames(window))
    if (!(name in globalThis)) Object.assign(globalThis, { [name]: window[name as never] });
  Object.assign(globalThis, { window });
  Object.assign(window, { matchMedia: () => Object.assign(new EventTarget(), { matches: false, addListener() {}, removeListener() {} }) });
  globalThis.ResizeObserver ??= class {
    observe() {}
    unobserve() {}
    disconnect() {}
  };

  // Only now: they look at the page while they load.
  const { useLayoutEffect } = await import('react');
  const { createRoot } = await import('react-dom/client');
  const { Text } = await import('react-native');
  const show = (Component: ComponentType, id: string) => createRoot(document.getElementById(id) as HTMLElement).render(<Component />);
  let shown = 0;
  function Content() {
    // A layout effect runs once the elements are in the DOM. With no dependencies it counts a
    // mount once, however often the component renders again, and its cleanup takes the count back
    // on unmounting.
    useLayoutEffect(() => {
      shown += 1;
      return () => void (shown -= 1);
    }, []);
    return Array.from({ length: 50 }, (_, row) => <Text key={row}>row {row}</Text>);
  }

  const ours = await (async () => {
    const { LayerHost } = await import('@/core/layout/LayerHost');
    const { startLayout } = await import('@/core/layout/RootLayer');
    const { TabsContentOutlet } = await import('@/core/layout/TabsContentOutlet');
    const { handleBackPress } = await import('@/core/layout/backPress');
    const { LayoutPresets } = await import('@/core/layout/layoutModel');
    const { registerScreen } = await import('@/core/layout/registerScreen');
    const { registerTabsFrame } = await import('@/core/layout/registry');
    const { registerTab, showTabs, startFollowingTabs } = await import('@/core/layout/tabs');
    const details = registerScreen({ id: 'details', header: { getTitle: () => 'Details' }, content: Content });
    registerScreen({
      id: 'list',
      header: { getTitle: () => 'List' },
      layouts: LayoutPresets.SingleColumn(['list', 'details']),
      content: Content,
    });
    startLayout();
    startFollowingTabs();
    registerTabsFrame(TabsContentOutlet);
    showTabs(registerTab({ id: 'list', layoutId: 'list:default' }).id);
    show(LayerHost, 'ours');
    return { open: () => void details.open(), close: handleBackPress };
  })();

  const bare = await (async () => {
    const { NavigationContainer, StackActions, createNavigationContainerRef } = await import('@react-navigation/native');
    const { createNativeStackNavigator } = await import('@react-navigation/native-stack');
    const Stack = createNativeStackNavigator();
    const ref = createNavigationContainerRef();
    // This component is created once and rendered once, so its identity never changes and the
    // stack isn't mounted anew.
    show(
      () => (
        <NavigationContainer ref={ref}>
          <Stack.Navigator>
            <Stack.Screen name="List" component={Content} />
            <Stack.Screen name="Details" component={Content} />
          </Stack.Navigator>
        </NavigationContainer>
      ),
      'bare',
    );
    // A push adds a screen on top even if one of that name is already there, and `goBack` takes it
    // off again.
    return { open: () => ref.dispatch(StackActions.push('Details')), close: () => ref.goBack() };
  })();

  const waitForScreens = async (count: number) => {
    // Yields to the event loop between looks, so that React can work. The count has to match
    // exactly: if it settled on another number, this would wait for ever.
    while (shown !== count) await new Promise(setImmediate);
  };
  // One list screen in each app has to be there before anything is timed.
  await waitForScreens(2);
  // The clock stops when the third content is mounted; closing isn't timed, but is waited for, so
  // that the next measurement starts from two again. This relies on the screen beneath staying
  // mounted: if it went as the new one came, the count would stay at two.
  const measure = async ({ open, close }: { open: () => void; close: () => void }) => {
    const start = performance.now();
    open();
    await waitForScreens(3);
    const time = performance.now() - start;
    close();
    await waitForScreens(2);
    return time;
  };
  const ratios: number[] = [];
  // Rounds -10 to -1 warm up the code and leave no ratio.
  for (let round = -10; round < ROUNDS; round++) {
    const ratio = (await measure(ours)) / (await measure(bare));
    if (round >= 0) ratios.push(ratio);
  }
  return { name: 'open a screen, against the bare navigation library', value: median(ratios), aim: 1.5 };
}
