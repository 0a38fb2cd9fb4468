import type { IdentityCheckOutcome, IdentityCheckSettings } from './identityCheck';

export type FourthlineKit = {
  /** Shows the check over the app. Takes its configuration as JSON, and rejects with `{ errorCode, errorDescription }`. */
  startWorkflow: (configuration: string) => Promise<unknown>;
  userCancelledCode: string | number;
  /** Of the part that runs the single checks one after the other. */
  workflowModuleCode: string | number;
  languageCodes: readonly string[];
  colors: object;
};

let kit: FourthlineKit | undefined;

/** To plug the provider's kit in, once there is a contract. */
export const connectFourthline = (next: FourthlineKit | undefined): void => void (kit = next);

/** With these, the provider has come to a result: the service hears it. */
const results = ['KycRequired', 'PendingVerification', 'BankAccountVerification.Failed'];

/** Nothing without a kit. */
export async function runFourthline(
  validationCode: string,
  { isSandbox, languageCode }: IdentityCheckSettings,
): Promise<IdentityCheckOutcome | undefined> {
  if (!kit) return undefined;
  const { languageCodes, colors, userCancelledCode, workflowModuleCode } = kit;
  const localization = { baseLanguage: 'en', fixedLanguage: languageCodes.includes(languageCode) ? languageCode : 'en' };
  const configuration = {
    configuration: { validationCode, networkEnvironment: isSandbox ? 'sandbox' : 'production' },
    customization: { flavor: { localization, colors, layouts: { primaryButtonCornerRadius: -1 } } },
  };
  try {
    await kit.startWorkflow(JSON.stringify(configuration));
    return 'done';
  } catch (error) {
    const { errorCode, errorDescription = '' } = (error ?? {}) as { errorCode?: string | number; errorDescription?: string };
    if (errorCode === userCancelledCode) return 'left';
    if (errorCode !== workflowModuleCode) return 'failed';
    return results.some((result) => errorDescription.includes(result)) ? 'done' : 'left';
  }
}
