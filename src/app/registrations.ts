import { prefsSlice } from '@/core/flags/prefsSlice';
import { prefsWorkflow } from '@/core/flags/prefs';
import { webSocketSaga, webSocketSlice } from '@/core/socket/socketStatus';
import { keyboardSlice } from '@/core/util/keyboard';
import type { RegisteredSlice } from '@/store/createCentralStore';
import type { Workflow } from '@/store/createWorkflow';
import { heavyLoaderSlice } from '@/store/heavyLoader';
import { loadersSlice } from '@/store/loaders';
import { registerIntro, registerTabsFrame } from '@/core/layout/registry';
import { lazy } from '@/core/layout/lazy';
import { TabsContentOutlet } from '@/core/layout/RootLayer';
import '@/core/ui/components/namedFlyouts';
import { registerAuthentication } from '@/features/authentication/registerAuthentication';
import '@/features/home/homeScreen';
import './tabs/mainTabs';

/** The one list of all features: what each gives the central store, and what it starts. */
export const slices: RegisteredSlice[] = [prefsSlice, webSocketSlice, keyboardSlice, heavyLoaderSlice, loadersSlice];
export const workflows: Workflow[] = [prefsWorkflow as Workflow, webSocketSaga as Workflow];

registerIntro({ component: lazy(() => import('@/features/sign-up/WelcomeScreen').then((module) => module.WelcomeScreen)) });
registerTabsFrame(TabsContentOutlet);
registerAuthentication();
