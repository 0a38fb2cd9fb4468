import { createAction } from '@reduxjs/toolkit';
import { getWebsiteBaseUrl } from '@/core/api/apiConfiguration';
import { dispatch } from '@/core/centralStore/centralStore';
import { settings } from '@/core/util/buildSettings';
import { reportError } from './reportError';
import { getUrlObject } from './urls';

/** Answers true when it was waiting for this link, whose journey then ends. */
type AppLinkHandler = (link: URL) => boolean;
let waiting: readonly { handler: AppLinkHandler }[] = [];

/** For what sends the customer out to a bank or an identity check, and waits for their return. */
export const AppLinking = {
  registerHandler(handler: AppLinkHandler): () => void {
    const entry = { handler };
    waiting = [entry, ...waiting];
    return () => void (waiting = waiting.filter((other) => other !== entry));
  },
};

/** A link that nobody waited for: the app's own workflow follows it. */
export const appLinkingActions = { openLink: createAction<string>('OPEN_LINK') };

let followed = 0;
function follow(link: string): void {
  followed++;
  dispatch(appLinkingActions.openLink(link));
}

/** Says whether the customer has followed another link since. */
export function watchForAppLinks(): () => boolean {
  const before = followed;
  return () => before !== followed;
}

/** Takes every link that reaches the app, from the phone, a push or a text. One that leads elsewhere is ignored: any app may send it. */
export function openAppLink(link: string): void {
  const url = getUrlObject(link);
  if (url && getAppLinkPath(url) !== undefined && !claimAppLink(link)) follow(link);
}

/** The service's own pushes may also lead to a page elsewhere, as one of the help centre. */
export function openPushedLink(link: string): void {
  const url = getUrlObject(link);
  if (url && /^https?:$/.test(url.protocol) && getAppLinkPath(url) === undefined) follow(link);
  else openAppLink(link);
}

/** Whether somebody was waiting for it. Who began to wait last is asked first. */
export function claimAppLink(link: string): boolean {
  const url = getUrlObject(link);
  return !!url && waiting.some(({ handler }) => claims(handler, url));
}

function claims(handler: AppLinkHandler, url: URL): boolean {
  try {
    return handler(url);
  } catch (error) {
    reportError(error, 'Return to the app');
    return false;
  }
}

const schemes = Object.values(settings.deepLinkSchemes).map((scheme) => `${scheme}:`);

export const hasAppScheme = ({ protocol }: URL): boolean => schemes.includes(protocol);

/** Where a link leads within the app, be it one of the website or of the app's own scheme: "/portfolio". Nothing for another address. */
export function getAppLinkPath(link: URL): string | undefined {
  // Not every platform tells host and path of such a link apart.
  return hasAppScheme(link) ? `/${link.href.slice(link.protocol.length).replace(/^\/+|[?#].*$/g, '')}` : getWebsitePath(link);
}

/** The path below the public website's address; nothing for another one. */
export function getWebsitePath({ protocol, host, pathname }: URL): string | undefined {
  const website = getUrlObject(getWebsiteBaseUrl());
  if (!website || host !== website.host || !protocol.startsWith('http')) return undefined;
  const base = website.pathname.replace(/\/$/, '');
  return pathname.startsWith(`${base}/`) ? pathname.slice(base.length) : undefined;
}
