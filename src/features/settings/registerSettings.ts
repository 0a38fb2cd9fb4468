import { z } from 'zod';
import { createWorkflow } from '@/core/centralStore/createWorkflow';
import type { Feature } from '@/core/centralStore/feature';
import { registerServiceTarget } from '@/core/layout/serviceTargets';
import { spawnSafe } from '@/core/util/spawnSafe';
import { onAfterLogIn } from '@/store/session/sessionSteps';
import { consentIsaCashbackScreen, consentSpanishCfdScreen } from './consentScreens';
import { publicApiTokenDetailsOpened } from './publicApiScreens';
import { rateAppWorkflows } from './rate-app/registerRateApp';
import './moreScreen';
import './myAccountScreens';
import './settingsScreen';
import './settingsScreens';
import './tradingPreferencesScreens';
import './updateAddressScreens';

export const settings: Feature = {
  workflows: [
    ...rateAppWorkflows,
    createWorkflow({
      on: publicApiTokenDetailsOpened,
      policy: 'latest',
      load: async () => (await import('./api-keys/loadExtendedHoursConsent')).loadExtendedHoursConsent,
    }),
  ],
  start() {
    onAfterLogIn(async () => {
      const { maybeOpenMarketingConsentScreen, showGoogleCookiesConsent } = await import('./askForConsents');
      // What it asks of the customer holds nobody up.
      spawnSafe('Consents', () => Promise.all([showGoogleCookiesConsent(), maybeOpenMarketingConsentScreen()]));
    });
    for (const screen of [consentIsaCashbackScreen, consentSpanishCfdScreen]) {
      registerServiceTarget({ name: screen.id, params: z.object({}), open: () => screen.open() });
    }
  },
};
