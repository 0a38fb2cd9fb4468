import { screen, waitFor } from '@testing-library/react';
import { fetchFeaturesEdge } from '@/core/flags/featuresEdge';
import { translate } from '@/core/l10n/translate';
import { closeModallyPresentedUI } from '@/core/layout/closeModallyPresentedUI';
import { settings2FAScreen } from '@/features/authentication/twoFactorSettingsScreens';
import { walletDetailsFlyout } from '@/features/wallets/potScreens';
import { renderInApp, setUpSession } from '@/store/testing';
import { firstFeatures } from './firstRegistrations';
import { features } from './registrations';

const [, , ...ownFirst] = firstFeatures;
const session = setUpSession({ features: [...ownFirst, ...features] });

const answer = (path: string, body?: object) => session.service.control('answer', { path, status: body && 200, body });
const setFlags = async (flags?: object) => {
  await answer('/rest/features-edge', flags);
  await fetchFeaturesEdge({ ignoreCache: true });
};

test.each([
  [
    'a new authenticator app for who proves who they are',
    'TFA.reset.backupCode',
    'TFA.reset.identity',
    { twoFactorResetReauthEnabled: false },
    () => settings2FAScreen.open({}, { strategy: 'modal' }),
  ],
  [
    'interest on cash',
    'UIControls.depositNoColon',
    'label.interest-on-cash',
    { interestOnCash: { eligible: false } },
    () => walletDetailsFlyout.open({ sourceUI: 'test', walletCurrencyCode: 'GBP', potType: 'invest' }),
  ],
] as const)('%s is offered unless the service has switched it off', async (_what, neighbour, row, flags, open) => {
  await answer('/rest/v3/two-factor-auth/method', { method: 'otp' });
  const { unmount } = renderInApp(<></>);
  await open();
  expect(await screen.findByText(translate(row))).toBeTruthy();
  closeModallyPresentedUI();
  await waitFor(() => expect(screen.queryByText(translate(row))).toBeNull());

  await setFlags(flags);
  await open();
  expect(await screen.findByText(translate(neighbour))).toBeTruthy();
  expect(screen.queryByText(translate(row))).toBeNull();
  await setFlags();
  closeModallyPresentedUI();
  unmount();
});
