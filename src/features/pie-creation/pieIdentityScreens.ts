/*
 * Registers two short modals that act on one existing pie, one to personalise it and one to
 * duplicate it. Both take the same params: the pie's id gives the description under the title,
 * looked up by `getPieName`, and each opening is logged. Their contents are dynamic imports, so
 * neither is bundled into the code that merely opens them.
 */
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import type { PieId } from '@/core/schemas/pies';
import { getPieName } from '@/features/pies/pieStore';

/**
 * Within these registrations `sourceUI` is read by the opening events alone, while `pieId` also
 * picks the name in the header.
 */
export type PieIdentityParams = { pieId: PieId; sourceUI: string };

/** Gives a pie another name or icon. */
export const piePersonaliseScreen = registerScreen<PieIdentityParams>({
  id: 'piePersonalise',
  header: { getTitle: (translate) => translate('UIControls.personalise'), getDescription: (_translate, { pieId }) => getPieName(pieId) },
  layouts: LayoutPresets.ShortModal(),
  onDidOpen: ({ pieId, sourceUI }) => AmplitudeLogger.logEvent('pie-personalise-open', { pieId, sourceUI }),
  content: lazy(() => import('./personalise/PiePersonaliseScreenContent').then((module) => module.PiePersonaliseScreenContent)),
});

/** Makes another pie with the same targets. */
export const pieDuplicateScreen = registerScreen<PieIdentityParams>({
  id: 'pieDuplicate',
  header: { getTitle: (translate) => translate('UIControls.duplicate'), getDescription: (_translate, { pieId }) => getPieName(pieId) },
  layouts: LayoutPresets.ShortModal(),
  onDidOpen: ({ pieId, sourceUI }) => AmplitudeLogger.logEvent('pie-duplicate-open', { pieId, sourceUI }),
  content: lazy(() => import('./personalise/PieDuplicateScreenContent').then((module) => module.PieDuplicateScreenContent)),
});
