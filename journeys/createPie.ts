import type { Hand } from './hand';
import { beginNewPie, confirmPlan, payFirstDeposit } from './newPie';

/** From the first instrument to a pie that fills itself each month. The service makes it, but its answer gets lost: there is still only one. */
export async function createPie(hand: Hand): Promise<void> {
  const { press, type, see, takePicture, network } = hand;
  const requests: string[] = [];
  network.decide = ({ method, path }) => {
    if (method !== 'POST' || !path.endsWith('/rest/autoinvest/buckets')) return {};
    requests.push(path);
    return { fault: 'cut' };
  };

  await beginNewPie(hand);
  await press('Your own');
  await press('next-button');
  for (const [query, ticker, name] of [
    ['cadence rob', 'CDNC_EQ', 'Cadence Robotics'],
    ['alder', 'ALDR_EQ', 'Alder & Finch Foods'],
    ['brackley', 'BRKL_EQ', 'Brackley Motors'],
  ] as const) {
    await type('search-field', query);
    await press(`Add to the pie: ${name}`, `instrument-search-result-${ticker}`);
    await see(`Take out of the pie: ${name}`);
  }
  await press('pie-instruments-picked');

  // Thirds don't add up by themselves.
  await see('33.34%');
  await press('slice-BRKL_EQ');
  await type('target-BRKL_EQ', '20');
  await see('13.33% left to give');
  await takePicture('slices');
  await press('share-out');
  await see('All shared out');
  await press('submit-allocation');
  await press('investing-plan-AUTOINVEST');
  await type('pie-name', 'House by the sea');
  await press('submit-identity');
  await takePicture('plan');

  await confirmPlan(hand);
  if (requests.length !== 1) throw new Error(`The pie was asked for ${requests.length} times`);
  await payFirstDeposit(hand);
  await takePicture('pie');
}
