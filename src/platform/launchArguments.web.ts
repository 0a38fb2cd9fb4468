/**
 * Reads the page's query string; null when the name isn't in it.
 */
export const getLaunchArgument = (name: string): string | null => new URLSearchParams(window.location.search).get(name);
