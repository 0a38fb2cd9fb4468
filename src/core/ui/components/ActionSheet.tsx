import { memo } from 'react';
import { ScrollView } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue } from 'react-native-reanimated';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useBackPressHandler } from '@/core/layout/backPress';
import type { LayerProps } from '@/core/layout/layers';
import { useWindowDimensions, useWindowSafeAreaInsets } from '@/core/layout/windowMetrics';
import { getWindowSupportsTabletLayout } from '@/core/layout/windowThresholds';
import { appArch } from '@/core/util/appArch';
import { useArchListener } from '@/core/util/arch';
import { useEventCallback } from '@/core/util/hooks';
import { CoreText } from '../CoreText';
import { CoreView, fillParent } from '../CoreView';
import { getFooterBottomOffset } from '../getFooterBottomOffset';
import { getShadowStyles } from '../getShadowStyles';
import { HorizontalSeparator } from '../separators';
import { useTheme } from '../theme';
import type { ActionSheetOptions } from './openActionSheet';

type Props = { options: ActionSheetOptions; choose: (index: number) => void };

/** The options in one card, and the one that cancels in another, nearest to the thumb. */
export function ActionSheet({ options, choose, close, maskOpacity }: Props & LayerProps) {
  const { title, message, cancelButtonIndex } = options;
  const theme = useTheme();
  const translate = useTranslate();
  const window = useWindowDimensions();
  const insets = useWindowSafeAreaInsets();
  const isWide = getWindowSupportsTabletLayout(window);

  const closeWith = useEventCallback((index: number) => {
    choose(index);
    close();
  });
  useArchListener(appArch, 'closeAllActionSheets', () => close());
  useBackPressHandler(() => {
    close();
    return true;
  });

  const height = useSharedValue(window.height);
  const sheetStyle = useAnimatedStyle(() => {
    const hidden = 1 - maskOpacity.value;
    return isWide
      ? { opacity: maskOpacity.value, transform: [{ translateY: 0 }, { scale: 1 - hidden * 0.06 }] }
      : { opacity: 1, transform: [{ translateY: hidden * height.value }, { scale: 1 }] };
  });
  const card = {
    backgroundColor: theme.colors.mainBackground,
    borderRadius: 16,
    overflow: 'hidden',
    ...getShadowStyles({ theme }),
  } as const;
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
        onLayout={({ nativeEvent }) => (height.value = nativeEvent.layout.height)}
        style={[
          { width: '100%', maxWidth: 420, maxHeight: window.height - insets.top, gap: 8, padding: 10 },
          { paddingBottom: getFooterBottomOffset(insets, { min: 10, safeAreaDistance: 0 }) },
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

export const ActionSheetOption = memo(function ActionSheetOption({ options, index, close }: OptionProps) {
  const { cancelButtonIndex, destructiveButtonIndex = [], disabledButtonIndices = [] } = options;
  const isDisabled = disabledButtonIndices.includes(index);
  const isDestructive = [destructiveButtonIndex].flat().includes(index);
  const next = index + 1 === cancelButtonIndex ? index + 2 : index + 1;
  return (
    <>
      <CoreView
        padding={15}
        opacity={isDisabled ? 0.5 : 1}
        hoverPressBaseColor="hover"
        disabled={isDisabled}
        testID={`action-sheet-option-${index}`}
        onPress={() => close(index)}
      >
        <CoreText.ContentLight plain textAlign="center" color={isDestructive ? 'negative' : 'text1'} selectable={false}>
          {options.options[index]}
        </CoreText.ContentLight>
      </CoreView>
      {index !== cancelButtonIndex && next in options.options && <HorizontalSeparator />}
    </>
  );
});
