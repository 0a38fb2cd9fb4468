import { screen } from '@testing-library/react';
import { closeAllAlerts } from '@/core/ui/components/alerts';
import { switchAccount } from '@/store/session/switchAccount';
import { renderInApp, setUpSession } from '@/store/testing';
import { fetchAllPies } from './fetchPies';
import { useExecutePieInvest } from './pieOrderEndpoints';
import { pies } from './registerPies';
import { sendPieAction } from './sendPieAction';

const session = setUpSession({ features: [pies] });
const HOME = 1012;

test.each([
  { status: 409, outcome: 'refused', text: 'Nothing was bought or sold for Home team in your Invest account.' },
  { status: 504, outcome: 'unknown', text: /No answer came to your order for Home team.*in your Invest account/ },
])('an investment that is $outcome after a change of account is told with its pie and account', async ({ status, outcome, text }) => {
  renderInApp(<></>);
  await fetchAllPies(true);
  await session.service.control('answer', { path: `/rest/autoinvest/buckets/${HOME}/fund`, status });
  const body = { amount: 100, orders: [] };
  const sent = sendPieAction(HOME, 'INVEST', async () => {
    const answer = await useExecutePieInvest.execute({ path: { pieId: HOME }, query: { distributionType: 'BY_TARGETS' }, body });
    await switchAccount({ type: 'by-trading-type', tradingType: 'EQUITY', subSystem: 'DEMO', sourceUI: 'more' });
    return answer;
  });
  expect(await sent).toBe(outcome);
  expect(await screen.findByText(text)).toBeTruthy();
  closeAllAlerts();
  await switchAccount({ type: 'by-trading-type', tradingType: 'EQUITY', subSystem: 'LIVE', sourceUI: 'more' });
});
