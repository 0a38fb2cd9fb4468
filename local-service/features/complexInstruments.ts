/*
 * Registers the service's answers about appropriateness tests and consents for complex
 * instruments. One map, local to the registration call, holds test results and consents per
 * customer. Submitting a test writes the result there, and the status, pending and consent answers
 * read it back. For crypto notes the order matters: a passed test starts a day of reflection, and
 * the consent is accepted after that day, which also ends the customer's offer.
 */
import { Time } from '@/core/util/time';
import {
  type ComplexInstrumentsTestStatus,
  type ComplexInstrumentsTestType,
  useGenerateComplexInstrumentsTest,
  useGetComplexInstrumentsAppropriatenessTestStatus,
  useGetComplexInstrumentsPendingAppropriatenessTests,
  useSubmitComplexInstrumentsAppropriatenessTest,
} from '@/features/account-setup/complexInstrumentsEndpoints';
import { useGetComplexInstrumentSubclasses } from '@/features/account-setup/complexInstrumentSubclasses';
import {
  useAcceptCryptoETNConsent,
  useAcceptRestrictedInvestorConsent,
  useGetCryptoETNComplexInstrumentsStatus,
  useGetCryptoETNConsentStatus,
  useGetRestrictedInvestorConsentStatus,
} from '@/features/account-setup/cryptoEtnEndpoints';
import type { Customer } from '../customers';
import { createNewcomer } from '../newcomers';
import { Refusal, type Service } from '../service';
import { endOffer } from './promotions';

/**
 * The keys double as the list of complex subclasses that the service hands out.
 */
const testTypes: Record<string, ComplexInstrumentsTestType> = { LEVERAGED_FUND: 'ETF', CRYPTO_FUND: 'CRYPTO_ETN' };

const questions = {
  leverage: ['leverage-thirty', 'leverage-ten', 'leverage-three'],
  issuer: ['issuer-protected', 'issuer-all', 'issuer-exchange'],
  loss: ['loss-half', 'loss-none', 'loss-all'],
};
/**
 * One answer to each of the questions above.
 */
const right = ['leverage-thirty', 'issuer-all', 'loss-all'];

/**
 * A test without an entry counts as not taken. Entries are partial, because getStatus fills in the
 * type and the failed default.
 */
type State = { tests: Partial<Record<ComplexInstrumentsTestType, Partial<ComplexInstrumentsTestStatus>>>; consents: Set<string> };

/** The tests that stand before instruments that not everybody understands, and what crypto notes ask for besides. */
export function answerComplexInstruments(service: Service): void {
  // Counts from the service's own clock, which can be set, so results follow that clock and not
  // the machine's.
  const inDays = (days: number) => new Date(service.now() + days * Time.DAY).toISOString();
  const due = createNewcomer(101, 'Lotte', 'Arden', 'EQUITY');
  const reflected = createNewcomer(102, 'Miro', 'Kessel', 'EQUITY');
  service.customers.push(due, reflected);

  // Keyed by the customer object itself, so a copy of a customer would start with an empty state.
  const states = new Map<Customer, State>([
    [due, { tests: { ETF: { deadline: inDays(10) }, ETN: { deadline: inDays(10), cooldownUntil: inDays(1) } }, consents: new Set() }],
    [reflected, { tests: { CRYPTO_ETN: { isPassed: true } }, consents: new Set(['restricted-investor']) }],
  ]);
  // Stores the empty state on first use, since callers change the returned object and those
  // changes would otherwise be lost.
  const getState = (customer: Customer): State => {
    const state = states.get(customer) ?? { tests: {}, consents: new Set() };
    states.set(customer, state);
    return state;
  };
  // The stored entry is spread last so that it overrides isPassed: false.
  const getStatus = (customer: Customer, testType: ComplexInstrumentsTestType): ComplexInstrumentsTestStatus => ({
    testType,
    isPassed: false,
    ...getState(customer).tests[testType],
  });

  service.answer(useGetComplexInstrumentSubclasses, () => Object.keys(testTypes));
  service.answer(useGetComplexInstrumentsAppropriatenessTestStatus, ({ customer, body }) => {
    // Takes the first subclass that has a test. If none has one, the request is refused as not
    // complex.
    const testType = body.map((subclass) => testTypes[subclass]).find((type) => type !== undefined);
    if (!testType) throw new Refusal(400, { code: 'NotComplex' });
    return getStatus(customer, testType);
  });
  service.answer(useGetCryptoETNComplexInstrumentsStatus, ({ customer }) => getStatus(customer, 'CRYPTO_ETN'));
  service.answer(useGetComplexInstrumentsPendingAppropriatenessTests, ({ customer }) => ({
    expiringTests: (Object.keys(getState(customer).tests) as ComplexInstrumentsTestType[]).flatMap((testType) => {
      // Pending means not passed and with a deadline, so a failed test that never had a deadline
      // isn't listed.
      const { isPassed, deadline, cooldownUntil } = getStatus(customer, testType);
      return isPassed || !deadline ? [] : [{ testType, deadline, cooldownUntil }];
    }),
  }));
  service.answer(useGenerateComplexInstrumentsTest, () => ({
    questions: Object.entries(questions).map(([key, answers]) => ({ key, answers: answers.map((answer) => ({ key: answer })) })),
  }));
  service.answer(useSubmitComplexInstrumentsAppropriatenessTest, ({ customer, body: { testType, questions: given } }) => {
    const status = getStatus(customer, testType);
    const fail = (cooldown: string) => new Refusal(400, { code: 'TestFailedException', cooldown });
    // During a cooldown the answers aren't graded, and the refusal repeats the running end time
    // instead of extending it.
    if (status.cooldownUntil && Date.parse(status.cooldownUntil) > service.now()) throw fail(status.cooldownUntil);
    const isPassed = given.length === right.length && given.every(({ answerKey }) => right.includes(answerKey));
    // Saved before the refusal below is thrown, so that a failure leaves its one-day cooldown
    // behind. Spreading the old status keeps the deadline. cooldownUntil is an ISO string, while
    // reflectionUntil is in milliseconds.
    getState(customer).tests[testType] = {
      ...status,
      isPassed,
      cooldownUntil: isPassed ? null : inDays(1),
      reflectionUntil: isPassed && testType === 'CRYPTO_ETN' ? service.now() + Time.DAY : null,
    };
    if (!isPassed) throw fail(inDays(1));
  });

  const hasConsented = (customer: Customer, name: string) => ({ accepted: getState(customer).consents.has(name) });
  service.answer(useGetRestrictedInvestorConsentStatus, ({ customer }) => hasConsented(customer, 'restricted-investor'));
  service.answer(useGetCryptoETNConsentStatus, ({ customer }) => hasConsented(customer, 'crypto-etn'));
  service.answer(useAcceptRestrictedInvestorConsent, ({ customer }) => void getState(customer).consents.add('restricted-investor'));
  service.answer(useAcceptCryptoETNConsent, ({ customer }) => {
    const { isPassed, reflectionUntil } = getStatus(customer, 'CRYPTO_ETN');
    // A missing reflectionUntil counts as 0, so a customer who starts out with the test passed
    // needn't wait.
    if (!isPassed || (reflectionUntil ?? 0) > service.now()) throw new Refusal(400, { code: 'TooEarly' });
    getState(customer).consents.add('crypto-etn');
    // Until then it leads back here.
    endOffer(service, customer, 'crypto-notes', 'tradable-instrument-header');
  });
}
