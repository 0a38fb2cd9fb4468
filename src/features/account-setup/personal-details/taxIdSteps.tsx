/*
 * Collects the tax identifiers: one for the primary nationality, and one for each tax country
 * whose step is reached. All three steps take their configuration from the tax-country answer, so
 * that step and the nationality must be answered first. In a recheck, the recorded identifiers are
 * filled in. An entered number becomes an answer only after the service has accepted it together
 * with the customer's date of birth, while a missing number follows rules that depend on the form.
 */
import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import { getCountryNameFromCode } from '@/core/l10n/countries';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { CddRecheckDetails } from '@/core/schemas/cddRecheck';
import type { AccountSetupTaxInfo, ValidateTaxIdBody } from '@/core/schemas/tax';
import { confirmTaxFileNumberSkip } from '@/features/customer-details/confirmTaxFileNumberSkip';
import { type NationalityTaxIdState, NationalityTaxIdForm } from '@/features/customer-details/NationalityTaxIdForm';
import type { NationalityConfiguration, TaxCountryConfiguration, TaxType } from '@/features/customer-details/taxConfigurations';
import {
  type TaxIdFormType,
  buildNationalityTaxIdAnswer,
  buildTaxInfo,
  getIsTaxIdRequiredInAdditionToNationalityId,
  getIsTaxIdValid,
  getTaxIdFormType,
} from '@/features/customer-details/taxIdentifiers';
import { TaxIdForm } from '@/features/customer-details/TaxIdForm';
import { validateTaxId } from '@/features/customer-details/validateTaxId';
import type { FlowStepBehaviour, FlowStepScreenProps } from '@/features/flows/flowBehaviour';
import { useFlowNextButton } from '@/features/flows/FlowNextButton';
import { flowsSlice, getAndAssertFlowState } from '@/features/flows/flowsSlice';
import { useFlowStepCompleted, withPrepareFlowStepLoader } from '@/features/flows/flowSteps';
import { useStepState } from '@/features/flows/useStepState';
import { type SetupFacts, getPrimaryNationality } from '../answers/setupAnswers';
import { getSetupAnswers, readSetupFacts } from '../answers/setupFacts';
import { accountSetupSteps } from '../flow/accountSetupSteps';
import { createSetupStep, logSetupStep } from '../flow/createSetupStep';
import { fetchCddRecheckData } from '../setupData';

const title = 'ORMA.title.personalDetails';

/**
 * Gives undefined outside a recheck, so callers can read recorded values with optional chaining
 * and fall back to empty ones.
 */
const fetchRecord = async ({ mode }: SetupFacts): Promise<CddRecheckDetails | undefined> =>
  mode === 'cdd-recheck' ? fetchCddRecheckData() : undefined;

/** Whether the service takes the identifier for somebody born that day. */
async function validate(identifier: Omit<ValidateTaxIdBody, 'birthday'>, descriptionKey: string): Promise<boolean> {
  const facts = await readSetupFacts(getReduxState(getAndAssertFlowState('account-setup')));
  // A date answered in this flow wins over the recorded one. A recheck may not have asked for it,
  // in which case the record supplies it.
  const birthday = facts.answers['date-of-birth']?.dateOfBirth ?? (await fetchRecord(facts))?.personalDetails.birthday;
  // The service judges the number against the birthday, so there is no point in sending one
  // without the other. Reaching this means that the steps ran in the wrong order.
  if (!birthday) throw new Error('A tax identifier is asked for before the date of birth');
  const payload = { query: { dealer: facts.dealer }, body: { ...identifier, birthday } };
  return withPrepareFlowStepLoader(() => validateTaxId(payload, descriptionKey));
}

/** Names the number, and whose it is where there are several countries. */
function useTaxIdTitle(type: TaxType | undefined, countryCode?: string, isSecond = false): string {
  const translate = useTranslate();
  // The key for the specific type is tried first, and the general name for a tax number stands
  // behind it.
  const name = translate([`Taxes.id.name.${type?.descriptionKey}`, 'Taxes.id.name.tax-id']);
  const country = countryCode && getCountryNameFromCode(countryCode, translate);
  if (!country) return name;
  // With the name Tax ID and the country Ireland, the second tax country's step reads "Tax ID
  // (Ireland)" and the others "Ireland - Tax ID". Without a country, the name stands alone.
  return isSecond ? `${name} (${country})` : `${country} - ${name}`;
}

type NationalityInput = {
  configuration: NationalityConfiguration;
  isRequired: boolean;
  nationality: string;
  shouldDisplayCountryInHeaderTitle: boolean;
};

