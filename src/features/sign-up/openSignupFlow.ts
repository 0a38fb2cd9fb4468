import type { LoaderId } from '@/core/centralStore/loaders';
type Options = {
  /** Of an invitation. */
  token?: string;
  sourceUI: string;
  /** Shown while the first step is fetched. */
  loader?: LoaderId;
};

/** Resolves once the first step is on display, or won't be. */
export const openSignupFlow = async (options: Options): Promise<void> => (await import('./startSignUp')).startSignUp(options);
