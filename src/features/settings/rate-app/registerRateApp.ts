import { createWorkflow } from '@/core/centralStore/createWorkflow';
import { rateAppSlice } from '@/core/util/rateAppSlice';
import './rateAppScreens';

const { showEnjoyingTheApp, showRoap, showTrustpilot } = rateAppSlice.actions;
const workflows = () => import('./rateAppWorkflows');

export const rateAppWorkflows = [
  createWorkflow({
    on: showEnjoyingTheApp,
    policy: 'first-only',
    isUnasked: true,
    load: async () => (await workflows()).onShowEnjoyingTheApp,
  }),
  createWorkflow({
    on: showRoap,
    policy: 'first-only',
    isUnasked: true,
    scope: 'app',
    load: async () => (await workflows()).onShowRoap,
  }),
  createWorkflow({
    on: showTrustpilot,
    policy: 'first-only',
    isUnasked: true,
    scope: 'app',
    load: async () => (await workflows()).onShowTrustpilot,
  }),
];
