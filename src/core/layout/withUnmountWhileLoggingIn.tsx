import type { ComponentType } from 'react';
import { useReduxState } from '@/core/centralStore/centralStore';
import { getLogInAndInitEssentialDataLoader, selectIsLoading } from '@/core/centralStore/loaders';
import type { LogInType } from '@/core/schemas/login';

/** Not "with-token": a renewed session leaves everything on display as it is. */
const kinds: readonly LogInType[] = [
  'signup',
  'create-demo-account',
  'create-first-live-account-from-demo-only-customer',
  'create-live-account',
  'switch-account',
  'switch-subsystem',
  'with-password',
];
const selections = kinds.map((kind) => selectIsLoading(getLogInAndInitEssentialDataLoader(kind)));

/** Takes a heavy list away while another account's data replaces what it shows. */
export const withUnmountWhileLoggingIn = <Props extends object>(Component: ComponentType<Props>) =>
  function UnmountedWhileLoggingIn(props: Props) {
    const isLoggingIn = useReduxState((state: Parameters<(typeof selections)[number]>[0]) => selections.some((select) => select(state)));
    return isLoggingIn ? null : <Component {...props} />;
  };
