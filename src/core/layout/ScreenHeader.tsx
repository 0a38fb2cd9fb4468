/*
 * Draws the bar at the top of a screen or of a whole layout: navigation button, title, description
 * and the screen's own buttons. What to show comes from the screen's registration in `registry`,
 * and the values come from the screen props in context, so the header must be rendered inside
 * their provider. `ScreenHeader` decides between back, close and no button from the position in
 * the stack and the contexts around it. The button and title components are exported for headers
 * that a screen composes itself, and the height functions give the room that a header takes.
 */
import { type ComponentType, isValidElement, useContext } from 'react';
import { StyleSheet } from 'react-native';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreButton, CoreButtonPresetConfigs, type CoreButtonProps } from '@/core/ui/CoreButton';
import { CoreText, type CoreTextProps } from '@/core/ui/CoreText';
import { CoreRow, CoreView, type CoreViewProps } from '@/core/ui/CoreView';
import { MostFontScaleInBars } from '@/core/ui/fontScale';
import type { ColorCode } from '@/core/ui/palettes';
import { useColors } from '@/core/ui/theme';
import { useContainerSafeAreaInsets } from './container';
import { HasLayoutHeaderContext, useCloseModal, useIsInPushedLayout } from './layoutContexts';
import { type HeaderVisibility, type Params, registry } from './registry';
import { type ScreenNavigation, type ScreenProps, useScreenProps } from './screenProps';
import { useTitleChanges } from './titles';

export const LayoutUIConstants = { ScreenHeader: { paddingHorizontal: 10 }, LayoutHeader: { paddingHorizontal: 20 } };

/**
 * The top inset is added to the bar. A screen header is lower beneath an inset: a top of 47 gives
 * 44 + 47 = 91, while a top of 0 gives 60.
 */
export function getScreenHeaderHeight({ top }: { top: number }, { isLayoutHeader = false } = {}): number {
  if (isLayoutHeader) return 80 + top;
  return top > 0 ? 44 + top : 60;
}

/**
 * Reads the container's insets and not the window's, so a screen in a cell away from the top edge
 * gets the height without an inset.
 */
export const useScreenHeaderHeight = (options?: { isLayoutHeader?: boolean }): number =>
  getScreenHeaderHeight(useContainerSafeAreaInsets(), options);

/** For a screen that fills its header itself. */
export const ScreenHeaderBar = (props: CoreViewProps) => (
  <CoreRow
    height={useScreenHeaderHeight()}
    paddingTop={useContainerSafeAreaInsets().top}
    paddingHorizontal={LayoutUIConstants.ScreenHeader.paddingHorizontal}
    {...props}
  />
);

type HeaderButtonProps = Omit<CoreButtonProps, 'onPress'> & {
  /**
   * When given, it replaces what the button would do through `navigation`.
   */
  onPress?: () => void;
  color?: ColorCode;
  isLayoutHeader?: boolean;
  navigation?: Pick<ScreenNavigation, 'close' | 'goBack'>;
};

type Look = Pick<CoreButtonProps, 'icon' | 'iconSize'>;
type LookProps = { inScreen: Look; inLayout: Look };

/**
 * Picks the button and its icon by the kind of header. `props` come after the look, so a caller
 * can set another icon or size; `iconColor` comes last and is set only through `color`.
 */
function HeaderButton({ isLayoutHeader, inScreen, inLayout, color, ...props }: Omit<HeaderButtonProps, 'navigation'> & LookProps) {
  const Button = isLayoutHeader ? CoreButton.SecondaryTiny : CoreButton.Icon;
  return <Button {...(isLayoutHeader ? inLayout : inScreen)} {...props} iconColor={color} />;
}

/**
 * Without `onPress` it goes back one step through `navigation`; with neither, a press does
 * nothing.
 */
