import type { ReactNode, Ref } from 'react';
import {
  type GestureResponderEvent,
  Platform,
  Pressable,
  type StyleProp,
  View,
  type ViewInstance,
  type ViewProps,
  type ViewStyle,
} from 'react-native';
import type { Paint } from './palettes';
import { type PressAction, usePressAction } from './pressAction';
import { readColor } from './theme';

const STYLE_PROPERTIES = new Set(
  `alignContent alignItems alignSelf aspectRatio backfaceVisibility backgroundColor borderBottomColor borderBottomLeftRadius
  borderBottomRightRadius borderBottomWidth borderColor borderLeftColor borderLeftWidth borderRadius borderRightColor borderRightWidth
  borderStyle borderTopColor borderTopLeftRadius borderTopRightRadius borderTopWidth borderWidth bottom boxShadow columnGap display
  elevation flex flexBasis flexDirection flexGrow flexShrink flexWrap gap height justifyContent left margin marginBottom marginHorizontal
  marginLeft marginRight marginTop marginVertical maxHeight maxWidth minHeight minWidth opacity overflow padding paddingBottom
  paddingHorizontal paddingLeft paddingRight paddingTop paddingVertical position right rowGap shadowColor shadowOffset shadowOpacity
  shadowRadius top transform width zIndex`.split(/\s+/),
);

export type CoreViewProps = Omit<ViewStyle, 'flex' | 'pointerEvents' | 'backgroundColor' | 'borderColor'> &
  Omit<ViewProps, 'style'> & {
    backgroundColor?: Paint;
    borderColor?: Paint;
    /** "unset" leaves the size to the content. */
    flex?: number | 'unset';
    onPress?: PressAction;
    onLongPress?: PressAction;
    onPressIn?: (event: GestureResponderEvent) => void;
    onPressOut?: (event: GestureResponderEvent) => void;
    onHoverEnter?: () => void;
    /** A right click in a browser. */
    onContextMenu?: PressAction;
    disabled?: boolean;
    noPressFeedback?: boolean;
    /** Dims also where a colour of its own shows the press. */
    forcePressOpacity?: boolean;
    pressActiveOpacity?: number;
    /** Lies beneath while the pointer is over it or a finger on it. */
    hoverPressBaseColor?: Paint;
    /** Further presses within this time are ignored; 0 lets every one through. */
    pressDebounceDuration?: number;
    ref?: Ref<ViewInstance>;
    style?: StyleProp<ViewStyle>;
    children?: ReactNode;
  };

/** For the `Pick` of components that take a place, but no other style. */
export type MarginKey = 'margin' | 'marginTop' | 'marginRight' | 'marginBottom' | 'marginLeft' | 'marginHorizontal' | 'marginVertical';
export type FlexKey = 'flex' | 'flexGrow' | 'flexShrink' | 'flexBasis';

/** For a row: its neighbours and the edge of the page would cover most of the keyboard's ring. */
export const ringInside = { outlineOffset: -2 } as const;

/** Lies over the whole of its parent. */
export const fillParent = { position: 'absolute', top: 0, right: 0, bottom: 0, left: 0 } as const;

/** Sorts properties into those of the style, `more` of them included, and the others. Colours may be the theme's by name. */
export function splitStyleProperties(props: object, more?: ReadonlySet<string>) {
  const style: Record<string, unknown> = {};
  const rest: Record<string, unknown> = {};
  for (const [name, value] of Object.entries(props)) {
    if (value === undefined || value === 'unset') continue;
    if (STYLE_PROPERTIES.has(name) || more?.has(name)) style[name] = readColor(value);
    else rest[name] = value;
  }
  return { style, rest };
}

/** The base of all drawing: takes style properties directly, and is pressable once it has something to press. */
export function CoreView(props: CoreViewProps) {
  if (props.onPress ?? props.onLongPress ?? props.onPressIn ?? props.onContextMenu) return <PressableView {...props} />;
  const { style, rest } = splitStyleProperties(props);
  // One is the phone's, the other the browser's.
  if (props.onHoverEnter) Object.assign(rest, { onPointerEnter: props.onHoverEnter, onMouseEnter: props.onHoverEnter });
  return <View {...rest} style={props.style ? [style, props.style] : style} />;
}

