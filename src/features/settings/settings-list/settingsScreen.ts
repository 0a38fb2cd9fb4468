import { DefaultScreenLayoutId, LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import { PhoneLayoutWidthThreshold } from '@/core/layout/windowThresholds';
import { SettingsScreenIds } from './settingsScreenIds';

/** The list of settings; where there is room, it stays beside the one that is open. */
export const settingsScreen = registerScreen({
  id: 'settings',
  header: { getTitle: (translate) => translate('MoreViewController.settings') },
  defaultParams: {},
  layouts: {
    default: {
      id: DefaultScreenLayoutId,
      links: { screens: SettingsScreenIds, layouts: [] },
      structure: {
        type: 'condition',
        if: { minWidth: PhoneLayoutWidthThreshold },
        then: {
          type: 'columns',
          columns: [
            {
              type: 'column',
              width: { min: 300, max: 360 },
              separators: { top: 1, left: 1, right: 1 },
              content: { type: 'detached-screen', id: 'settings' },
            },
            { type: 'column', width: { min: 320, max: 600 }, separators: { top: 1, right: 1 }, content: { type: 'screen-stack' } },
          ],
        },
        else: LayoutPresets.SingleColumn().default.structure,
      },
    },
  },
  content: lazy(() => import('./SettingsScreenContent').then((module) => module.SettingsScreenContent)),
});
