import type { UserProperties } from './amplitude';
import { callOutsideService, startOutsideService } from './callOutsideService';

type Options = { customerId: string; deviceId: string; apiKey: string; userProperties: UserProperties };

export const AmplitudeExperimentsManager = {
  /** Called after each log-in, once product analytics is initialised. */
  init({ apiKey, ...options }: Options): void {
    startOutsideService('experiments', apiKey, options);
  },
};

export const AmplitudeExperiments = {
  /** No value while the customer takes part in no variant. */
  getVariant: (experiment: string): { value?: string } => callOutsideService('experiments', 'getVariant', experiment) ?? {},
};
