import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import type { LegacyPresentationViewProps } from '../legacy/LegacyPresentationView';

export type PresentationScreenProps = {
  contentData: LegacyPresentationViewProps;
  /** "Next" by default. */
  footerButtonText?: string;
};

/** Says something, and closes with its one button. */
export const presentationScreen = registerScreen<PresentationScreenProps>({
  id: 'presentation',
  header: { getLabel: (_translate, { contentData }) => contentData.title?.text },
  content: lazy(() => import('./PresentationScreenContent').then((module) => module.PresentationScreenContent)),
  layouts: LayoutPresets.ShortModal(),
});
