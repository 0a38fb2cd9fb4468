import { runFourthline } from './fourthline';
import { runOnfido } from './onfido';

/** What a provider's check starts from, as the service gives it. */
export type IdentityCheck = { provider: 'ONFIDO'; startData: object } | { provider: 'FOURTHLINE'; validationCode: string };

export type IdentityCheckOutcome = 'done' | 'left' | 'camera-refused' | 'failed';

export type IdentityCheckSettings = { isSandbox: boolean; languageCode: string };

let standIn: (check: IdentityCheck) => Promise<IdentityCheckOutcome> = async () => 'failed';

/** What is shown until a provider's kit is connected. */
export const setIdentityCheckStandIn = (run: typeof standIn): void => void (standIn = run);

/** Shows the check over the app, and settles when it has gone. */
export const runIdentityCheck = async (check: IdentityCheck, settings: IdentityCheckSettings): Promise<IdentityCheckOutcome> =>
  (await (check.provider === 'ONFIDO' ? runOnfido(check.startData) : runFourthline(check.validationCode, settings))) ??
  (await standIn(check));
