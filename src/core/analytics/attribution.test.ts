import { configureStore } from '@reduxjs/toolkit';
import { setCentralStore } from '@/core/centralStore/centralStore';
import { prefsSlice } from '@/core/flags/prefsSlice';
import type { AppsFlyerData } from '@/core/schemas/attribution';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { initLocalStorage } from '@/core/storage/localStorageClient';
import { settings } from '@/core/util/buildSettings';
import { Time } from '@/core/util/time';
import { Amplitude } from './amplitude';
import { AppsFlyer } from './appsFlyer';
import { attachAmplitudeConversionTrackingDataUpdateListener, getAttributionParams, getInviterId } from './attribution';
import { takeConversionCookies } from './conversionCookies';
import { processAppOpenAttributionData, processInstallConversionData } from './installAttribution';

const getRecord = () => appLocalStorage.get('appsFlyerData');

beforeAll(async () => {
  setCentralStore(configureStore({ reducer: { prefs: prefsSlice.reducer } }));
  settings.websiteUrl = 'https://www.zelvio.example/app';
  await initLocalStorage();
});
beforeEach(() => appLocalStorage.set('appsFlyerData', {}));
afterEach(() => jest.restoreAllMocks());

const website = 'https://www.zelvio.example/app';

test.each<[link: string, record: AppsFlyerData]>([
  [`${website}/invite/ada`, { inviterId: 'ada' }],
  [`${website}/invite/`, {}],
  ['https://elsewhere.example/app/invite/ada', {}],
  [`${website}/promocodes/SPRING`, { zelvioCampaignName: 'PROMO_CODES', zelvioCampaignInfo: 'SPRING' }],
  [`${website}/promocodes/SPRING?camp_name=Tube&camp_info=Line`, { zelvioCampaignName: 'Tube', zelvioCampaignInfo: 'Line' }],
  ['https://elsewhere.example/?invId=bob', { inviterId: 'bob' }],
  ['invId=bob&camp_name=Bus', { inviterId: 'bob', zelvioCampaignName: 'Bus' }],
])('a link that opened the app tells where the customer came from: %s', (link, expected) => {
  processAppOpenAttributionData({ data: { link, pid: 7 } });
  const { referralAttributionTimestamp, appsflyerLatestLink, ...record } = getRecord();
  expect(record).toEqual(expected);
  expect(appsflyerLatestLink).toBe(link);
  expect(referralAttributionTimestamp !== undefined).toBe('inviterId' in expected);
});

test('the days in which an inviter counts run from the first time, and end', () => {
  const now = jest.spyOn(Date, 'now').mockReturnValue(0);
  processAppOpenAttributionData({ data: { link: `${website}/invite/ada` } });
  now.mockReturnValue(30 * Time.DAY);
  processAppOpenAttributionData({ data: { link: `${website}/invite/ada` } });
  expect(getInviterId()).toBe('ada');
  now.mockReturnValue(30 * Time.DAY + 1);
  expect(getInviterId()).toBeUndefined();
  expect(getRecord().inviterId).toBe('ada');
});

test('an install is read field by field, and its status always replaced', () => {
  processInstallConversionData({ data: { af_status: 'Non-organic', af_message: '', camp_info: 'Line', is_paid: 'true', adset_id: 9 } });
  expect(getRecord()).toEqual({ appsflyerStatus: 'Non-organic', zelvioCampaignInfo: 'Line' });
  expect(appLocalStorage.get('appsflyerAttributionData')).toMatchObject({ appsflyerIsPaid: true });
  processInstallConversionData({ data: { everflowTransactionId: 'tx' } });
  expect(getRecord().appsflyerStatus).toBeUndefined();

  // Without a campaign its information isn't passed on, and neither is what belongs to an install without an id.
  appLocalStorage.update('appsFlyerData', ({ value }) => void (value.appsflyerMediaSource = 'tube'));
  expect(getAttributionParams()).toMatchObject({ everflowTransactionId: 'tx', appsflyerIsPaid: true });
  expect(getAttributionParams()).not.toHaveProperty('zelvioCampaignInfo');
  expect(getAttributionParams()).not.toHaveProperty('appsflyerMediaSource');
  jest.spyOn(AppsFlyer, 'getAppsFlyerUID').mockReturnValue('install-1');
  expect(getAttributionParams()).toMatchObject({ appsFlyerID: 'install-1', appsflyerMediaSource: 'tube' });
});

test('no token of a link is kept', () => {
  processAppOpenAttributionData({ data: { link: `${website}/reset-password?token=abc123` } });
  expect(getRecord().appsflyerLatestLink).toBe(`${website}/reset-password?token=****`);
});

test("the website's cookies are taken, unless they can't be read, and product analytics hears of the campaign", () => {
  const setUserProperties = jest.spyOn(Amplitude, 'setUserProperties');
  attachAmplitudeConversionTrackingDataUpdateListener();
  takeConversionCookies('theme=dark');
  expect(getRecord()).toEqual({});
  const promotion = encodeURIComponent('{"camp_name":"Tube","camp_info":"Line"}');
  takeConversionCookies(`theme=dark; afct=${promotion}; MEDIA_SOURCE_COOKIE_KEY=poster; EVERFLOW_DATA={broken`);
  expect(getRecord()).toEqual({ zelvioCampaignName: 'Tube', zelvioCampaignInfo: 'Line', appsflyerMediaSource: 'poster' });
  expect(setUserProperties.mock.calls).toEqual([[{ campaign: 'Tube', campaignAdditionalInfo: 'Line' }]]);
});

test('a cookie says nothing new at the next start: who has followed a link since keeps its code', () => {
  const cookies = 'MEDIA_SOURCE_COOKIE_KEY=radio; EVERFLOW_DATA={"everflowTransactionId":"tx"}';
  takeConversionCookies(cookies);
  processAppOpenAttributionData({ data: { link: `${website}/promocodes/SPRING` } });
  for (const later of [cookies, 'MEDIA_SOURCE_COOKIE_KEY=radio']) takeConversionCookies(later);
  expect(getRecord()).toMatchObject({ appsflyerMediaSource: 'radio', everflowTransactionId: 'tx', zelvioCampaignInfo: 'SPRING' });
});

test('a new cookie speaks for itself alone: an older one takes back no inviter whom a link has told since', () => {
  const invitation = `${settings.referralInviteCookieName}={"invId":"ada"}`;
  takeConversionCookies(invitation);
  processAppOpenAttributionData({ data: { link: `${website}/invite/bob` } });
  for (const cookies of [`${invitation}; MEDIA_SOURCE_COOKIE_KEY=bus`, 'MEDIA_SOURCE_COOKIE_KEY=tram']) takeConversionCookies(cookies);
  expect(getRecord()).toMatchObject({ inviterId: 'bob', appsflyerMediaSource: 'tram', appsflyerLatestLink: `${website}/invite/bob` });
});
