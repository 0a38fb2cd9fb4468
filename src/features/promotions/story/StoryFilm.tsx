/*
 * Fills its parent with one looping film without controls, and reports a player error through
 * onError.
 */
import { useEventListener } from 'expo';
import { VideoView, useVideoPlayer } from 'expo-video';
import { useEffect } from 'react';
import { StyleSheet } from 'react-native';
import { useIsFocused } from '@/core/layout/screenFocus';

type Props = { uri: string; isMuted: boolean; onError: () => void };

/** Plays again and again while it is looked at. */
export function StoryFilm({ uri, isMuted, onError }: Props) {
  const isFocused = useIsFocused();
  const player = useVideoPlayer(uri, (created) => {
    created.loop = true;
    created.muted = isMuted;
  });
  useEventListener(player, 'statusChange', ({ status }) => status === 'error' && onError());
  // Starting here and not at creation keeps a film that mounts out of focus paused; losing focus
  // later pauses it, and regaining it plays on.
  useEffect(() => {
    if (isFocused) player.play();
    else player.pause();
  }, [player, isFocused]);
  return <VideoView player={player} contentFit="cover" nativeControls={false} playsInline style={StyleSheet.absoluteFill} />;
}
