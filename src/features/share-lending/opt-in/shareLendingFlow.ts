/*
 * Defines the share lending flow: its steps, what each shows and outputs, and what happens when it
 * closes or ends. Small factories build steps of the same kind from a name, which also yields the
 * translation keys, the step id and the successor. Consent is sent while the confirmation step
 * produces its output, so the success step follows only an accepted change. Leaving undecided is
 * recorded as a lack of interest, and finishing the opt-in leads to the dashboard.
 */
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { getReduxState } from '@/core/centralStore/centralStore';
import { call, put, spawn, underLoader } from '@/core/centralStore/effects';
import { getGlobalLoader, prepareFlowStepLoader } from '@/core/centralStore/loaders';
import { type Translate, translate } from '@/core/l10n/translate';
import type { ImageAssetComponent } from '@/core/ui/createImageAssetComponent';
import { DocumentImage } from '@/core/ui/images/identityImages';
import { ShortImage, VoteVoteNegativeImage } from '@/core/ui/images/investingImages';
import {
  ImagesShareLendingEnTypeEnCompleteTransparencyImage,
  ImagesShareLendingEnTypeEnFullyAutomaticImage,
  ImagesShareLendingEnTypeEnNoCommitmentsImage,
  ImagesShareLendingEnTypeEnNoRestrictionsToYourTradingImage,
  ShareLendingHiwEnImage,
} from '@/core/ui/images/moneyImages';
import { PositiveImage } from '@/core/ui/images/outcomeImages';
import type { FlowBehaviour, FlowStepBehaviour } from '@/features/flows/flowBehaviour';
import { extractFlowStepIdFromStep } from '@/features/flows/flowDefinitions';
import { FlowPresentationStepScreenContent } from '@/features/flows/FlowPresentationStepScreenContent';
import { assertIsFlow, flowsSlice, getAnalyticsFlowMode, selectOpenFlow } from '@/features/flows/flowsSlice';
import type { OpenFlowState } from '@/features/flows/flowState';
import { SimulatedFlowEmptyTitle } from '@/features/flows/flowStepScreen';
import { waitForFlowWillClose } from '@/features/flows/openFlow';
import { setCannotGoBackFromStepAfterNextPush } from '@/features/flows/trimGraphPath';
import { DashboardSource, shareLendingDashboardTabScreen } from '../shareLendingScreens';
import { getShareLendingStatus } from '../shareLendingStatus';
import { type FlowNetworkImageStepInput, FlowNetworkImageStepScreenContent } from './FlowNetworkImageStepScreenContent';
import { type ReadToEndStepInput, ReadToEndStepScreenContent, type ReadToEndStepState } from './ReadToEndStepScreenContent';
import { getIsShareLendingStatusChanging, noteLackOfInterest, updateShareLendingStatus } from './shareLending';
import { ShareLendingFlowCollateralStepScreenContent } from './ShareLendingFlowCollateralStepScreenContent';
import { ShareLendingFlowHowItWorksStepScreenContent } from './ShareLendingFlowHowItWorksStepScreenContent';
import { ShareLendingFlowProjectionStepScreenContent } from './ShareLendingFlowProjectionStepScreenContent';
import { type ShareLendingStepName, shareLendingSteps } from './shareLendingSteps';

const { toStepId, getNext } = shareLendingSteps;

/**
 * Shared by the opening event and the steps' events, so that those of one session can be joined.
 */
const getEventProperties = (state: OpenFlowState) => ({
  sourceUI: state.sourceUI,
  flowMode: getAnalyticsFlowMode(state),
  flowSessionId: state.sessionId,
});

export const ShareLendingFlowBehaviour: FlowBehaviour = {
  onStarted: (state) => AmplitudeLogger.logEvent('share-lending-flow-open', getEventProperties(state)),
  shouldClose: () => 'close-and-clear-storage',
  /** Only who leaves without having decided isn't interested: not whose session ended, nor who is agreeing right now. */
  *onWillClose({ sourceUI }, { isForced }) {
    // An update under way counts as a decision although the local status still says EMPTY, since
    // that changes only after the service has answered.
    if (isForced || getShareLendingStatus() !== 'EMPTY' || getIsShareLendingStatusChanging()) return;
    // Spawned, so that closing doesn't wait for the requests.
    yield* spawn(noteLackOfInterest, sourceUI);
  },
  *onLastStepCompleted(state) {
    assertIsFlow(state, 'share-lending', 'onLastStepCompleted');
    // The waiting begins before the close is dispatched, as a close that happens at once could
    // otherwise be missed.
    const closing = waitForFlowWillClose();
    yield* put(flowsSlice.actions.close(undefined));
    // Someone who only read about lending has nothing to be taken to and stays where the flow was
    // opened.
    if (state.customFlowData.mode === 'info') return;
    // The dashboard opens after the flow has begun to close, so the two don't compete for the
    // navigation.
    yield* call(() => closing);
    // Whoever came from the dashboard is back there.
    if (state.sourceUI === DashboardSource) return;
    yield* call(() => shareLendingDashboardTabScreen.open({ sourceUI: 'opt-in-success' }, { strategy: 'modal' }));
  },
};

