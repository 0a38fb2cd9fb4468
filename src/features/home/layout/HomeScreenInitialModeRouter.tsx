import { useEffect } from 'react';
import { useBoundScreenOpener, useLayoutId } from '@/core/layout/layoutContexts';
import { buildLayoutId } from '@/core/layout/layoutModel';
import {
  HomeScreenAdvancedLayoutId,
  HomeScreenId,
  HomeScreenStandardLayoutId,
  useCanShowAdvancedHome,
  useHomeAdvancedModeSelected,
} from '@/store/customer/homeLayouts';
import { homeScreen } from './homeScreen';

/** Keeps home in the layout that the customer has chosen; the simple one while there is no room for the other. */
export function HomeScreenInitialModeRouter(): null {
  const open = useBoundScreenOpener(homeScreen.open);
  const shown = useLayoutId();
  const isChosen = useHomeAdvancedModeSelected();
  const withLayout = useCanShowAdvancedHome() && isChosen ? HomeScreenAdvancedLayoutId : HomeScreenStandardLayoutId;
  const isShown = shown === buildLayoutId(HomeScreenId, withLayout);
  useEffect(() => {
    if (!isShown) void open({}, { behaviour: 'reset', withLayout });
  }, [isShown, open, withLayout]);
  return null;
}
