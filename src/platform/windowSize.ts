import { Dimensions } from 'react-native';

type Size = { width: number; height: number };

export const getWindowSize = (): Size => {
  const { width, height } = Dimensions.get('window');
  return { width, height };
};

export function listenToWindowSize(listener: () => void): () => void {
  const subscription = Dimensions.addEventListener('change', listener);
  return () => subscription.remove();
}
