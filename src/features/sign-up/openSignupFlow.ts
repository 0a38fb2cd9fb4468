import { notBuilt } from '@/core/util/notBuilt';

type Options = {
  /** Of an invitation. */
  token?: string;
  sourceUI: string;
  /** Shown while the first step is fetched. */
  loader?: string;
};

export const openSignupFlow = (_options: Options): Promise<void> => notBuilt('signing up', Promise.resolve());
