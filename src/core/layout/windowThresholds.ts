/** At most this wide: the most compact layouts. @public */
export const TinyPhoneWidthThreshold = 320;
/** At most this wide: smaller pictures, paddings and texts. */
export const SmallPhoneWidthThreshold = 350;
/** At least this wide: texts aren't reduced. */
export const BigPhoneWidthThreshold = 428;
/** From here on wide layouts apply. */
export const PhoneLayoutWidthThreshold = 690;
/** @public */
export const LargeWindowWidth = 1200;
export const ModalWidth = 420;
export const TabletLayoutDimensionsConstraint = { minWidth: PhoneLayoutWidthThreshold, minHeight: 500 };

export type Size = { width: number; height: number };

/** Chooses between two descriptions by the size of what draws them. */
export type SizeCondition<Description> = {
  type: 'condition';
  if: { minWidth?: number; minHeight?: number };
  then: Description | SizeCondition<Description>;
  else: Description | SizeCondition<Description>;
};

export function resolveCondition<Description extends { type: string }>(
  description: Description | SizeCondition<Description>,
  size: Size,
): Exclude<Description, SizeCondition<unknown>> {
  let current = description;
  while (current.type === 'condition') {
    const { if: bounds, then, else: otherwise } = current as SizeCondition<Description>;
    current = size.width >= (bounds.minWidth ?? 0) && size.height >= (bounds.minHeight ?? 0) ? then : otherwise;
  }
  return current as Exclude<Description, SizeCondition<unknown>>;
}

export const getWindowSupportsTabletLayout = ({ width, height }: Size): boolean =>
  width >= TabletLayoutDimensionsConstraint.minWidth && height >= TabletLayoutDimensionsConstraint.minHeight;

export const getWindowSupportsTabletLayoutInAnyOrientation = ({ width, height }: Size): boolean =>
  getWindowSupportsTabletLayout({ width, height }) || getWindowSupportsTabletLayout({ width: height, height: width });
