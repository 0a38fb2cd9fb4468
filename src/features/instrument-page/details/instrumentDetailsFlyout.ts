/*
 * Registers the flyout for an instrument's details and logs each opening with the ticker. From the
 * phone threshold upwards it is anchored to what opened it, below that it is an ordinary flyout,
 * and its content is loaded lazily.
 */
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';
import { PhoneLayoutWidthThreshold } from '@/core/layout/windowThresholds';

/** What stands on no line of the page: names, numbers, hours, papers. Open it with `useInstrumentDetailsOpener`. */
export const instrumentDetailsFlyout = registerFlyout<{ ticker: string }>({
  id: 'instrumentDetails',
  header: {
    // Only the modal presentation gets a title in its header. The label below has the same text in
    // every presentation.
    getTitle: (translate, _, presentation) => (presentation === 'modal' ? translate('Instrument.detailInfo.sectionTitle') : undefined),
    headerVisibility: 'always',
  },
  getLabel: (translate) => translate('Instrument.detailInfo.sectionTitle'),
  layout: {
    type: 'condition',
    if: { minWidth: PhoneLayoutWidthThreshold },
    then: { type: 'anchored', maxWidth: 390 },
    else: { type: 'flyout' },
  },
  scrollable: false,
  content: lazy(() => import('./InstrumentDetailsFlyoutContent').then((module) => module.InstrumentDetailsFlyoutContent)),
  onDidOpen: ({ ticker }) => AmplitudeLogger.logEvent('instrument-details-viewed', { instrumentCode: ticker }),
});
