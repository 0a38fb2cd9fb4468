import { act, render } from '@testing-library/react';
import { Text } from 'react-native';
import { startTestServer } from '@/core/api/testServer';
import { type CustomerFacts, setCustomerFactsSource } from '@/core/util/customerFacts';
import { changeSession } from '@/core/util/session';
import { type FeaturesEdge, FeaturesEdgeSchema, fetchFeaturesEdge, getFeaturesEdgeFlag, useFeaturesEdgeFlag } from './featuresEdge';

const loggedOut: CustomerFacts = { isLoggedIn: false };
const ada: CustomerFacts = { isLoggedIn: true, dealer: 'KORAUK', countryCode: 'GB', currencyCode: 'GBP', accountType: 'LIVE' };

let facts = loggedOut;
const listeners = new Set<() => void>();
const show = (next: CustomerFacts) => {
  facts = next;
  for (const listener of [...listeners]) listener();
};
setCustomerFactsSource({
  getFacts: () => facts,
  subscribe(listener) {
    listeners.add(listener);
    return () => void listeners.delete(listener);
  },
});

let customerId = 0;
let flags: Partial<FeaturesEdge> = {};
let service: Awaited<ReturnType<typeof startTestServer>>;
beforeAll(async () => {
  service = await startTestServer();
  service.answer = ({ url }) => (url.includes('currency=EUR') ? [200, {}] : [200, flags]);
});
afterAll(() => service.stop());
beforeEach(() => {
  service.requests.length = 0;
  changeSession({ customerId: ++customerId, accountId: 1 });
  show(loggedOut);
});

test('reads what the service leaves out as the defaults', () => {
  const inviteAFriend = { eligible: true, hasCampaign: false, maxBonusAmount: 100, currencyCode: 'GBP' };
  expect(FeaturesEdgeSchema.parse({ bonusPrograms: { inviteAFriend } })).toMatchObject({
    portfolioAnalysesDisabled: true,
    mandatoryPasscodeConfig: { enabledForRegisteredAfterDate: null, migrationMaxDelayHours: 336 },
    bonusPrograms: { inviteAFriend, promoCodeEnabled: false },
  });
  expect(FeaturesEdgeSchema.safeParse({ bavFlowConfig: {} }).success).toBe(false);
});

test('the defaults count until there is an answer, for each kind of account its own', async () => {
  const getActions = () => getFeaturesEdgeFlag(({ contactUsConfig }) => contactUsConfig.options.map(({ action }) => action));
  expect(await fetchFeaturesEdge()).toMatchObject({ ok: false, error: { info: { code: 'NotLoggedIn' } } });
  expect([service.requests.length, getActions()]).toEqual([0, ['EMAIL_US']]);
  show(ada);
  expect([getActions(), getFeaturesEdgeFlag('portfolioAnalysesDisabled')]).toEqual([['NEW_CHAT', 'EMAIL_US'], true]);

  flags = { portfolioAnalysesDisabled: false };
  await fetchFeaturesEdge();
  await fetchFeaturesEdge();
  expect([service.requests.length, getFeaturesEdgeFlag('portfolioAnalysesDisabled')]).toEqual([1, false]);
  // The same flags, but no chat for practice money.
  show({ ...ada, accountType: 'DEMO' });
  expect([getActions(), getFeaturesEdgeFlag('portfolioAnalysesDisabled')]).toEqual([['EMAIL_US'], false]);
  flags = { portfolioAnalysesDisabled: true };
  await fetchFeaturesEdge({ ignoreCache: true });
  expect(getFeaturesEdgeFlag('portfolioAnalysesDisabled')).toBe(true);
});

test('a component follows the flags of whoever is logged in', async () => {
  function Transfers() {
    return <Text>{`transfers: ${useFeaturesEdgeFlag('portfolioTransfersEnabled')}`}</Text>;
  }
  flags = { portfolioTransfersEnabled: true };
  const view = render(<Transfers />);
  view.getByText('transfers: false');
  expect(service.requests).toHaveLength(0);
  act(() => show(ada));
  await view.findByText('transfers: true');
  act(() => show({ ...ada, currencyCode: 'EUR' }));
  view.getByText('transfers: false');
  await act(() => fetchFeaturesEdge());
  expect(service.requests.map(({ url }) => url)).toEqual([
    '/rest/features-edge/v2/accounts/features?currency=GBP&dealer=KORAUK&countryOfResidence=GB',
    '/rest/features-edge/v2/accounts/features?currency=EUR&dealer=KORAUK&countryOfResidence=GB',
  ]);
});
