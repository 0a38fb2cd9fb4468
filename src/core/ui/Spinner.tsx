import { useEffect } from 'react';
import { ActivityIndicator, type ActivityIndicatorProps } from 'react-native';
import { answerPresses } from '@/core/util/unansweredPresses';

/** Turns where something loads. */
export function Spinner(props: ActivityIndicatorProps) {
  useEffect(answerPresses, []);
  return <ActivityIndicator {...props} />;
}