function NationalityTaxIdStepScreenContent({ route }: FlowStepScreenProps<NationalityInput>) {
  const { shouldDisplayCountryInHeaderTitle, ...input } = route.params;
  const [value, onChange] = useStepState<NationalityTaxIdState>(route.name);
  const { text, loading } = useFlowNextButton({});
  // Some hooks are called right inside the props. React needs them in the same order on each
  // render, so this element must not become conditional.
  return (
    <NationalityTaxIdForm
      {...input}
      titleText={useTaxIdTitle(value.type, shouldDisplayCountryInHeaderTitle ? input.nationality : undefined)}
      buttonText={text ?? ''}
      value={value}
      onChange={onChange}
      onNext={useFlowStepCompleted(route.name)}
      isLoading={loading}
    />
  );
}

const nationalityStep = accountSetupSteps.toStepId('nationality-tax-id');

const nationalityTaxIdStep = createSetupStep('nationality-tax-id', {
  screenHeaderTitle: title,
  screenComponent: NationalityTaxIdStepScreenContent as FlowStepBehaviour['screenComponent'],
  async prepareData(state) {
    const facts = await readSetupFacts(state);
    const nationality = getPrimaryNationality(facts.answers);
    const residence = facts.answers['tax-country'];
    // Both earlier answers are needed: the nationality says whose number it is, and the tax
    // residence holds the configuration that lists the accepted types.
    if (!nationality || !residence) throw new Error('[nationality-tax-id] Missing the nationality or the tax country');
    const { countryCode, nationalityConfiguration: configuration, secondTaxCountryCode } = residence;
    const record = await fetchRecord(facts);
    // Only an identifier recorded for the nationality that decides now is used. If GB is on record
    // and IE is now primary, the field starts empty.
    const recorded = record?.identifiers?.nationality?.find((info) => info.countryCode === nationality);
    // Keeps the recorded type while it is still on offer, and otherwise takes the first in the
    // list. The configuration is expected to hold at least one type.
    const type = configuration.types.find((each) => each.type === recorded?.type) ?? configuration.types[0]!;
    // The country appears in the title only where there could be doubt: GB nationality with GB as
    // the sole tax country leaves it out, while IE as tax country or any second one brings it in.
    // That no valid document is held is filled in only if it was recorded for this same
    // nationality.
    return {
      step: nationalityStep,
      input: {
        configuration,
        isRequired: getIsTaxIdRequiredInAdditionToNationalityId(nationality, countryCode, configuration),
        nationality,
        shouldDisplayCountryInHeaderTitle: countryCode !== nationality || secondTaxCountryCode !== undefined,
      } satisfies NationalityInput,
      state: {
        taxId: recorded?.taxId ?? '',
        type,
        isNotAValidDocumentHolder:
          record?.identifiers?.missingNationalityDocuments === true && record.nationalitiesCountryCodes.primary === nationality,
      } satisfies NationalityTaxIdState,
    };
  },
  async getOutputFromInputAndState({ input, state }: { input: NationalityInput; state: NationalityTaxIdState }) {
    const { nationality, isRequired } = input;
    const { descriptionKey, type } = state.type;
    // No answer comes back if the state doesn't amount to one, and the customer stays on the step
    // without a request being made.
    const output = buildNationalityTaxIdAnswer({ ...state, type, nationality, isRequired });
    if (!output) return undefined;
    const { taxId, countryCode } = output;
    // An answer without a number, as for somebody who holds no valid document, is taken without
    // asking the service. A number has to be accepted first.
    const isTaken = taxId === undefined || (await validate({ category: 'NATIONALITY', countryCode, taxId, type }, descriptionKey));
    return isTaken ? { step: nationalityStep, output } : undefined;
  },
  // Type, number and the statement about documents are compared one by one, as the answers are
  // objects and may differ in identity alone. On the first completion there is no earlier answer,
  // so a given type already counts as a change and clears the deadline.
  onDidComplete(after, before) {
    const [now, previous] = [after, before].map((state) => getSetupAnswers(state)['nationality-tax-id']);
    const isSame =
      now?.type === previous?.type &&
      now?.taxId === previous?.taxId &&
      now?.isNotAValidDocumentHolder === previous?.isNotAValidDocumentHolder;
    if (!isSame) dispatch(flowsSlice.actions.accountSetupClearExternalStatePart('coolingOffDeadline'));
  },
  onDidCompleteLogging(after, before) {
    const answers = getSetupAnswers(after);
    logSetupStep('nationality-tax-id', after, {
      isEditingStep: before.visitedSteps[nationalityStep]?.output !== undefined,
      availableIdTypes: answers['tax-country']?.nationalityConfiguration.types.map(({ type }) => type),
      nationalityIdType: answers['nationality-tax-id']?.type,
      noValidNationalityIdChecked: answers['nationality-tax-id']?.isNotAValidDocumentHolder,
    });
  },
});

type TaxIdInput = {
  configuration: TaxCountryConfiguration;
  taxCountry: string;
  formType: TaxIdFormType;
  shouldDisplayCountryInHeaderTitle: boolean;
};
/**
 * An empty taxId means that no number was entered. A skipReason says why, and it is dropped where
 * the number is required.
 */
