import { type ComponentType, type ReactNode, useSyncExternalStore } from 'react';
import { reportError } from '@/core/util/reportError';
import { Time } from '@/core/util/time';
import { loadBehindOthers } from '@/platform/appScripts';

type Loading = 'loading' | 'failed' | 'loaded';
export type LazyComponent<Props extends object> = ((props: Props) => ReactNode) & {
  preload: () => Promise<void>;
  /** The same for what nobody waits for yet. */
  prefetch: () => Promise<void>;
  /** Loads it, too. */
  useLoading: () => Loading;
};

const LONGEST_PAUSE = 8 * Time.SECOND;

/**
 * A component whose code loads when it is first needed: `lazy(() => import('./page/PieScreenContent').then((module) => module.PieScreenContent))`.
 * What opens it loads it beforehand, so that nothing empty flashes; drawn without that, it appears once it is there.
 */
export function lazy<Props extends object>(load: () => Promise<ComponentType<Props>>): LazyComponent<Props> {
  let loaded: ComponentType<Props> | undefined;
  let loading: Promise<void> | undefined;
  let hasFailed = false;
  const listeners = new Set<() => void>();

  const preload = () => {
    loading ??= load().then(
      (component) => {
        loaded = component;
        for (const listener of listeners) listener();
      },
      (error) => {
        // Offline, or a new version is out: the next opening tries again.
        loading = undefined;
        hasFailed = true;
        for (const listener of listeners) listener();
        throw error;
      },
    );
    return loading;
  };
  const prefetch = async () => {
    // Not what `preload` gives: who needs it meanwhile asks anew, and waits for no others.
    if (!loading) await loadBehindOthers(load);
    await preload();
  };
  const subscribe = (listener: () => void) => {
    listeners.add(listener);
    let retry: ReturnType<typeof setTimeout>;
    const show = (pause: number = Time.SECOND) => {
      preload().catch((error) => {
        reportError(error, 'Loading a component');
        // What is on display already, as a tab is, nobody opens again.
        if (listeners.has(listener)) retry = setTimeout(() => show(Math.min(2 * pause, LONGEST_PAUSE)), pause);
      });
    };
    show();
    return () => {
      listeners.delete(listener);
      clearTimeout(retry);
    };
  };

  function Lazy(props: Props) {
    const Component = useSyncExternalStore(subscribe, () => loaded);
    return Component ? <Component {...props} /> : null;
  }
  const useLoading = () => useSyncExternalStore(subscribe, (): Loading => (loaded ? 'loaded' : hasFailed ? 'failed' : 'loading'));
  return Object.assign(Lazy, { preload, prefetch, useLoading });
}

export const preload = (component: object | undefined): Promise<void> =>
  component && 'preload' in component ? (component as LazyComponent<object>).preload() : Promise.resolve();

export const prefetch = (component: object | undefined): Promise<void> =>
  component && 'prefetch' in component ? (component as LazyComponent<object>).prefetch() : Promise.resolve();
