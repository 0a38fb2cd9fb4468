/*
 * Shows an avatar and three pulsing dots while the store has a typist for the conversation, and
 * nothing otherwise. Each dot runs its own clock from 0 to 1 and derives its opacity from it,
 * shifted by its place.
 */
import { useEffect } from 'react';
import Animated, { cancelAnimation, useAnimatedStyle, useSharedValue, withRepeat, withTiming } from 'react-native-reanimated';
import { useTranslate } from '@/core/l10n/useTranslate';
import { isMotionReduced } from '@/core/ui/animations/motion';
import { CoreRow } from '@/core/ui/CoreView';
import { useColors } from '@/core/ui/theme';
import { SupportChatAvatar } from '../chat/SupportChatAvatar';
import { useTypist } from '../chat/supportChatStore';

const DOTS = [0, 1, 2];

/** Stands where the message will. */
export function TypingRow({ conversationId }: { conversationId: string }) {
  const typist = useTypist(conversationId);
  const translate = useTranslate();
  if (!typist) return null;
  return (
    <CoreRow
      gap={8}
      paddingHorizontal={15}
      paddingBottom={10}
      role="status"
      aria-label={translate('support-chat.typing')}
      testID="support-chat-typing"
    >
      <SupportChatAvatar size={20} avatarUrl={typist.avatarUrl} name={typist.name || undefined} />
      <CoreRow gap={5} height={34} paddingHorizontal={14} borderRadius={17} backgroundColor="stroke">
        {DOTS.map((place) => (
          <Dot key={place} place={place} />
        ))}
      </CoreRow>
    </CoreRow>
  );
}

function Dot({ place }: { place: number }) {
  const { text2 } = useColors();
  const time = useSharedValue(0);
  useEffect(() => {
    // With reduced motion the clock stays at 0, and the dots rest at opacities 1, 0.675 and 0.35.
    if (!isMotionReduced()) time.value = withRepeat(withTiming(1, { duration: 1200 }), -1);
    return () => cancelAnimation(time);
  }, [time]);
  // The cosine peaks where time equals place / 6, so the dots light up one after another. Negative
  // halves are cut to 0, which leaves 0.35. Time 0 and 1 give the same value, so the restart
  // doesn't jump.
  const style = useAnimatedStyle(() => ({ opacity: 0.35 + 0.65 * Math.max(0, Math.cos(2 * Math.PI * (time.value - place / 6))) }));
  return <Animated.View style={[{ width: 7, height: 7, borderRadius: 3.5, backgroundColor: text2 }, style]} />;
}
