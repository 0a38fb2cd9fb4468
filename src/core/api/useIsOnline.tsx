import { type ComponentType, useSyncExternalStore } from 'react';
import { getIsOnline, listenToNetwork } from '@/platform/network';

/** Whether the device has a network, which doesn't say that the service can be reached. */
export const useIsOnline = (): boolean => useSyncExternalStore(listenToNetwork, getIsOnline);

/** For class components. */
export function withHasConnection<Props extends { hasConnection?: boolean }>(Component: ComponentType<Props>) {
  return function WithHasConnection(props: Props) {
    return <Component hasConnection={useIsOnline()} {...props} />;
  };
}