/**
 * What a step may set for itself. The input is prepared by the factory, which is why prepareData
 * can't be given directly.
 */
type Own = Partial<Omit<FlowStepBehaviour, 'screenComponent' | 'prepareData'>> & {
  /** Its input is what `getInput` gives. */
  screenComponent: object;
  getInput?: (translateKey: Translate) => object;
  state?: object;
};

/**
 * Fills in what the steps have in common. A step's own fields are spread after the defaults and
 * replace them, apart from the screen component, which is set last.
 */
function createStep(name: ShareLendingStepName, { getInput, state = {}, screenComponent, ...own }: Own): FlowStepBehaviour {
  const step = toStepId(name);
  return {
    screenHeaderTitle: SimulatedFlowEmptyTitle,
    // The texts are translated when the step is prepared, not when this module loads, so they come
    // in the language in use by then.
    prepareData: () => ({ step, input: getInput?.(translate) ?? {}, state }),
    getNextStep() {
      const next = getNext(name);
      // The flow expects the next step as a key set to true. After the last step there is no name,
      // and that empty result is passed on as it is.
      return next && { [toStepId(next)]: true };
    },
    getOutputFromInputAndState: () => ({ step }),
    // The step's number is the length of the path walked so far, which depends on where the flow
    // was entered.
    onDidCompleteLogging: (after) =>
      AmplitudeLogger.logEvent(step, {
        ...getEventProperties(after),
        flowStepId: extractFlowStepIdFromStep(step),
        flowStepNumber: after.graphPath.length,
      }),
    ...own,
    screenComponent: screenComponent as FlowStepBehaviour['screenComponent'],
  };
}

type PictureStepName = 'fully-automatic' | 'no-trading-restrictions' | 'transparency' | 'no-commitments';

/**
 * Name and picture are all that differs between these steps.
 */
const createPictureStep = (name: PictureStepName, EnglishImage: ImageAssetComponent) =>
  createStep(name, {
    screenComponent: FlowNetworkImageStepScreenContent,
    // For 'no-commitments' the picture is /share_lending_step_no_commitments_{lang}.png. The
    // language is left for the screen to fill in. The names take hyphens in the translation keys
    // but underscores on the image host, so renaming a step changes both.
    getInput: (translateKey): FlowNetworkImageStepInput => ({
      picture: `/share_lending_step_${name.replaceAll('-', '_')}_{lang}.png`,
      EnglishImage,
      title: translateKey(`share-lending.step.${name}.title`),
      description: translateKey(`share-lending.step.${name}.description`),
    }),
  });

/** A page that the customer confirms to have understood. */
const createNotice = (name: 'voting-rights' | 'shorting' | 'dividend-taxation', ImageComponent: ImageAssetComponent) =>
  createStep(name, {
    screenComponent: FlowPresentationStepScreenContent,
    // Pressing the button is the confirmation. No state is kept, so unlike the text steps nothing
    // checks that the page was read to its end.
    getInput: (translateKey) => ({
      ImageComponent,
      title: translateKey(`share-lending.step.${name}.title`),
      subtitle: translateKey(`share-lending.step.${name}.description`),
      hasNextButton: true,
      customButtonText: translateKey('UIControls.iUnderstand'),
    }),
  });

/**
 * Clauses appear in the order given here. Each name needs a title and a text among the
 * translations.
 */
const clauses = {
  'risks-overview': ['failure', 'shortfall', 'no-compensation', 'rates', 'rights'],
  confirmation: ['ownership', 'protection', 'remaining-risk', 'dividends', 'share-of-interest', 'stopping'],
} as const;

/**
 * A page that must be read to its end. What a caller passes as its own replaces the defaults,
 * which is how the confirmation step gets an output that also sends the consent.
 */
