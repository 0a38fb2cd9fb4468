import type { LoaderId } from '@/core/centralStore/loaders';
import { handleError } from '@/store/customer/handleError';

type Options = {
  /** Of an invitation. */
  token?: string;
  sourceUI: string;
  /** Shown while the first step is fetched. */
  loader?: LoaderId;
};

/** Resolves once the first step is on display, or won't be. Never rejects: the customer hears of a failure. */
export async function openSignupFlow(options: Options): Promise<void> {
  try {
    await (await import('./create-account/startSignUp')).startSignUp(options);
  } catch (error) {
    handleError(error);
  }
}
