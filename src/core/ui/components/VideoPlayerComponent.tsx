import { useEffect, useRef } from 'react';
import { z } from 'zod';
import { registerAppStatusChangeListener } from '@/core/util/appState';
import { settings } from '@/core/util/buildSettings';
import { reportError } from '@/core/util/reportError';
import { noteInput } from '@/platform/presence';
import { WebPage } from '@/platform/WebPage';
import { type WebPageHandle, toScript } from '@/platform/webPageProtocol';
import { useVideoWatchedTimeTracker } from './useVideoWatchedTimeTracker';

const MessageSchema = z.discriminatedUnion('type', [
  z.object({ type: z.literal('ready') }),
  z.object({ type: z.literal('error') }),
  z.object({
    type: z.literal('progress'),
    duration: z.number().optional(),
    isPlaying: z.boolean().optional(),
    rate: z.number().optional(),
  }),
]);
type Message = z.infer<typeof MessageSchema>;

/** The platform's player in a frame of our own page, which passes on what it tells. None of its code runs in ours. */
const buildPlayerPage = (videoId: string): string => {
  const { origin } = new URL(settings.videoPlayerUrl);
  const url = `${settings.videoPlayerUrl}/${encodeURIComponent(videoId)}?enablejsapi=1&playsinline=1&rel=0&autoplay=1`;
  return `<iframe id="player" allow="autoplay; encrypted-media; fullscreen" allowfullscreen style="width:100%;height:100%;border:0"></iframe><script>
const frame = document.getElementById('player');
const send = (message) => frame.contentWindow.postMessage(JSON.stringify({ id: 1, channel: 'widget', ...message }), ${toScript(origin)});
frame.onload = () => send({ event: 'listening' });
frame.src = ${toScript(url)};
function pause() { send({ event: 'command', func: 'pauseVideo', args: [] }); }
function seek(seconds) { send({ event: 'command', func: 'seekTo', args: [seconds, true] }); }
addEventListener('message', ({ source, origin, data }) => {
  if (source !== frame.contentWindow || origin !== ${toScript(origin)}) return;
  const { event, info } = JSON.parse(data);
  if (event === 'onReady') tellApp({ type: 'ready' });
  if (event === 'onError') tellApp({ type: 'error' });
  if (info && typeof info === 'object') tellApp({ type: 'progress', duration: info.duration, isPlaying: info.playerState === undefined ? undefined : info.playerState === 1, rate: info.playbackRate });
});</script>`;
};

/** In seconds. Whoever has seen all but that wants to see the video again. */
const LEAST_REST = 5;

type Props = {
  videoId: string;
  width: number;
  height: number;
  /** In percent. */
  initialProgress: number;
  /** Another one plays. */
  isPaused?: boolean;
  onProgressChange: (progress: number) => void;
  onReady: () => void;
  onStarted: () => void;
  /** It can't be shown here. */
  onFailed: () => void;
};

export function VideoPlayerComponent({
  videoId,
  width,
  height,
  initialProgress,
  isPaused,
  onProgressChange,
  onReady,
  onStarted,
  onFailed,
}: Props) {
  const page = useRef<WebPageHandle>(null);
  const duration = useRef(0);
  const first = useRef(initialProgress);
  const beginning = useRef<'ahead' | 'held' | 'over'>('ahead');
  const tracker = useVideoWatchedTimeTracker((seconds) => {
    if (duration.current > 0) onProgressChange(Math.min(100, (seconds / duration.current) * 100));
  });
  useEffect(
    () =>
      registerAppStatusChangeListener((status) => {
        if (status === 'active') return;
        tracker.setIsPlaying(false);
        page.current?.call('pause');
      }),
    [tracker],
  );
  useEffect(() => {
    if (isPaused) page.current?.call('pause');
  }, [isPaused]);
  const handle = (message: Message) => {
    if (message.type === 'ready') return onReady();
    if (message.type === 'error') return onFailed();
    // Who watches touches nothing.
    noteInput();
    if (message.duration && !duration.current) {
      duration.current = message.duration;
      const watched = (first.current / 100) * message.duration;
      tracker.setInitialWatchedSeconds(watched);
      if (watched > 0 && message.duration - watched > LEAST_REST) page.current?.call('seek', watched);
    }
    if (message.rate !== undefined) tracker.setPlaybackRate(message.rate);
    if (message.isPlaying === undefined) return;
    // Another one was chosen while it loaded, when it couldn't be paused yet.
    if (message.isPlaying && isPaused && beginning.current !== 'over') {
      beginning.current = 'held';
      return page.current?.call('pause');
    }
    // What plays from now on was pressed in the player.
    if (message.isPlaying || beginning.current === 'held') beginning.current = 'over';
    tracker.setIsPlaying(message.isPlaying);
    if (message.isPlaying) onStarted();
  };
  return (
    <WebPage
      ref={page}
      body={useRef(buildPlayerPage(videoId)).current}
      baseUrl={settings.websiteUrl}
      allowedOrigins={[settings.videoPlayerUrl]}
      messages={MessageSchema}
      onMessage={handle}
      onFault={(fault) => reportError(new Error(`The video player: ${fault.type}`), 'Videos')}
      style={{ width, height }}
    />
  );
}
