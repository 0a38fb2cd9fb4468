import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';
import type { AiSections } from '@/core/schemas/aiSections';

export type AiAnalysisFlyoutParams = {
  title: string;
  disclaimer: string;
  sections: AiSections;
  onDidOpen?: () => void;
};

/** A generated text, whole. */
export const aiAnalysisFlyout = registerFlyout<AiAnalysisFlyoutParams>({
  id: 'aiAnalysis',
  header: { getTitle: (_translate, { title }) => title, titleTestID: 'ai-analysis-flyout-header' },
  content: lazy(() => import('./flyouts/AiAnalysisFlyoutContent').then((module) => module.AiAnalysisFlyoutContent)),
  shouldAvoidKeyboard: false,
  onDidOpen: ({ onDidOpen }) => onDidOpen?.(),
});
