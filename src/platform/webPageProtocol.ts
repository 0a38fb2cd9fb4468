import type { Ref } from 'react';
import type { GestureResponderEvent, StyleProp, ViewStyle } from 'react-native';
import type { z } from 'zod';

export type WebPageHandle = {
  /** Calls one of the page's global functions. What is called before the page has loaded is lost. */
  call: (functionName: string, argument?: unknown) => void;
};

export type WebPageFault =
  | { type: 'message'; error: unknown; text: string }
  /** The page wanted to go elsewhere, and stays where it is. */
  | { type: 'blocked'; url: string }
  | { type: 'load'; error: string; code?: number; statusCode?: number; url: string };

/** For the phone, where a page and the list around it share the finger. In a browser the frame scrolls by itself. */
export type WebPageTouches = {
  onTouchStart?: (event: GestureResponderEvent) => void;
  onTouchMove?: (event: GestureResponderEvent) => void;
  onTouchEnd?: (event: GestureResponderEvent) => void;
  /** What surrounds the page leaves the finger to it. */
  nestedScrollEnabled?: boolean;
};

export type WebPageProps<Message> = WebPageTouches & {
  ref?: Ref<WebPageHandle>;
  /** What stands in the page's body, scripts included. They speak to the app with `tellApp(message)`. */
  body: string;
  /** Under which address the page runs on a phone, for outside services that ask. In a browser it then shares the app's own. */
  baseUrl?: string;
  /** For a page that runs scripts of an outside service. In a browser the page of another host draws it: see frame-host/index.html. */
  frameUrl?: string;
  /** Where it may go besides, compared as origins. */
  allowedOrigins?: readonly string[];
  /** Keeps nothing of the page, and lends it no cookies. In a browser that is so wherever there is no `baseUrl`. */
  isPrivate?: boolean;
  messages: z.ZodType<Message>;
  onMessage: (message: Message) => void;
  onFault?: (fault: WebPageFault) => void;
  'aria-label'?: string;
  style?: StyleProp<ViewStyle>;
};

/** A value as a script of the page reads it: it can neither end the script nor add to it. */
export const toScript = (value: unknown): string => (JSON.stringify(value) ?? 'undefined').replace(/</g, '\\u003c');

/** Loads the script of an outside service, and tries on until it is there: a page may begin without a network. Both are code of the page. */
export const loadScript = (url: string, { onLoad = '', onFirstFailure }: { onLoad?: string; onFirstFailure: string }): string => `<script>
(function load(isFirst) {
  const script = document.createElement('script');
  script.src = ${toScript(url)};
  script.onload = () => { ${onLoad} };
  script.onerror = () => {
    script.remove();
    if (isFirst) { ${onFirstFailure} }
    setTimeout(load, 3000);
  };
  document.head.append(script);
})(true);
</script>`;

export const buildDocument = (bridge: string, body: string): string =>
  `<!doctype html><html><head><meta charset="utf-8"><meta name="viewport" content="width=device-width, initial-scale=1, maximum-scale=1, user-scalable=no"><style>html,body{height:100%;margin:0}</style><script>${bridge}</script></head><body>${body}</body></html>`;

export function readMessage<Message>(text: string, { messages, onMessage, onFault }: WebPageProps<Message>): void {
  let message: Message;
  try {
    message = messages.parse(JSON.parse(text));
  } catch (error) {
    onFault?.({ type: 'message', error, text });
    return;
  }
  onMessage(message);
}

const getOrigin = (url: string): string | undefined => (URL.canParse(url) ? new URL(url).origin : undefined);

/** Addresses without an origin, such as those of frames that are still empty, are the page's own. */
export function isAllowedUrl(url: string, allowed: readonly string[]): boolean {
  if (url.startsWith('about:')) return true;
  const origin = getOrigin(url);
  return origin !== undefined && origin !== 'null' && allowed.some((other) => getOrigin(other) === origin);
}
