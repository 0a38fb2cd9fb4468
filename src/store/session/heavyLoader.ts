import { type PayloadAction, createSlice } from '@reduxjs/toolkit';
import { logException } from '@/core/analytics/crashReporter';
import { isApiError } from '@/core/api/endpointErrors';
import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import { waitForAction } from '@/core/centralStore/waitForAction';
import type { TradingType } from '@/core/schemas/accountKinds';
import { appArch } from '@/core/util/appArch';
import { pause } from '@/core/util/keepTrying';
import { Time } from '@/core/util/time';

/** What it says: connecting, or opening an account of that kind. */
export type HeavyLoaderConfig = { mode: 'connecting' } | { mode: 'account'; tradingType: TradingType };
type Retry = { isShown: boolean; errorText?: string; retryText?: string };

export type HeavyLoaderState = {
  /** Absent while there is no loader; kept while it fades out. */
  config?: HeavyLoaderConfig;
  visible?: boolean;
  retry?: Retry;
  skipFadeIn?: boolean;
};

const initialState: HeavyLoaderState = {};

/** The loader that covers the app while a session is brought up. */
export const heavyLoaderSlice = createSlice({
  name: 'heavyLoader',
  initialState,
  reducers: {
    show: (
      _state,
      { payload }: PayloadAction<{ config: HeavyLoaderConfig; retryConfig?: Retry; skipFadeIn?: boolean }>,
    ): HeavyLoaderState => ({
      config: payload.config,
      visible: true,
      retry: payload.retryConfig ?? { isShown: false },
      skipFadeIn: payload.skipFadeIn,
    }),
    hide(state) {
      if (state.config) state.visible = false;
    },
    showRetry(state, { payload }: PayloadAction<Omit<Retry, 'isShown'> | undefined>) {
      if (state.config) state.retry = { isShown: true, ...payload };
    },
    hideRetry(state) {
      if (state.retry) state.retry.isShown = false;
    },
    retryPressed() {},
    /** It has gone from the screen. */
    hidden: () => initialState,
  },
  selectors: { selectHeavyLoader: (state) => state },
});

const { show, hide, showRetry, hideRetry, retryPressed, hidden } = heavyLoaderSlice.actions;
export const { selectHeavyLoader } = heavyLoaderSlice.selectors;

const getLoader = (): HeavyLoaderState => getReduxState(selectHeavyLoader);
const isGone = () => !getLoader().config || !getLoader().visible;

export class HeavyLoaderClosedError extends Error {}

/** Waits for the retry button; a loader that is hidden instead ends the work. */
async function waitForRetry(error: unknown): Promise<void> {
  const { type } = await waitForAction(retryPressed, hide);
  if (type === hide.type) throw error;
}

/**
 * Does the work under the loader, again and again until it succeeds: first by itself with growing pauses, then whenever the
 * customer presses the button. Rejects once the loader is hidden. Who called it hides the loader in the end.
 */
export async function withHeavyLoaderRetry<Result>(
  context: string,
  work: () => Promise<Result>,
  options: {
    forceSkipFadeIn?: boolean;
    /** Nothing is done before the customer presses the button. */
    startInErrorState?: boolean;
    customRetryTexts?: Omit<Retry, 'isShown'>;
    autoRetryAttempts?: number;
  } = {},
): Promise<Result> {
  const { forceSkipFadeIn, startInErrorState = false, customRetryTexts, autoRetryAttempts = 10 } = options;
  const { config, visible } = getLoader();
  if (!config || !visible) {
    dispatch(
      show({
        config: config ?? { mode: 'connecting' },
        skipFadeIn: forceSkipFadeIn ?? config !== undefined,
        retryConfig: { isShown: startInErrorState, ...customRetryTexts },
      }),
    );
  } else if (startInErrorState) {
    // It covers other work that has just ended, and has no button yet.
    dispatch(showRetry(customRetryTexts));
  }
  if (startInErrorState) await waitForRetry(new HeavyLoaderClosedError('heavy loader closed'));

  for (let attempts = 1; ; attempts++) {
    dispatch(hideRetry());
    try {
      return await work();
    } catch (error) {
      if (!isApiError(error)) logException(error, { team: 'fe-shared', data: { context, attempts } });
      await Promise.race([pause(Math.min(16, 2 ** attempts) * Time.SECOND), waitForAction(hide)]);
      if (isGone()) throw error;
      if (attempts <= autoRetryAttempts) continue;
      dispatch(showRetry());
      await waitForRetry(error);
    }
  }
}

let lastTurn: Promise<unknown> = Promise.resolve();
let works = 0;

/** Covers the app while the session changes. One work after the other: hiding the loader ends whatever still waits under it. */
export function underHeavyLoader<Result>(config: HeavyLoaderConfig | undefined, work: () => Promise<Result>): Promise<Result> {
  works++;
  const turn = lastTurn.then(async () => {
    if (config) dispatch(show({ config }));
    try {
      return await work();
    } finally {
      if (--works === 0) dispatch(hide());
    }
  });
  lastTurn = turn.catch(() => {});
  return turn;
}

export async function delayUntilHeavyLoaderDismissed(): Promise<void> {
  if (getLoader().config) await waitForAction(hidden);
}

/** Called once at start-up. */
export async function startAnnouncingHeavyLoader(): Promise<void> {
  for (;;) {
    await waitForAction(hidden);
    appArch.emit('heavyLoaderDismissed');
  }
}
