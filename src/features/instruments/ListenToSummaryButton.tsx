/*
 * Toggles the reading of a summary and keeps the player that does it. Which screen is playing
 * stands in a store that all such buttons share, while having started and waiting for sound are
 * local. A press, the player's own state changes and the end of the sound all write to that store,
 * and `paused` follows from it.
 */
import { useEffect, useState } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { showAlert } from '@/core/ui/components/alerts';
import { CoreButton } from '@/core/ui/CoreButton';
import { useDebouncedLoader } from '@/core/util/hooks';
import { getAiSummaryPlayingScreenId, setAiSummaryPlayingScreenId, useAiSummaryPlayingScreenId } from './aiSummaryScreenStore';
import { AiSummaryPlayer } from './summary/AiSummaryPlayer';

type Props = {
  /** Of what shows the summary. */
  screenId: string;
  title: string;
  imageUri: string;
  uri: string;
  testID?: string;
};

/** Reads the summary out, and pauses when another screen begins to. */
export function ListenToSummaryButton({ screenId, title, imageUri, uri, testID = 'listen-to-summary' }: Props) {
  const translate = useTranslate();
  const playingId = useAiSummaryPlayingScreenId();
  const isPlaying = playingId === screenId;
  // Keeps the player mounted through a pause. `end` takes it away, so the next press begins with a
  // new one.
  const [hasStarted, setHasStarted] = useState(false);
  // Counts only together with `isPlaying`, so a paused player that still buffers shows no loader.
  const [isWaiting, setIsWaiting] = useState(false);
  const isLoading = useDebouncedLoader(isPlaying && isWaiting);

  // Asks the store at the moment of the call and not the rendered value: another screen may have
  // taken over by then, and clearing its id would pause it.
  const stop = () => getAiSummaryPlayingScreenId() === screenId && setAiSummaryPlayingScreenId(undefined);
  // oxlint-disable-next-line react/exhaustive-deps -- a screen keeps its id
  useEffect(() => () => void stop(), []);

  const toggle = () => {
    if (isPlaying) return void stop();
    // On a resume the player is already mounted, so there may be no `onLoad` to end the wait.
    if (!hasStarted) setIsWaiting(true);
    setHasStarted(true);
    setAiSummaryPlayingScreenId(screenId);
  };
  const end = () => {
    stop();
    setHasStarted(false);
  };
  // `hasStarted` stays true during play, so `isPlaying` has to be asked first.
  const state = isPlaying ? 'pause' : hasStarted ? 'resume' : 'listen';
  const icons = { listen: 'headphones', pause: 'pause-video', resume: 'play-video' } as const;
  return (
    <>
      <CoreButton.PrimarySmall
        flex={1}
        text={translate(`instrument.ai-summary.${state}`)}
        icon={icons[state]}
        iconSize={state === 'listen' ? 24 : 28}
        backgroundColor="invertedBackground"
        textColor="invertedText"
        loading={isLoading}
        onPress={toggle}
        testID={testID}
      />
      {hasStarted && (
        <AiSummaryPlayer
          uri={uri}
          imageUri={imageUri}
          title={title}
          paused={!isPlaying}
          showNotificationControls={isPlaying || !playingId}
          onLoad={() => setIsWaiting(false)}
          onBuffer={({ isBuffering }) => setIsWaiting(isBuffering)}
          // From the lock screen, or because somebody calls.
          onPlaybackStateChanged={(next) => (next.isPlaying ? setAiSummaryPlayingScreenId(screenId) : stop())}
          onEnd={end}
          onError={() => {
            // Back to the state before the first press, so that another press mounts a new player
            // and tries again.
            end();
            showAlert({ title: translate('instrument.ai-summary.listen-failed') });
          }}
        />
      )}
    </>
  );
}
