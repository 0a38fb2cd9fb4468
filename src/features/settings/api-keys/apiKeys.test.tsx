import { fireEvent, screen, waitFor } from '@testing-library/react';
import { authentication } from '@/features/authentication/registerAuthentication';
import { instruments } from '@/features/instruments/registerInstruments';
import { trading } from '@/features/trading/registerTrading';
import { press, pressButton, renderInApp, setUpSession } from '@/store/testing';
import {
  useDeletePublicApiToken,
  useGeneratePublicApiToken,
  useGetPublicApiTokenDetails,
  useGetPublicApiTokens,
  useGetRisksOfApiTradingConsent,
} from '../publicApiEndpoints';
import { settings } from '../registerSettings';
import { createApiKey } from './createApiKey';
import type { PublicApiTokenDetailsParams } from './publicApiScreens';
import { PublicApiTokenDetailsScreenContent } from './PublicApiTokenDetailsScreenContent';
import { SettingsPublicApiGenerateTokenScreenContent } from './SettingsPublicApiGenerateTokenScreenContent';
import { SettingsPublicApiScreenContent } from './SettingsPublicApiScreenContent';

const session = setUpSession({ features: [authentication, instruments, trading, settings] });

/** Two presses that follow sooner count as one. */
const type = (testID: string, value: string) => fireEvent.change(screen.getByTestId(testID), { target: { value } });

async function givePassword(password = 'Practice-1') {
  fireEvent.change(await screen.findByLabelText('Password'), { target: { value: password } });
  await pressButton('Confirm');
}

test('a key is made with just the rights that the customer gives it, and its secret is shown once', async () => {
  const openDetails = jest.fn<void, [PublicApiTokenDetailsParams]>();
  const form = renderInApp(<SettingsPublicApiGenerateTokenScreenContent openDetails={openDetails} />);
  await screen.findByText('Place orders');
  type('key-name', 'Household budget');
  expect(await screen.findByText('You have a key with this name')).toBeTruthy();
  await press(screen.getByTestId('create-key'));
  expect(await screen.findByText('Choose one first.')).toBeTruthy();
  type('key-name', '  Savings robot ');

  // Who lets a program trade hears of the risk first.
  await press(screen.getByTestId('permission-orders:execute'));
  await press(await screen.findByTestId('agree-button'));
  await waitFor(() => expect(screen.getByTestId('permission-orders:execute').getAttribute('aria-checked')).toBe('true'));
  expect(useGetRisksOfApiTradingConsent.getData({})).toEqual({ accepted: true });

  await press(screen.getByTestId('restricted'));
  type('key-addresses', '10.0.0.1, 10.0.0');
  await press(screen.getByTestId('create-key'));
  expect(await screen.findByText('Not an IP address: 10.0.0')).toBeTruthy();
  type('key-addresses', '10.0.0.1, 10.0.0.1');
  await press(screen.getByTestId('create-key'));
  // Who only found the phone gets none.
  await givePassword('wrong');
  await screen.findByText('That’s not your password.');
  expect(useGetPublicApiTokens.getData({})?.tokens?.map((key) => key.name)).not.toContain('Savings robot');
  await givePassword();
  await waitFor(() => expect(openDetails).toHaveBeenCalledTimes(1));
  // The form is still seen while it leaves.
  expect(screen.queryByText('You have a key with this name')).toBeNull();
  form.unmount();

  const [details] = openDetails.mock.calls[0]!;
  expect(details).toEqual({ tokenId: expect.any(String), tokenName: 'Savings robot', tokenSecretKey: expect.stringMatching(/^zs_/) });
  const kept = useGetPublicApiTokenDetails.getData({ path: { id: details.tokenId } });
  expect(kept).toMatchObject({ permissions: { 'orders:execute': true, account: false }, ipAllowlist: ['10.0.0.1'] });
  expect(kept).not.toHaveProperty('secret');

  const { rerender } = renderInApp(<PublicApiTokenDetailsScreenContent {...details} />);
  expect(await screen.findByText(details.tokenSecretKey!)).toBeTruthy();
  rerender(<PublicApiTokenDetailsScreenContent {...details} tokenSecretKey={undefined} />);
  expect(await screen.findByText('*******')).toBeTruthy();
  expect(screen.queryByText(details.tokenSecretKey!)).toBeNull();
});

