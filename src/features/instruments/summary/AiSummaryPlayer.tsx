import { type AudioPlayer, type AudioStatus, setAudioModeAsync, useAudioPlayer } from 'expo-audio';
import { type Ref, useEffect, useImperativeHandle, useRef } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useEventCallback } from '@/core/util/hooks';
import { reportError } from '@/core/util/reportError';
import { Time } from '@/core/util/time';

type Props = {
  ref?: Ref<AudioPlayer>;
  uri: string;
  imageUri: string;
  title: string;
  paused: boolean;
  /** On the lock screen. Without them the phone stops the sound after a few minutes in the background. */
  showNotificationControls: boolean;
  onLoad?: (sound: { duration: number }) => void;
  onPlaybackStateChanged?: (state: { isPlaying: boolean }) => void;
  onBuffer?: (state: { isBuffering: boolean }) => void;
  onProgress?: (progress: { currentTime: number; duration: number }) => void;
  onEnd?: () => void;
  onError?: (message: string) => void;
};

/** Reads a summary out: also with the phone on silent, and while the app is in the background. */
export function AiSummaryPlayer({ ref, uri, imageUri, title, paused, showNotificationControls, ...listeners }: Props) {
  const translate = useTranslate();
  const player = useAudioPlayer(uri, { updateInterval: Time.SECOND });
  useImperativeHandle(ref, () => player, [player]);
  const artist = translate('UIControls.brandName');

  const last = useRef({ isLoaded: false, isBuffering: false, isPlaying: false });
  const follow = useEventCallback((status: AudioStatus) => {
    const { isLoaded, isBuffering, playing, currentTime, duration } = status;
    const before = last.current;
    // While it waits for the sound, or for more of it, it doesn't play, and yet nobody has paused it.
    const isWaiting = isBuffering || !isLoaded || currentTime === 0;
    const isPlaying = playing || (isWaiting && before.isPlaying);
    last.current = { isLoaded, isBuffering, isPlaying };
    if (status.error) return listeners.onError?.(status.error);
    if (isLoaded && !before.isLoaded) listeners.onLoad?.({ duration });
    if (isBuffering !== before.isBuffering) listeners.onBuffer?.({ isBuffering });
    if (status.didJustFinish) return listeners.onEnd?.();
    if (isPlaying !== before.isPlaying) listeners.onPlaybackStateChanged?.({ isPlaying });
    if (isPlaying) listeners.onProgress?.({ currentTime, duration });
  });

  useEffect(() => {
    const subscription = player.addListener('playbackStatusUpdate', follow);
    return () => subscription.remove();
  }, [player, follow]);
  useEffect(() => {
    // Phones throw at an empty address.
    if (showNotificationControls) player.setActiveForLockScreen(true, { title, artist, artworkUrl: imageUri || undefined });
    else player.clearLockScreenControls();
  }, [player, showNotificationControls, title, artist, imageUri]);
  useEffect(() => {
    if (paused) return player.pause();
    let isWanted = true;
    const play = () => isWanted && player.play();
    setAudioModeAsync({ playsInSilentMode: true, shouldPlayInBackground: true, interruptionMode: 'doNotMix' }).then(play, (error) => {
      reportError(error, 'Sound');
      play();
    });
    return () => void (isWanted = false);
  }, [player, paused]);
  return null;
}
