import { AmplitudeLogger } from '@/core/analytics/amplitude';
import type { Feature } from '@/core/centralStore/feature';
import { cashIsaHomeTab } from '@/core/layout/mainTabs';
import { notBuilt } from '@/core/util/notBuilt';
import { onAfterLogIn, onReturnToApp } from '@/store/session/sessionSteps';
import './isaDeclarationRenewalScreen';
import './sippIntroFlyout';

export const tax: Feature = {
  start() {
    onAfterLogIn(async () => (await import('./askForIsaDeclaration')).maybeFetchIsaPendingDepositAndScheduleDeclarationRenewalOnLogin());
    onReturnToApp(() => notBuilt('asking again whether there is a tax overview'));
    cashIsaHomeTab.onDidOpen(() => AmplitudeLogger.logEvent('cash-isa-home-tab-opened'));
  },
};
