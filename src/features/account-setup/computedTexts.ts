/** The answers to the questions that only the account setup asks, by question. */
export const setupAnswerKeys = {
  title: ['mr', 'mrs', 'miss', 'ms', 'mx', 'dr'],
  'deposits-flow-country-reason': ['lived-there', 'work', 'family'],
  'financial-instruments': ['shares', 'funds', 'derivatives', 'none'],
  'crypto-trading-experience': ['often', 'once', 'none', 'borrowed'],
  'cfd-trading-deposit-loss': ['all', 'half', 'nothing'],
  'should-not-invest-without-monitoring-advice': ['yes', 'no'],
  'cfd-stop-loss': ['closes', 'guarantees'],
  'cfd-margin-call': ['closed', 'nothing'],
  'cfd-overnight': ['fee', 'free'],
  'cfd-short': ['falls', 'rises'],
} as const;

/**
 * Each name needs three texts: a title, a completed title and an action. DEPOSIT, for one, leads
 * to 'account-progress.step.DEPOSIT.title.completed' among others.
 */
const progressSteps = ['DEPOSIT', 'FREE_CASH', 'FREE_SHARE', 'PROMO_INTEREST', 'SETUP', 'VERIFY_IDENTITY'];

/**
 * Each name fills both the title and the description pattern below, so a new one needs both texts.
 */
const notices = [
  'beneficial-owner-declaration',
  'cfd-suitability-assessment-intro',
  'financial-details-intro',
  'invest-suitability-assessment-intro',
  'product-relevance-intro',
];

/**
 * Maps key patterns to the values that fill their gaps. One gap takes plain strings:
 * 'label.gender.{}' with MALE gives 'label.gender.MALE'. Two gaps take pairs in order, and the
 * second part brings its own dot: NO_EXPERIENCE with '.CRYPTO' gives
 * 'RiskWarning.NO_EXPERIENCE.CRYPTO'. A pattern with an empty list yields no keys.
 */
export const computedTexts = {
  'ORMA.step.{}.title': notices,
  'ORMA.step.{}.description': notices,
  'label.gender.{}': ['MALE', 'FEMALE'],
  'account-setup.{}.reject.description': [
    'APPROPRIATENESS_TEST_FAILED',
    'INVESTMENT_GOALS',
    'KNOWLEDGE_TEST_FAILED',
    'RISK_TOLERANCE',
    'UNEMPLOYED_ON_BENEFITS',
    'VULNERABILITY',
  ],
  'account-setup.{}.reject.description.close-only': [
    'INVESTMENT_GOALS',
    'NEGATIVE_TARGET_MARKET',
    'RISK_TOLERANCE',
    'UNEMPLOYED_ON_BENEFITS',
    'VERIFICATION_RECHECK',
    'VULNERABILITY',
  ],
  'limited-trading.reason.{}': [
    'INVESTMENT_GOALS',
    'NEGATIVE_TARGET_MARKET',
    'RISK_TOLERANCE',
    'UNEMPLOYED_ON_BENEFITS',
    'VERIFICATION_RECHECK',
  ],
  'RiskWarning.{}{}': [
    ['LOW_SCORE', ''],
    ['NO_EXPERIENCE', '.CRYPTO'],
    ['NO_EXPERIENCE', '.EQUITY'],
  ],
  'account-progress.other-user.step.{}': [],
  'account-progress.step.{}.title{}': progressSteps.flatMap((step) => [
    [step, ''],
    [step, '.completed'],
  ]),
  'account-progress.step.{}.title.pending': ['DEPOSIT', 'VERIFY_IDENTITY'],
  'account-progress.step.{}.action': progressSteps,
};
