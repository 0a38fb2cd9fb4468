// One frozen instance each, so that a fallback keeps its identity between renders.
export const EmptyArray: readonly never[] = Object.freeze([]);
export const EmptyObject: Readonly<Record<string, never>> = Object.freeze({});
export const EmptyFunction: (...args: unknown[]) => void = Object.freeze(() => {});
