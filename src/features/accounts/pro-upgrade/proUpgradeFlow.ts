/*
 * Defines how each step of the professional account flow gets its data, what happens when it is
 * completed and which step follows. Factories build the steps from shared defaults, and the table
 * replaces these where a step has to talk to the service. Steps pass data on through the flow's
 * visited steps: 'upgrade-criteria' leaves a criterion in its output, and the evidence step
 * depends on it. The order matters, because 'knowledge' creates the application that evidence is
 * later sent for and that 'upgrade-criteria' hands in.
 */
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import { spawn } from '@/core/centralStore/effects';
import { type Translate, translate } from '@/core/l10n/translate';
import { PrivateFiles } from '@/core/storage/privateFiles';
import { showConfirmationActionSheet } from '@/core/ui/components/openActionSheet';
import { ProImage } from '@/core/ui/images/investingImages';
import { NegativeImage, PositiveImage } from '@/core/ui/images/outcomeImages';
import type { LinkPress } from '@/core/ui/markup/LinkConverterComponent';
import { openUrlInBrowser } from '@/core/util/openUrl';
import { reportError } from '@/core/util/reportError';
import type { FlowBehaviour, FlowStepBehaviour, FlowStepBehaviours } from '@/features/flows/flowBehaviour';
import { extractFlowStepIdFromStep } from '@/features/flows/flowDefinitions';
import { type FlowPresentationStepInput, FlowPresentationStepScreenContent } from '@/features/flows/FlowPresentationStepScreenContent';
import { assertIsFlow } from '@/features/flows/flowsSlice';
import type { OpenFlowState } from '@/features/flows/flowState';
import { withPrepareFlowStepLoader } from '@/features/flows/flowSteps';
import { SimulatedFlowEmptyTitle } from '@/features/flows/flowStepScreen';
import { setCannotGoBackFromStepAfterNextPush } from '@/features/flows/trimGraphPath';
import {
  type ProAccountCriterion,
  completeProAccountApplication,
  createProAccountApplication,
  useSubmitProAccountApplication,
} from '../proAccountCalls';
import { selectProAccountStatus, isOpenApplication, proAccountStatusSlice } from '../proAccountStatus';
import { CriteriaEvidenceStepScreenContent } from './CriteriaEvidenceStepScreenContent';
import { type EvidenceState, EVIDENCE, forgetEvidenceStep, getDraft, prepareEvidence, sendEvidence } from './evidence';
import { OverviewStepScreenContent } from './OverviewStepScreenContent';
import { getOrFetchProAccountApplication, settle } from './proAccountApplication';
import { type ProUpgradeStepName, proUpgradeSteps } from './proUpgradeSteps';
import { getProUpgradeQnAStepScreen } from './QnAStepScreenContent';
import { UpgradeCriteriaStepScreenContent } from './UpgradeCriteriaStepScreenContent';

const { toStepId, getNext } = proUpgradeSteps;

/**
 * The step number is the length of the path in the given state, so it depends on when this is
 * called.
 */
function logStep(name: ProUpgradeStepName, state: OpenFlowState): void {
  const step = toStepId(name);
  AmplitudeLogger.logEvent(step, {
    flowStepId: extractFlowStepIdFromStep(step),
    sourceUI: state.sourceUI,
    flowSessionId: state.sessionId,
    flowStepNumber: state.graphPath.length,
  });
}

/**
 * What a step may set for itself. prepareData is left out because createStep builds it from
 * getInput and state.
 */
type Own = Partial<Omit<FlowStepBehaviour, 'screenComponent' | 'prepareData'>> & {
  /** Its input is what `getInput` gives. */
  screenComponent: object;
  getInput?: (translateKey: Translate) => object | Promise<object>;
  state?: object;
};

/**
 * The step's own members are spread after the defaults and so replace them, even with undefined.
 * Only screenComponent comes later still.
 */
