/*
 * Places a layout's screens and components in the cells that fit the container's size. Each render
 * works out which screens should have a cell of their own; a layout effect stores a changed answer
 * on the target, and drawing goes by what `target.screens()` reports back. `useCards` turns the
 * routes into cards, which can outlive their routes while they animate out. `getFrame` finds each
 * card's cell, and contexts hand the cell's size, insets and detached state down to `ScreenView`.
 * Cell lines and registered components come first in the tree, so the screens lie above them.
 */
import { useLayoutEffect, useMemo } from 'react';
import { CoreView } from '@/core/ui/CoreView';
import { useColors } from '@/core/ui/theme';
import { ScreenCard, useCards } from './ScreenCard';
import { ScreenView } from './ScreenView';
import { useBackPressHandler } from './backPress';
import { type CellWithFrame, type Frame, buildLayout, getDetachedScreenIds } from './buildLayout';
import { useCellOverrides } from './cellOverrides';
import { ContainerProvider, useContainerDimensions, useContainerSafeAreaInsets } from './container';
import { IsDetachedContext, LayoutRouteContext } from './layoutContexts';
import { type LayoutRoute, canGoBack, goBack, setDetachedScreens } from './places';
import { registry } from './registry';
import { useIsFocused } from './screenFocus';

const windowEdges = { top: true, right: true, bottom: true, left: true };

/**
 * Draws a layout: its screens, each in its cell. A screen that gets a cell of its own when the window grows, or goes back
 * into the stack when it shrinks, only moves: it is the same element of the same list.
 */
export function LayoutContainer({ target, isTop }: { target: LayoutRoute; isTop: boolean }) {
  const container = useContainerDimensions();
  const insets = useContainerSafeAreaInsets();
  const cellOverridesByCellId = useCellOverrides();
  const { structure } = target.layout;

  const detachedIds = getDetachedScreenIds(structure, container);
  // Joined into a string so that the effect compares the ids by content and not by array identity.
  // The empty case needs its own branch, since `''.split(',')` gives `['']`, a list with one blank
  // id. An id with a comma in it would be split in two.
  const detachedKey = detachedIds.join();
  useLayoutEffect(() => setDetachedScreens(target, detachedKey ? detachedKey.split(',') : []), [target, detachedKey]);

  const cells = useMemo(
    () => buildLayout(structure, { containerDimensions: container, containerSafeAreaBorders: windowEdges, cellOverridesByCellId }),
    [structure, container, cellOverridesByCellId],
  );
  // Routes and detached ids are read together from the target, so a screen changes cells only once
  // the target has taken the new ids.
  const { routes, detachedIds: settledIds } = target.screens();
  const cards = useCards(routes);
  const isDetached = (screenId: string) => settledIds.includes(screenId);
  const stacked = cards.filter((card) => !isDetached(card.route.screenId));
  // Passes over a card on its way out, so the screen beneath it has the focus from the moment the
  // other starts to leave.
  const topStacked = stacked.findLast((card) => !card.isLeaving);

  const isFocused = useIsFocused() && isTop;
  useBackPressHandler(() => {
    if (!canGoBack(target)) return false;
    goBack(target);
    return true;
  }, isFocused);

  // A detached screen without a matching cell in this structure falls back to the stack's cell.
  // With no stack cell either, the result is undefined and the card is not drawn.
  const getFrame = (screenId: string): Frame | undefined =>
    (isDetached(screenId) && cells.find(({ cell }) => cell.content.type === 'detached-screen' && cell.content.id === screenId)?.frame) ||
    cells.find(({ cell }) => cell.content.type === 'screen-stack')?.frame;

  return (
    <LayoutRouteContext.Provider value={target}>
      <CoreView flex={1} overflow="hidden" testID={`layout-${target.layout.id}`}>
        {cells.map((cell, index) => (
          <CellDecoration key={index} {...cell} />
        ))}
        {cards.map((card) => {
          const { route } = card;
          const frame = getFrame(route.screenId);
          if (!frame) return null;
          const detached = isDetached(route.screenId);
          // A detached card is not in `stacked`, so this is -1 for it. That is why `above` is cut
          // off below: index -1 + 1 would pick the bottom card of the stack. `ScreenView` gets 0
          // instead of -1.
          const indexInStack = stacked.indexOf(card);
          // Only a side where the frame borders the safe area gets the container's inset; an inner
          // side gets 0.
          const { safeAreaBorders: edges } = frame;
          return (
            <ScreenCard
              key={route.key}
              card={card}
              frame={frame}
              above={detached ? undefined : stacked[indexInStack + 1]?.progress}
              onSwipedBack={indexInStack > 0 ? () => goBack(target) : undefined}
            >
              <ContainerProvider
                value={{
                  ...frame.dimensions,
                  insets: {
                    top: edges.top ? insets.top : 0,
                    right: edges.right ? insets.right : 0,
                    bottom: edges.bottom ? insets.bottom : 0,
                    left: edges.left ? insets.left : 0,
                  },
                }}
              >
                <IsDetachedContext.Provider value={detached}>
                  <ScreenView
                    target={target}
                    route={route}
                    indexInStack={Math.max(0, indexInStack)}
                    isDetached={detached}
                    isFocused={isTop && (detached || card === topStacked)}
                  />
                </IsDetachedContext.Provider>
              </ContainerProvider>
            </ScreenCard>
          );
        })}
      </CoreView>
    </LayoutRouteContext.Provider>
  );
}

/** A cell's lines, and the component that it may hold. */
function CellDecoration({ cell, frame }: CellWithFrame) {
  const { stroke } = useColors();
  const { position, dimensions, separators, hidden } = frame;
  const Component = cell.content.type === 'component' ? registry.getComponent(cell.content.id) : undefined;
  if (hidden) return null;
  // The content's own box. The lines are drawn in a second box that is larger by the separators,
  // so they take nothing from the content: x 300, width 400 and a left line of 1 give a line box
  // at 299 that is 401 wide.
  const box = { position: 'absolute' as const, left: position.x, top: position.y, width: dimensions.width, height: dimensions.height };
  return (
    <>
      <CoreView
        {...box}
        left={position.x - separators.left}
        top={position.y - separators.top}
        width={dimensions.width + separators.left + separators.right}
        height={dimensions.height + separators.top + separators.bottom}
        borderTopWidth={separators.top}
        borderRightWidth={separators.right}
        borderBottomWidth={separators.bottom}
        borderLeftWidth={separators.left}
        borderColor={stroke}
        pointerEvents="none"
      />
      {Component && (
        <CoreView {...box} testID="layout-component">
          <Component />
        </CoreView>
      )}
    </>
  );
}
