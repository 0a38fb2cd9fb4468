/*
 * Asks for one or two nationalities during account setup and keeps later answers in line with
 * them. Each question offers a country list and turns the choice into an answer; for a pair, an
 * endpoint says which of the two is the primary one. On completion the flow state from before is
 * compared with the current one. When the primary nationality has changed, the tax identifier
 * steps are deleted together with their state and output, so no number given under the old
 * nationality lingers.
 */
import { useGetPrimaryNationality } from '@/core/api/sharedEndpoints';
import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import { translate } from '@/core/l10n/translate';
import { flowsSlice, getAndAssertFlowState } from '@/features/flows/flowsSlice';
import type { OpenFlowState } from '@/features/flows/flowState';
import { getPrimaryNationality } from '../answers/setupAnswers';
import { getSetupAnswers } from '../answers/setupFacts';
import { type SetupStepName, accountSetupSteps } from '../flow/accountSetupSteps';
import { warnAtFirstQuestion } from '../fraud-warning/onboardingFraudWarning';
import { fetchCddRecheckData } from '../setupData';
import { createChoiceStep } from './choiceSteps';

const title = 'ORMA.title.personalDetails';

const drop = (names: readonly SetupStepName[]) =>
  dispatch(flowsSlice.actions.deleteSteps({ steps: names.map(accountSetupSteps.toStepId), preserveStateAndOutput: false }));

/** The identifiers go by the nationality that decides: as it is now, without a second one that was just taken back. */
function dropStaleIdentifiers(before: OpenFlowState): void {
  // On the first pass there is no earlier nationality, so nothing is dropped. Later, going from GB
  // to IE drops all three identifier steps, while confirming GB again leaves them alone.
  const previous = getPrimaryNationality(getSetupAnswers(before));
  const now = getPrimaryNationality(getSetupAnswers(getReduxState(getAndAssertFlowState('account-setup'))));
  if (previous && previous !== now) drop(['nationality-tax-id', 'tax-id', 'second-tax-id']);
}

/** Nobody is asked how they came by a citizenship: a recheck keeps what is on record of those that they still have. */
async function getBoughtCitizenships(mode: string, countryCode: string): Promise<string[]> {
  // Outside a recheck the list is empty and no request is made. In a recheck, a record of MT and
  // CY with MT chosen gives just MT, so a citizenship of a country no longer chosen is left
  // behind.
  const known = mode === 'cdd-recheck' ? (await fetchCddRecheckData()).boughtCitizenshipCountryCodes : [];
  return known.filter((code) => code === countryCode);
}

export const nationalitySteps = {
  nationality: createChoiceStep('nationality', {
    title,
    getInput: ({ countries, countryCode }) => ({
      question: translate('ORMA.step.nationality.title'),
      countries,
      firstCountry: countryCode,
      switchText: translate('ORMA.step.nationality.second'),
    }),
    // A recorded second nationality turns the switch on in advance, so the customer sees that it
    // is still held.
    getRecorded: ({ nationalitiesCountryCodes: { primary, secondary } }) => ({ chosen: primary, isSwitchedOn: Boolean(secondary) }),
    isConfirmed: warnAtFirstQuestion,
    getAnswer: async (nationalityCountryCode, { mode }, hasSecondNationality) => ({
      nationalityCountryCode,
      hasSecondNationality,
      boughtCitizenshipCountryCodes: await getBoughtCitizenships(mode, nationalityCountryCode),
    }),
    onDidComplete(after, before) {
      const { nationality } = getSetupAnswers(after);
      const hasChanged = nationality?.nationalityCountryCode !== getSetupAnswers(before).nationality?.nationalityCountryCode;
      // Which of the two decides was answered for the pair.
      if (hasChanged || !nationality?.hasSecondNationality) drop(['second-nationality']);
      // Has to follow the drop above, because it reads the store and not the state passed in as
      // after. Run earlier, it would still count a second nationality that was just switched off.
      dropStaleIdentifiers(before);
    },
  }),
  'second-nationality': createChoiceStep('second-nationality', {
    title,
    // The nationality given in the first step is taken out of the list, so the pair can't hold the
    // same country twice.
    getInput: ({ countries, countryCode, answers }) => ({
      question: translate('ORMA.step.second-nationality.title'),
      firstCountry: countryCode,
      countries: Object.fromEntries(Object.entries(countries).filter(([code]) => code !== answers.nationality?.nationalityCountryCode)),
    }),
    getRecorded: ({ nationalitiesCountryCodes: { secondary } }) => ({ chosen: secondary }),
    async getAnswer(countryCode, { answers, mode }) {
      const nationalityCountryCode = answers.nationality!.nationalityCountryCode;
      const primary = await useGetPrimaryNationality.execute({
        query: { nationalityCountryCode, secondaryNationalityCountryCode: countryCode },
      });
      // Throwing ends the step without an answer, so a pair is not stored without knowing which
      // nationality is primary.
      if (!primary.ok) throw primary.error;
      return {
        countryCode,
        primaryNationality: primary.data.primaryNationalityCountryCode,
        boughtCitizenshipCountryCodes: await getBoughtCitizenships(mode, countryCode),
      };
    },
    onDidComplete: (_after, before) => dropStaleIdentifiers(before),
  }),
};
