import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import { getGlobalLoader, withLoader } from '@/core/centralStore/loaders';
import { getMimeType } from '@/core/util/mimeType';
import { flowsSlice, selectOpenFlow } from '@/features/flows/flowsSlice';
import { type DocumentFile, PDF, prepareDocumentsForUpload } from '@/features/verification/documentFiles';
import { downloadUploadedFile } from '@/features/verification/downloadUploadedFile';
import { type ProAccountCriterion, useSendProAccountDocuments, useSendProAccountExperience } from '../proAccountCalls';
import { selectProAccountStatus, isOpenApplication, proAccountStatusSlice } from '../proAccountStatus';
import { fetchProAccountApplication, settle } from './proAccountApplication';
import { proUpgradeSteps } from './proUpgradeSteps';

export const EVIDENCE = proUpgradeSteps.toStepId('criteria-evidence');
export const forgetEvidenceStep = (): void =>
  void dispatch(flowsSlice.actions.deleteSteps({ steps: [EVIDENCE], preserveStateAndOutput: false }));

export type EvidenceState = {
  criterionType: ProAccountCriterion;
  files: readonly DocumentFile[];
  role: string;
  employer: string;
  linkedin: string;
  /** What it began with. */
  start?: EvidenceState;
};

/** What hasn't been sent yet: after a step back it is still there for the same criterion. Another one begins with what there is of it. */
export const getDraft = () => getReduxState(selectOpenFlow)?.visitedSteps[EVIDENCE]?.state as EvidenceState | undefined;

/** What the customer has sent before, as files on this device; without those that can't be had. */
export const downloadFilesFromUri = (names: readonly string[] = []): Promise<string[]> =>
  withLoader(getGlobalLoader('without-mask'), async () => {
    const files = await Promise.allSettled(names.map((name) => downloadUploadedFile(name, 'pro-upgrade')));
    return files.flatMap((file) => (file.status === 'fulfilled' ? [file.value] : []));
  });

/** Begins with what was sent before. */
export async function prepareEvidence(criterionType: ProAccountCriterion): Promise<EvidenceState> {
  // Another device may have sent some.
  const application = await fetchProAccountApplication();
  if (!isOpenApplication(application)) throw new Error('There is no application to give evidence for');
  const { role = '', employer = '', linkedin = '' } = application.experience ?? {};
  const names = criterionType === 'experience' ? [] : (application[criterionType] ?? []);
  const uris = await downloadFilesFromUri(names);
  // What is sent takes the place of what was there: nothing of it may get lost unseen.
  if (uris.length < names.length) throw new Error('Evidence that was sent before can’t be loaded');
  const files = uris.map((uri, index) => ({ uri, mimeType: getMimeType(names[index]!) ?? PDF }));
  const start = { criterionType, files, role, employer, linkedin };
  return { ...start, start };
}

/** Says whether the service has it. It shows as added only then. */
export async function sendEvidence({ criterionType, files, role, employer, linkedin }: EvidenceState): Promise<boolean> {
  const application = getReduxState(selectProAccountStatus);
  if (!isOpenApplication(application)) throw new Error('There is no application to give evidence for');
  const { applicationId } = application;
  const { setExperienceEvidence, setPortfolioEvidence, setTradesEvidence } = proAccountStatusSlice.actions;

  if (criterionType === 'experience') {
    const body = { role: role.trim(), employer: employer.trim(), linkedin: linkedin.trim() };
    const result = await useSendProAccountExperience.execute({ path: { applicationId }, body });
    if (result.ok) dispatch(setExperienceEvidence(body));
    else {
      const names = ['role', 'employer', 'linkedin'] as const;
      await settle(result.error, (now) => isOpenApplication(now) && names.every((name) => (now.experience?.[name] ?? '') === body[name]));
    }
    return true;
  }
  const prepared = await prepareDocumentsForUpload('pro-upgrade', files);
  if (!prepared) return false;
  const path = { applicationId, evidenceType: criterionType };
  const join = (names: readonly string[] = []) => names.join();
  const before = join(application[criterionType]);
  const result = await useSendProAccountDocuments.execute({ path, multipartFormData: { files: prepared } });
  if (result.ok) dispatch((criterionType === 'trades' ? setTradesEvidence : setPortfolioEvidence)(result.data));
  else await settle(result.error, (now) => isOpenApplication(now) && join(now[criterionType]) !== before);
  return true;
}
