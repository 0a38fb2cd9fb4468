import { createAccountStore } from '@/core/util/stores';
import type { PlatformNotification } from '@/store/customer/platformNotification';

type Queue = {
  shown?: PlatformNotification;
  phase: 'coming' | 'resting' | 'dragged' | 'leaving';
  /** Oldest first. */
  waiting: readonly PlatformNotification[];
};

/** Who was away for long isn't kept for minutes. */
const MOST_WAITING = 3;

export const useBannerQueue = createAccountStore<Queue>(() => ({ phase: 'coming', waiting: [] }));

const wait = (notifications: readonly PlatformNotification[]) =>
  notifications.toSorted((a, b) => a.timestamp - b.timestamp).slice(-MOST_WAITING);

export function addBanner(notification: PlatformNotification): void {
  useBannerQueue.setState(({ shown, phase, waiting }) =>
    shown?.id === notification.id
      ? { shown: notification, phase: phase === 'leaving' ? 'coming' : phase }
      : { waiting: wait([...waiting.filter(({ id }) => id !== notification.id), notification]) },
  );
}

export function showNextBanner(): void {
  useBannerQueue.setState(({ shown, waiting }) => (shown ? {} : { shown: waiting[0], phase: 'coming', waiting: waiting.slice(1) }));
}

export const setBannerPhase = (phase: Queue['phase']): void => useBannerQueue.setState({ phase });

/** It has come to where it was going, unless something else has become of it meanwhile. */
export function settleBanner(isVisible: boolean): void {
  useBannerQueue.setState(({ phase }) =>
    isVisible ? (phase === 'coming' ? { phase: 'resting' } : {}) : phase === 'leaving' ? { shown: undefined } : {},
  );
}

/** The one on display is shown anew later, unless it was about to go. */
export function holdBannerBack(): void {
  useBannerQueue.setState(({ shown, phase, waiting }) =>
    shown ? { shown: undefined, waiting: phase === 'leaving' ? waiting : wait([shown, ...waiting]) } : {},
  );
}
