import { BackHandler } from 'react-native';

/** An unhandled press leaves the app. */
export function listenToBackButton(handle: () => boolean): () => void {
  const subscription = BackHandler.addEventListener('hardwareBackPress', handle);
  return () => subscription.remove();
}
