import { createWorkflow } from '@/core/centralStore/createWorkflow';
import type { Feature } from '@/core/centralStore/feature';
import { publicApiTokenDetailsOpened } from './publicApiScreens';
import { rateAppWorkflows } from './rate-app/registerRateApp';
import './moreScreen';
import './settingsScreen';
import './tradingPreferencesScreens';

export const settings: Feature = {
  workflows: [
    ...rateAppWorkflows,
    createWorkflow({
      on: publicApiTokenDetailsOpened,
      policy: 'latest',
      load: async () => (await import('./api-keys/loadExtendedHoursConsent')).loadExtendedHoursConsent,
    }),
  ],
};
