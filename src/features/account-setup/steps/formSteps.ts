import type { FlowStepBehaviour } from '@/features/flows/flowBehaviour';
import type { SetupStepName } from './accountSetupSteps';
import { addressSteps } from './addressSteps';
import { documentSteps } from './documentSteps';
import { nationalitySteps } from './nationalitySteps';
import { personalSteps } from './personalSteps';
import { recheckInfoStep } from './recheckInfoStep';
import { taxCountryStep } from './taxCountryStep';
import { taxIdSteps } from './taxIdSteps';
import { trackingStep } from './trackingStep';
import { videosStep } from './videosStep';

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
