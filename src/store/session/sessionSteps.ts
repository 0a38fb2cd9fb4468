import { repeatFailedReads } from '@/core/api/queryCache';
import { reportError } from '@/core/util/reportError';

/** What it shows the customer isn't waited for: such a step returns nothing. */
type Step = () => unknown;

/** Steps run side by side; one that fails is reported and holds up none of the others. */
function createSteps(context: string) {
  const steps: Step[] = [];
  return {
    add: (step: Step): void => void steps.push(step),
    async run(): Promise<void> {
      const startedAt = Date.now();
      const outcomes = await Promise.allSettled(steps.map(async (step) => step()));
      for (const outcome of outcomes) if (outcome.status === 'rejected') reportError(outcome.reason, context);
      void repeatFailedReads(startedAt);
    },
  };
}

const afterLogIn = createSteps('After the log-in');
const onReturn = createSteps('Return to the app');

/** For a feature's `register.ts`: what it loads with every log-in, and again after a long absence. */
export const onAfterLogIn = afterLogIn.add;
export const runAfterLogInSteps = afterLogIn.run;

/** For a feature's `register.ts`: what it checks or marks as stale whenever a logged-in customer comes back to the app. */
export const onReturnToApp = onReturn.add;
export const runReturnSteps = onReturn.run;
