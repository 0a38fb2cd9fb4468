import { type ReactNode, useEffect, useMemo, useRef, useState } from 'react';
import type { LayoutChangeEvent } from 'react-native';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useDebouncedGlobalLoader } from '@/core/ui/components/GlobalLoaderLayer';
import { CoreView } from '@/core/ui/CoreView';
import { Loader } from '@/core/ui/Loader';
import { PortalProvider } from '@/core/ui/Portal';
import { Retry } from '@/core/ui/Retry';
import { useColors } from '@/core/ui/theme';
import { scrollBesideColumns } from '@/platform/scrollBesideColumns';
import { ContainerProvider, useContainerDimensions, useContainerSafeAreaInsets } from '../container';
import { CoreKeyboardAvoidingView } from '../keyboardAvoidance';
import { useModalInfo } from '../layoutContexts';
import type { LazyComponent } from '../lazy';
import { loadOnDisplay } from '../loadContent';
import { type LayoutRoute, type ScreenRoute, keepStandIn } from '../places';
import { type ScreenRegistration, registry } from '../registry';
import { FocusExtensionProvider, useFocusEffect, useIsFocusedRef } from '../screenFocus';
import { ScreenHeader } from '../ScreenHeader';
import { type ScreenProps, ScreenPropsProvider } from '../screenProps';
import { useRouteProps } from './useRouteProps';

type Props = {
  target: LayoutRoute;
  route: ScreenRoute;
  /** None for a screen in a cell of its own. */
  indexInStack?: number;
  isFocused: boolean;
  /** Its header stands above all cells of the layout. */
  isHeaderAbove: boolean;
};

/** One screen on display: its header, its content, and what both know of where they are. */
export function ScreenView({ isFocused, ...props }: Props) {
  const screen = registry.getScreen(props.route.screenId);
  return screen ? (
    <FocusExtensionProvider isFocused={isFocused}>
      <RegisteredScreen screen={screen} {...props} />
    </FocusExtensionProvider>
  ) : null;
}

function RegisteredScreen({
  screen,
  target,
  route,
  indexInStack,
  isHeaderAbove,
}: Omit<Props, 'isFocused'> & { screen: ScreenRegistration }) {
  const colors = useColors();
  const props = useRouteProps(target, route, indexInStack);
  const { trace } = route;
  useEffect(() => trace.finish('success'), [trace]);
  const { autosize, onLayout } = useAutosize();

  const { content: Content, guard: Guard = PassThrough, maxWidth } = screen;
  return (
    <ScreenPropsProvider value={props}>
      <CoreView
        flex={autosize ? 'unset' : 1}
        maxHeight={autosize?.maxHeight}
        backgroundColor={screen.getContentBackgroundColor?.(colors) ?? 'mainBackground'}
        onLayout={onLayout}
        testID={`screen-${route.screenId}`}
        {...(route.standIn === 'page' && {
          onStartShouldSetResponderCapture() {
            keepStandIn(target, route.key);
            return false;
          },
        })}
        {...(maxWidth && scrollBesideColumns)}
      >
        {!isHeaderAbove && <ScreenHeader screenId={route.screenId} />}
        {/* Not `flex`: a browser that loses it forgets `flexShrink` as well, and a footer lies beneath the modal's edge. */}
        <CoreKeyboardAvoidingView
          flexGrow={autosize ? 0 : 1}
          flexShrink={1}
          flexBasis={autosize ? 'auto' : '0%'}
          disabled={autosize !== undefined}
          {...(maxWidth && { width: '100%', maxWidth, alignSelf: 'center' })}
        >
          <NarrowContainer maxWidth={maxWidth}>
            <PortalProvider>
              <Guard {...props}>{isLazy(Content) ? <ContentOrLoader Content={Content} {...props} /> : <Content {...props} />}</Guard>
            </PortalProvider>
          </NarrowContainer>
        </CoreKeyboardAvoidingView>
      </CoreView>
    </ScreenPropsProvider>
  );
}

function NarrowContainer({ maxWidth = Infinity, children }: { maxWidth?: number; children: ReactNode }) {
  const dimensions = useContainerDimensions();
  const insets = useContainerSafeAreaInsets();
  const { height } = dimensions;
  const width = Math.min(dimensions.width, maxWidth);
  const container = useMemo(() => ({ width, height, insets }), [width, height, insets]);
  return <ContainerProvider value={container}>{children}</ContainerProvider>;
}

type LazyContent = LazyComponent<ScreenProps>;
const isLazy = (content: ScreenRegistration['content']): content is LazyContent => 'useLoading' in content;

/** What opens loads its code beforehand. A tab, or a column of its own, is on display at once. */
function ContentOrLoader({ Content, ...props }: ScreenProps & { Content: LazyContent }) {
  const loading = Content.useLoading();
  const translate = useTranslate();
  if (loading === 'loaded') return <Content {...props} />;
  if (loading === 'loading') return <LateLoader />;
  return <Retry message={translate('ApplicationManager.noConnectionTitle')} onRetry={() => loadOnDisplay(Content)} />;
}

/** Most of the time the code is there before anybody would see it turn. */
function LateLoader() {
  // It turns in the same place, for what was pressed since.
  const isElsewhere = useDebouncedGlobalLoader() !== undefined;
  const [isLate, setIsLate] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setIsLate(true), 300);
    return () => clearTimeout(timer);
  }, []);
  return isLate && !isElsewhere && <Loader />;
}

const PassThrough = ({ children }: { children: ReactNode }) => children;

/** In a modal that is as high as the screen on top. */
function useAutosize() {
  const autosize = useModalInfo()?.autosize;
  const height = useRef(0);
  const isFocused = useIsFocusedRef({ ignoreAppStateChanges: true });
  const report = () => {
    if (height.current > 0) autosize?.onContentHeight(height.current);
  };
  useFocusEffect(report, [autosize], { ignoreAppStateChanges: true });
  return {
    autosize,
    // Also while the modal fills a narrow window: a browser wouldn't begin to measure once that has grown.
    onLayout({ nativeEvent }: LayoutChangeEvent) {
      height.current = nativeEvent.layout.height;
      if (isFocused.current) report();
    },
  };
}