type TaxIdState = { taxId: string; type?: TaxType; skipReason?: AccountSetupTaxInfo['skipReason'] };

const secondTaxIdStep = accountSetupSteps.toStepId('second-tax-id');

function TaxIdStepScreenContent({ route }: FlowStepScreenProps<TaxIdInput>) {
  const { configuration, taxCountry, formType, shouldDisplayCountryInHeaderTitle } = route.params;
  const [{ taxId, type, skipReason }, change] = useStepState<TaxIdState>(route.name);
  const { text, loading } = useFlowNextButton({});
  return (
    <TaxIdForm
      titleText={useTaxIdTitle(type, shouldDisplayCountryInHeaderTitle ? taxCountry : undefined, route.name === secondTaxIdStep)}
      footerButtonText={text ?? ''}
      formType={formType}
      configuration={configuration}
      taxType={type}
      onTaxTypeChange={(next) => change({ type: next })}
      taxId={taxId}
      onTaxIdChange={(next) => change({ taxId: next })}
      skipReason={skipReason}
      onSkipReasonChange={(next) => change({ skipReason: next })}
      onNext={useFlowStepCompleted(route.name)}
      isLoading={loading}
    />
  );
}

/**
 * Builds the step for the first or the second tax country. They differ only in which half of the
 * tax-country answer they read and in how their title is worded.
 */
const createTaxIdStep = (name: 'tax-id' | 'second-tax-id'): FlowStepBehaviour => {
  const step = accountSetupSteps.toStepId(name);
  return createSetupStep(name, {
    screenHeaderTitle: title,
    screenComponent: TaxIdStepScreenContent as FlowStepBehaviour['screenComponent'],
    async prepareData(state) {
      const facts = await readSetupFacts(state);
      const { answers, dealer } = facts;
      const residence = answers['tax-country'];
      const isSecond = name === 'second-tax-id';
      const taxCountry = isSecond ? residence?.secondTaxCountryCode : residence?.countryCode;
      const configuration = isSecond ? residence?.secondTaxCountryConfiguration : residence?.taxCountryConfiguration;
      // The step for the second country must not be reached unless one was answered, because there
      // would be no configuration to show.
      if (!taxCountry || !configuration) throw new Error(`[${name}] Missing the tax country`);
      const nationality = getPrimaryNationality(answers);
      // Matched by country and not by position, so a recorded number is still found after the
      // customer has swapped the first and second tax country.
      const recorded = (await fetchRecord(facts))?.identifiers?.taxCountry?.find((info) => info.countryCode === taxCountry);
      // The form type is settled here and kept in the input, so the screen and the later check of
      // the answer follow the same rules. The type falls back to the first on offer, as for the
      // nationality.
      return {
        step,
        input: {
          configuration,
          taxCountry,
          formType: getTaxIdFormType({ dealer, nationality, taxCountry, configuration }),
          shouldDisplayCountryInHeaderTitle: taxCountry !== nationality || residence?.secondTaxCountryCode !== undefined,
        } satisfies TaxIdInput,
        state: {
          taxId: recorded?.taxId ?? '',
          type: configuration.types.find(({ type }) => type === recorded?.type) ?? configuration.types[0],
          skipReason: recorded?.skipReason,
        } satisfies TaxIdState,
      };
    },
    async getOutputFromInputAndState({ input: { taxCountry, formType }, state }: { input: TaxIdInput; state: TaxIdState }) {
      const type = state.type?.type ?? 'TAX_ID';
      // On a required form a reason left over from the record must not reach the answer, as it
      // would stand there as an excuse for a missing number.
      const skipReason = formType === 'required-form' ? undefined : state.skipReason;
      const output = buildTaxInfo({ countryCode: taxCountry, type, taxId: state.taxId, skipReason });
      const { taxId } = output;
      // Without a number, the customer may go on unless the form is optional-tfn-form, which asks
      // them to confirm first. With one, the local check runs before the request, so a number of
      // the wrong shape isn't sent to the service. In each case a refusal leaves the step without
      // output.
      const mayGoOn =
        taxId === undefined
          ? formType !== 'optional-tfn-form' || (await confirmTaxFileNumberSkip(output))
          : getIsTaxIdValid(taxId) &&
            (await validate({ category: 'TAX_COUNTRY', countryCode: taxCountry, taxId, type }, state.type?.descriptionKey ?? 'tax-id'));
      return mayGoOn ? { step, output } : undefined;
    },
  });
};

export const taxIdSteps = {
  'nationality-tax-id': nationalityTaxIdStep,
  'tax-id': createTaxIdStep('tax-id'),
  'second-tax-id': createTaxIdStep('second-tax-id'),
};
