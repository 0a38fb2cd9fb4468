import type { IdentityCheckOutcome } from './identityCheck';

export type OnfidoKit = {
  /** Shows the check over the app. Rejects with `{ code }` when the customer isn't through. */
  start: (startData: object) => Promise<unknown>;
  /** What the kit calls a camera that it may not use. */
  cameraRefusedCodes: readonly string[];
};

let kit: OnfidoKit | undefined;

/** To plug the provider's kit in, once there is a contract. */
export const connectOnfido = (next: OnfidoKit | undefined): void => void (kit = next);

/** What the kits of the different phones call a customer who left. */
const leftCodes = ['cancel', 'userExit', 'USER_LEFT_ACTIVITY'];

/** Nothing without a kit. */
export async function runOnfido(startData: object): Promise<IdentityCheckOutcome | undefined> {
  if (!kit) return undefined;
  try {
    await kit.start(startData);
    return 'done';
  } catch (error) {
    const code = String((error as { code?: unknown } | null)?.code);
    if (leftCodes.includes(code)) return 'left';
    return kit.cameraRefusedCodes.includes(code) ? 'camera-refused' : 'failed';
  }
}
