import { z } from 'zod';
import { createWorkflow } from '@/core/centralStore/createWorkflow';
import type { Feature } from '@/core/centralStore/feature';
import { getCurrentTranslationLanguageCode } from '@/core/l10n/localisationStore';
import { registerServiceTarget } from '@/core/layout/serviceTargets';
import { spawnSafe } from '@/core/util/spawnSafe';
import { getCustomerLanguage, getCustomerLoginType } from '@/store/customer/customer';
import { registerIntent } from '@/store/intents/intentKinds';
import { onAfterLogIn } from '@/store/session/sessionSteps';
import { publicApiTokenDetailsOpened } from './api-keys/publicApiScreens';
import { consentIsaCashbackScreen, consentSpanishCfdScreen } from './consentScreens';
import { rateAppWorkflows } from './rate-app/registerRateApp';
import './more/moreScreen';
import './my-account/myAccountScreens';
import './settings-list/settingsScreen';
import './settings-list/settingsScreens';
import './trading-preferences/tradingPreferencesScreens';
import './address/updateAddressScreens';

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
    registerIntent('api-key', () => import('./api-keys/createApiKey'));
    // The service writes as the customer's other device reads.
    onAfterLogIn(async () => {
      const language = getCurrentTranslationLanguageCode();
      if (getCustomerLoginType() !== 'with-password' || getCustomerLanguage() === language) return;
      const { useSetLanguage } = await import('../customer-details/settingsDetails');
      void useSetLanguage.execute({ body: { language } });
    });
    onAfterLogIn(async () => {
      const { maybeOpenMarketingConsentScreen, showGoogleCookiesConsent } = await import('./consents/askForConsents');
      // What it asks of the customer holds nobody up.
      spawnSafe('Consents', () => Promise.all([showGoogleCookiesConsent(), maybeOpenMarketingConsentScreen()]));
    });
    for (const screen of [consentIsaCashbackScreen, consentSpanishCfdScreen]) {
      registerServiceTarget({ name: screen.id, params: z.object({}), open: () => screen.open() });
    }
  },
};
