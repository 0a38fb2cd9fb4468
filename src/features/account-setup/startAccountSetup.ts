import { getGlobalLoader } from '@/core/centralStore/loaders';
import type { AccountProgressStep } from '@/core/schemas/accountProgress';
import type { AccountSetupPhase, AccountSetupSubPhase } from '@/core/schemas/accountSetup';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { isFuture } from '@/core/util/timestamps';
import type { FlowStepId } from '@/features/flows/flowDefinitions';
import type { FlowDataById, FlowStartParams } from '@/features/flows/flowState';
import { DefaultFlowLayerPriority, openFlow } from '@/features/flows/openFlow';
import { getAccountTradingType, getCustomerUuid } from '@/store/customer/customer';
import { retrieveCustomerAccounts } from '@/store/customer/customerRecords';
import { type SetupStepName, accountSetupSteps } from './flow/accountSetupSteps';
import { getAppropriatenessRetestState } from './setupEndpoints';

export type AccountSetupModeConfig = Pick<FlowDataById['account-setup']['saved'], 'mode' | 'modeParams'>;

const { toStepId } = accountSetupSteps;

const phases: Record<AccountSetupPhase, { firstStep: SetupStepName; startingProgress?: number }> = {
  PERSONAL_DETAILS: { firstStep: 'personal-details-phase-start' },
  FINANCIAL_DETAILS: { firstStep: 'financial-details-phase-start', startingProgress: 0.2 },
  ACCOUNT_DETAILS: { firstStep: 'account-details-phase-start', startingProgress: 0.5 },
  PRODUCT_RELEVANCE: { firstStep: 'product-relevance-phase-start', startingProgress: 0.6 },
  APPROPRIATENESS_TEST: { firstStep: 'appropriateness-test-phase-start', startingProgress: 0.7 },
  TERMS_AND_POLICIES: { firstStep: 'terms-and-policies-phase-start', startingProgress: 0.9 },
};

export const getAccountSetupFirstStep = (phase: AccountSetupPhase | undefined): FlowStepId | undefined =>
  phase && toStepId(phases[phase].firstStep);

export const getAccountSetupStartingProgress = (phase?: AccountSetupPhase, subPhase?: AccountSetupSubPhase): number | undefined =>
  phase === 'PERSONAL_DETAILS' && subPhase === 'SIPP_DETAILS' ? 0.5 : phase && phases[phase].startingProgress;

/** Nothing without a phase to begin with. */
export function getAccountSetupStartParams(
  { mode, modeParams }: AccountSetupModeConfig,
  sourceUI: string,
  withGlobalLoader: boolean,
): FlowStartParams<'account-setup'> | undefined {
  const { currentPhase, currentSubPhase } = modeParams;
  const firstStep = {
    setup: getAccountSetupFirstStep(currentPhase),
    'appropriateness-retest': toStepId('cfd-suitability-assessment-intro'),
    'cdd-recheck': toStepId('cdd-recheck-intro'),
  }[mode];
  return (
    firstStep && {
      flow: 'account-setup',
      sessionId: String(Date.now()),
      sourceUI,
      firstStep,
      lastStep: toStepId(mode === 'cdd-recheck' ? 'cdd-recheck-success' : 'success'),
      displaysProgress: true,
      startingProgress: mode === 'setup' ? getAccountSetupStartingProgress(currentPhase, currentSubPhase) : undefined,
      isUserInitiated: mode === 'setup',
      loader: withGlobalLoader ? getGlobalLoader('with-mask') : undefined,
      customFlowData: { external: {} },
      customFlowSaveableData: { mode, modeParams },
    }
  );
}

function open(config: AccountSetupModeConfig, sourceUI: string, isScheduled: boolean): void {
  const params = getAccountSetupStartParams(config, sourceUI, false);
  if (!params) return;
  // Who has begun by themselves isn't asked again.
  const priority = { ...(isScheduled ? { schedule: 'when-free' as const } : DefaultFlowLayerPriority), id: config.mode };
  openFlow({ ...params, isUserInitiated: !isScheduled, layerDescriptor: { priority } });
}

/** Of a customer with another account the service knows everything but what only a pension asks for. */
async function getSubPhase(phase: AccountSetupPhase): Promise<AccountSetupSubPhase | undefined> {
  if (phase !== 'PERSONAL_DETAILS' || getAccountTradingType() !== 'SIPP') return undefined;
  const accounts = await retrieveCustomerAccounts();
  if (!accounts.ok) throw accounts.error;
  return accounts.data.LIVE.some(({ readyToTrade }) => readyToTrade) ? 'SIPP_DETAILS' : undefined;
}

/** Goes on with the account setup where the service waits for the customer. */
export async function startAccountSetup(step: AccountProgressStep): Promise<void> {
  const tradingType = getAccountTradingType();
  if (step.name !== 'SETUP' || !tradingType) return;
  const stamp = getSessionStamp();
  const { phase } = step.additionalDetails;
  const currentSubPhase = await getSubPhase(phase);
  if (!isCurrentSession(stamp)) return;
  const modeParams = { customerUuid: getCustomerUuid(), tradingType, currentPhase: phase, currentSubPhase };
  open({ mode: 'setup', modeParams }, 'account-progress', false);
}

/** Asks a CFD customer to take the test again, when the service wants them to. */
export async function maybeStartAppropriatenessRetest(): Promise<void> {
  const stamp = getSessionStamp();
  const result = await getAppropriatenessRetestState.execute({});
  if (!result.ok) throw result.error;
  const { shouldRequire, cutOffDeadline } = result.data;
  if (!isCurrentSession(stamp) || !shouldRequire) return;
  const isCloseOnly = Boolean(cutOffDeadline) && !isFuture(cutOffDeadline);
  const modeParams = { tradingType: 'CFD' as const, isCloseOnly, cutOffDeadline: cutOffDeadline ?? undefined };
  open({ mode: 'appropriateness-retest', modeParams }, 'login', true);
}

/** Has a customer confirm or change what is on record of them, until the deadline. */
export function startRecheck(deadline: string, sourceUI: string, isScheduled: boolean): void {
  const tradingType = getAccountTradingType();
  if (!tradingType) return;
  open({ mode: 'cdd-recheck', modeParams: { customerUuid: getCustomerUuid(), tradingType, deadline } }, sourceUI, isScheduled);
}
