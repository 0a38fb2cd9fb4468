import type { Feature } from '@/core/centralStore/feature';
import { lazy } from '@/core/layout/lazy';
import { registerIntro, registerTabsFrame } from '@/core/layout/registry';
import { core } from '@/core/registerCore';
import { authentication } from '@/features/authentication/registerAuthentication';
import { flows } from '@/features/flows/registerFlows';
import { signUp } from '@/features/sign-up/registerSignUp';
import { store } from '@/store/registerStore';
import { appLinkWorkflow, startFollowingAppLinks } from './links/followAppLinks';
import { tappedPushWorkflow } from './session/followTappedPush';

const app: Feature = { workflows: [appLinkWorkflow, tappedPushWorkflow], start: startFollowingAppLinks };

/** What the form to log in with stands on, and who signs up. All others are listed in `registrations.ts`. */
export const firstFeatures: readonly Feature[] = [core, store, app, authentication, flows, signUp];

registerIntro({ component: lazy(() => import('@/features/sign-up/WelcomeScreenContent').then((module) => module.WelcomeScreenContent)) });
registerTabsFrame(lazy(() => import('./tabs/TabsFrame').then((module) => module.TabsFrame)));
