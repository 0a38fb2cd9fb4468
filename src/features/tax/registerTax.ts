import { z } from 'zod';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import type { Feature } from '@/core/centralStore/feature';
import { cashIsaHomeTab } from '@/core/layout/mainTabs';
import { registerServiceTarget } from '@/core/layout/serviceTargets';
import { onAfterLogIn, onReturnToApp } from '@/store/session/sessionSteps';
import './cashIsaScreens';
import { isaDeclarationRenewalScreen } from './isaDeclarationRenewalScreen';

const following = () => import('./followTaxes');

export const tax: Feature = {
  start() {
    onAfterLogIn(async () =>
      (await import('./isa/askForIsaDeclaration')).maybeFetchIsaPendingDepositAndScheduleDeclarationRenewalOnLogin(),
    );
    registerServiceTarget({
      name: isaDeclarationRenewalScreen.id,
      params: z.object({}),
      open: () => isaDeclarationRenewalScreen.open({ sourceUI: 'deposit' }),
    });
    onAfterLogIn(async () => (await following()).loadTaxes());
    onReturnToApp(async () => (await following()).refreshTaxes());
    cashIsaHomeTab.onDidOpen(() => AmplitudeLogger.logEvent('cash-isa-home-tab-opened'));
  },
};
