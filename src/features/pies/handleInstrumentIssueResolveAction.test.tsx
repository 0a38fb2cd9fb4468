import { fireEvent, screen, waitFor } from '@testing-library/react';
import { renderInApp, setUpSession } from '@/store/testing';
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
