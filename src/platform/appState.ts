import { AppState } from 'react-native';

export const getPlatformAppState = (): string => AppState.currentState ?? 'active';

/** Calls the listener at every report, repeated ones too. */
export function listenToPlatformAppState(listener: (status: string) => void): () => void {
  const subscription = AppState.addEventListener('change', listener);
  return () => subscription.remove();
}

/** Android tells when the app's own window loses or regains the focus, to a system dialog for example. */
export function listenToAppWindow(event: 'blur' | 'focus', listener: () => void): () => void {
  const subscription = AppState.addEventListener(event, listener);
  return () => subscription.remove();
}
