import { useEffect } from 'react';
import Animated, { cancelAnimation, useAnimatedStyle, useSharedValue, withDelay, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { useTranslate } from '@/core/l10n/useTranslate';
import { getMotionDuration } from '@/core/ui/animations/motion';
import { CoreButtonPresetConfigs, CoreButtonSmallText } from '@/core/ui/CoreButton';
import { CoreView } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { Spinner } from '@/core/ui/Spinner';
import { useColors } from '@/core/ui/theme';
import { useEventCallback } from '@/core/util/hooks';
import { createAppStore } from '@/core/util/stores';
import { PortfolioAnalysisFadeDuration } from './aiAnalysisParts';

type Fields = { loadingTextIndex: number };
type Store = {
  loadingTextIndexById: Readonly<Record<string, number>>;
  setLoadingTextIndex: (id: string, getNext: (index: number | undefined) => number) => void;
  resetLoadingTextIndex: (id: string) => void;
};

/** A button that is drawn anew while it loads goes on with the text that it had reached. */
export const AiAnalysisTextActions = createAppStore<Store>('It holds how far a button has come, and nothing of anybody', (set) => ({
  loadingTextIndexById: {},
  setLoadingTextIndex: (id, getNext) =>
    set(({ loadingTextIndexById: all }) => ({ loadingTextIndexById: { ...all, [id]: getNext(all[id]) } })),
  resetLoadingTextIndex: (id) => set(({ loadingTextIndexById: all }) => ({ loadingTextIndexById: { ...all, [id]: 0 } })),
}));
const select = ({ loadingTextIndexById }: Store, id: string): Fields => ({ loadingTextIndex: loadingTextIndexById[id] ?? 0 });
export const getAiAnalysisTextValue = (id: string, field: keyof Fields): number => select(AiAnalysisTextActions.getState(), id)[field];
export const useAiAnalysisTextSelector = (id: string, field: keyof Fields): number =>
  AiAnalysisTextActions((store) => select(store, id)[field]);

const LAST_TEXT = 4;
const HOLD = 2500;

type Props = { id: string; isLoading: boolean; onPress: () => void; text: string; icon?: string; isInverted?: boolean };

/** Has a text generated, and says meanwhile what is being done. */
export function AiAnalysisButton({ id, isLoading, onPress, text, icon, isInverted }: Props) {
  const colors = useColors();
  const translate = useTranslate();
  const preset = CoreButtonPresetConfigs.SecondarySmall(colors);
  const { height } = preset;
  const color = isInverted ? colors.invertedText : preset.textColor;
  const index = useAiAnalysisTextSelector(id, 'loadingTextIndex');
  const opacity = useSharedValue(1);
  const style = useAnimatedStyle(() => ({ opacity: opacity.value }));

  const fadeOut = useEventCallback(() => {
    opacity.value = withDelay(
      HOLD,
      withTiming(0, { duration: getMotionDuration(PortfolioAnalysisFadeDuration) }, (isFinished) => {
        if (isFinished) scheduleOnRN(showNext);
      }),
    );
  });
  const showNext = useEventCallback(() => {
    AiAnalysisTextActions.getState().setLoadingTextIndex(id, (current = 0) => Math.min(current + 1, LAST_TEXT));
    opacity.value = withTiming(1, { duration: getMotionDuration(PortfolioAnalysisFadeDuration) }, (isFinished) => {
      if (isFinished) scheduleOnRN(goOn);
    });
  });
  const goOn = useEventCallback(() => {
    if (getAiAnalysisTextValue(id, 'loadingTextIndex') < LAST_TEXT) fadeOut();
  });
  useEffect(() => {
    if (!isLoading) return AiAnalysisTextActions.getState().resetLoadingTextIndex(id);
    goOn();
    return () => {
      cancelAnimation(opacity);
      opacity.value = 1;
    };
  }, [isLoading, id, opacity, goOn]);

  const shown = isLoading
    ? translate([`portfolio-analysis.label.loading-${index}.${id}`, `portfolio-analysis.label.loading-${index}`])
    : text;
  return (
    <CoreView
      aria-busy={isLoading}
      aria-label={shown}
      height={height}
      borderRadius={height / 2}
      alignItems="center"
      justifyContent="center"
      paddingHorizontal={preset.paddingHorizontal}
      backgroundColor={isInverted ? 'invertedBackground' : preset.backgroundColor}
      disabled={isLoading}
      onPress={onPress}
      testID={`ai-analysis-${id}`}
    >
      <Animated.View style={[{ flexDirection: 'row', alignItems: 'center', gap: 8, maxWidth: '100%' }, style]}>
        {isLoading ? <Spinner aria-hidden size="small" color={color} /> : icon && <Icon name={icon} size={17} colorStr={color} />}
        <CoreButtonSmallText color={color} numberOfLines={1} adjustsFontSizeToFit flexShrink={1} selectable={false}>
          {shown}
        </CoreButtonSmallText>
      </Animated.View>
    </CoreView>
  );
}
