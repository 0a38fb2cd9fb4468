/*
 * Builds the account-setup steps that tell the customer something instead of asking: intros, risk
 * warnings, cool-offs, rejections and successes. createNotice turns a short description into a
 * flow step, whose prepareData has getInput make the texts that the screen then gets as route
 * params. Waiting times come from the cooling-off configuration or the close-only restrictions.
 * Some steps therefore ask the service before they are shown, and some ask again when they are
 * left, because the answer may have changed meanwhile.
 */
import { type EventProperties, AmplitudeLogger } from '@/core/analytics/amplitude';
import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import { call, spawn } from '@/core/centralStore/effects';
import { prepareFlowStepLoader, withLoader } from '@/core/centralStore/loaders';
import { DateFormatters } from '@/core/l10n/dateFormatters';
import { localisationStore } from '@/core/l10n/localisationStore';
import { type Translate, translate } from '@/core/l10n/translate';
import { AssessmentImage, PersonalIdImage } from '@/core/ui/images/identityImages';
import { PaymentImage } from '@/core/ui/images/moneyImages';
import { NewPositiveImage, RainCloudsImage, WarningYellowImage } from '@/core/ui/images/outcomeImages';
import { readDayOrMoment } from '@/core/util/calendarDate';
import { isFuture } from '@/core/util/timestamps';
import type { FlowStepBehaviour } from '@/features/flows/flowBehaviour';
import { assertIsFlow, flowsSlice, getAndAssertFlowState } from '@/features/flows/flowsSlice';
import type { OpenFlowState } from '@/features/flows/flowState';
import { setCannotGoBackFromStepAfterNextPush } from '@/features/flows/trimGraphPath';
import { accountProgress, isStepPending } from '@/store/onboarding/accountProgress';
import { useGetCloseOnlyRestrictions } from '@/store/onboarding/useGetCloseOnlyRestrictions';
import { getMayOpenInvestAccount } from '../cooling-off/coolingOff';
import { tellWhenAvailable } from '../cooling-off/tellWhenAvailable';
import { type SetupStepName, accountSetupSteps } from '../flow/accountSetupSteps';
import { createSetupStep, getFlowEventProperties, logSetupStep } from '../flow/createSetupStep';
import { type RecheckCoolOffInput, RecheckCoolOffScreenContent } from '../recheck/RecheckCoolOffScreenContent';
import { submitRecheck } from '../recheck/submitRecheck';
import { accountSetupFetchOrReuseCoolingOffConfiguration } from '../setupData';
import { useConsentBeneficialOwnership } from '../setupEndpoints';
import { type SetupNoticeInput, createSetupNoticeScreen } from './SetupNoticeScreenContent';

type SetupState = OpenFlowState<'account-setup'>;
/**
 * The fields of FlowStepBehaviour can be given beside the notice's own and then replace what
 * createNotice sets up.
 */
type Notice = Parameters<typeof createSetupNoticeScreen>[0] & {
  getInput: (translate: Translate, state: SetupState) => SetupNoticeInput | Promise<SetupNoticeInput>;
  /** Logged when it comes on screen, in place of its completion. */
  getLoggedOnAppear?: (state: SetupState, input: SetupNoticeInput) => EventProperties;
} & Partial<FlowStepBehaviour>;

/**
 * Intros whose text keys start with ORMA.step. The crypto intro isn't among them because its keys
 * start with plain step, so it translates them itself.
 */
type IntroName =
  | 'financial-details-intro'
  | 'product-relevance-intro'
  | 'invest-suitability-assessment-intro'
  | 'cfd-suitability-assessment-intro'
  | 'beneficial-owner-declaration';

/**
 * For 'product-relevance-intro' the title key is ORMA.step.product-relevance-intro.title. Call
 * this while a step is being prepared, not when the module loads, so that the text is in the
 * language of that moment.
 */
const getTexts = (name: IntroName): SetupNoticeInput => ({
  title: translate(`ORMA.step.${name}.title`),
  description: translate(`ORMA.step.${name}.description`),
});

const createNotice = (name: SetupStepName, notice: Notice): FlowStepBehaviour => {
  // What is left in `own` is spread last and so wins over the defaults below. A notice that brings
  // its own prepareData thereby bypasses getInput, which it still has to supply for the type.
  const { Image, alignCenter, onPress, getInput, getLoggedOnAppear, ...own } = notice;
  const step = accountSetupSteps.toStepId(name);
  return createSetupStep(name, {
    noProgressBar: true,
    screenComponent: createSetupNoticeScreen({ Image, alignCenter, onPress }) as FlowStepBehaviour['screenComponent'],
    // The assertion narrows the state to account setup before getInput reads it. If getInput
    // rejects, so does this, and there is no input to show.
    async prepareData(state) {
      assertIsFlow(state, 'account-setup', name);
      return { step, input: await getInput(translate, state), state: {} };
    },
    ...(getLoggedOnAppear && {
      // Logging on appearance records a notice that the customer may never complete, such as a
      // cool-off they close. The explicit undefined beside it overrides any completion logging,
      // which leaving out the key would not do.
      onWillAppear(state, input) {
        assertIsFlow(state, 'account-setup', name);
        logSetupStep(name, state, getLoggedOnAppear(state, input));
      },
      onDidCompleteLogging: undefined,
    }),
    ...own,
  });
};

