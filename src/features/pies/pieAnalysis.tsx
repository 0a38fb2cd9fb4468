import type { LazyComponent } from '@/core/layout/lazy';

/** An own pie's id is a number, a shared one's a text. */
export type PieAnalysisProps = { pieId: number | string };

let Analysis: LazyComponent<PieAnalysisProps> | undefined;

/** Called at start-up by the feature that analyses the whole portfolio as well. */
export const setPieAnalysis = (next: LazyComponent<PieAnalysisProps>): void => void (Analysis = next);

/** What AI says of a pie, or the offer to have it look. It comes when it can: let nothing stand beneath it. */
export const PieAnalysis = (props: PieAnalysisProps) => Analysis && <Analysis {...props} />;