/** Side by side, and centred on one line. Called instead of drawn: rows stand in every list, and need no layer of their own. */
export const CoreRow = (props: CoreViewProps) => CoreView({ flexDirection: 'row', alignItems: 'center', ...props });

/** The side of what a fingertip hits for sure. */
const TOUCH_TARGET = 44;

/** Something smaller takes the presses beside it too. A page does the same in its own style. */
function getHitSlop({ width, height }: Pick<CoreViewProps, 'width' | 'height'>) {
  const getMissing = (side: unknown) => (typeof side === 'number' ? Math.max(0, TOUCH_TARGET - side) / 2 : 0);
  const [horizontal, vertical] = [getMissing(width), getMissing(height)];
  return { top: vertical, right: horizontal, bottom: vertical, left: horizontal };
}

const HOVER_OPACITY = 0.8;

/** The Space key presses buttons by itself; it should also turn switches and tick boxes, and not scroll. */
export const pressWithSpace =
  Platform.OS === 'web'
    ? {
        onKeyDown(event: unknown) {
          const press = event as KeyboardEvent;
          if (press.key !== ' ' || press.target !== press.currentTarget) return;
          press.preventDefault();
          (press.currentTarget as HTMLElement).click();
        },
      }
    : undefined;

/** What changes when a press has turned, chosen or unfolded what it hit. */
const getLook = (props: CoreViewProps): string =>
  [
    props['aria-label'],
    props['aria-checked'],
    props['aria-selected'],
    props['aria-pressed' as 'aria-selected'],
    props['aria-expanded'],
    props['aria-disabled'],
  ].join();

function PressableView({
  onPress,
  onLongPress,
  onContextMenu,
  pressDebounceDuration,
  disabled,
  noPressFeedback,
  forcePressOpacity,
  pressActiveOpacity = 0.6,
  hoverPressBaseColor: hoverPressColor,
  onHoverEnter,
  style: own,
  ...props
}: CoreViewProps) {
  const { isLoading, press } = usePressAction(onPress, pressDebounceDuration, getLook(props));
  const { press: pressLong } = usePressAction(onLongPress, 0);
  const { press: openMenu } = usePressAction(onContextMenu, 0);
  const hoverPressBaseColor = readColor(hoverPressColor);
  const { style, rest } = splitStyleProperties(props);
  // What only a held finger or a right click answers to doesn't look like a button.
  const isHeldOnly = !onPress && !props.onPressIn;
  const getFeedback = ({ pressed, hovered = false }: { pressed: boolean; hovered?: boolean }): ViewStyle | undefined => {
    if (isHeldOnly) hovered = false;
    if (noPressFeedback || (!pressed && !hovered)) return undefined;
    // A mouse has shown the colour before it presses.
    const dims = forcePressOpacity || !hoverPressBaseColor || (pressed && hovered);
    const opacity = typeof props.opacity === 'number' ? props.opacity : 1;
    return {
      ...(hoverPressBaseColor && { backgroundColor: hoverPressBaseColor }),
      ...(dims && { opacity: opacity * (pressed ? pressActiveOpacity : HOVER_OPACITY) }),
    };
  };
  return (
    <Pressable
      role={onPress ? 'button' : undefined}
      {...(props.role && props.role !== 'button' && pressWithSpace)}
      hitSlop={getHitSlop(props)}
      {...(isHeldOnly && { tabIndex: -1 })}
      // Phones know no current one among others.
      {...(Platform.OS !== 'web' && 'aria-current' in props && { 'aria-selected': props['aria-current' as 'aria-selected'] })}
      {...rest}
      disabled={disabled || isLoading}
      onPress={onPress && press}
      onLongPress={onLongPress && pressLong}
      {...(onContextMenu && {
        onContextMenu(event: GestureResponderEvent) {
          event.preventDefault();
          openMenu(event);
        },
      })}
      onHoverIn={onHoverEnter}
      style={(state) => [isHeldOnly && { cursor: 'auto' }, hoverPressColor === 'hover' && ringInside, style, own, getFeedback(state)]}
    />
  );
}
