import { getHasEnrolledBiometrics, identifyEnrolledBiometrics } from '@/platform/biometrics';

/** Whoever has watched the phone's own code can add a finger there. What a phone can't tell apart counts as new. */
export async function haveBiometricsChanged(known: string | undefined): Promise<boolean> {
  const present = await identifyEnrolledBiometrics();
  return present === undefined ? getHasEnrolledBiometrics().catch(() => true) : present !== known;
}
