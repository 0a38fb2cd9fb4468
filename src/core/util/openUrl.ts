import { settings } from '@/core/util/buildSettings';
import { type PageOptions, openPageOverApp, openTab } from '@/platform/browserTab';
import { reportError } from './reportError';
import { addSchemeToUrlIfNeeded, decodeUrlPart } from './urls';

const schemes = new Set(['http', 'https', 'mailto', 'tel', ...Object.values(settings.deepLinkSchemes)]);

const getScheme = (url: string): string => url.slice(0, url.indexOf(':')).toLowerCase();

/** Web, mail and phone addresses and the app's own; any other could run a script or reach into another app. */
export const isOpenableUrl = (url: string): boolean => schemes.has(getScheme(addSchemeToUrlIfNeeded(url.trim())));

/** Answers true when it has dealt with the address itself. */
type UrlHandler = (url: string) => boolean;
const handlers = new Set<UrlHandler>();

export function registerUrlHandler(handler: UrlHandler): () => void {
  handlers.add(handler);
  return () => void handlers.delete(handler);
}

let tellWithoutApp = (_contact: string) => {};
/** What the customer is told where the phone has no app for a mail or phone address. The alerts stand above: start-up hands it in. */
export const setWithoutAppReaction = (react: typeof tellWithoutApp): void => void (tellWithoutApp = react);

type Attempt = () => Promise<boolean>;
let askForPress = async (_attempt: Attempt): Promise<boolean | undefined> => false;
/** How a browser that holds a page back gets the press that it wants: the attempt has to be made right in it. */
export const setHeldBackReaction = (react: typeof askForPress): void => void (askForPress = react);

async function open<Answer>(address: string, openOutsideOfHandlers: (url: string) => Promise<Answer>): Promise<Answer | boolean> {
  const url = addSchemeToUrlIfNeeded(address.trim());
  try {
    if (!isOpenableUrl(url)) throw new Error(`No address to open: ${getScheme(url)}`);
    return [...handlers].some((handle) => handle(url)) || (await openOutsideOfHandlers(url));
  } catch (error) {
    reportError(error, 'Opening an address');
    const [, contact] = /^(?:mailto|tel):([^?]+)/i.exec(url) ?? [];
    if (contact) tellWithoutApp(decodeUrlPart(contact));
    return false;
  }
}

async function openInTab(url: string): Promise<boolean | undefined> {
  const attempt = () => openTab(url);
  return (await attempt()) || askForPress(attempt);
}

/** False when it couldn't be opened, as a mail address on a phone without mail; undefined when the customer changed their mind. */
export const openUrlInBrowser = (url: string): Promise<boolean | undefined> => open(url, openInTab);

/** Where a page in the app may go by itself. What is no web page, as a mail address, opens where it belongs. */
export function followWithinPage(url: string): boolean {
  if (/^https?:/i.test(url)) return true;
  void openUrlInBrowser(url);
  return false;
}

/** In a browser over the app, which only shows web pages. */
export const openUrlInApp = (url: string, options?: PageOptions): Promise<boolean | undefined> =>
  open(url, async (address) => {
    if (!openPageOverApp || !getScheme(address).startsWith('http')) return openInTab(address);
    await openPageOverApp(address, options);
    return true;
  });
