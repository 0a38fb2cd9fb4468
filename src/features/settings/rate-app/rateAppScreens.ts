import { Platform } from 'react-native';
import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import { openUrlInBrowser } from '@/core/util/openUrl';

/** The page on which customers review the app. */
export const trustpilotScreen = registerScreen<{ uri: string }>({
  id: 'trustpilot',
  header: { getLabel: (translate) => translate('EnjoyApp.leaveReview') },
  layouts: LayoutPresets.SingleColumn(),
  onWillOpen({ uri }) {
    if (Platform.OS !== 'web') return { continue: true };
    // It refuses to be shown in a frame.
    void openUrlInBrowser(uri);
    return { continue: false };
  },
  content: lazy(() => import('./TrustpilotScreenContent').then((module) => module.TrustpilotScreenContent)),
});

export type EnjoyAppAction = 'feedback' | 'review';

/** Answers what the customer has gone on to do; nothing when they closed it. */
export const enjoyAppFlyout = registerFlyout<{}, EnjoyAppAction>({
  id: 'enjoyApp',
  getLabel: (translate) => translate('EnjoyApp.header'),
  content: lazy(() => import('./EnjoyAppFlyoutContent').then((module) => module.EnjoyAppFlyoutContent)),
});
