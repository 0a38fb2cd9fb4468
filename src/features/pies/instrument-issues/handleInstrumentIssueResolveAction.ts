import type { PieId } from '@/core/schemas/pies';
import { complexInstrumentsAppropriatenessTest } from '@/features/account-setup/complexInstrumentsAppropriatenessTest';
import { type InstrumentIssueResolveAction, useGetInstrumentIssueResolveAction } from '@/features/instruments/instrumentIssues';
import { pieImportExportSelectInstrumentsScreen } from '@/features/pie-creation/pieImportExportScreens';
import { updatePieSlicesScreen } from '@/features/pie-creation/updatePieSlicesScreen';
import { fetchPie } from '../fetchPies';

const handled = ['EDIT', 'EXPORT', 'PASS_COMPLEX_INSTRUMENT_APP_TEST'];
/** What the service proposes may be done elsewhere alone. */
export const canResolveInstrumentIssue = ({ name }: InstrumentIssueResolveAction): boolean => handled.includes(name);
export const changesPie = ({ name }: InstrumentIssueResolveAction): boolean => name === 'EDIT' || name === 'EXPORT';

type Params = { resolveAction: InstrumentIssueResolveAction; pieId?: PieId };

/** Leads to what mends an instrument's issue, and answers once the customer is back. */
export async function handleInstrumentIssueResolveAction({ resolveAction, pieId }: Params): Promise<void> {
  const { name, context } = resolveAction;
  if (changesPie(resolveAction) && pieId === undefined) return console.warn(`The issue's action ${name} needs a pie`);
  const sourceUI = 'fix-instrument-issue';
  if (name === 'EDIT') await updatePieSlicesScreen.openAndWait({ pieId: pieId!, updateMode: 'manual', sourceUI });
  else if (name === 'EXPORT') await pieImportExportSelectInstrumentsScreen.openAndWait({ mode: 'export', pieId: pieId!, sourceUI });
  else if (name === 'PASS_COMPLEX_INSTRUMENT_APP_TEST') {
    const instrumentTypes = context?.subclasses ?? [];
    const onUnavailable = (error: { handle: () => void }) => error.handle();
    await complexInstrumentsAppropriatenessTest.maybeStartAndWaitForOutcome({ instrumentTypes, sourceUI: 'pie', onUnavailable });
    // Otherwise the issue stays on display, and asks for the test again, until a price moves.
    useGetInstrumentIssueResolveAction.invalidate(() => true);
    if (pieId !== undefined) void fetchPie(pieId, true);
  } else console.warn(`Nothing handles the issue's action ${name}`);
}
