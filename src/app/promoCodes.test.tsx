import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { initLocalisation } from '@/core/l10n/localisation';
import { localisationConfiguration } from '@/core/l10n/localisationConfiguration';
import { useGlobalLoaderStore } from '@/core/ui/components/globalLoader';
import { depositArch } from '@/features/deposits/depositArch';
import { useGetEquityHistoryForAccountAndType } from '@/features/history/equityHistoryEndpoints';
import { useInstrumentsStore } from '@/features/instruments/instrumentsStore';
import { instruments } from '@/features/instruments/registerInstruments';
import { applyPromoCodes } from '@/features/promotions/applyPromoCodes';
import { PromoResponseSchema } from '@/features/promotions/promoCodeEndpoints';
import { openRewardTerms, registerPromoInterestBonusAttributedListener } from '@/features/promotions/promoCodes';
import { claimRewardFlyout, enterPromoCodesScreen } from '@/features/promotions/promoCodeScreens';
import { promotions } from '@/features/promotions/registerPromotions';
import { getAccountType } from '@/store/customer/customer';
import { switchAccount } from '@/store/session/switchAccount';
import { holdAnswer, renderInApp, setUpSession } from '@/store/testing';
import { composePromotions } from './composePromotions';

const session = setUpSession({ features: [instruments, promotions, { start: composePromotions }] });
beforeAll(() => initLocalisation(localisationConfiguration));

const pause = () => act(() => new Promise((resolve) => setTimeout(resolve, 450)));

/** Types the code in and uses it. */
async function enter(code: string): Promise<void> {
  await act(() => enterPromoCodesScreen.open({}, { strategy: 'modal' }));
  fireEvent.change(await screen.findByLabelText('Your code'), { target: { value: code } });
  await pause();
  fireEvent.click(screen.getByRole('button', { name: 'Use code' }));
}

test.each([
  ['HARVEST26', 'You’ve got a free share', /^One share of Alder & Finch Foods is yours/, 'Done'],
  ['TENNER', 'You’ve got £10.00', /^£10.00 is in your account/, 'Done'],
  ['FIRSTSTEP', 'One step to go', /^Deposit by .* and your reward/, 'Deposit'],
  ['HUNDRED', 'One step to go', /^Invest £100.00 or more/, 'Done'],
  ['RATEUP', 'Your code counts', /^Your cash earns up to 5.5%/, 'Done'],
  ['RATELATER', 'Your code counts', /^Deposit by/, 'Deposit'],
  ['FRIENDLESS', 'No reward yet', /no share to give away right now/, 'Invite friends'],
  ['FRIENDLY', 'No reward yet', /^We can’t give you the reward/, 'Done'],
])('%s', async (code, title, body, button) => {
  const { unmount } = renderInApp(null as never);
  await enter(code);
  expect(await screen.findByText(title)).toBeTruthy();
  expect(screen.getByText(body)).toBeTruthy();
  expect(screen.getByRole('button', { name: button })).toBeTruthy();
  act(() => enterPromoCodesScreen.closeAllModals());
  await pause();
  unmount();
});

test('who has paid in for a reward isn’t asked to pay in once more', async () => {
  const { unmount } = renderInApp(null as never);
  await enter('FRIENDLATER');
  expect(await screen.findByText('One step to go')).toBeTruthy();
  const config = { sourceUI: 'promo-code' } as const;
  act(() => depositArch.emit('depositClosed', { config, isSuccess: false, mayBePaid: false }));
  await pause();
  expect(screen.getByText('One step to go')).toBeTruthy();
  act(() => depositArch.emit('depositClosed', { config, isSuccess: false, mayBePaid: true }));
  await waitFor(() => expect(screen.queryByText('One step to go')).toBeNull());
  unmount();
});

test('a code that was typed in while practising counts once the customer is in their Invest account', async () => {
  expect(await switchAccount({ type: 'by-trading-type', tradingType: 'EQUITY', subSystem: 'DEMO', sourceUI: 'more' })).toBe(true);
  const { unmount } = renderInApp(null as never);
  await enter('FRIEND');
  expect(await screen.findByText('The share is in your Invest account.')).toBeTruthy();
  act(() => enterPromoCodesScreen.closeAllModals());
  await pause();
  await enter('INVESTONLY');
  expect(await screen.findByText(/^A free share goes into your Invest account/)).toBeTruthy();
  expect(screen.getByText('One step to go')).toBeTruthy();
  await pause();
  fireEvent.click(screen.getByRole('button', { name: 'Switch to Invest' }));
  await waitFor(() => expect(getAccountType()).toBe('LIVE'));
  await pause();
  await enter('INVESTONLY');
  expect(await screen.findByText(/^One share of Alder & Finch Foods is yours/)).toBeTruthy();
  act(() => enterPromoCodesScreen.closeAllModals());
  await pause();
  unmount();
});

