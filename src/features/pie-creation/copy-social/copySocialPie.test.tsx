import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { handleBackPress } from '@/core/layout/backPress';
import { closeLayers } from '@/core/layout/layers';
import { getOpenScreens } from '@/core/layout/places';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { closeAllAlerts } from '@/core/ui/components/alerts';
import { ServerTime } from '@/core/util/serverTime';
import { delay } from '@/core/util/time';
import { instruments } from '@/features/instruments/registerInstruments';
import { notifications } from '@/features/notifications/registerNotifications';
import { CopySocialPieScreenId } from '@/features/pies/createPieScreenIds';
import { pies } from '@/features/pies/registerPies';
import { fetchAndConsumeSharedPie } from '@/features/social/fetchSocialPies';
import { social } from '@/features/social/registerSocial';
import { sharedPieScreen } from '@/features/social/sharedPieScreen';
import { useAcceptSocialTerms } from '@/features/social/socialTerms';
import { holdAnswer, press, renderInApp, setUpSession } from '@/store/testing';
import { CreatePieStateManagerActions } from '../createPieState';
import { getIsPieCreationInProgress } from '../getIsPieCreationInProgress';
import { createPiePersonaliseScreen } from '../new-pie/createPieScreens';
import { CreatePieActions, getCreatePieValue } from '../new-pie/createPieStore';
import { openCreatePie } from '../new-pie/openCreatePie';
import { pieCreation } from '../registerPieCreation';
import { prepareCreatePieStateForCopySocialPieAdjustAllocation } from './prepareCopyOfSocialPie';
import { prepareOverview } from './prepareCopySocialPieScreens';

const session = setUpSession({ features: [instruments, notifications, pies, pieCreation, social] });

const copy = (socialPieId: string, shares: Record<string, number>) =>
  openCreatePie({
    mode: 'overview-and-copy-social-pie',
    socialPieId,
    socialPieData: { name: 'Theirs', slices: Object.entries(shares).map(([ticker, share]) => ({ ticker, share })) },
  });
const getScreens = () => getOpenScreens().map(({ screenId }) => screenId);

test('a community pie that isn’t shared any more can still be copied, and one of which nothing can be held ends the flow', async () => {
  renderInApp(<></>);
  await useAcceptSocialTerms.execute({});
  expect(await copy('1', { WRLD_EQ: 0.6, GILT_EQ: 0.4 })).toBe(true);
  expect(getScreens()).toEqual([CopySocialPieScreenId.adjustAllocation]);
  expect(getCreatePieValue('socialPie')?.slices).toMatchObject([{ expectedShare: 0.6 }, { expectedShare: 0.4 }]);
  closeLayers({ maxZIndex: 0 });
  await waitFor(() => expect(getIsPieCreationInProgress()).toBe(false));

  expect(await copy('1', { OLDB_EQ: 1 })).toBe(false);
  expect(await screen.findByText(/None of this pie’s instruments/)).toBeTruthy();
  expect([getScreens(), getIsPieCreationInProgress(), getCreatePieValue('socialPie')]).toEqual([[], false, undefined]);
  closeAllAlerts();

  expect(await copy('90003', { WRLD_EQ: 1 })).toBe(true);
  expect(getScreens()).toEqual([CopySocialPieScreenId.overview]);
  closeLayers({ maxZIndex: 0 });
  await waitFor(() => expect(getIsPieCreationInProgress()).toBe(false));
});

test('slices that are found after the customer went back aren’t shown', async () => {
  renderInApp(<></>);
  await copy('90003', { WRLD_EQ: 1 });
  const path = '/rest/autoinvest/v1/instrument-issues';
  await session.service.control('delay', { path, ms: 1500 });
  const slices = [{ ticker: 'WRLD_EQ', expectedShare: 1, issues: [] }];
  const copying = prepareCreatePieStateForCopySocialPieAdjustAllocation({ id: '90003', name: 'Theirs', slices });
  closeLayers({ maxZIndex: 0 });
  expect([await copying, getCreatePieValue('socialPie')]).toEqual([false, undefined]);
  await session.service.control('delay', { path, ms: 0 });
});

