import type { LazyComponent } from '@/core/layout/lazy';
import type { PieId } from '@/core/schemas/pies';

export type PieOriginProps = {
  pieId: PieId;
  /** Shows at once what a press on it would. */
  shouldOpenLinkInfo?: boolean;
  /** Other banners stand above its own. */
  isBelowBanners: boolean;
};

let PieOrigin: LazyComponent<PieOriginProps> | undefined;

/** Called at start-up by the feature that makes copies: it says on a pie's page which pie that was copied from, and what has changed there. */
export const setPieOrigin = (next: LazyComponent<PieOriginProps>): void => void (PieOrigin = next);
export const getPieOrigin = (): LazyComponent<PieOriginProps> | undefined => PieOrigin;