test('a share that can’t be looked up yet is the customer’s all the same', async () => {
  const answer = (path: string, status: number, body: object) => session.service.control('answer', { path, status, body });
  const context = { instrumentCode: 'LATE_EQ', sellableFrom: '1 May' };
  const outcome = { programType: 'PromoCodes', status: 'BonusAttributed', rewardType: 'share', rewardStatus: 'accepted', context };
  await answer('/rest/v4/voucher-claims', 200, outcome);
  await answer('/instrumentarium/v2/instruments/find', 503, {});
  const { unmount } = renderInApp(null as never);
  await enter('LATE');
  expect(await screen.findByText('You’ve got a free share')).toBeTruthy();
  expect(screen.queryByText(/no share to give away/)).toBeNull();
  await answer('/instrumentarium/v2/instruments/find', 200, []);
  expect(await screen.findByText(/no share to give away/, {}, { timeout: 60_000 })).toBeTruthy();
  for (const path of ['/rest/v4/voucher-claims', '/instrumentarium/v2/instruments/find']) {
    await session.service.control('answer', { path, body: {} });
  }
  act(() => enterPromoCodesScreen.closeAllModals());
  await pause();
  unmount();
});

test('a share is announced also while there is no catalogue', async () => {
  const context = { instrumentCode: 'ALDR_EQ', sellableFrom: '1 May' };
  const outcome = { programType: 'PromoCodes', status: 'BonusAttributed', rewardType: 'share', rewardStatus: 'accepted', context };
  await session.service.control('answer', { path: '/rest/v4/voucher-claims', status: 200, body: outcome });
  const catalogue = useInstrumentsStore.getState();
  const { unmount } = renderInApp(null as never);
  act(() => useInstrumentsStore.setState(useInstrumentsStore.getInitialState(), true));
  await enter('EARLY');
  expect(await screen.findByText('You’ve got a free share', {}, { timeout: 60_000 })).toBeTruthy();
  expect(screen.queryByText(/no share to give away/)).toBeNull();
  act(() => useInstrumentsStore.setState(catalogue, true));
  expect(await screen.findByText(/^One share of Alder & Finch Foods is yours/)).toBeTruthy();
  await session.service.control('answer', { path: '/rest/v4/voucher-claims', body: {} });
  act(() => enterPromoCodesScreen.closeAllModals());
  await pause();
  unmount();
});

test('what a code has brought is in the account, once, and nobody can leave before they hear of it', async () => {
  const { unmount } = renderInApp(null as never);
  const sending = holdAnswer('/rest/v4/voucher-claims');
  await enter('HARVEST26');
  await sending.isHeld();
  expect(useGlobalLoaderStore.getState()['without-mask']).toBe(true);
  sending.letThrough();
  expect(await screen.findByText('You’ve used this code already.')).toBeTruthy();
  const history = await useGetEquityHistoryForAccountAndType.endpoint.execute({ path: { type: 'all' }, query: { limit: 20 } });
  const booked = history.ok ? history.data.data.map(({ heading, amount }) => [heading.context?.name ?? heading.key, amount?.amount]) : [];
  const [bonus] = booked.filter(([name]) => name === 'history.record.bonus').slice(-1);
  const [share] = booked.filter(([name]) => name === 'Alder & Finch Foods').slice(-1);
  expect(bonus?.[1]).toBeGreaterThan(0);
  expect(share?.[1]).toBe(-Number(bonus?.[1]));
  unmount();
});

test('only a code for a higher rate is announced, and one that the ISA has no room for is explained', async () => {
  const announced = jest.fn();
  const stop = registerPromoInterestBonusAttributedListener(announced);
  const { unmount } = renderInApp(null as never);
  await session.logIn('hana@example.com');
  expect((await applyPromoCodes('RATELATER'))?.status).toBe('NotEligibleYet');
  expect(announced).not.toHaveBeenCalled();
  await applyPromoCodes('RATEUP');
  expect(announced).toHaveBeenCalledTimes(1);
  stop();

  expect(await applyPromoCodes('ISANEARLY')).toBeUndefined();
  expect(await screen.findByText(/worth more than the £12.50 that you can still put/)).toBeTruthy();
  unmount();
});

test('a reward that is still to be earned is described anew each time, and not at all when nothing is known of it', async () => {
  const { unmount } = renderInApp(null as never);
  expect(await claimRewardFlyout.open()).toBe(true);
  expect(await screen.findByText(/^Invest £100.00 or more, and a free share worth up to £100.00/)).toBeTruthy();
  act(() => claimRewardFlyout.closeAll());
  await session.service.control('answer', { path: '/rest/v1/promo-reward-info', status: 200, body: { triggerType: 'first-deposit' } });
  jest.spyOn(console, 'error').mockImplementation(() => {});
  expect(await claimRewardFlyout.open()).toBe(false);
  unmount();
});

test('an answer fits its own programme, and only some of them have terms', () => {
  const answer = { programType: 'PromoInterest', status: 'SwitchToInvestRequired', context: {} };
  expect(PromoResponseSchema.safeParse(answer).success).toBe(false);
  expect(PromoResponseSchema.safeParse({ ...answer, programType: 'PromoCodes' }).success).toBe(true);
  expect(openRewardTerms('PromoInterest')).toBe(false);
  expect(openRewardTerms('PromoCodes')).toBe(true);
});