test('who has left before a pie turns out to be gone can make another one', async () => {
  renderInApp(<></>);
  const opening = prepareOverview({ id: '1', name: 'Theirs', slices: [{ ticker: 'WRLD_EQ', share: 1 }] });
  CreatePieStateManagerActions.reset();
  expect([await opening, getScreens(), getIsPieCreationInProgress()]).toEqual([{ continue: false }, [], false]);
});

test('a copy holds what its maker has changed while the customer looked at the list, or at the pie', async () => {
  renderInApp(<></>);
  await useAcceptSocialTerms.execute({});
  const change = (slices: Record<string, number>) => session.service.control('original', { id: '90003', slices });
  const confirm = async (button: string) => {
    await press(await screen.findByTestId(button));
    await press(await screen.findByTestId('copy-pie-next-button'));
    await waitFor(() => expect(getScreens()).toContain(CopySocialPieScreenId.adjustAllocation));
    expect(getCreatePieValue('socialPie')?.name).toBe('One decision a decade');
    return getCreatePieValue('socialPie')?.slices.map(({ ticker, expectedShare }) => [ticker, expectedShare]);
  };
  const leave = async () => {
    closeLayers({ maxZIndex: 0 });
    await waitFor(() => expect(getIsPieCreationInProgress()).toBe(false));
  };

  // As a list knows it.
  await fetchAndConsumeSharedPie({ id: '90003' });
  await change({ WRLD_EQ: 0.7, GILT_EQ: 0.3 });
  const present = holdAnswer('/rest/social/v4/pies/shared', true);
  expect(await copy('90003', { WRLD_EQ: 0.8, GILT_EQ: 0.2 })).toBe(true);
  await present.isHeld();
  expect((await screen.findByTestId('shared-pie-cta')).getAttribute('aria-busy')).toBe('true');
  present.letThrough();
  const lookedAt = ServerTime.now();
  expect(await confirm('shared-pie-cta')).toEqual([
    ['WRLD_EQ', 0.7],
    ['GILT_EQ', 0.3],
  ]);
  // What changes from then on is offered.
  expect(getCreatePieValue('socialPie')?.lastUpdated).toBeLessThanOrEqual(lookedAt);
  await leave();

  await sharedPieScreen.open({ pieId: '90003', shouldGoToComments: false, source: 'test' });
  await screen.findByTestId('copy-social-pie');
  await change({ MEMSH_EQ: 1 });
  expect(await confirm('copy-social-pie')).toEqual([['MEMSH_EQ', 1]]);
  await leave();
});

test('who goes back right after “Copy” gets nothing opened over what they look at', async () => {
  renderInApp(<></>);
  await useAcceptSocialTerms.execute({});
  await sharedPieScreen.open({ pieId: '90003', shouldGoToComments: false, source: 'test' }, { strategy: 'modal' });
  await screen.findByTestId('copy-social-pie');
  const present = holdAnswer('/rest/social/v4/pies/shared', true);
  await press('copy-social-pie');
  await present.isHeld();
  act(() => void handleBackPress());
  present.letThrough();
  await act(() => delay(500));
  expect(screen.queryByRole('dialog')).toBeNull();
});

test('a pie isn’t called after one that was only looked at', async () => {
  renderInApp(<></>);
  await appLocalStorage.set('hasSeenReadyMadePiesDisclaimer_v2', true);
  for (const typed of [undefined, 'Mine']) {
    expect(await act(() => openCreatePie({ mode: 'choose-pie-type' }))).toBe(true);
    CreatePieActions.setSocialPie({ id: '90003', name: 'Theirs', slices: [] });
    await act(() => createPiePersonaliseScreen.open());
    expect(getCreatePieValue('name')).toBe('Copy of Theirs');
    if (typed) CreatePieActions.setName(typed);
    fireEvent.click((await screen.findAllByTestId('screen-header-back-button')).at(-1)!);
    await waitFor(() => expect(getCreatePieValue('socialPie')).toBeUndefined());
    expect(getCreatePieValue('name')).toBe(typed);
    closeLayers({ maxZIndex: 0 });
    await waitFor(() => expect(getIsPieCreationInProgress()).toBe(false));
  }
});

test('who is in an account without pies is told so before they put one together', async () => {
  await session.logIn('bruno@example.com');
  renderInApp(<></>);
  expect(await copy('90003', { WRLD_EQ: 1 })).toBe(false);
  expect(await screen.findByText(/You need an Invest or Stocks ISA account/)).toBeTruthy();
  closeAllAlerts();
});