function createStep(name: ProUpgradeStepName, { getInput, state = {}, screenComponent, ...own }: Own): FlowStepBehaviour {
  const step = toStepId(name);
  return {
    screenHeaderTitle: SimulatedFlowEmptyTitle,
    // getInput runs anew each time the step is prepared, and may be async. If it throws, the step
    // gets no data.
    async prepareData(flow) {
      assertIsFlow(flow, 'pro-upgrade', `${step}.prepareData()`);
      return { step, input: (await getInput?.(translate)) ?? {}, state };
    },
    // Asks the table without any facts, so a step whose successor depends on one needs its own
    // getNextStep. Where the table names no successor, no next step is given.
    getNextStep() {
      const next = getNext(name, {});
      return next && { [toStepId(next)]: true };
    },
    getOutputFromInputAndState: () => ({ step, output: {} }),
    onDidCompleteLogging: (after) => logStep(name, after),
    ...own,
    screenComponent: screenComponent as FlowStepBehaviour['screenComponent'],
  };
}

/** Tells something; its button ends the flow. */
const createOutcome = (name: ProUpgradeStepName, getInput: (translateKey: Translate) => Promise<FlowPresentationStepInput>) =>
  createStep(name, {
    screenHeaderTitle: '',
    noProgressBar: true,
    screenComponent: FlowPresentationStepScreenContent,
    // The button is only a default: an input with its own hasNextButton wins, as it is spread
    // later.
    getInput: async (translateKey) => ({ hasNextButton: true, ...(await getInput(translateKey)) }),
    // An outcome is logged when it appears instead of when it is completed. The undefined below
    // switches off the default, which would log it a second time.
    onWillAppear: (state) => void (state.flow === 'pro-upgrade' && logStep(name, state)),
    onDidCompleteLogging: undefined,
  });

/**
 * Both questions have the same form, with 'YES' as the correct answer; their texts differ by the
 * name in the translation keys.
 */
const createQuestion = (name: 'trading-risks' | 'knowledge', own: Partial<Own> = {}) =>
  createStep(name, {
    screenComponent: getProUpgradeQnAStepScreen(toStepId(name)),
    getInput: (translateKey) => ({
      title: translateKey(`pro-upgrade.${name}.title`),
      subtitle: translateKey(`pro-upgrade.${name}.subtitle`),
      items: [
        { id: 'YES', title: translateKey('UIControls.Yes'), isCorrect: true },
        { id: 'NO', title: translateKey('UIControls.No'), isCorrect: false },
      ],
    }),
    ...own,
  });

/** Sends the application for the first time; from then on it goes on where it was left. */
async function createApplication(): Promise<void> {
  // On success the store gets its application from the new id alone, without another fetch. After
  // a lost answer, settle fetches it and takes 'initialized' as proof that it was created;
  // otherwise the failure is thrown.
  const result = await createProAccountApplication.execute({});
  if (result.ok) dispatch(proAccountStatusSlice.actions.createApplicationForId({ applicationId: result.data.applicationId }));
  else await settle(result.error, (application) => application.applicationStatus === 'initialized');
}

async function submitApplication(): Promise<void> {
  const application = getReduxState(selectProAccountStatus);
  if (!isOpenApplication(application)) throw new Error('There is no application to hand in');
  const result = await useSubmitProAccountApplication.execute({ path: { applicationId: application.applicationId } });
  // Only 'submitted' proves that a lost request arrived. An application that is still
  // 'initialized' makes settle throw the original failure.
  if (!result.ok) await settle(result.error, ({ applicationStatus }) => applicationStatus === 'submitted');
}

/** For which the customer gives evidence now; none once they have handed the application in, whatever they pressed meanwhile. */
const getCriterion = ({ visitedSteps }: OpenFlowState) =>
  (visitedSteps[toStepId('upgrade-criteria')]?.output as { criterion?: ProAccountCriterion } | undefined)?.criterion;

/** Whether no evidence is unsent, or the customer lets it go. */
async function mayForgetDraft(): Promise<boolean> {
  // Without a draft, start is undefined and nothing is asked. Otherwise start is taken out, since
  // the draft has it and start itself has not, and the rest must match it.
  const { start, ...draft } = getDraft() ?? {};
  // Compares text, so the order of the keys counts: a draft must keep the order in which
  // prepareEvidence wrote them. Changing role from '' to 'Trader' makes the texts differ, and the
  // customer is asked; typing it and removing it again doesn't.
  const isUnsent = start && JSON.stringify(draft) !== JSON.stringify(start);
  return !isUnsent || showConfirmationActionSheet('UIControls.unsaved.title', 'UIControls.unsaved.leave');
}

