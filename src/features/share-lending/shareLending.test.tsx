import { fireEvent, screen, waitFor } from '@testing-library/react';
import { dispatch } from '@/core/centralStore/centralStore';
import { renderInApp, setUpSession } from '@/store/testing';
import { InstrumentShareLendingFlyoutContent } from './flyouts/InstrumentShareLendingFlyoutContent';
import { InstrumentExploreFurtherEarnInterestItem } from './InstrumentExploreFurtherEarnInterestItem';
import { shareLending } from './registerShareLending';
import { useGetInstrumentShareLendingInfo, useGetShareLendingStatus, useSetShareLendingStatus } from './shareLendingEndpoints';
import { shareLendingDashboardTabScreen, shareLendingOptInScreen } from './shareLendingScreens';
import { shareLendingSlice } from './shareLendingSlice';
import { getShareLendingStatus } from './shareLendingStatus';

const session = setUpSession({ features: [shareLending] });
const { openOptInFlow, openOptInFlowOrDashboard, updateStatus } = shareLendingSlice.actions;
const sourceUI = 'test';
const openOptIn = jest.spyOn(shareLendingOptInScreen, 'open');
const openDashboard = jest.spyOn(shareLendingDashboardTabScreen, 'open');
beforeEach(() => jest.clearAllMocks());

test('whoever never agreed reads of the risks first, and switches nothing on by a look at an instrument', async () => {
  renderInApp(
    <>
      <InstrumentExploreFurtherEarnInterestItem instrument={{ ticker: 'HLCN_EQ' }} />
      <InstrumentShareLendingFlyoutContent ticker="HLCN_EQ" close={() => {}} />
    </>,
  );
  const earn = await screen.findByTestId('share-lending-flyout-earn-interest-button');
  expect((await screen.findByTestId('share-lending-rate')).textContent).toBe('14.20%');
  expect(screen.queryByTestId('share-lending-value')).toBeNull();
  fireEvent.click(earn);
  await waitFor(() => expect(openOptIn).toHaveBeenCalledTimes(1));
  dispatch(openOptInFlowOrDashboard({ sourceUI }));
  await waitFor(() => expect(openOptIn).toHaveBeenCalledTimes(2));
  expect(getShareLendingStatus()).toBe('EMPTY');

  dispatch(updateStatus({ status: 'ACCEPTED', sourceUI }));
  await screen.findByText('Lending');
  dispatch(openOptInFlow({ sourceUI }));
  dispatch(openOptInFlowOrDashboard({ sourceUI }));
  await waitFor(() => expect(openDashboard).toHaveBeenCalledTimes(1));
  expect(openOptIn).toHaveBeenCalledTimes(2);
});

test('a refused change of the status changes nothing', async () => {
  renderInApp(<></>);
  await session.service.control('answer', { path: '/rest/trading/v1/share-lending/account/status', status: 500 });
  const put = jest.spyOn(useSetShareLendingStatus, 'execute');
  dispatch(updateStatus({ status: 'REJECTED', sourceUI }));
  await waitFor(() => expect(put).toHaveBeenCalled());
  await put.mock.results[0]!.value;
  expect(getShareLendingStatus()).toBe('ACCEPTED');
  await session.service.control('answer', { path: '/rest/trading/v1/share-lending/account/status' });
});

test('an account that can’t lend asks nothing, and one that does has its facts', async () => {
  await session.logIn('bruno@example.com');
  const read = jest.spyOn(useGetShareLendingStatus, 'execute');
  dispatch(openOptInFlowOrDashboard({ sourceUI }));
  await new Promise((resolve) => setTimeout(resolve, 200));
  expect(read).not.toHaveBeenCalled();

  await session.logIn('edgar@example.com');
  expect(getShareLendingStatus()).toBeUndefined();
  dispatch(openOptInFlowOrDashboard({ sourceUI }));
  await waitFor(() => expect(openDashboard).toHaveBeenCalledTimes(1));
  const holding = await useGetInstrumentShareLendingInfo.execute({ query: { ticker: 'WRLD_EQ' } });
  expect(holding).toMatchObject({ ok: true, data: { demand: 'LOW' } });
});
