import { getOpenScreens } from '@/core/layout/places';
import { openServiceTarget } from '@/core/layout/serviceTargets';
import { history } from '@/features/history/registerHistory';
import { instrumentPage } from '@/features/instrument-page/registerInstrumentPage';
import { instruments } from '@/features/instruments/registerInstruments';
import { shareLending } from '@/features/share-lending/registerShareLending';
import { social } from '@/features/social/registerSocial';
import { verification } from '@/features/verification/registerVerification';
import { setUpSession } from '@/store/testing';

setUpSession({ features: [history, instrumentPage, instruments, shareLending, social, verification] });

test.each([
  ['companyProfile', { ticker: 'NVLT_US_EQ' }],
  ['instrumentHistory', { ticker: 'NVLT_US_EQ' }],
  ['pieHistory', { pieId: 1011 }],
  ['shareLendingDailyPaymentDetails', { transactionId: 'payment-1' }],
  ['socialProfile', { id: 'profile-1' }],
  ['sharedPie', { pieId: '1011' }],
  ['identityVerificationAdditionalInformationRequired', null],
  ['verifyCardOwnershipVerificationRequestedScreen', null],
])('a message of the service opens "%s"', async (screen, payload) => {
  expect(await openServiceTarget({ screen, payload }, { sourceUI: 'push-notification' })).toEqual({ ok: true, data: undefined });
  expect(getOpenScreens().map(({ screenId }) => screenId)).toContain(screen);
});
