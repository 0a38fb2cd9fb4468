// The page's visibility, since a window also blurs when somebody presses inside a frame.
export const getPlatformAppState = (): string => (document.visibilityState === 'hidden' ? 'background' : 'active');

export function listenToPlatformAppState(listener: (status: string) => void): () => void {
  const report = () => listener(getPlatformAppState());
  document.addEventListener('visibilitychange', report);
  return () => document.removeEventListener('visibilitychange', report);
}

export function listenToAppWindow(_event: 'blur' | 'focus', _listener: () => void): () => void {
  return () => {};
}
