import { accessibility } from './accessibility';
import { accounts } from './accounts';
import { apiKey } from './apiKeys';
import { askForHelp } from './askForHelp';
import { becomeCustomer } from './becomeCustomer';
import { addBeneficiary } from './beneficiaries';
import { type Journey, play } from './browser';
import { investChange, moveCashToCard, readSpending } from './cardMoney';
import { activateCard, payOnline } from './cards';
import { findClosedPosition } from './cfdHistory';
import { cfdsNotYet, cfdsOnTheChart } from './cfds';
import { charts } from './charts';
import { closeAccounts } from './closeAccounts';
import { writePost } from './community';
import { copyPie } from './copyPie';
import { depositByBank } from './depositByBank';
import { everywhere } from './everywhere';
import { exchange } from './exchange';
import { followPie } from './followPie';
import { followStory } from './followStory';
import { gallery } from './gallery';
import { germanAndDark } from './germanAndDark';
import { heldSideways } from './heldSideways';
import { exportYear, findDividend } from './history';
import { home } from './home';
import { importPie } from './importPie';
import { instrument } from './instrument';
import { inviteFriend } from './inviteFriend';
import { learnCfds } from './learnCfds';
import { links } from './links';
import { lock } from './lock';
import { followPush, readMessages } from './messages';
import { moveFunds } from './moveFunds';
import { newAddress } from './newAddress';
import { newcomer } from './newcomer';
import { overlays } from './overlays';
import { photoFromPhone } from './photoFromPhone';
import { piePlan } from './piePlan';
import { portfolio, portfolioKinds } from './portfolio';
import { priceAlerts } from './priceAlerts';
import { proveBankAccount } from './proveBankAccount';
import { proveIdentity } from './proveIdentity';
import { playAtRandom } from './randomTabs';
import { readPosts } from './readPosts';
import { recurringDeposit } from './recurringDeposit';
import { refusedAfterLeaving, refusedFirstPayment } from './refusedDeposits';
import { returning } from './returning';
import { search } from './search';
import { secondFactor } from './secondFactor';
import { session } from './session';
import { sharedSession } from './sharedSession';
import { lendShares, lendingPayments } from './shareLending';
import { sharePie } from './sharePie';
import { signUp } from './signUp';
import { sourceOfWealth } from './sourceOfWealth';
import { isaAllowance, pensionContributions, taxExemption } from './taxes';
import { bringPortfolio, leaveWithPortfolio } from './transfers';
import { watchlists } from './watchlists';
import { withdraw } from './withdraw';

const journeys = {
  ...everywhere,
  newcomer,
  signUp,
  becomeCustomer,
  proveIdentity,
  photoFromPhone,
  proveBankAccount,
  learnCfds,
  sourceOfWealth,
  session,
  secondFactor,
  returning,
  lock,
  accounts,
  closeAccounts,
  home,
  depositByBank,
  recurringDeposit,
  refusedFirstPayment,
  refusedAfterLeaving,
  cfdsNotYet,
  findClosedPosition,
  cfdsOnTheChart,
  instrument,
  charts,
  portfolio,
  portfolioKinds,
  findDividend,
  exportYear,
  copyPie,
  followPie,
  sharePie,
  importPie,
  piePlan,
  activateCard,
  payOnline,
  readSpending,
  moveCashToCard,
  investChange,
  exchange,
  moveFunds,
  withdraw,
  isaAllowance,
  pensionContributions,
  taxExemption,
  lendShares,
  lendingPayments,
  addBeneficiary,
  apiKey,
  bringPortfolio,
  leaveWithPortfolio,
  priceAlerts,
  newAddress,
  germanAndDark,
  followPush,
  followStory,
  inviteFriend,
  readMessages,
  writePost,
  readPosts,
  askForHelp,
  watchlists,
  search,
  links,
  overlays,
  heldSideways,
  accessibility,
  gallery,
};

/** The random journeys: how many there are, and from which seed on. `RUNS=100 npm run journeys random` */
const { RUNS = '3', SEED = '1', AT_ONCE = '3' } = process.env;
const seeds = Array.from({ length: Number(RUNS) }, (_, index) => Number(SEED) + index);

const allJourneys: [name: string, journey: (tools: Journey) => Promise<void>][] = [
  ...Object.entries(journeys),
  ...Object.entries(sharedSession),
  ...seeds.map((seed) => [`random-${seed}`, (tools: Journey) => playAtRandom(seed, tools)] as const satisfies [string, unknown]),
];

const [serviceFile = '', ...names] = process.argv.slice(2);
/** Somebody waits for it, and wants to know soon what fails. */
const isAlone = names.length === 1 && !process.env.CI;
let failed = 0;
let passed = 0;
async function run(name: string, journey: (tools: Journey) => Promise<void>, isRepeated = false): Promise<void> {
  const startedAt = Date.now();
  try {
    await play(name, serviceFile, journey, isAlone ? 8000 : undefined);
    passed++;
    console.log(`✓ ${name} (${Date.now() - startedAt} ms)${isRepeated ? ', but only the second time: see above' : ''}`);
  } catch (error) {
    console.error(`✗ ${name}\n`, error);
    // A browser on a busy machine now and then misses a press. What fails twice is a fault.
    if (isRepeated || isAlone) failed++;
    else await run(name, journey, true);
  }
}

const isWanted = ([name]: [name: string, journey: unknown]) =>
  names.length === 0 || names.includes(name) || names.includes(name.replace(/-\d+$/, ''));
// Side by side: they wait more than they do.
const waiting = allJourneys.filter(isWanted);
const runNext = async () => {
  for (let next = waiting.shift(); next; next = waiting.shift()) await run(...next);
};
await Promise.all(Array.from({ length: Number(AT_ONCE) }, runNext));
console.log(`${passed} passed, ${failed} failed`);
process.exit(failed > 0 || passed === 0 ? 1 : 0);