export function ScreenHeaderBackButton({ onPress, navigation, ...props }: HeaderButtonProps) {
  const translate = useTranslate();
  return (
    <HeaderButton
      inScreen={{ icon: 'back', iconSize: 34 }}
      inLayout={{ icon: 'direction-direction-back-thickness-default', iconSize: 14 }}
      testID="screen-header-back-button"
      aria-label={translate('Accessibility.back')}
      {...props}
      onPress={onPress ?? (() => navigation?.goBack())}
    />
  );
}

export function ScreenHeaderCloseButton({ onPress, navigation, ...props }: HeaderButtonProps) {
  const translate = useTranslate();
  const closeModal = useCloseModal();
  // The nearest wish wins: the caller's, then the screen's own `close`, then the modal's. A
  // detached screen has no `navigation`, so there the modal's is used. All three can be undefined,
  // hence the optional call on press.
  const close = onPress ?? navigation?.close ?? closeModal;
  return (
    <HeaderButton
      inScreen={{ icon: 'ic_close', iconSize: 32 }}
      inLayout={{ icon: 'close-size-medium', iconSize: 12 }}
      testID="screen-header-close-button"
      aria-label={translate('Accessibility.close')}
      {...props}
      onPress={() => close?.()}
    />
  );
}

/**
 * `props` are spread after the defaults, so a caller can change the role or the font scale, but
 * not the line height, which is set after them. The text shrinks to 0.75 of its size to fit one
 * line before it is cut.
 */
export function ScreenHeaderDefaultTitleText({ isLayoutHeader, ...props }: CoreTextProps & { isLayoutHeader?: boolean }) {
  const Title = isLayoutHeader ? CoreText.Heading : CoreText.ContentTitle;
  // Often a name that somebody has given.
  return (
    <Title
      plain
      numberOfLines={1}
      adjustsFontSizeToFit
      minimumFontScale={0.75}
      maxFontSizeMultiplier={MostFontScaleInBars}
      alignSelf="stretch"
      // A blank one only keeps its place.
      role={typeof props.children === 'string' && !props.children.trim() ? undefined : 'heading'}
      aria-level={1}
      {...props}
      // A single line is cut at its edge: the dots of an "Ü" need more than a compact one.
      lineHeight={isLayoutHeader ? 36 : 28}
    />
  );
}

/**
 * A screen without a registration or without a setting counts as 'always'. A function decides from
 * the current parameters, so the answer can change while the screen is open.
 */
export function getHeaderVisibility(screenId: string, params: Params): HeaderVisibility {
  const { headerVisibility = 'always' } = registry.getScreen(screenId)?.header ?? {};
  return typeof headerVisibility === 'function' ? headerVisibility(params) : headerVisibility;
}

/**
 * Side widths are counted in these boxes, so each right-hand button is drawn in a box of exactly
 * this size.
 */
const ButtonBoxSize = CoreButtonPresetConfigs.Icon().height;