const createTextStep = (name: keyof typeof clauses, own: Partial<Own> = {}) =>
  createStep(name, {
    screenComponent: ReadToEndStepScreenContent,
    getInput: (translateKey): ReadToEndStepInput => ({
      title: translateKey(`share-lending.step.${name}.title`),
      clauses: clauses[name].map((clause) => ({
        title: translateKey(`share-lending.clause.${clause}.title`),
        text: translateKey(`share-lending.clause.${clause}.text`),
      })),
      buttonText: translateKey(`share-lending.step.${name}.button`),
      hint: translateKey(`share-lending.step.${name}.hint`),
      finalHint: translateKey(`share-lending.step.${name}.final-hint`),
    }),
    state: { isNextEnabled: false } satisfies ReadToEndStepState,
    // The button alone doesn't decide: without the end having been reached there is no output, and
    // so the step isn't completed.
    getOutputFromInputAndState: ({ state }: { state: ReadToEndStepState }) => (state.isNextEnabled ? { step: toStepId(name) } : undefined),
    ...own,
  });

/**
 * The record type demands an entry for each step name, so a new name without a behaviour doesn't
 * compile. The order here has no effect, as the successor comes from the shared list of steps.
 */
const steps: Record<ShareLendingStepName, FlowStepBehaviour> = {
  'how-it-works': createStep('how-it-works', {
    screenComponent: ShareLendingFlowHowItWorksStepScreenContent,
    // The one picture that depends on the theme, as it continues the header's surface from edge to
    // edge.
    getInput: (translateKey): FlowNetworkImageStepInput => ({
      picture: '/share_lending_step_hiw_{theme}_{lang}.png',
      EnglishImage: ShareLendingHiwEnImage,
      isSurface: true,
      title: translateKey('UIControls.howItWorks'),
      description: translateKey('share-lending.step.how-it-works.description'),
    }),
  }),
  collateral: createStep('collateral', { screenComponent: ShareLendingFlowCollateralStepScreenContent }),
  'fully-automatic': createPictureStep('fully-automatic', ImagesShareLendingEnTypeEnFullyAutomaticImage),
  'no-trading-restrictions': createPictureStep('no-trading-restrictions', ImagesShareLendingEnTypeEnNoRestrictionsToYourTradingImage),
  transparency: createPictureStep('transparency', ImagesShareLendingEnTypeEnCompleteTransparencyImage),
  'no-commitments': createPictureStep('no-commitments', ImagesShareLendingEnTypeEnNoCommitmentsImage),
  projection: createStep('projection', { screenComponent: ShareLendingFlowProjectionStepScreenContent }),
  'risks-overview': createTextStep('risks-overview'),
  'voting-rights': createNotice('voting-rights', VoteVoteNegativeImage),
  shorting: createNotice('shorting', ShortImage),
  'dividend-taxation': createNotice('dividend-taxation', DocumentImage),
  confirmation: createTextStep('confirmation', {
    // Replaces the plain output of the text steps. The output waits for the service, so the flow
    // can't move on to the success step before lending is agreed.
    *getOutputFromInputAndState({ state }: { state: ReadToEndStepState }) {
      const flow = getReduxState(selectOpenFlow);
      // Nothing is sent unless the text was read to its end and a flow is open, which also tells
      // where the customer came from.
      if (!state.isNextEnabled || !flow) return undefined;
      // Whoever went back meanwhile would lend without knowing it.
      const isAccepted = yield* underLoader(getGlobalLoader('with-mask'), () =>
        updateShareLendingStatus('ACCEPTED', flow.sourceUI, prepareFlowStepLoader, true),
      );
      // A failed update has already been reported to the customer, as it counts as chosen. Without
      // an output they stay on this step and can try again.
      return isAccepted ? { step: toStepId('confirmation') } : undefined;
    },
    /** What is agreed isn't asked again. */
    *onDidComplete() {
      // Spawned, so that completing the step doesn't wait for it.
      yield* spawn(setCannotGoBackFromStepAfterNextPush);
    },
  }),
  success: createStep('success', {
    screenHeaderTitle: '',
    noProgressBar: true,
    screenComponent: FlowPresentationStepScreenContent,
    // Its button completes the last step, which closes the flow and leads on to the dashboard.
    getInput: (translateKey) => ({
      ImageComponent: PositiveImage,
      title: translateKey('share-lending.enabled'),
      subtitle: translateKey('share-lending.enabled.description'),
      hasNextButton: true,
      customButtonText: translateKey('UIControls.close'),
    }),
  }),
};

/**
 * The flow looks steps up by their full id, while the record above uses the short names. The cast
 * is needed because Object.entries gives its keys as plain strings.
 */
export const shareLendingStepBehaviours = Object.fromEntries(
  Object.entries(steps).map(([name, step]) => [toStepId(name as ShareLendingStepName), step]),
);
