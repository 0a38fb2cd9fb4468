import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';
import type { AiSections } from '@/core/schemas/aiSections';

export type AiAnalysisFlyoutParams = {
  title: string;
  disclaimer: string;
  sections: AiSections;
  /** Names the kind of text in what is logged. */
  analysisType: string;
  onLogRate: (isPositive: boolean) => void;
  /** With the seconds for which it was read, each time that it loses the focus. */
  onBlur: (seconds: number) => void;
  onDidOpen?: () => void;
};

const ShareButton = lazy(() => import('./ai-analysis/ShareAiAnalysisButton').then((module) => module.ShareAiAnalysisButton));

/** A generated text, whole. */
export const aiAnalysisFlyout = registerFlyout<AiAnalysisFlyoutParams>({
  id: 'aiAnalysis',
  header: { getTitle: (_translate, { title }) => title, titleTestID: 'ai-analysis-flyout-header', buttons: [ShareButton] },
  content: lazy(() => import('./ai-analysis/AiAnalysisFlyoutContent').then((module) => module.AiAnalysisFlyoutContent)),
  onDidOpen: ({ onDidOpen }) => onDidOpen?.(),
});
