/*
 * Shows a list of options over a mask and reports the index of the one pressed. The element that
 * had the focus is measured, and from its rectangle and the sheet's own size the place of a menu
 * is worked out; without one the card is centred in wide windows and at the bottom in narrow ones.
 * The layer's maskOpacity drives the way in and out. Pressing an option calls choose and then
 * close, while the mask, the back press and closeAllActionSheets only close.
 */
import { memo, useLayoutEffect, useState } from 'react';
import { ScrollView, type ViewInstance } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue } from 'react-native-reanimated';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useBackPressHandler } from '@/core/layout/backPress';
import { type Rectangle, positionRectNextToAnchor } from '@/core/layout/flyouts/anchoredPlacement';
import type { LayerProps } from '@/core/layout/layers';
import { useWindowDimensions, useWindowSafeAreaInsets } from '@/core/layout/windowMetrics';
import { type Size, getWindowSupportsTabletLayout } from '@/core/layout/windowThresholds';
import { appArch } from '@/core/util/appArch';
import { useArchListener } from '@/core/util/arch';
import { useEventCallback } from '@/core/util/hooks';
import { getFocusedElement } from '@/platform/keyboardFocus';
import { CoreText } from '../CoreText';
import { CoreView, fillParent } from '../CoreView';
import { getFooterBottomOffset } from '../getFooterBottomOffset';
import { getShadowStyles } from '../getShadowStyles';
import { HorizontalSeparator } from '../separators';
import { useTheme } from '../theme';
import type { ActionSheetOptions } from './openActionSheet';
import { refuseUnreadPress } from './refuseUnreadPress';

/**
 * Also the width assumed for placing the menu before the first layout.
 */
const MENU_WIDTH = 280;
/**
 * Shared by the cards and the options, so that the focus ring follows the corners of the card.
 */
const RADIUS = 16;

/**
 * The index passed to choose counts in options.options as given, with the cancelling option
 * included.
 */
type Props = { options: ActionSheetOptions; choose: (index: number) => void };

/** Where what was pressed is. Phones and tablets don't say. */
function useOpener(): Rectangle | undefined {
  // Read in the initializer, so once on the first render: later the focus may have moved into the
  // sheet.
  const [element] = useState(getFocusedElement);
  const [rectangle, setRectangle] = useState<Rectangle>();
  useLayoutEffect(
    () => (element as Partial<ViewInstance> | null)?.measureInWindow?.((x, y, width, height) => setRectangle({ x, y, width, height })),
    [element],
  );
  // Without a measured height there is nothing to hang a menu on, and the sheet falls back to its
  // usual place.
  return rectangle && rectangle.height > 0 ? rectangle : undefined;
}

