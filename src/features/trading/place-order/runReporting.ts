import { logException } from '@/core/analytics/crashReporter';
import type { Workflow } from '@/core/centralStore/createWorkflow';

/** What fails must not take the ticket with it. */
export function* runReporting(workflow: Workflow) {
  try {
    yield* workflow();
  } catch (error) {
    logException(error, { team: 'trading' });
  }
}
