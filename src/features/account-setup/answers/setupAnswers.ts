import type { OnboardingDealer, TradingType } from '@/core/schemas/accountKinds';
import type { AccountSetupPhase, AccountSetupRejectReason } from '@/core/schemas/accountSetup';
import type { Country } from '@/core/schemas/countries';
import type { CustomerAddress } from '@/core/schemas/customer';
import type { AccountSetupTaxInfo } from '@/core/schemas/tax';
import type { NationalityTaxIdAnswer, TaxIdQuestion, TaxResidence } from '@/features/customer-details/taxIdentifiers';

/** The answer to a question of the service. */
export type QuestionAnswer = {
  questionKey: string;
  answer: { id: number; value: string; text: string };
  /** The customer's own words, where the answer asks for them. */
  details?: string;
  /** The answer has closed the way on until then. */
  coolingOffDeadline?: string | null;
  /** The test that ends with it. */
  hasFailed?: boolean;
};

export type SetupQuestion =
  | 'annual-income'
  | 'savings'
  | 'yearly-turnover'
  | 'source-of-deposits'
  | 'deposits-flow-country-reason'
  | 'employment-status'
  | 'director-owner-or-controller'
  | 'industry'
  | 'high-risk-director-owner-or-controller'
  | 'losing-money-impact'
  | 'purpose-of-account'
  | 'risk-tolerance'
  | 'random-cfd-question-1'
  | 'random-cfd-question-2'
  | 'random-cfd-question-3'
  | 'random-cfd-question-4'
  | 'random-cfd-question-5'
  | 'financial-instruments'
  | 'crypto-trading-experience'
  | `cdd-recheck-${'purpose-of-account' | 'risk-tolerance'}-${'invest' | 'sipp' | 'cfd'}`;

/** What each step gives once it is completed, by its name. Request and route are read from these. */
export type SetupAnswers = Partial<Record<SetupQuestion, QuestionAnswer>> & {
  countries?: { countryCode: string; dealer: OnboardingDealer };
  nationality?: { nationalityCountryCode: string; hasSecondNationality?: boolean; boughtCitizenshipCountryCodes?: string[] };
  /** Of the two, the primary one decides which identifier is asked for. */
  'second-nationality'?: { countryCode: string; primaryNationality: string; boughtCitizenshipCountryCodes?: string[] };
  /** Title and gender for a pension alone. */
  name?: { firstName?: string; lastName?: string; titleId?: number; gender?: string };
  'date-of-birth'?: { dateOfBirth: string };
  'tax-country'?: TaxResidence;
  'nationality-tax-id'?: NationalityTaxIdAnswer;
  'tax-id'?: AccountSetupTaxInfo;
  'second-tax-id'?: AccountSetupTaxInfo;
  address?: { address?: CustomerAddress; isEnteredManually?: boolean };
  'address-manual'?: { address: CustomerAddress };
  'phone-number'?: { phoneNumber: string };
  'deposits-flow-country'?: { countryCode: string };
  currency?: { currency: string };
  'terms-and-policies'?: { items: readonly { id: string }[] };
  'cdd-recheck-info'?: { didConfirmInfo: boolean };
};

/** Of two nationalities the one that decides. */
export const getPrimaryNationality = (answers: SetupAnswers): string | undefined =>
  answers['second-nationality']?.primaryNationality ?? answers.nationality?.nationalityCountryCode;

/** All that the way through the account setup depends on. */
export type SetupFacts = {
  mode: 'setup' | 'appropriateness-retest' | 'cdd-recheck';
  tradingType: TradingType;
  /** Of the customer's other details the service has all. */
  isPensionDetailsOnly: boolean;
  /** Where the customer lives, and whose customer they become there. */
  countryCode?: string;
  dealer: OnboardingDealer;
  countries: Readonly<Record<string, Country>>;
  answers: SetupAnswers;
  /** The identifiers that nationality and tax countries call for. */
  taxIdQuestions: readonly TaxIdQuestion[];
  /** Of the account as it is now. */
  accountCurrency?: string;
  /** What the service waits for. */
  phase?: AccountSetupPhase;
  /** As the service says: it is over when that says so. */
  coolingOff?: { reason?: AccountSetupRejectReason | null; hasVideos: boolean };
  hasRiskWarning: boolean;
  hasOnlyCashIsa: boolean;
  /** For which of their accounts a customer answers again. */
  canAnswerFor: { invest: boolean; sipp: boolean; cfd: boolean };
  /** A recheck that has closed the way on until a date. */
  isRecheckCoolingOff: boolean;
};