export function ScreenHeader({ screenId, isLayoutHeader }: { screenId: string; isLayoutHeader?: boolean }) {
  const props = useScreenProps();
  const colors = useColors();
  const translate = useTranslate();
  const insets = useContainerSafeAreaInsets();
  useTitleChanges();
  const closeModal = useCloseModal();
  const isInPushedLayout = useIsInPushedLayout();
  // True for a screen's header when the layout has a header of its own above it. The layout's
  // header then carries the back or close button for the first screen, and this one leaves it out.
  const isBelowLayoutHeader = useContext(HasLayoutHeaderContext) && !isLayoutHeader;
  const header = registry.getScreen(screenId)?.header ?? {};
  const { HeaderComponent, TitleComponent, BackgroundComponent, getTitle, getDescription, textAlignment = 'center' } = header;
  const { buttons = [] } = header;
  // The registration is the same for the component's life, and so is the hook.
  const rightButtons = 'use' in buttons ? buttons.use(props) : buttons;

  const visibility = getHeaderVisibility(screenId, props);
  // The early returns come after the last hook, `buttons.use` included. Visibility can change
  // between renders, and returning sooner would change the number of hooks called.
  if (visibility === 'never') return null;
  // A screen's own header component replaces everything below, also for 'nav-only'.
  if (HeaderComponent) return <HeaderComponent {...props} />;

  const { navigation } = props;
  const color = header.getNavigationButtonsColor?.(colors);
  const isNavOnly = visibility === 'nav-only';
  const alignment = typeof textAlignment === 'function' ? textAlignment() : textAlignment;
  const title = getTitle?.(translate, props);
  const description = getDescription?.(translate, props);
  // Empty slots do not count, but at least one box is kept. Both sides get this same width, or a
  // centred title would be off the middle: with two buttons on the right, the left side is two
  // boxes wide as well. Other alignments let the sides take the width they need.
  const boxes = Math.max(1, rightButtons.filter(Boolean).length);
  const sideWidth = alignment === 'center' ? boxes * ButtonBoxSize : undefined;
  const isFirst = !navigation?.indexInStack;
  // A screen at index 1 or higher can go back within its stack. The first one has a back button
  // only in a pushed layout, where it leads to the layout before, and only if no layout header
  // shows it already. A detached screen has no `navigation` and so no back button.
  const hasBack = navigation !== undefined && (!isFirst || (isInPushedLayout && !isBelowLayoutHeader));
  // Close takes the place of back and is never beside it: the first screen of a modal shows close,
  // and the next one shows back.
  const hasClose = closeModal !== undefined && !hasBack && !isBelowLayoutHeader;
  const { paddingHorizontal } = isLayoutHeader ? LayoutUIConstants.LayoutHeader : LayoutUIConstants.ScreenHeader;

  // With 'nav-only' the row lies over the content and takes no room in the column. `box-none` lets
  // touches between the buttons through to what is beneath.
  return (
    <CoreRow
      height={getScreenHeaderHeight(insets, { isLayoutHeader })}
      paddingTop={insets.top}
      paddingHorizontal={paddingHorizontal}
      gap={4}
      zIndex={1}
      pointerEvents="box-none"
      style={isNavOnly && styles.over}
    >
      {!isNavOnly && BackgroundComponent && <BackgroundComponent {...props} />}
      <CoreView width={sideWidth} flexDirection="row" pointerEvents="box-none">
        {hasBack && <ScreenHeaderBackButton navigation={navigation} color={color} isLayoutHeader={isLayoutHeader} />}
        {hasClose && <ScreenHeaderCloseButton navigation={navigation} color={color} isLayoutHeader={isLayoutHeader} />}
      </CoreView>
      <CoreView flex={1} pointerEvents="box-none" paddingHorizontal={alignment === 'left' ? 6 : 0}>
        {!isNavOnly &&
          (TitleComponent ? (
            <TitleComponent {...props} />
          ) : title ? (
            <ScreenHeaderDefaultTitleText isLayoutHeader={isLayoutHeader} textAlign={alignment}>
              {title}
            </ScreenHeaderDefaultTitleText>
          ) : null)}
        {!isNavOnly && description ? (
          <CoreText.Caption plain numberOfLines={1} maxFontSizeMultiplier={MostFontScaleInBars} lineHeight="compact" textAlign={alignment}>
            {description}
          </CoreText.Caption>
        ) : null}
      </CoreView>
      <CoreView width={sideWidth} flexDirection="row" justifyContent="flex-end" pointerEvents="box-none">
        {rightButtons.map((Button, index) =>
          Button ? (
            <CoreView key={index} width={ButtonBoxSize} height={ButtonBoxSize} alignItems="center" justifyContent="center">
              {isComponent(Button) ? <Button {...props} /> : Button}
            </CoreView>
          ) : null,
        )}
      </CoreView>
    </CoreRow>
  );
}

/**
 * An element is an object too, so it is ruled out first. Objects must still pass, because `memo`
 * and `forwardRef` components are objects and not functions. `null` would pass as well; the caller
 * leaves out empty slots before asking.
 */
const isComponent = (value: unknown): value is ComponentType<ScreenProps> =>
  !isValidElement(value) && (typeof value === 'function' || typeof value === 'object');

const styles = StyleSheet.create({ over: { position: 'absolute', top: 0, left: 0, right: 0 } });