/** Shown when the service says that the customer has to wait. What led to it has seen to it that nothing leads back. */
const createCoolOff = (name: SetupStepName, onPress: Notice['onPress'], getInput: Notice['getInput']): FlowStepBehaviour =>
  createNotice(name, {
    Image: RainCloudsImage,
    onPress,
    getInput,
    getLoggedOnAppear: ({ customFlowData }) => ({ coolingOffReason: customFlowData.external.coolingOffReason }),
  });

/**
 * Text keys spell the reason in capitals; the logged reason stays as it is stored.
 */
const getReason = ({ customFlowData }: SetupState) => customFlowData.external.coolingOffReason?.toUpperCase();

/**
 * Without a configuration availableAfter is undefined, which the screen takes as "no need to
 * wait".
 */
async function getCoolingOffInput(translate: Translate, buttonText?: string): Promise<SetupNoticeInput> {
  // Awaited before the state is read, so that the reason used below is the one stored once the
  // configuration is in.
  const coolingOff = await accountSetupFetchOrReuseCoolingOffConfiguration();
  const state = getReduxState(getAndAssertFlowState('account-setup'));
  // The text for the reason comes first and the general one is the fallback. A stored reason of
  // 'income' would look for account-setup.INCOME.reject.description.
  const description = translate([`account-setup.${getReason(state)}.reject.description`, 'account-setup.reject.description']);
  // Who is asked again has their account.
  const isNew = state.customFlowSaveableData.mode === 'setup';
  // The check for another account is skipped for anybody who isn't in setup mode.
  const mayInvest = isNew && (await getMayOpenInvestAccount(state.customFlowData.external.coolingOffReason));
  return {
    description: mayInvest ? `${description} ${translate('account-setup.reject.other-account')}` : description,
    availableAfter: coolingOff?.coolingOffDeadline,
    buttonText,
  };
}

/** Who is asked once more learns by when, and what happens otherwise. */
function addDeadline(translate: Translate, description: string | undefined, { customFlowSaveableData }: SetupState): string {
  // A deadline in modeParams goes before cutOffDeadline, which only fills in when the former is
  // undefined.
  const { mode, modeParams } = customFlowSaveableData;
  const { isCloseOnly = false, deadline: end = modeParams.cutOffDeadline } = modeParams;
  const deadline = readDayOrMoment(end);
  // The date is added while it lies ahead and the account isn't close-only, or once it has passed
  // and the account is. A future date with isCloseOnly false compares true with false, so the
  // sentence is added; a future date with isCloseOnly true compares equal, and the description
  // stays as it was.
  if (mode === 'setup' || !deadline || isFuture(end) === isCloseOnly) return description ?? '';
  // The formatter follows the language of the translations, so that the date fits the sentence
  // around it.
  const date = DateFormatters.localised['1 January 1970'](localisationStore.getState().currentTranslationLanguageCode)(deadline);
  // In mode 'cdd-recheck' this reads account-setup.cdd-recheck.deadline before the restriction and
  // account-setup.cdd-recheck.close-only under it.
  return `${description} ${translate(`account-setup.${mode}.${isCloseOnly ? 'close-only' : 'deadline'}`, { date })}`;
}

/** What a test lets the customer do all the same, and at what risk. Without a warning nothing is shown. */
const createRiskWarning = (name: SetupStepName, suffix: string): FlowStepBehaviour =>
  createNotice(name, {
    Image: WarningYellowImage,
    alignCenter: false,
    // The suffix picks the wording for the product: '.CRYPTO' turns the key RiskWarning.X into
    // RiskWarning.X.CRYPTO. A combination without its own text falls back to the general
    // disclaimer.
    getInput: (translate, { customFlowSaveableData: { riskWarningMessage } }) => ({
      title: translate('ORMA.title.cfdRiskWarning'),
      description:
        riskWarningMessage && translate([`RiskWarning.${riskWarningMessage}${suffix}`, 'create-customer.trading-type.disclaimer']),
      buttonText: translate('UIControls.iConfirm'),
    }),
    // Reads the same field as getInput, so a warning that does come on screen has a message to
    // build its text from. An empty string counts as no warning.
    canCompleteWithoutUserInput(_entry, state) {
      assertIsFlow(state, 'account-setup', name);
      return !state.customFlowSaveableData.riskWarningMessage;
    },
    getLoggedOnAppear: ({ customFlowSaveableData }) => ({ accountSetupRiskWarningType: customFlowSaveableData.riskWarningMessage }),
  });

