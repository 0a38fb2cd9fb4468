/*
 * Registers the modal in which positions are picked for closing. The screen is known by its id,
 * takes its title from a translation and loads its content only when it is first needed, so
 * importing this module stays cheap.
 */
import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';

/**
 * Exported so that other code can size itself to the modal; the layout below uses it as its
 * maximum width.
 */
export const CfdCloseAllModalScreenWidth = 900;

/** Where the customer chooses which CFD positions to close. */
export const cfdOpenPositionsCloseAllModalScreen = registerScreen({
  id: 'cfdOpenPositionsCloseAllModalScreen',
  header: { getTitle: (translate) => translate('cfd.open-positions.close-all.button.close-all-positions') },
  layouts: LayoutPresets.SingleColumn([], [], { type: 'modal', maxWidth: CfdCloseAllModalScreenWidth }),
  content: lazy(() =>
    import('./CfdOpenPositionsCloseAllModalScreenContent').then((module) => module.CfdOpenPositionsCloseAllModalScreenContent),
  ),
});
