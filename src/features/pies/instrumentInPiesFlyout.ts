import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';
import { coverWhileSlow } from '@/core/ui/components/globalLoader';
import { continuePress } from '@/core/util/unansweredPresses';

/** Which pies hold an instrument, and how much of it: there it is sold. */
export const instrumentInPiesFlyout = registerFlyout<{ ticker: string }>({
  id: 'instrumentInPies',
  header: { getTitle: (translate) => translate('pies.with-instrument.title') },
  content: lazy(() => import('./page/InstrumentInPiesFlyoutContent').then((module) => module.InstrumentInPiesFlyoutContent)),
  async onWillOpen() {
    const { fetchAllPies } = await continuePress(import('./fetchPies'));
    const pies = await continuePress(coverWhileSlow(fetchAllPies(false)));
    if (pies?.ok === false) pies.error.handle();
    return { continue: pies?.ok === true };
  },
});