/**
 * Shared by getInput, which the type demands, and by the step's own prepareData, which is what
 * runs.
 */
const getRecheckSuccessInput = (t: Translate): SetupNoticeInput => ({
  title: t('account-setup.cdd-recheck-success.title'),
  description: t('account-setup.cdd-recheck-success.description'),
});

export const noticeSteps = {
  'financial-details-intro': createNotice('financial-details-intro', {
    Image: PaymentImage,
    getInput: () => getTexts('financial-details-intro'),
  }),
  'product-relevance-intro': createNotice('product-relevance-intro', {
    Image: AssessmentImage,
    getInput: () => getTexts('product-relevance-intro'),
  }),
  'crypto-suitability-assessment-intro': createNotice('crypto-suitability-assessment-intro', {
    Image: AssessmentImage,
    getInput: (translate) => ({
      title: translate('step.crypto-suitability-assessment-intro.title'),
      description: translate('step.crypto-suitability-assessment-intro.description'),
    }),
  }),
  'invest-suitability-assessment-intro': createNotice('invest-suitability-assessment-intro', {
    Image: AssessmentImage,
    getInput: () => getTexts('invest-suitability-assessment-intro'),
    // Counts a retry only for somebody who failed the questionnaire before. Clearing the flag
    // afterwards keeps a second pass through this intro from being logged as another retry.
    onDidComplete(state) {
      assertIsFlow(state, 'account-setup');
      if (!state.customFlowSaveableData.didFailQuestionnaire) return;
      const flowStepId = 'invest-suitability-assessment-intro';
      AmplitudeLogger.logEvent('account-setup-appropriateness-retry', { ...getFlowEventProperties(state), flowStepId });
      dispatch(flowsSlice.actions.accountSetupSetDidFailQuestionnaire(false));
    },
  }),
  'cfd-suitability-assessment-intro': createNotice('cfd-suitability-assessment-intro', {
    Image: AssessmentImage,
    // A cooling-off takes the place of the intro: its text is shown without a title, and the
    // button stays off until availableAfter. Otherwise the usual texts appear, with the deadline
    // of a retest or recheck added where it applies.
    async getInput(translate, state) {
      const refusal = await getCoolingOffInput(translate);
      if (refusal.availableAfter) return refusal;
      const { title, description } = getTexts('cfd-suitability-assessment-intro');
      return { title, description: addDeadline(translate, description, state) };
    },
    // Whatever the device's clock says.
    async getOutputFromInputAndState() {
      // The screen unlocks its button by the device's time, so the service is asked once more on
      // the press. As long as it reports a cooling-off, the result is that of tellWhenAvailable
      // and not this step's output.
      const coolingOff = await accountSetupFetchOrReuseCoolingOffConfiguration();
      if (coolingOff) return tellWhenAvailable(coolingOff.coolingOffDeadline);
      return { step: accountSetupSteps.toStepId('cfd-suitability-assessment-intro') };
    },
  }),
  'cdd-recheck-intro': createNotice('cdd-recheck-intro', {
    Image: AssessmentImage,
    getInput: (translate, state) => ({
      title: translate('account-setup.cdd-recheck-intro.title'),
      description: addDeadline(translate, translate('account-setup.cdd-recheck-intro.description'), state),
    }),
    // The service may have closed the way for a while.
    async onDidComplete() {
      // Zero staleness forces a new request, since a restriction may have begun after the intro
      // was prepared. A failure is thrown, so the deadline isn't set from a guess.
      const restrictions = await useGetCloseOnlyRestrictions.execute({ query: {} }, { staleAfterMs: 0 });
      if (!restrictions.ok) throw restrictions.error;
      // Only a deadline that belongs to an active restriction and still lies ahead is stored.
      // Anything else dispatches null, which also clears a deadline left from an earlier pass.
      const deadline = restrictions.data.activeCloseOnly ? restrictions.data.coolingOffDeadline : undefined;
      dispatch(flowsSlice.actions.accountSetupSetCfdCoolingOffDeadline(deadline && isFuture(deadline) ? deadline : null));
    },
  }),

  'cfd-risk-warning': createRiskWarning('cfd-risk-warning', ''),
  'crypto-risk-warning': createRiskWarning('crypto-risk-warning', '.CRYPTO'),
  'invest-risk-warning': createRiskWarning('invest-risk-warning', '.EQUITY'),

  'financial-details-cool-off': createCoolOff('financial-details-cool-off', 'retry-financial-details', (translate) =>
    getCoolingOffInput(translate, translate('UIControls.updateInformation')),
  ),
  'product-relevance-cool-off': createCoolOff('product-relevance-cool-off', 'update-information', (translate) =>
    getCoolingOffInput(translate, translate('UIControls.updateInformation')),
  ),
  'cfd-reject': createCoolOff('cfd-reject', 'retry-test', (translate) => getCoolingOffInput(translate, translate('UIControls.retryTest'))),
  'cdd-recheck-update-account-cool-off': {
    ...createCoolOff('cdd-recheck-update-account-cool-off', 'update-information', () => ({})),
    screenComponent: RecheckCoolOffScreenContent,
    // Replaces the prepareData of createCoolOff, whose empty getInput is therefore a mere filler.
    // The reason and deadline are fetched anew, and without an active restriction there is nothing
    // this screen could state, so it throws.
    async prepareData() {
      const restrictions = await useGetCloseOnlyRestrictions.execute({ query: {} }, { staleAfterMs: 0 });
      if (!restrictions.ok) throw restrictions.error;
      if (!restrictions.data.activeCloseOnly) {
        throw new Error('[cdd-recheck-update-account-cool-off] Cannot proceed without activeCloseOnly restrictions');
      }
      // A missing deadline becomes null, so the input has the field in either case.
      const { closeOnlyReason: coolOffReason, coolingOffDeadline: coolOffDeadline = null } = restrictions.data;
      const step = accountSetupSteps.toStepId('cdd-recheck-update-account-cool-off');
      return { step, input: { coolOffReason, coolOffDeadline } satisfies RecheckCoolOffInput, state: {} };
    },
  },
  'invest-reject': createNotice('invest-reject', {
    Image: WarningYellowImage,
    onPress: 'close',
    // With 'close' as its action, the button ends the flow instead of completing the step.
    getInput: (translate) => ({
      description: translate('ORMA.step.invest-reject.rejection-message'),
      buttonText: translate('UIControls.close'),
    }),
    getLoggedOnAppear: ({ customFlowSaveableData }) => ({ rejectedAccountTypes: [customFlowSaveableData.modeParams.tradingType] }),
  }),

  'beneficial-owner-declaration': createNotice('beneficial-owner-declaration', {
    Image: PersonalIdImage,
    screenHeaderTitle: 'ORMA.title.termsAndConditions',
    getInput: (translate) => ({
      ...getTexts('beneficial-owner-declaration'),
      buttonText: translate('UIControls.iConfirm'),
    }),
    *getOutputFromInputAndState() {
      // The consent has to be recorded before the step gives an output. On failure the error is
      // handled and undefined returned, so the declaration doesn't count as made.
      const result = yield* call(withLoader, prepareFlowStepLoader, () => useConsentBeneficialOwnership.execute({}));
      if (!result.ok) return void result.error.handle();
      // Spawned rather than called, so that the output is returned without waiting for it; the
      // next push can only follow that return.
      yield* spawn(setCannotGoBackFromStepAfterNextPush);
      return { step: accountSetupSteps.toStepId('beneficial-owner-declaration') };
    },
  }),
  success: createNotice('success', {
    Image: NewPositiveImage,
    getInput(translate, { customFlowSaveableData }) {
      // Of an account that has long been open.
      if (customFlowSaveableData.mode === 'appropriateness-retest') return { title: translate('complex-instrument.passed.title') };
      // The extra text about identity applies only if verification comes next and isn't already
      // pending. In the other cases the title stands alone.
      const next = accountProgress.getStepAfter('SETUP');
      const isIdentityNext = next?.name === 'VERIFY_IDENTITY' && !isStepPending(next);
      return {
        title: translate('ORMA.step.success.title'),
        description: isIdentityNext ? translate('ORMA.step.success.description') : undefined,
      };
    },
  }),
  'cdd-recheck-success': createNotice('cdd-recheck-success', {
    Image: NewPositiveImage,
    getInput: getRecheckSuccessInput,
    // Nothing says "done" before the service has the answers, and nothing leads back to sending them again.
    *prepareData() {
      // The call blocks until the submission is over and lets its error through, so the lines
      // below run only after success.
      yield* call(submitRecheck);
      yield* spawn(setCannotGoBackFromStepAfterNextPush);
      return { step: accountSetupSteps.toStepId('cdd-recheck-success'), input: getRecheckSuccessInput(translate), state: {} };
    },
  }),
} satisfies Partial<Record<SetupStepName, FlowStepBehaviour>>;
