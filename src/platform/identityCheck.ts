/** What a provider's check starts from: its own record, as the service gives it. */
export type IdentityCheck = { provider: 'ONFIDO'; startData: object } | { provider: 'FOURTHLINE'; validationCode: string };

export type IdentityCheckOutcome = 'done' | 'left' | 'camera-refused' | 'failed';

type Run = (check: IdentityCheck) => Promise<IdentityCheckOutcome>;

let sdk: Run | undefined;
let standIn: Run = async () => 'failed';

/** To plug the providers' SDKs in: shows the check over the app, and settles when it has gone. */
export const connectIdentityCheck = (run: Run): void => void (sdk = run);

/** What is shown until then. */
export const setIdentityCheckStandIn = (run: Run): void => void (standIn = run);

export const runIdentityCheck: Run = (check) => (sdk ?? standIn)(check);
