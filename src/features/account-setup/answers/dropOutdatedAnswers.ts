import { FlowStepBehaviourById } from '@/features/flows/flowBehaviour';
import type { FlowStepId } from '@/features/flows/flowDefinitions';
import type { FlowStepEntry, OpenFlowState } from '@/features/flows/flowState';
import type { AppropriatenessData } from '../appropriatenessTest';
import { accountSetupSteps } from '../flow/accountSetupSteps';
import type { QnAStepInput } from '../QnAStepScreenContent';
import { accountSetupFetchOrReuseAppropriatenessData, accountSetupFetchOrReuseCoolingOffConfiguration } from '../setupData';
import { getAccountSetupFirstStep } from '../startAccountSetup';
import type { QuestionAnswer } from './setupAnswers';

type SetupState = OpenFlowState<'account-setup'>;

const getIds = ({ qAndA, financialDetails }: AppropriatenessData, key: string): number[] =>
  [...(qAndA[key] ?? []), ...(financialDetails[key] ?? [])].map(({ id }) => id);

/** The questions of the test for CFDs: others each time it is taken. */
export const cfdTestSteps: readonly FlowStepId[] = accountSetupSteps.names
  .filter((name) => name.startsWith('random-cfd-question'))
  .map(accountSetupSteps.toStepId);

const forgetSteps = ({ visitedSteps }: SetupState, steps: readonly string[]): SetupState['visitedSteps'] =>
  Object.fromEntries(Object.entries(visitedSteps).filter(([step]) => !steps.includes(step)));

/** Once the customer may take it again, nothing is left of a test that they failed. */
function dropFailedTest(saved: SetupState): SetupState {
  if (!cfdTestSteps.some((step) => (saved.visitedSteps[step]?.output as QuestionAnswer | undefined)?.hasFailed)) return saved;
  return {
    ...saved,
    graphPath: saved.graphPath.filter(({ step }) => !cfdTestSteps.includes(step)),
    visitedSteps: forgetSteps(saved, cfdTestSteps),
    customFlowSaveableData: { ...saved.customFlowSaveableData, cfdQuestionPool: undefined },
  };
}

/**
 * What still holds of saved answers once the service asks other questions. The way back ends before the first that has changed; the
 * answers to all the others stay.
 */
function keepAnswersThatHold(saved: SetupState, data: AppropriatenessData): SetupState {
  const { cfdQuestionPool } = saved.customFlowSaveableData;
  const isPoolGone = cfdQuestionPool?.some((key) => getIds(data, key).length === 0) === true;
  const isOutdated = (name: (typeof accountSetupSteps.names)[number]): boolean => {
    if (accountSetupSteps.rows[name].kind !== 'question') return false;
    const step = accountSetupSteps.toStepId(name);
    if (isPoolGone && cfdTestSteps.includes(step)) return true;
    const input = saved.graphPath.find((entry) => entry.step === step)?.input as QnAStepInput | undefined;
    const output = saved.visitedSteps[step]?.output as QuestionAnswer | undefined;
    const isAsked = (key: string | undefined, ids: readonly number[]) =>
      key === undefined || ids.every((id) => getIds(data, key).includes(id));
    return (
      !isAsked(input?.questionKey, input?.answers.map(({ id }) => id) ?? []) ||
      !isAsked(output?.questionKey, output ? [output.answer.id] : [])
    );
  };
  const outdated: readonly FlowStepId[] = accountSetupSteps.names.filter(isOutdated).map(accountSetupSteps.toStepId);
  const firstChanged = saved.graphPath.findIndex(({ step }) => outdated.includes(step));
  return {
    ...saved,
    graphPath: firstChanged === -1 ? saved.graphPath : saved.graphPath.slice(0, firstChanged),
    visitedSteps: forgetSteps(saved, outdated),
    customFlowSaveableData: {
      ...saved.customFlowSaveableData,
      // Whoever stopped before the first question has none yet.
      cfdQuestionPool: isPoolGone || !cfdQuestionPool ? data.cfdQuestionPool : cfdQuestionPool,
    },
  };
}

const getPlace = (step: FlowStepId) => accountSetupSteps.names.indexOf(accountSetupSteps.toName(step));

/** Nothing leads back to a phase that was sent: the app may have ended before the next one was on screen. */
function dropSentPhases(saved: SetupState): SetupState {
  const firstStep = getAccountSetupFirstStep(saved.customFlowSaveableData.modeParams.currentPhase);
  return firstStep ? { ...saved, graphPath: saved.graphPath.filter(({ step }) => getPlace(step) > getPlace(firstStep)) } : saved;
}

/** Nor to a scored test, for another score. */
function closeWayToScoredTest(saved: SetupState): SetupState {
  const warning = saved.graphPath.findIndex(({ step }) => step === accountSetupSteps.toStepId('cfd-risk-warning'));
  return warning > 0 ? { ...saved, graphPath: saved.graphPath.slice(warning) } : saved;
}

/** The customer is asked as they would be now: in the language of today, about the documents and details that the service has today. */
async function askAnew(saved: SetupState): Promise<SetupState> {
  const graphPath: FlowStepEntry[] = [];
  // One after the other: most of them need the same of the service.
  for (const entry of saved.graphPath) {
    const fresh = (await FlowStepBehaviourById[entry.step]!.prepareData(saved)) as FlowStepEntry | undefined;
    graphPath.push({ ...entry, input: (fresh ?? entry).input });
  }
  return { ...saved, graphPath };
}

/** Who has to wait doesn't get back to the questions by starting anew. */
export async function dropOutdatedAnswers(stored: SetupState): Promise<SetupState> {
  const saved = dropFailedTest(stored);
  const isRecheck = saved.customFlowSaveableData.mode === 'cdd-recheck';
  if (!isRecheck && (await accountSetupFetchOrReuseCoolingOffConfiguration())) return { ...saved, graphPath: [] };
  const data = await accountSetupFetchOrReuseAppropriatenessData();
  return askAnew(closeWayToScoredTest(keepAnswersThatHold(dropSentPhases(saved), data)));
}