/** The options in one card, and the one that cancels in another, nearest to the thumb. A menu hangs on its button in wide windows. */
export function ActionSheet({ options, choose, close, maskOpacity }: Props & LayerProps) {
  const { title, message, cancelButtonIndex } = options;
  const theme = useTheme();
  const translate = useTranslate();
  const window = useWindowDimensions();
  const insets = useWindowSafeAreaInsets();
  const isWide = getWindowSupportsTabletLayout(window);
  const opener = useOpener();
  // The height is 0 until onLayout reports it, so a menu is placed once with a guess and again
  // with its real size.
  const [size, setSize] = useState<Size>({ width: MENU_WIDTH, height: 0 });
  // What asks a question stays in the middle: it has one answer beside the one that cancels.
  const isQuestion = (title || message) && options.options.length < 3;
  // Falsy unless all conditions hold. A title with "Delete" and "Cancel" has two options and so
  // stays in the middle even in a wide window; the same two without title or message hang on their
  // button.
  const menu =
    isWide && !isQuestion && opener && positionRectNextToAnchor(size, opener, { ...window, insets }, { preferredAlignment: 'end' });

  // The choice is reported before the sheet closes; the other ways out skip choose altogether.
  const closeWith = useEventCallback((index: number) => {
    choose(index);
    close();
  });
  useArchListener(appArch, 'closeAllActionSheets', () => close());
  useBackPressHandler(() => {
    close();
    return true;
  });

  // Starts as the height of the window, so that a sheet not yet measured waits entirely below the
  // edge.
  const height = useSharedValue(window.height);
  // Wide windows fade the card and scale it from 0.94 to 1; narrow ones slide it up. With a height
  // of 300 and a maskOpacity of 0.25 it is still 225 down. Both branches set the same properties,
  // so a window that changes its width while open keeps nothing of the other look.
  const sheetStyle = useAnimatedStyle(() => {
    const hidden = 1 - maskOpacity.value;
    return isWide
      ? { opacity: maskOpacity.value, transform: [{ translateY: 0 }, { scale: 1 - hidden * 0.06 }] }
      : { opacity: 1, transform: [{ translateY: hidden * height.value }, { scale: 1 }] };
  });
  const card = {
    backgroundColor: theme.colors.mainBackground,
    borderRadius: RADIUS,
    overflow: 'hidden',
    ...getShadowStyles({ theme }),
  } as const;
  // The index stays that of the full list wherever the option is drawn, as the cancelling one gets
  // a card of its own.
  const option = (index: number) => <ActionSheetOption key={index} options={options} index={index} close={closeWith} />;
  return (
    <CoreView flex={1} alignItems="center" justifyContent={isWide ? 'center' : 'flex-end'}>
      <CoreView
        {...fillParent}
        noPressFeedback
        aria-hidden
        accessible={false}
        tabIndex={-1}
        testID="action-sheet-mask"
        onPress={() => close()}
      />
      <Animated.View
        role="dialog"
        aria-modal
        aria-label={title ?? message ?? translate('Accessibility.more')}
        testID="action-sheet"
        onLayout={({ nativeEvent: { layout } }) => {
          // Kept twice: the shared value feeds the slide without a render, the state renders again
          // to place the menu.
          height.value = layout.height;
          setSize(layout);
        }}
        style={[
          { gap: 8 },
          menu
            ? { position: 'absolute', left: menu.x, top: menu.y, width: MENU_WIDTH, maxHeight: menu.maxHeight }
            : {
                width: '100%',
                maxWidth: 420,
                maxHeight: window.height - insets.top,
                padding: 10,
                paddingBottom: getFooterBottomOffset(insets, { min: 10, safeAreaDistance: 0 }),
              },
          sheetStyle,
        ]}
      >
        <CoreView {...card} flexShrink={1} display={options.options.length > 1 || title || message ? 'flex' : 'none'}>
          <ScrollView style={{ flexGrow: 0, flexShrink: 1 }}>
            {title || message ? (
              <CoreView padding={15} gap={4}>
                {title ? (
                  <CoreText.DescriptionStrong textAlign="center" lineHeight="compact">
                    {title}
                  </CoreText.DescriptionStrong>
                ) : null}
                {message ? (
                  <CoreText.FinePrint textAlign="center" lineHeight="compact" color={theme.colors.text2}>
                    {message}
                  </CoreText.FinePrint>
                ) : null}
                <HorizontalSeparator position="absolute" bottom={0} left={0} right={0} />
              </CoreView>
            ) : null}
            {options.options.map((_, index) => index !== cancelButtonIndex && option(index))}
          </ScrollView>
        </CoreView>
        {cancelButtonIndex in options.options && <CoreView {...card}>{option(cancelButtonIndex)}</CoreView>}
      </Animated.View>
    </CoreView>
  );
}

type OptionProps = { options: ActionSheetOptions; index: number; close: (index: number) => void };

/**
 * A destructive option asks refuseUnreadPress first; when that returns true the press is dropped
 * and the sheet stays open. The memo spares a render only while options and close stay the same
 * objects.
 */
export const ActionSheetOption = memo(function ActionSheetOption({ options, index, close }: OptionProps) {
  const { cancelButtonIndex, destructiveButtonIndex = [], disabledButtonIndices = [] } = options;
  const isDisabled = disabledButtonIndices.includes(index);
  // One index or a list of them is accepted; flat brings both to a list.
  const isDestructive = [destructiveButtonIndex].flat().includes(index);
  // The next option in the same card, stepping over the cancelling one, decides whether a line is
  // drawn below. With four options and cancel at 3, index 2 looks for 4, finds none and draws no
  // line; with cancel at 1, index 0 finds 2 and draws one.
  const next = index + 1 === cancelButtonIndex ? index + 2 : index + 1;
  return (
    <>
      <CoreView
        padding={15}
        opacity={isDisabled ? 0.5 : 1}
        hoverPressBaseColor="hover"
        // The card would cut off the keyboard's ring.
        borderRadius={RADIUS}
        style={{ outlineOffset: -3 }}
        disabled={isDisabled}
        testID={`action-sheet-option-${index}`}
        onPress={() => (isDestructive && refuseUnreadPress()) || close(index)}
      >
        <CoreText.ContentLight plain textAlign="center" color={isDestructive ? 'negative' : 'text1'} selectable={false}>
          {options.options[index]}
        </CoreText.ContentLight>
      </CoreView>
      {index !== cancelButtonIndex && next in options.options && <HorizontalSeparator />}
    </>
  );
});
