import type { Feature } from '@/core/centralStore/feature';
import { onReturnToApp } from '@/store/session/sessionSteps';
import './plugScreens';
import { plugsWsClient } from './plugsWsClient';

export const promotions: Feature = {
  start() {
    plugsWsClient.subscribe('*', async (event) => (await import('./followPlugs')).receivePlugEvent(event));
    onReturnToApp(async () => (await import('./presentPlugs')).beginVisit());
  },
};