test('nobody has more than ten keys', async () => {
  renderInApp(<SettingsPublicApiScreenContent />);
  const before = await screen.findAllByTestId('public-api-token-item');
  for (let index = before.length; index < 10; index++) {
    await useGeneratePublicApiToken.execute({ body: { name: `Key ${index}`, permissions: ['account'] } });
  }
  // The list follows what is made and deleted.
  const keys = useGetPublicApiTokens.getData({})?.tokens ?? [];
  expect(keys).toHaveLength(10);
  // The form may be open already when the tenth is made on another device.
  const eleventh = await useGeneratePublicApiToken.execute({ body: { name: 'One more', permissions: ['account'] } });
  if (!eleventh.ok) eleventh.error.handle();
  await screen.findByText(/You have 10 keys/);
  await press(screen.getByRole('button', { name: 'OK' }));
  await waitFor(() => expect(screen.queryByText(/You have 10 keys/)).toBeNull());
  await press(screen.getByTestId('new-key'));
  expect(await screen.findByText(/You have 10 keys/)).toBeTruthy();
  expect(screen.queryByTestId('create-key')).toBeNull();
  await useDeletePublicApiToken.execute({ path: { id: keys[9]!.id } });
  expect(useGetPublicApiTokens.getData({})?.tokens?.map(({ id }) => id)).toEqual(keys.slice(0, 9).map(({ id }) => id));
});

test('a key is shown also if its answer has no secret', async () => {
  const openDetails = jest.fn();
  const path = '/rest/public-api/v0/tokens';
  const body = { version: 1, tokens: [], id: 'key-1', accountId: 1, dealer: 'KORAUK', permissions: { account: true } };
  await session.service.control('answer', { path, status: 200, body });
  renderInApp(<SettingsPublicApiGenerateTokenScreenContent openDetails={openDetails} />);
  await press(await screen.findByTestId('permission-account'));
  type('key-name', 'Quiet robot');
  await press(screen.getByTestId('create-key'));
  await givePassword();
  await waitFor(() => expect(openDetails).toHaveBeenCalledWith({ tokenId: 'key-1', tokenName: 'Quiet robot' }));
  expect(screen.queryByText(/got lost/)).toBeNull();
  await session.service.control('answer', { path });
});

test('whose key was made without an answer hears that its secret is lost', async () => {
  renderInApp(<></>);
  await session.service.control('lose-answer', { path: '/rest/public-api', status: 500 });
  const creation = createApiKey({ name: 'Robot', permissions: ['account'] }, () => true);
  await givePassword();
  expect(await creation).toMatchObject({ ok: true });
  expect(await screen.findByText('The secret of “Robot” got lost')).toBeTruthy();
  await session.service.control('lose-answer', { path: '/rest/public-api' });
});

test('who has left hears which key was refused, and why', async () => {
  renderInApp(<></>);
  const body = { code: 'PublicApiException', context: { type: 'TokensLimitReached' } };
  await session.service.control('answer', { path: '/rest/public-api', status: 409, body });
  const send = jest.spyOn(useGeneratePublicApiToken, 'execute');
  const isMounted = () => send.mock.calls.length === 0;
  const creation = createApiKey({ name: 'Late robot', permissions: ['account'] }, isMounted);
  await givePassword();
  expect(await creation).toBeUndefined();
  expect(await screen.findByText('New key “Late robot”')).toBeTruthy();
  expect(screen.getByText(/nothing was booked. You have 10 keys/)).toBeTruthy();
  await session.service.control('answer', { path: '/rest/public-api' });
});
