import { showSomethingWentWrongAlert } from '@/core/ui/components/alerts';
import { reportError } from '@/core/util/reportError';
import type { Params, ScreenRegistration } from './registry';
import type { OpenInfo } from './screenProps';

/** Whether the screen agrees to open. */
export async function askGate({ id, onWillOpen }: ScreenRegistration, params: Params, info: OpenInfo): Promise<boolean> {
  try {
    return (await onWillOpen?.(params, info))?.continue !== false;
  } catch (error) {
    // A gate shows what it expects to go wrong; of the rest the customer must hear too.
    reportError(error, `Opening the screen "${id}"`);
    showSomethingWentWrongAlert();
    return false;
  }
}
