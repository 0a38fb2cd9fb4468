type WheelProps = { onWheel?: (event: never) => void };

/** For what holds the columns of a wide browser window. */
export const wheelBesideColumns: WheelProps = {};
