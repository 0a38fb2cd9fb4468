import { repeatFailedReads } from '@/core/api/queryCache';
import { repeatUntilDone } from '@/core/util/keepTrying';
import { reportError } from '@/core/util/reportError';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { isMissingScript } from '@/platform/appScripts';

/** What it shows the customer isn't waited for: such a step returns nothing. */
type Step = () => unknown;

/** Steps run side by side; one that fails is reported and holds up none of the others. */
function createSteps(context: string) {
  const steps: Step[] = [];
  return {
    add: (step: Step): void => void steps.push(step),
    async run(): Promise<void> {
      const startedAt = Date.now();
      const stamp = getSessionStamp();
      /** False when its code didn't come, which nobody else would ask for. */
      const attempt = async (step: Step): Promise<boolean> => {
        try {
          if (isCurrentSession(stamp)) await step();
          return true;
        } catch (error) {
          reportError(error, context);
          return !isMissingScript(error);
        }
      };
      await Promise.all(
        steps.map(async (step) => {
          if (!(await attempt(step))) void repeatUntilDone(() => attempt(step));
        }),
      );
      void repeatFailedReads(startedAt);
    },
  };
}

const afterLogIn = createSteps('After the log-in');
const onReturn = createSteps('Return to the app');

/** For a feature's register file: what it loads with every log-in, and again after a long absence. */
export const onAfterLogIn = afterLogIn.add;
export const runAfterLogInSteps = afterLogIn.run;

/** For a feature's register file: what it checks or marks as stale whenever a logged-in customer comes back to the app. */
export const onReturnToApp = onReturn.add;
export const runReturnSteps = onReturn.run;