const steps: Record<ProUpgradeStepName, FlowStepBehaviour> = {
  intro: createStep('intro', {
    screenComponent: FlowPresentationStepScreenContent,
    getInput: (translateKey) => ({
      ImageComponent: ProImage,
      title: translateKey('pro-upgrade.intro.title'),
      subtitle: translateKey('pro-upgrade.intro.description'),
      hasNextButton: true,
    }),
  }),
  overview: createStep('overview', {
    screenComponent: OverviewStepScreenContent,
    getInput: (translateKey) => ({
      subtitle: translateKey('pro-upgrade.overview.subtitle'),
      description: translateKey('pro-upgrade.overview.description'),
    }),
    state: { isNextEnabled: false },
  }),
  'trading-risks': createQuestion('trading-risks'),
  knowledge: createQuestion('knowledge', {
    // The application is created before there is an output. If that fails, the error leaves this
    // method and the step isn't completed.
    async getOutputFromInputAndState() {
      await withPrepareFlowStepLoader(createApplication);
      return { step: toStepId('knowledge'), output: {} };
    },
    // By now the application exists; going back and completing this step again would create it a
    // second time.
    *onDidComplete() {
      yield* spawn(setCannotGoBackFromStepAfterNextPush);
    },
  }),
  'upgrade-criteria': createStep('upgrade-criteria', {
    screenComponent: UpgradeCriteriaStepScreenContent,
    // The screen gets no input from this. The call makes sure that the store has an application,
    // which also matters when the flow starts here.
    async getInput() {
      await getOrFetchProAccountApplication();
      return {};
    },
    async getOutputFromInputAndState({ state: { criterion } }: { state: { criterion?: ProAccountCriterion } }) {
      // An unsent draft for the chosen criterion is kept without asking. With a draft for
      // 'trades', choosing 'portfolio' or handing in asks first, and a refusal gives no output.
      if (getDraft()?.criterionType !== criterion && !(await mayForgetDraft())) return undefined;
      // No criterion means that the customer hands the application in. This comes after the
      // question above, so a refusal leaves the application unsent.
      if (!criterion) await withPrepareFlowStepLoader(submitApplication);
      // getCriterion reads this output later, both for the next step and for the evidence.
      return { step: toStepId('upgrade-criteria'), output: { criterion } };
    },
    *onDidComplete(flow: OpenFlowState) {
      // What was handed in can't be changed.
      if (!getCriterion(flow)) yield* spawn(setCannotGoBackFromStepAfterNextPush);
    },
    getNextStep(flow) {
      const criterion = getCriterion(flow);
      // Clears a draft for another criterion before the evidence step is prepared; that step takes
      // any draft it finds, whatever its criterion.
      if (getDraft()?.criterionType !== criterion) forgetEvidenceStep();
      // There is a next step for any criterion: without one the table falls through to 'pending',
      // which has no condition.
      return { [toStepId(getNext('upgrade-criteria', { criterion })!)]: true };
    },
  }),
  'criteria-evidence': {
    ...createStep('criteria-evidence', { screenComponent: CriteriaEvidenceStepScreenContent }),
    // Replaces the default, because the state here depends on the chosen criterion. Without one
    // there is nothing to prepare.
    async prepareData(flow) {
      assertIsFlow(flow, 'pro-upgrade', EVIDENCE);
      const criterion = getCriterion(flow);
      // A draft goes first, so files and text that weren't sent survive a step back. Only without
      // one is the earlier evidence loaded from the service.
      return criterion && { step: EVIDENCE, input: {}, state: getDraft() ?? (await prepareEvidence(criterion)) };
    },
    // sendEvidence gives false when the files couldn't be prepared. Then there is no output, and
    // the draft isn't forgotten, as that happens only in getNextStep.
    async getOutputFromInputAndState({ state }: { state: EvidenceState }) {
      const isSent = await withPrepareFlowStepLoader(() => sendEvidence(state));
      return isSent ? { step: EVIDENCE, output: {} } : undefined;
    },
    /** Back to the criteria. */
    getNextStep: forgetEvidenceStep,
  } as FlowStepBehaviour,
  pending: createOutcome('pending', async (translateKey) => ({
    ImageComponent: PositiveImage,
    title: translateKey('pro-upgrade.pending.title'),
    subtitle: translateKey('pro-upgrade.pending.description'),
    customButtonText: translateKey('UIControls.done'),
  })),
  approved: createOutcome('approved', async (translateKey) => {
    // The stored application is enough if there is one, since opening the flow has just fetched
    // it.
    const application = await getOrFetchProAccountApplication();
    if (application?.customerStatus !== 'active' || application.applicationStatus !== 'approved')
      throw new Error(`Invalid pro application status ${application?.applicationStatus}. At this stage must be 'approved'`);
    const { applicationId } = application;
    if (applicationId === undefined) throw new Error(`No application id at approved stage: ${JSON.stringify(application)}`);
    // Not waited for, so the good news appears without delay; 'rejected' below does wait.
    void completeProAccountApplication.execute({ path: { applicationId } });
    return {
      ImageComponent: ProImage,
      title: translateKey('pro-upgrade.approved.title'),
      customButtonText: translateKey('UIControls.done'),
    };
  }),
  active: createOutcome('active', async (translateKey) => ({
    ImageComponent: ProImage,
    title: translateKey('pro-upgrade.active-pro.title'),
    subtitle: translateKey('pro-upgrade.active-pro.description'),
    // An internal link is taken as a mail address: its id, or its text if it has no id. Other
    // links open nothing here and give false.
    onSubtitleLinkPress(link: LinkPress) {
      if (link.type === 'internal') void openUrlInBrowser(`mailto:${link.id ?? link.text}`);
      return link.type === 'internal';
    },
    customButtonText: translateKey('UIControls.OK'),
  })),
  rejected: createOutcome('rejected', async (translateKey) => {
    const application = await getOrFetchProAccountApplication();
    // The first test also narrows the type, so that applicationId is known to be a number below.
    if (!isOpenApplication(application) || application.applicationStatus !== 'rejected')
      throw new Error(`Invalid pro application status ${application?.applicationStatus}. At this stage must be 'rejected'`);
    // Waits until the service has noted it before the news is shown. If the answer is lost, any
    // status other than 'rejected' proves that it arrived; a failure that can't be settled is
    // thrown.
    const result = await completeProAccountApplication.execute({ path: { applicationId: application.applicationId } });
    // The next time it would be over, and nobody would tell.
    if (!result.ok) await settle(result.error, ({ applicationStatus }) => applicationStatus !== 'rejected');
    return {
      ImageComponent: NegativeImage,
      title: translateKey('pro-upgrade.rejected.title'),
      subtitle: translateKey('pro-upgrade.rejected.subtitle'),
      customButtonText: translateKey('UIControls.close'),
    };
  }),
};

/**
 * Turns the short names into the step ids that the flow works with. The names come from the step
 * table, so its entries decide what is included.
 */
export const proUpgradeStepBehaviours: FlowStepBehaviours = Object.fromEntries(
  proUpgradeSteps.names.map((name) => [toStepId(name), steps[name]]),
);

/** The service knows how far the application is: nothing is kept here. */
export const ProUpgradeFlowBehaviour: FlowBehaviour = {
  // Closing asks the same question as leaving a draft for another criterion, and a refusal keeps
  // the flow open.
  shouldClose: async () => ((await mayForgetDraft()) ? 'close' : 'dont-close'),
  // Clears the files under 'pro-upgrade', the name that evidence is downloaded and prepared with.
  // A failure is only reported, as the flow is closed by then.
  onDidClose: () => void PrivateFiles.deleteAll('pro-upgrade').catch((error) => reportError(error, 'Deleting evidence')),
};
