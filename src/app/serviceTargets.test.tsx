import { waitFor } from '@testing-library/react';
import { getOpenScreens } from '@/core/layout/places';
import { openServiceTarget } from '@/core/layout/serviceTargets';
import { flows } from '@/features/flows/registerFlows';
import { history } from '@/features/history/registerHistory';
import { instrumentPage } from '@/features/instrument-page/registerInstrumentPage';
import { instruments } from '@/features/instruments/registerInstruments';
import { shareLending } from '@/features/share-lending/registerShareLending';
import { social } from '@/features/social/registerSocial';
import { verification } from '@/features/verification/registerVerification';
import { press, renderInApp, setUpSession } from '@/store/testing';

setUpSession({ features: [flows, history, instrumentPage, instruments, shareLending, social, verification] });

const shareLendingFlow = {
  flow: 'share-lending',
  firstStep: 'share-lending-step-how-it-works',
  lastStep: 'share-lending-step-no-commitments',
  sourceUI: 'notification',
  displaysProgress: true,
  isUserInitiated: true,
  customFlowData: { mode: 'info' },
  customFlowSaveableData: {},
};

test.each([
  ['companyProfile', { ticker: 'NVLT_US_EQ' }],
  ['instrumentHistory', { ticker: 'NVLT_US_EQ' }],
  ['pieHistory', { pieId: 1011 }],
  ['shareLendingDailyPaymentDetails', { transactionId: 'payment-1' }],
  ['socialProfile', { id: 'profile-1' }],
  ['sharedPie', { pieId: '1011' }],
  ['identityVerificationAdditionalInformationRequired', null],
  ['verifyCardOwnershipVerificationRequestedScreen', null],
  ['flow', shareLendingFlow, 'flowStep'],
  ['flow', { ...shareLendingFlow, layerDescriptor: { priority: { schedule: true, id: 'lending' } } }, 'flowStep'],
])('a message of the service opens "%s"', async (screen, payload, opened = screen) => {
  expect(await openServiceTarget({ screen, payload }, { sourceUI: 'push-notification' })).toEqual({ ok: true, data: undefined });
  await waitFor(() => expect(getOpenScreens().map(({ screenId }) => screenId)).toContain(opened));
});

test('what a fund holds leads on to all of it, also from a message', async () => {
  renderInApp(<></>);
  await openServiceTarget({ screen: 'etfAllocations', payload: { ticker: 'WRLD_EQ' } }, { sourceUI: 'push-notification' });
  await press('all-holdings');
  await waitFor(() => expect(getOpenScreens().at(-1)?.screenId).toBe('etfAssetAllocationAllHoldings'));
});
