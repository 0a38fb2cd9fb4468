import { coolDownAsync, openAuthSessionAsync, warmUpAsync } from 'expo-web-browser';

/** Makes the browser over the app ready; returns what ends that. */
export function prepareAuthSession(): () => void {
  // Only some phones have anything to make ready.
  void warmUpAsync().catch(() => {});
  return () => void coolDownAsync().catch(() => {});
}

type OpenAuthSession = (url: string, returnAddress: string) => Promise<string | undefined>;

/** Shows a page over the app. Gives the link by which it led back; nothing when the customer closed it, or the link came by itself. */
export const openAuthSession: OpenAuthSession | undefined = async (url, returnAddress) => {
  // Else an iPhone stays on the page when that leads back to an address of the website.
  const result = await openAuthSessionAsync(url, returnAddress, { preferUniversalLinks: true });
  return result.type === 'success' ? result.url : undefined;
};
