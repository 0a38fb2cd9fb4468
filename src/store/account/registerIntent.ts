const loaders = new Map<string, () => Promise<unknown>>();

/** In a register file: where the intent of that name is declared, for what was sent before the app ended. */
export const registerIntent = (name: string, load: () => Promise<unknown>): void => void loaders.set(name, load);

export const loadIntent = async (name: string): Promise<unknown> => loaders.get(name)?.();
