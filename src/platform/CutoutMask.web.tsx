/*
 * Clips with CSS: where the shape overlaps the full rectangle, evenodd leaves a hole.
 */
import type { CutoutMaskProps } from './CutoutMask';

export type { CutoutMaskProps };

export const CutoutMask = ({ width, height, shape, children }: CutoutMaskProps) => (
  <div style={{ width, height, clipPath: `path(evenodd, "M0 0H${width}V${height}H0Z${shape}")` }}>{children}</div>
);
