import { showSomethingWentWrongAlert } from '@/core/ui/components/alerts';
import { reportError } from '@/core/util/reportError';

type Decision = void | { continue: boolean };

/** Whether the screen or flyout agrees to open. */
export async function askGate<Given extends unknown[]>(
  { id, onWillOpen }: { id: string; onWillOpen?: (...given: Given) => Decision | Promise<Decision> },
  ...given: Given
): Promise<boolean> {
  try {
    return (await onWillOpen?.(...given))?.continue !== false;
  } catch (error) {
    // A gate shows what it expects to go wrong; of the rest the customer must hear too.
    reportError(error, `Opening "${id}"`);
    showSomethingWentWrongAlert();
    return false;
  }
}
