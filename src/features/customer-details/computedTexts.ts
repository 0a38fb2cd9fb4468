/*
 * Lists the values that fill the gaps in text keys put together at run time, where the full key
 * appears nowhere in the code. The answers by question are the source for both the titles and the
 * answer texts, so a question added there enters both lists.
 */
import { inconsistencies } from './financialInconsistencies';

/** The answers to questions of the service that the app has words for, by question. */
export const answerKeys = {
  'funds-source': ['salary', 'savings', 'pension', 'sale', 'inheritance', 'other'],
  'deposits-flow': ['country-of-residence', 'another-country'],
  'employment-status': [
    'employed-full-time',
    'employed-part-time',
    'self-employed',
    'unemployed',
    'retired',
    'student',
    'unemployed-on-benefits',
  ],
  'employment-status-owner': ['yes', 'no'],
  'industry-business': [
    'construction',
    'education',
    'finance',
    'gambling',
    'health',
    'industry',
    'public-service',
    'technology',
    'trade',
    'other',
  ],
  'losing-money-impact': ['none', 'some', 'severe'],
  'purpose-of-account-invest': ['growth', 'retirement', 'income', 'short-term'],
  'purpose-of-account-cfd': ['speculation', 'hedging', 'saving'],
  'purpose-of-account-sipp': ['retirement', 'short-term'],
  'risk-tolerance-invest': ['low', 'medium', 'high'],
  'risk-tolerance-cfd': ['low', 'medium', 'high'],
  'risk-tolerance-sipp': ['low', 'medium', 'high'],
} as const;

/**
 * Questions without a fixed list of answers here; they add only their titles below.
 */
export const rangeQuestionKeys = ['income', 'savings', 'yearly-turnover'] as const;

const taxIdNames = ['tax-id', 'nino', 'steuer-id', 'codice-fiscale', 'pps', 'tfn', 'passport', 'national-id'] as const;

/**
 * Written in capitals as they go into the key, unlike the lower-case answers above.
 */
const closeOnlyReasons = [
  'VERIFICATION_RECHECK',
  'UNEMPLOYED_ON_BENEFITS',
  'VULNERABILITY',
  'NEGATIVE_TARGET_MARKET',
  'INVESTMENT_GOALS',
  'RISK_TOLERANCE',
  'UNKNOWN',
];

/**
 * Each "{}" stands for one value. With two gaps an entry is a pair in their order:
 * ['deposits-flow', 'another-country'] gives "Answers.deposits-flow.another-country". An empty
 * list names no values for its key.
 */
export const computedTexts = {
  'Questions.{}.title': [...Object.keys(answerKeys), ...rangeQuestionKeys, 'deposits-flow-country'],
  'Questions.{}.subtitle': [],
  'Answers.{}.{}': Object.entries(answerKeys).flatMap(([question, answers]) => answers.map((answer) => [question, answer])),
  'Taxes.id.name.{}': taxIdNames,
  'Taxes.id.inputPlaceholder.{}': [],
  'Taxes.id.instructions.{}': [],
  'Taxes.nationality.instructions.{}': [],
  'Taxes.skip.{}': ['NOT_AVAILABLE'],
  'Taxes.skip.tfn.{}': ['NOT_AVAILABLE', 'PENSION_EXEMPTION', 'OTHER_BENEFIT_EXEMPTION'],
  'close-only.acknowledge.{}': closeOnlyReasons,
  'account-setup.inconsistency.{}.message.v2': inconsistencies,
};
