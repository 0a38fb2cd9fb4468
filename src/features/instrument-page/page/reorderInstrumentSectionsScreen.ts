/*
 * Registers the screen for reordering an instrument's sections. Its content is imported lazily,
 * and whoever opens it hands over the instrument and the onOrderUpdate callback as parameters.
 */
import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import type { Instrument } from '@/features/instruments/instrument';

export const reorderInstrumentSectionsScreen = registerScreen<{ instrument: Instrument; onOrderUpdate: () => void }>({
  id: 'reorderInstrumentSections',
  header: { getLabel: (translate) => translate('UIControls.reorderScreen') },
  layouts: LayoutPresets.SingleColumn(),
  content: lazy(() => import('./ReorderInstrumentSectionsScreenContent').then((module) => module.ReorderInstrumentSectionsScreenContent)),
});
