import { type ReactNode, useLayoutEffect, useMemo } from 'react';
import { CoreView } from '@/core/ui/CoreView';
import { scrollBesideColumns } from '@/platform/scrollBesideColumns';
import { useBackPressHandler } from '../backPress';
import { CellContext, useLayoutStore } from '../cellOverrides';
import { ContainerProvider, useContainerDimensions, useContainerSafeAreaInsets } from '../container';
import { HasLayoutHeaderContext, IsDetachedContext, IsInPushedLayoutContext, LayoutRouteContext, useIsInModal } from '../layoutContexts';
import { type LayoutRoute, type ScreenRoute, canGoBack, goBack, leaveLayout, setDetachedScreens } from '../places';
import { registry } from '../registry';
import { useIsFocusedRef } from '../screenFocus';
import { ScreenHeader, getHeaderVisibility, getScreenHeaderHeight } from '../ScreenHeader';
import { ScreenPropsProvider } from '../screenProps';
import { resolveCondition } from '../windowThresholds';
import { type CellWithFrame, buildLayout, getDetachedScreenIds } from './buildLayout';
import { CellSeparators } from './CellSeparators';
import { ScreenCard, useCards } from './ScreenCard';
import { ScreenView } from './ScreenView';
import { useRouteProps } from './useRouteProps';

type Props = { target: LayoutRoute; isTop: boolean; isPushed: boolean };

/**
 * Draws a layout: its screens, each in its cell. A screen that gets a cell of its own when the window grows, or goes back
 * into the stack when it shrinks, only moves: it is the same element of the same list.
 */
export function LayoutContainer({ target, isTop, isPushed }: Props) {
  const container = useContainerDimensions();
  const insets = useContainerSafeAreaInsets();
  const cellOverridesByCellId = useLayoutStore((store) => store.cellOverridesByCellId);
  const isInModal = useIsInModal();
  // For the room above the header too: with less of it, a screen that has a cell of its own would find none.
  const structure = resolveCondition(target.layout.structure, container);

  const detachedKey = getDetachedScreenIds(structure, container).join();
  useLayoutEffect(() => setDetachedScreens(target, detachedKey ? detachedKey.split(',') : []), [target, detachedKey]);
  const { routes, detachedIds } = target.screens();
  const cards = useCards(routes);
  const stacked = cards.slice(detachedIds.length);
  const topStacked = stacked.findLast((card) => !card.isLeaving);

  // Nothing but this header leads away from a layout with several columns.
  const [first] = routes;
  const isHeaderNeeded = (isPushed || isInModal) && detachedIds.length > 0;
  const header = isHeaderNeeded && first && getHeaderVisibility(first.screenId, first.params) !== 'never' ? first : undefined;
  const headerHeight = header ? getScreenHeaderHeight(insets, { isLayoutHeader: true }) : 0;

  const cells = useMemo(
    () =>
      buildLayout(structure, {
        containerDimensions: { width: container.width, height: container.height - headerHeight },
        containerSafeAreaBorders: { top: headerHeight === 0, right: true, bottom: true, left: true },
        cellOverridesByCellId,
        topLeftCoords: { x: 0, y: headerHeight },
      }),
    [structure, container.width, container.height, headerHeight, cellOverridesByCellId],
  );

  // There from the start: a screen's own steps back, which come and go with its focus, are taken first.
  const isFocused = useIsFocusedRef();
  useBackPressHandler(() => isFocused.current && isTop && canGoBack(target) && (goBack(target), true));

  const getCell = ({ screenId }: ScreenRoute, isDetached: boolean): CellWithFrame | undefined =>
    cells.find(({ cell: { content } }) =>
      isDetached ? content.type === 'detached-screen' && content.id === screenId : content.type === 'screen-stack',
    );

  return (
    <LayoutRouteContext.Provider value={target}>
      <IsInPushedLayoutContext.Provider value={isPushed}>
        {/* A first screen without a header leads away by itself. */}
        <HasLayoutHeaderContext.Provider value={isHeaderNeeded}>
          <CoreView flex={1} overflow="hidden" testID={`layout-${target.layout.id}`} {...scrollBesideColumns}>
            {/* Read and reached before what it is the header of. */}
            {header && <LayoutHeader target={target} route={header} cells={cells} />}
            {cells.map((cell, index) => (
              <CellComponent key={index} {...cell} />
            ))}
            {cards.map((card, index) => {
              const { route } = card;
              const isDetached = index < detachedIds.length;
              const cell = getCell(route, isDetached);
              if (!cell) return null;
              const indexInStack = isDetached ? undefined : index - detachedIds.length;
              return (
                <ScreenCard
                  key={route.key}
                  card={card}
                  frame={cell.frame}
                  above={isDetached ? undefined : cards[index + 1]?.progress}
                  onSwipedBack={indexInStack ? () => goBack(target) : undefined}
                >
                  <CellProvider {...cell}>
                    <IsDetachedContext.Provider value={isDetached}>
                      <ScreenView
                        target={target}
                        route={route}
                        indexInStack={indexInStack}
                        isFocused={isTop && (isDetached || card === topStacked)}
                        isHeaderAbove={route === header}
                      />
                    </IsDetachedContext.Provider>
                  </CellProvider>
                </ScreenCard>
              );
            })}
            {cells.map((cell, index) => (
              <CellSeparators key={index} {...cell} />
            ))}
          </CoreView>
        </HasLayoutHeaderContext.Provider>
      </IsInPushedLayoutContext.Provider>
    </LayoutRouteContext.Provider>
  );
}

/** Tells what is drawn in the cell how large it is, and where it lies on the window's edge. */
function CellProvider({ cell, frame: { dimensions, safeAreaBorders: edges }, children }: CellWithFrame & { children: ReactNode }) {
  const insets = useContainerSafeAreaInsets();
  const { width, height } = dimensions;
  const container = useMemo(
    () => ({
      width,
      height,
      insets: {
        top: edges.top ? insets.top : 0,
        right: edges.right ? insets.right : 0,
        bottom: edges.bottom ? insets.bottom : 0,
        left: edges.left ? insets.left : 0,
      },
    }),
    [width, height, edges, insets],
  );
  return (
    <CellContext.Provider value={cell}>
      <ContainerProvider value={container}>{children}</ContainerProvider>
    </CellContext.Provider>
  );
}

function CellComponent({ cell, frame }: CellWithFrame) {
  const Component = cell.content.type === 'component' ? registry.getComponent(cell.content.id) : undefined;
  return Component && !frame.hidden ? (
    <CoreView position="absolute" left={frame.position.x} top={frame.position.y} {...frame.dimensions} testID="layout-component">
      <CellProvider cell={cell} frame={frame}>
        <Component />
      </CellProvider>
    </CoreView>
  ) : null;
}

/** The header of the layout's first screen, above all its columns. */
function LayoutHeader({ target, route, cells }: { target: LayoutRoute; route: ScreenRoute; cells: readonly CellWithFrame[] }) {
  const props = useRouteProps(target, route, 0);
  const navigation = props.navigation && { ...props.navigation, goBack: () => void leaveLayout(target) };
  const left = Math.min(...cells.map(({ frame }) => frame.position.x));
  const right = Math.max(...cells.map(({ frame }) => frame.position.x + frame.dimensions.width));
  return (
    <CoreView position="absolute" top={0} left={left} width={right - left} zIndex={1}>
      <ScreenPropsProvider value={{ ...props, navigation }}>
        <ScreenHeader screenId={route.screenId} isLayoutHeader />
      </ScreenPropsProvider>
    </CoreView>
  );
}
