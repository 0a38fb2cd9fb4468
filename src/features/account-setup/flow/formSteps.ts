/*
 * Gathers the behaviours of the steps that have a screen or logic of their own into one map, keyed
 * by their names in the table.
 */
import type { FlowStepBehaviour } from '@/features/flows/flowBehaviour';
import { documentSteps } from '../consents/documentSteps';
import { trackingStep } from '../consents/trackingStep';
import { videosStep } from '../cooling-off/videosStep';
import { addressSteps } from '../personal-details/addressSteps';
import { nationalitySteps } from '../personal-details/nationalitySteps';
import { personalSteps } from '../personal-details/personalSteps';
import { taxCountryStep } from '../personal-details/taxCountryStep';
import { taxIdSteps } from '../personal-details/taxIdSteps';
import { recheckInfoStep } from '../recheck/recheckInfoStep';
import type { SetupStepName } from './accountSetupSteps';

/**
 * With `satisfies` a key that isn't a step name is an error, while the map keeps its exact keys.
 * Should two groups share a key, the later one wins.
 */
export const formSteps = {
  ...nationalitySteps,
  ...personalSteps,
  'tax-country': taxCountryStep,
  ...taxIdSteps,
  ...addressSteps,
  'tracking-transparency': trackingStep,
  ...documentSteps,
  'cdd-recheck-info': recheckInfoStep,
  'cfd-cooling-off-videos': videosStep,
} satisfies Partial<Record<SetupStepName, FlowStepBehaviour>>;
