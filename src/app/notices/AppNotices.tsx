import { useReduxState } from '@/core/centralStore/centralStore';
import { lazy } from '@/core/layout/lazy';
import { useLayerWhile } from '@/core/layout/useLayerWhile';
import { selectApp } from '@/store/customer/appSlice';

const maintenance = {
  component: lazy(() => import('./MaintenanceNotice').then((module) => module.MaintenanceNotice)),
  transparent: true,
  shouldLayerStealFocusIfTopmost: true,
  zIndex: 'max',
} as const;
const update = { ...maintenance, component: lazy(() => import('./UpdateAppNotice').then((module) => module.UpdateAppNotice)) };

/** Stands once under the root: what the whole app has to tell before anything else. */
export function AppNotices(): null {
  const { isInMaintenanceMode, updateAppVersionConfig } = useReduxState(selectApp);
  useLayerWhile(isInMaintenanceMode, maintenance);
  useLayerWhile(updateAppVersionConfig.open, update);
  return null;
}
