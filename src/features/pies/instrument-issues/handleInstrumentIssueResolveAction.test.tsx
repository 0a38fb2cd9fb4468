import { fireEvent, screen, waitFor } from '@testing-library/react';
import { renderInApp, setUpSession } from '@/store/testing';
import { fetchAllPies } from '../fetchPies';
import { openPieInstrumentIssue } from '../openPieInstrumentIssue';
import { getPie, PiesActions } from '../pieStore';
import { handleInstrumentIssueResolveAction } from './handleInstrumentIssueResolveAction';

const session = setUpSession({});

test.each(['/rest/v1/complex-instruments/config/complex-types', '/rest/v3/complex-instruments', '/rest/v2/complex-instruments/questions'])(
  'who presses for the test that an instrument needs is told when %s fails',
  async (path) => {
    renderInApp(<></>);
    await session.service.control('answer', { path, status: 500, body: {} });
    await handleInstrumentIssueResolveAction({
      resolveAction: { name: 'PASS_COMPLEX_INSTRUMENT_APP_TEST', context: { subclasses: ['LEVERAGED_FUND'] } },
    });
    fireEvent.click(await screen.findByText('OK'));
    await waitFor(() => expect(screen.queryByText('OK')).toBeNull());
    await session.service.control('answer', { path });
  },
);

test('an issue that a test has settled goes from the pie', async () => {
  await fetchAllPies(true);
  const pieId = 1012;
  const getIssues = () => getPie(pieId)!.instruments[0]!.issues;
  PiesActions.updatePie(pieId, (pie) => void pie.instruments[0]!.issues.push({ name: 'TEST_NEEDED', severity: 'REVERSIBLE' }));
  expect(getIssues()).toHaveLength(1);
  await handleInstrumentIssueResolveAction({ resolveAction: { name: 'PASS_COMPLEX_INSTRUMENT_APP_TEST' }, pieId });
  await waitFor(() => expect(getIssues()).toEqual([]));
});

test('an issue comes with what the service says can be done about it', async () => {
  renderInApp(<></>);
  const path = '/rest/autoinvest/v1/instrument-issues/TEST_NEEDED/resolve-action';
  await session.service.control('answer', { path, status: 200, body: { name: 'EXPORT' } });
  await openPieInstrumentIssue({ pieId: 1012, ticker: 'ALDR_EQ', issue: { name: 'TEST_NEEDED', severity: 'REVERSIBLE' } });
  expect(await screen.findByText('Take out of the pie')).toBeTruthy();
});
