import { ask } from '@/core/layout/flyouts/registerFlyout';
import { getAppVariant } from '@/core/util/appVariant';
import { createArch } from '@/core/util/arch';
import { createAppStore } from '@/core/util/stores';
import { getLaunchArgument } from '@/platform/launchArguments';
import { captchaInteractiveFlyout } from './captcha/captchaInteractiveFlyout';
import { SkipCaptchaSiteKey, useAppConfig } from './useAppConfig';

type TurnstileStore = {
  /** Good for one log-in. */
  token: string | null;
  /** The widget that works unseen can't go on without the customer. */
  isInteractiveChallengeRequired: boolean;
  setToken: (token: string | null) => void;
  setIsInteractiveChallengeRequired: (isRequired: boolean) => void;
};

export const useTurnstileStore = createAppStore<TurnstileStore>('It belongs to nobody: nobody has logged in yet', (set) => ({
  token: null,
  isInteractiveChallengeRequired: false,
  setToken: (token) => set({ token }),
  setIsInteractiveChallengeRequired: (isInteractiveChallengeRequired) => set({ isInteractiveChallengeRequired }),
}));

/** @public */
export const useHasTurnstileToken = (): boolean => useTurnstileStore(({ token }) => token !== null);

/** Every widget on display listens. */
export const captchaArch = createArch<{ resetTurnstileToken: void }>();

export function resetTurnstileToken(): void {
  useTurnstileStore.getState().setToken(null);
  captchaArch.emit('resetTurnstileToken');
}

/** Lets a test choose what the captcha does. The public app ignores it. */
export function getInjectedTurnstileTestConfig(): string | null {
  if (getAppVariant() === 'public') return null;
  const config = getLaunchArgument('CAPTCHA_TEST_CONFIG');
  if (config !== null) console.info('Injected CAPTCHA_TEST_CONFIG from launch arguments - value:', config);
  return config;
}

export function getTurnstileTestConfigHeaders(): { 'X-Reriva-TST-Test-Config'?: string } {
  const config = getInjectedTurnstileTestConfig();
  return config === null ? {} : { 'X-Reriva-TST-Test-Config': config };
}

/** What a log-in with a password carries. Without a token the service decides. */
export async function getTurnstileHeader(): Promise<Record<string, string>> {
  const payload = { headers: getTurnstileTestConfigHeaders() };
  const latest = await useAppConfig.execute(payload);
  // The widget on display works by the last one that came.
  const config = latest.ok ? latest.data : useAppConfig.getData(payload);
  if (!config || config.tst.siteKey === SkipCaptchaSiteKey) return {};
  const token = await waitForToken(config.tst.timeoutMs);
  return token ? { 'X-Reriva-TST-Token': token } : {};
}

function waitForToken(timeoutMs: number): Promise<string | null> {
  return new Promise((resolve) => {
    let isAsking = false;
    const settle = () => {
      clearTimeout(timer);
      unsubscribe();
      resolve(useTurnstileStore.getState().token);
    };
    const check = ({ token, isInteractiveChallengeRequired }: TurnstileStore) => {
      if (token) return settle();
      if (!isInteractiveChallengeRequired || isAsking) return;
      // A person takes the time that it takes.
      isAsking = true;
      clearTimeout(timer);
      void ask(captchaInteractiveFlyout, { onTokenReceived() {} }).then(settle, settle);
    };
    const timer = setTimeout(settle, timeoutMs);
    const unsubscribe = useTurnstileStore.subscribe(check);
    check(useTurnstileStore.getState());
  });
}
