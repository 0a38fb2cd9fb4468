import { fireEvent, screen } from '@testing-library/react';
import { delay } from '@/core/util/time';
import { startTwoFactor } from '@/features/authentication/startTwoFactor';
import { customerDetails } from '@/features/customer-details/registerCustomerDetails';
import { useGetSettingsPersonalDetailsEndpoint } from '@/features/customer-details/settingsDetails';
import { press, renderInApp, setUpSession } from '@/store/testing';
import { MyAccountGuard } from './MyAccountGuard';
import { SettingsMyAccountScreenContent } from './SettingsMyAccountScreenContent';

const session = setUpSession({ features: [{ start: startTwoFactor }, customerDetails], email: 'finn@example.com' });

test('who is refused their details with practice money is asked for the second factor, and not refused without end', async () => {
  const path = '/rest/customers/v2/personal-details';
  const context = { authenticationType: 'otp', isSelfieVerificationAllowed: true, devices: [], verificationProvider: 'ONFIDO' };
  const body = { code: 'BusinessException', context: { ...context, shouldAskToTrustDevice: true } };
  await session.service.control('answer', { path, status: 403, body });
  const read = jest.spyOn(useGetSettingsPersonalDetailsEndpoint.endpoint, 'executeParsed');
  renderInApp(
    <MyAccountGuard>
      <SettingsMyAccountScreenContent />
    </MyAccountGuard>,
  );
  const verify = await screen.findByText(/Show that it’s you/);
  await delay(500);
  expect(read.mock.calls.length).toBeLessThan(4);

  await press(verify);
  const code = await screen.findByLabelText('Six-digit code');
  await session.service.control('answer', { path });
  fireEvent.change(code, { target: { value: '482193' } });
  expect(await screen.findByText('Finn Okafor')).toBeTruthy();
});
