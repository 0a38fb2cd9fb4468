/*
 * Hands its props on to React Native's indicator and runs useAnswersPress with each render.
 */
import { ActivityIndicator, type ActivityIndicatorProps } from 'react-native';
import { useAnswersPress } from './useAnswersPress';

/** Turns where something loads. */
export function Spinner(props: ActivityIndicatorProps) {
  useAnswersPress();
  return <ActivityIndicator {...props} />;
}
