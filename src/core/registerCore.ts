/*
 * Bundles the core's slices, workflows and start-up steps into one `Feature`. The two imports
 * without names matter for what loading their modules does: nothing here refers to them, yet
 * removing them would drop that effect.
 */
import type { Feature } from '@/core/centralStore/feature';
import { loadersSlice, loadersWorkflow } from '@/core/centralStore/loaders';
import '@/core/documents/pdfPreviewScreen';
import { prefsWorkflow, startPrefs } from '@/core/flags/prefs';
import { prefsSlice } from '@/core/flags/prefsSlice';
import { webSocketSaga, webSocketSlice } from '@/core/socket/socketStatus';
import '@/core/storage/privateFiles';
import { hintsSlice, hintsWorkflow } from '@/core/ui/hints';
import { startFollowingThemePreference } from '@/core/ui/themePreference';
import { keyboardSlice } from '@/core/util/keyboard';

export const core: Feature = {
  slices: [hintsSlice, keyboardSlice, loadersSlice, prefsSlice, webSocketSlice],
  workflows: [hintsWorkflow, loadersWorkflow, prefsWorkflow, webSocketSaga],
  start() {
    startFollowingThemePreference();
    startPrefs();
  },
};
