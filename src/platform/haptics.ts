import * as Haptics from 'expo-haptics';
import { Platform } from 'react-native';

const players = {
  /** A key, a drag that begins. */
  light: () =>
    // The vibrator alone would buzz, where the system has a tap of its own.
    Platform.OS === 'android'
      ? Haptics.performAndroidHapticsAsync(Haptics.AndroidHaptics.Keyboard_Tap)
      : Haptics.impactAsync(Haptics.ImpactFeedbackStyle.Light),
  /** Something was refused. */
  error: () => Haptics.notificationAsync(Haptics.NotificationFeedbackType.Error),
};

/** Where the device can't, nothing happens. */
export function playHaptic(kind: keyof typeof players): void {
  players[kind]().catch(() => {});
}
