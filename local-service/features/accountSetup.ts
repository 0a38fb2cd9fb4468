import { useValidateCoolOffPeriod, useConsentOmnibusBankAccount, useGetPrimaryNationality } from '@/core/api/sharedEndpoints';
import type { AccountSetupPhase, AccountSetupRejectReason } from '@/core/schemas/accountSetup';
import { CloseOnlyReasonSchema } from '@/core/schemas/closeOnly';
import { Time } from '@/core/util/time';
import { useAppropriatenessTestEvaluateScore, useGetAppropriatenessTestDataEndpoint } from '@/features/account-setup/appropriatenessTest';
import {
  useAcknowledgeFraudWarning,
  useConsentBeneficialOwnership,
  useValidateBirthday,
  getAppropriatenessRetestState,
  getCddRecheckDetails,
  markEducationalVideoWatched,
  submitCddRecheckDetails,
  useSubmitAccountDetailsPhaseMutation,
  useSubmitAppropriatenessRetestDataMutation,
  useSubmitAppropriatenessTestPhaseMutation,
  useSubmitFinancialDetailsPhaseMutation,
  useSubmitPersonalDetailsMutation,
  useSubmitProductRelevancePhase,
  useSubmitSippPersonalDetails,
  useSubmitTermsAndPoliciesPhaseMutation,
} from '@/features/account-setup/setupEndpoints';
import {
  type Inconsistency,
  useLogInconsistencyAccepted,
  useValidateFinancialDetailsInconsistenciesMutation,
} from '@/features/customer-details/financialInconsistencies';
import { useAccountSetupRejectAccount } from '@/features/customer-details/setupEndpoints';
import { accountProgressWsClient } from '@/store/onboarding/accountProgress';
import type { Account, Customer } from '../customers';
import { toGerman } from '../germanAnswers';
import { buildProgress, createNewcomer, phases } from '../newcomers';
import { choices, findChoice, getRanges, setupChoices } from '../questionnaire';
import { Refusal, type Service } from '../service';
import { describeForRecheck, noteDetails } from './customerDetails';

const LEVERAGE = 'leverage-1-to-10-question-v3';
const leverageChoices = ['100', '1000', '10000'].map((key, order) => ({ id: 6000 + order, key, order }));
const allChoices: Record<string, { id: number; key: string; order: number }[]> = {
  ...choices,
  ...setupChoices,
  [LEVERAGE]: leverageChoices,
};

/** The first answer is right, but for the leverage. */
const knowledge = [...Object.keys(setupChoices).slice(4), LEVERAGE];
const isRight = (question: string, id: number) => allChoices[question]?.[question === LEVERAGE ? 1 : 0]?.id === id;

const videos = ['How CFDs work', 'What leverage does', 'When positions are closed'].map((title, index) => ({
  snippet: { title, description: '', resourceId: { videoId: `video-${index}` }, publishedAt: '2026-01-05T09:00:00Z', thumbnails: {} },
}));

type CoolingOff = { deadline: number; reason: AccountSetupRejectReason; watched: Set<string>; tradingType: Account['tradingType'] };

const POOL_SIZE = 5;

