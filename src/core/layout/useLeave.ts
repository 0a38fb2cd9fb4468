import { useEventCallback } from '@/core/util/hooks';
import { useOptionalScreenProps } from './screenProps';

/** Back to the screen before, or away with the modal of its own. */
export function useLeave(): () => void {
  const navigation = useOptionalScreenProps()?.navigation;
  return useEventCallback(() => (navigation?.indexInStack ? navigation.goBack() : navigation?.close()));
}
