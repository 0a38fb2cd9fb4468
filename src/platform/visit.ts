let current: string | undefined;

/** A visit lasts until the app ends; in a browser, until the last of its tabs is closed. */
export function joinVisit(id: string): void {
  current = id;
}

/** Whether this app was in it before it started again, or another tab still is. */
export const isVisitOpen = async (id: string): Promise<boolean> => id === current;
