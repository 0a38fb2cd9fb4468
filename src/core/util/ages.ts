/** From then on somebody may invest, and answers for themselves. */
export const LeastAge = 18;
/** Whoever would be older has mistyped. */
export const GreatestAge = 120;
