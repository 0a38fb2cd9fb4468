import { FlowStepBehaviourById } from '@/features/flows/flowBehaviour';
import type { FlowStepId } from '@/features/flows/flowDefinitions';
import type { FlowStepEntry, OpenFlowState } from '@/features/flows/flowState';
import type { AppropriatenessData } from '../appropriatenessTest';
import type { QnAStepInput } from '../QnAStepScreen';
import { accountSetupFetchOrReuseAppropriatenessData, accountSetupFetchOrReuseCoolingOffConfiguration } from '../setupData';
import { getAccountSetupFirstStep } from '../startAccountSetup';
import { accountSetupSteps } from '../steps/accountSetupSteps';
import type { QuestionAnswer } from './setupAnswers';

type SetupState = OpenFlowState<'account-setup'>;

const getIds = ({ qAndA, financialDetails }: AppropriatenessData, key: string): number[] =>
  [...(qAndA[key] ?? []), ...(financialDetails[key] ?? [])].map(({ id }) => id);

/**
 * What still holds of saved answers once the service asks other questions. The way back ends before the first that has changed; the
 * answers to all the others stay.
 */
export function keepAnswersThatHold(saved: SetupState, data: AppropriatenessData): SetupState {
  const { cfdQuestionPool } = saved.customFlowSaveableData;
  const isPoolGone = cfdQuestionPool?.some((key) => getIds(data, key).length === 0) === true;
  const isOutdated = (name: (typeof accountSetupSteps.names)[number]): boolean => {
    if (accountSetupSteps.rows[name].kind !== 'question') return false;
    if (isPoolGone && name.startsWith('random-cfd-question')) return true;
    const step = accountSetupSteps.toStepId(name);
    const input = saved.graphPath.find((entry) => entry.step === step)?.input as QnAStepInput | undefined;
    const output = saved.visitedSteps[step]?.output as QuestionAnswer | undefined;
    const isAsked = (key: string | undefined, ids: readonly number[]) =>
      key === undefined || ids.every((id) => getIds(data, key).includes(id));
    return (
      !isAsked(input?.questionKey, input?.answers.map(({ id }) => id) ?? []) ||
      !isAsked(output?.questionKey, output ? [output.answer.id] : [])
    );
  };
  const outdated = new Set<string>(accountSetupSteps.names.filter(isOutdated).map(accountSetupSteps.toStepId));
  const firstChanged = saved.graphPath.findIndex(({ step }) => outdated.has(step));
  return {
    ...saved,
    graphPath: firstChanged === -1 ? saved.graphPath : saved.graphPath.slice(0, firstChanged),
    visitedSteps: Object.fromEntries(Object.entries(saved.visitedSteps).filter(([step]) => !outdated.has(step))),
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
export async function dropOutdatedAnswers(saved: SetupState): Promise<SetupState> {
  const isRecheck = saved.customFlowSaveableData.mode === 'cdd-recheck';
  if (!isRecheck && (await accountSetupFetchOrReuseCoolingOffConfiguration())) return { ...saved, graphPath: [] };
  const data = await accountSetupFetchOrReuseAppropriatenessData();
  return askAnew(closeWayToScoredTest(keepAnswersThatHold(dropSentPhases(saved), data)));
}
