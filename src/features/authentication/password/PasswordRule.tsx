import { useEffect } from 'react';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { useTranslate } from '@/core/l10n/useTranslate';
import { getMotionDuration } from '@/core/ui/animations/motion';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { useColors } from '@/core/ui/theme';

/** `wasRefused`: the password was sent without it. */
export function PasswordRule({ text, isMet, wasRefused }: { text: string; isMet: boolean; wasRefused: boolean }) {
  const translate = useTranslate();
  const colors = useColors();
  const progress = useSharedValue(isMet ? 1 : 0);
  useEffect(() => {
    progress.value = withTiming(isMet ? 1 : 0, { duration: getMotionDuration(150) });
  }, [isMet, progress]);
  const tick = useAnimatedStyle(() => ({ opacity: progress.value, transform: [{ scale: 0.6 + 0.4 * progress.value }] }));
  const dot = useAnimatedStyle(() => ({ opacity: 1 - progress.value }));
  const missing = wasRefused ? colors.negative : colors.text2;
  return (
    // Half a line, or a whole one for long words.
    <CoreRow role="listitem" minWidth="50%" gap={6} paddingLeft={12}>
      <CoreView
        width={20}
        height={20}
        alignItems="center"
        justifyContent="center"
        role="img"
        aria-label={translate(isMet ? 'password-rules.met' : 'password-rules.not-met')}
      >
        <Animated.View
          style={[{ width: 6, height: 6, borderRadius: 3, backgroundColor: wasRefused ? colors.negative : colors.underlineNeutral }, dot]}
        />
        <Animated.View style={[{ position: 'absolute' }, tick]}>
          <Icon name="tick" size={20} color="positive" />
        </Animated.View>
      </CoreView>
      <CoreText.DescriptionRegular lineHeight="compact" color={isMet ? 'text1' : missing}>
        {text}
      </CoreText.DescriptionRegular>
    </CoreRow>
  );
}
