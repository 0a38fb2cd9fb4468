import { type ComponentType, type ReactNode, useSyncExternalStore } from 'react';
import { reportError } from '@/core/util/reportError';

export type LazyComponent<Props extends object> = ((props: Props) => ReactNode) & { preload: () => Promise<void> };

/**
 * A component whose code loads when it is first needed: `lazy(() => import('./screens/PieScreen').then((module) => module.PieScreen))`.
 * What opens it loads it beforehand, so that nothing empty flashes; drawn without that, it appears once it is there.
 */
export function lazy<Props extends object>(load: () => Promise<ComponentType<Props>>): LazyComponent<Props> {
  let loaded: ComponentType<Props> | undefined;
  let loading: Promise<void> | undefined;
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
        throw error;
      },
    );
    return loading;
  };
  const subscribe = (listener: () => void) => {
    listeners.add(listener);
    preload().catch((error) => reportError(error, 'Loading a component'));
    return () => void listeners.delete(listener);
  };

  function Lazy(props: Props) {
    const Component = useSyncExternalStore(subscribe, () => loaded);
    return Component ? <Component {...props} /> : null;
  }
  return Object.assign(Lazy, { preload });
}

export const preload = (component: object | undefined): Promise<void> =>
  component && 'preload' in component ? (component as LazyComponent<object>).preload() : Promise.resolve();