/** Everything that is asked between the first log-in and the first order, and what becomes of the answers. */
export function answerAccountSetup(service: Service): void {
  const inRecheck = createNewcomer(47, 'Tilda', 'Marsh', 'EQUITY', {
    restrictions: { activeCloseOnly: true, closeOnlyReason: 'VERIFICATION_RECHECK', activeVerificationRecheck: true },
  });
  const coolingOffCustomer = createNewcomer(48, 'Ugo', 'Ferrant', 'CFD', { progress: buildProgress('APPROPRIATENESS_TEST') });
  service.customers.push(
    createNewcomer(41, 'Nils', 'Whitlow', 'EQUITY', { progress: buildProgress('PERSONAL_DETAILS') }),
    createNewcomer(42, 'Oskar', 'Brandt', 'EQUITY', { progress: buildProgress('FINANCIAL_DETAILS') }),
    createNewcomer(43, 'Petra', 'Holm', 'EQUITY', { progress: buildProgress('ACCOUNT_DETAILS') }),
    createNewcomer(44, 'Quinn', 'Ashby', 'EQUITY', { progress: buildProgress('PRODUCT_RELEVANCE') }),
    createNewcomer(45, 'Rosa', 'Tamm', 'SIPP', { progress: buildProgress('TERMS_AND_POLICIES') }),
    createNewcomer(104, 'Elke', 'Sommer', 'EQUITY', { progress: buildProgress('TERMS_AND_POLICIES'), dealer: 'ZELVDE', countryCode: 'DE' }),
    createNewcomer(46, 'Sven', 'Aldous', 'CFD', { retestDeadline: service.now() + 14 * Time.DAY }),
    inRecheck,
    coolingOffCustomer,
  );

  const coolingOffs = new Map<Customer, CoolingOff>([
    [coolingOffCustomer, { deadline: service.now() + Time.DAY, reason: 'KNOWLEDGE_TEST_FAILED', watched: new Set(), tradingType: 'CFD' }],
  ]);
  let draws = 0;

  const describe = (customer: Customer) => {
    const coolingOff = coolingOffs.get(customer);
    if (!coolingOff || coolingOff.deadline <= service.now()) return undefined;
    const { deadline, reason, watched } = coolingOff;
    return {
      coolingOffDeadline: new Date(deadline).toISOString(),
      reason,
      videos:
        reason === 'KNOWLEDGE_TEST_FAILED'
          ? {
              minimumVideosToWatch: 2,
              watchedVideoIds: [...watched],
              items: service.isGerman(customer) ? toGerman(videos) : videos,
              minimumTimeToWatchInPercents: 80,
            }
          : null,
    };
  };
  /** Whoever was refused for what lies in a product may still open any other: CFDs aren't made for saving, and a pension is. */
  const refuseWhileCoolingOff = (customer: Customer, account?: Account) => {
    const context = describe(customer);
    const isOfProduct = ['INVESTMENT_GOALS', 'RISK_TOLERANCE', 'KNOWLEDGE_TEST_FAILED'].includes(context?.reason ?? '');
    if (!context || (isOfProduct && account?.tradingType !== coolingOffs.get(customer)?.tradingType)) return;
    throw new Refusal(400, { code: 'BusinessException', context: { type: 'CoolingOffPeriodException', ...context } });
  };
  const coolOff = (customer: Customer, { tradingType }: Account, reason: AccountSetupRejectReason, days: number) => {
    coolingOffs.set(customer, { deadline: service.now() + days * Time.DAY, reason, watched: new Set(), tradingType });
    return describe(customer)!;
  };

  /** Each phase is taken once, in its turn. */
  const take = (phase: AccountSetupPhase) => (request: { customer: Customer; account?: Account }) => {
    const { customer, account } = request;
    const [setup] = customer.progress?.steps ?? [];
    if (setup?.name !== 'SETUP' || setup.completed || setup.additionalDetails.phase !== phase)
      throw new Refusal(409, { code: 'WrongPhase' });
    if (phase === 'FINANCIAL_DETAILS' || phase === 'APPROPRIATENESS_TEST') refuseWhileCoolingOff(customer, account);
    const next = phases[phases.indexOf(phase) + 1];
    if (next) setup.additionalDetails.phase = next;
    else setup.completed = true;
    service.socket.emitToCustomer(customer.id, accountProgressWsClient, 'customer-account-progress-v2', customer.progress!);
  };

  service.answer(useValidateBirthday, ({ body }) => {
    if (!/^\d{4}-\d\d-\d\d$/.test(body)) throw new Refusal(400, { code: 'InvalidBirthday' });
  });
  service.answer(useAcknowledgeFraudWarning, () => undefined);
  service.answer(useSubmitPersonalDetailsMutation, ({ customer, body }) => {
    take('PERSONAL_DETAILS')({ customer });
    noteDetails(customer, body);
  });
  service.answer(useSubmitSippPersonalDetails, take('PERSONAL_DETAILS'));
  service.answer(useSubmitFinancialDetailsPhaseMutation, ({ customer, account, body }) => {
    take('FINANCIAL_DETAILS')({ customer, account });
    noteDetails(customer, body);
  });
  service.answer(useSubmitAccountDetailsPhaseMutation, ({ customer, account, body }) => {
    take('ACCOUNT_DETAILS')({ customer });
    account.currencyCode = body.currencyCode;
  });
  service.answer(useSubmitProductRelevancePhase, ({ customer, body }) => {
    take('PRODUCT_RELEVANCE')({ customer });
    noteDetails(customer, {
      financialDetails: { purposeOfAccountInvestId: body.purposeOfAccountId, riskToleranceInvestId: body.riskToleranceId },
    });
  });
  service.answer(useSubmitAppropriatenessTestPhaseMutation, take('APPROPRIATENESS_TEST'));
  service.answer(useSubmitTermsAndPoliciesPhaseMutation, ({ customer, account, body: { consents = [] } }) => {
    if (account.tradingType === 'SIPP' && !consents.includes('sipp_acknowledgement')) {
      throw new Refusal(400, { code: 'BusinessException', context: { type: 'ConsentRequiredException', consent: 'sipp_acknowledgement' } });
    }
    take('TERMS_AND_POLICIES')({ customer });
  });

  service.answer(useGetAppropriatenessTestDataEndpoint, ({ account }) => {
    const start = draws++;
    return {
      financialDetails: Object.fromEntries(
        Object.entries(getRanges(account.currencyCode)).map(([key, ranges]) => [
          key,
          ranges.map((range) => ({ ...range, to: range.to ?? null, visible: true })),
        ]),
      ),
      qAndA: Object.fromEntries(
        Object.entries(allChoices).map(([questionKey, answers]) => [
          questionKey,
          answers.map(({ id, key, order }) => ({ id, questionKey, answerKey: key, order, visible: true, tradingType: null })),
        ]),
      ),
      cfdQuestionPool: Array.from({ length: POOL_SIZE }, (_, index) => knowledge[(start + index) % knowledge.length]!),
    };
  });

  service.answer(useValidateCoolOffPeriod, ({ customer, account }) => refuseWhileCoolingOff(customer, account));
  service.answer(useAccountSetupRejectAccount, ({ customer, account, body: { reason } }) => {
    const { coolingOffDeadline } = coolOff(customer, account, reason, 30);
    // Whoever is asked again may only close what they hold, and can't answer otherwise before.
    if (customer.restrictions?.activeVerificationRecheck) {
      const closeOnlyReason = CloseOnlyReasonSchema.parse(reason);
      customer.restrictions = { activeVerificationRecheck: true, activeCloseOnly: true, closeOnlyReason, coolingOffDeadline };
    }
    return { coolingOffDeadline };
  });
  service.answer(markEducationalVideoWatched, ({ customer, path: { videoId } }) => {
    const coolingOff = coolingOffs.get(customer);
    coolingOff?.watched.add(videoId);
    if (coolingOff && coolingOff.watched.size >= 2) coolingOffs.delete(customer);
  });
  // Four of five is enough, three with a warning.
  service.answer(useAppropriatenessTestEvaluateScore, ({ customer, account, body: { type, questionKeyToAnswerIds } }) => {
    refuseWhileCoolingOff(customer, account);
    const given = Object.entries(questionKeyToAnswerIds);
    if (type === 'KNOWLEDGE') {
      const score = given.filter(([question, id]) => isRight(question, id)).length;
      if (score < 3) return { result: 'fail' as const, score, context: coolOff(customer, account, 'KNOWLEDGE_TEST_FAILED', 1) };
      return { result: 'pass' as const, score, warning: score === 3 ? 'LOW_SCORE' : undefined, context: {} };
    }
    const says = (key: string) => given.some(([question, id]) => allChoices[question]?.find((choice) => choice.id === id)?.key === key);
    if (says('borrowed'))
      return { result: 'fail' as const, score: 0, context: coolOff(customer, account, 'APPROPRIATENESS_TEST_FAILED', 1) };
    return { result: 'pass' as const, score: 1, warning: says('none') ? 'NO_EXPERIENCE' : undefined, context: {} };
  });

  service.answer(getAppropriatenessRetestState, ({ customer }) => {
    const deadline = customer.retestDeadline;
    // Who has just failed can't take it before the time is over.
    return {
      shouldRequire: deadline !== undefined && !describe(customer),
      cutOffDeadline: deadline ? new Date(deadline).toISOString() : null,
    };
  });
  service.answer(useSubmitAppropriatenessRetestDataMutation, ({ customer }) => void delete customer.retestDeadline);

  service.answer(useValidateFinancialDetailsInconsistenciesMutation, ({ customer, body: { answers } }) => {
    const says = (question: string, ...keys: string[]) =>
      answers.some(({ questionKey, answerId }) => questionKey === question && keys.includes(findChoice(question, answerId) ?? ''));
    const country = answers.find(({ questionKey }) => questionKey === 'deposits-flow-country')?.countryCode;
    // Not a number where it isn't asked, and then nothing is higher.
    const getRange = (question: string) => Number(answers.find(({ questionKey }) => questionKey === question)?.answerId) % 100;
    const found: [Inconsistency, boolean][] = [
      ['deposits-higher-than-net-worth', getRange('yearly-turnover') > getRange('savings')],
      [
        'sof-salary-but-not-employed',
        says('funds-source', 'salary') && says('employment-status', 'unemployed', 'unemployed-on-benefits', 'student'),
      ],
      ['vulnerability', says('losing-money-impact', 'severe')],
      ['investment-goals-for-cfd', says('purpose-of-account-cfd', 'saving')],
      ['investment-goals-for-sipp', says('purpose-of-account-sipp', 'short-term')],
      ['low-risk-tolerance-for-cfd', says('risk-tolerance-cfd', 'low')],
      ['high-risk-tolerance-for-sipp', says('risk-tolerance-sipp', 'high')],
      ['deposit-flow-country-different-from-residency', answers.length === 1 && country !== undefined && country !== customer.countryCode],
    ];
    return { inconsistency: found.find(([, isFound]) => isFound)?.[0] };
  });
  service.answer(useLogInconsistencyAccepted, () => undefined);
  service.answer(useGetPrimaryNationality, ({ query }) => ({ primaryNationalityCountryCode: query.get('nationalityCountryCode') ?? '' }));
  service.answer(useConsentOmnibusBankAccount, () => undefined);
  service.answer(useConsentBeneficialOwnership, () => undefined);

  service.answer(getCddRecheckDetails, ({ customer }) => describeForRecheck(customer));
  service.answer(submitCddRecheckDetails, ({ customer, body }) => {
    if (findChoice('employment-status', body.employmentDetails?.employmentStatusId) === undefined)
      throw new Refusal(400, { code: 'MissingAnswer' });
    noteDetails(customer, body);
    customer.restrictions = undefined;
    // Then they show once more who they are.
    const documents = { id: { status: 'REQUIRED' as const, expiresSoon: false } };
    customer.activationState = { status: 'ACTIVE', documents, idProvider: null };
  });
}
