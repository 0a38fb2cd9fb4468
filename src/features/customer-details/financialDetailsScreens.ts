import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import type { CloseOnlyReason } from '@/core/schemas/closeOnly';
import type { FinancialDetailsQuestionConfiguration } from './financialDetails';

// Each of these screens, and the one that announces a cooling-off, may take another's place: their layouts link one another.

export type QuestionnaireAnswerSelectionParams = {
  screenTitle?: string;
  question: string;
  questionKey?: string;
  subtitleText?: string;
  answers: readonly { id: string; title: string }[];
  buttonText: string;
  initialAnswerId?: string;
  onAnswerChange?: (id: string) => void;
  /** The button is busy until it has ended. */
  onNext: (id: string) => unknown;
};

export const questionnaireAnswerSelectionScreen = registerScreen<QuestionnaireAnswerSelectionParams>({
  id: 'questionnaireAnswerSelection',
  header: { getTitle: (_translate, { screenTitle }) => screenTitle },
  layouts: LayoutPresets.SingleColumn(['originAndDestinationOfFundsCountries', 'updateAccountCoolOff']),
  content: lazy(() =>
    import('./financial-details/QuestionnaireAnswerSelectionScreenContent').then(
      (module) => module.QuestionnaireAnswerSelectionScreenContent,
    ),
  ),
});

export type FundsCountry = NonNullable<FinancialDetailsQuestionConfiguration['countrySelectionQuestion']>['countries'][number];

export type OriginAndDestinationOfFundsCountriesParams = {
  selectedCountryCode?: string;
  countries: readonly FundsCountry[];
  /** Under which the choice is kept in the store of answers. */
  questionKey: string;
  /** The question whose answer led to this one. */
  causedBy?: string;
  nextButtonConfig: { text: string; onPress: () => unknown };
};

export const originAndDestinationOfFundsCountriesScreen = registerScreen<OriginAndDestinationOfFundsCountriesParams>({
  id: 'originAndDestinationOfFundsCountries',
  header: { getTitle: (translate) => translate('ORMA.title.financialDetails') },
  layouts: LayoutPresets.SingleColumn(['questionnaireAnswerSelection', 'updateAccountCoolOff']),
  content: lazy(() => import('./financial-details/FundsCountriesScreenContent').then((module) => module.FundsCountriesScreenContent)),
});

export type UpdateAccountCoolOffParams = {
  coolOffReason: CloseOnlyReason;
  /** None where the customer may answer again at once. */
  coolOffDeadline: string | null;
  onUpdateInformationPress: () => unknown;
};

/** Says why the account may only close positions, and from when on the customer may answer again. */
export const updateAccountCoolOffScreen = registerScreen<UpdateAccountCoolOffParams>({
  id: 'updateAccountCoolOff',
  header: { getTitle: (translate) => translate('ORMA.title.financialDetails') },
  layouts: LayoutPresets.SingleColumn(['questionnaireAnswerSelection', 'originAndDestinationOfFundsCountries']),
  content: lazy(() => import('./UpdateAccountCoolOffContent').then((module) => module.UpdateAccountCoolOffContent)),
});
