import { useOptionalScreenProps } from '@/core/layout/screenProps';
import { useIsInAdvancedHomeLayout } from '@/store/customer/homeLayouts';

/** The large chart stands beside the page then. */
export function useIsRootInAdvancedHomeLayout(): boolean {
  const isInAdvancedHomeLayout = useIsInAdvancedHomeLayout();
  return useOptionalScreenProps()?.navigation?.indexInStack === 0 && isInAdvancedHomeLayout;
}
