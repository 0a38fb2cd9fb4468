import { type Ref, useImperativeHandle, useMemo, useRef } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { z } from 'zod';
import { isSafePageUrl } from './addressPageUrls';
import { WebPage } from './WebPage';
import type { WebPageHandle } from './webPageProtocol';

/** All that the page may say: never what it shows. */
const Message = z.object({ type: z.enum(['loaded', 'ready', 'failed', 'copied', 'set']) });

export type CardIssuerWidget =
  | { name: 'showCard'; options: { token: string; elements: Record<'pan' | 'exp' | 'cvv', string>; styles: object } }
  | { name: 'showPin'; options: { token: string; element: string; styles: object; buttonText: string } }
  | {
      name: 'setPin';
      options: {
        userToken: string;
        cardToken: string;
        setPinToken: string;
        element: string;
        locale: string;
        texts: Record<string, string>;
      };
    };

export type CardIssuerPageHandle = { redraw: () => void };

type Props = {
  ref?: Ref<CardIssuerPageHandle>;
  /** Where the issuer has its script. */
  baseUrl: string;
  applicationId: string;
  widget: CardIssuerWidget;
  /** What the widget fills. Holds nothing secret. */
  content: string;
  css: string;
  onReady: () => void;
  onError: () => void;
  onCopied?: () => void;
  onSet?: () => void;
  'aria-label': string;
  style?: StyleProp<ViewStyle>;
};

/** In milliseconds: a script that hangs reports no error. */
const LONGEST_START = 30_000;

const page = `<script>
const report = (type) => tellApp({ type });
window.start = ({ script: src, name, options }) => {
  const giveUp = setTimeout(() => report('failed'), ${LONGEST_START});
  const script = document.createElement('script');
  script.src = src;
  script.onerror = () => report('failed');
  script.onload = () => {
    const listeners = { onReady: () => (clearTimeout(giveUp), report('ready')), onError: () => report('failed'), onCopied: () => report('copied'), onSet: () => report('set') };
    Promise.resolve(cardWidgets[name]({ ...options, ...listeners })).catch(() => report('failed'));
  };
  document.head.append(script);
};
window.redraw = () => {
  const element = document.body.appendChild(document.createElement('div'));
  setTimeout(() => element.remove(), 1000);
};
report('loaded');
</script>`;

/**
 * Card numbers, security codes and PINs are seen and entered here alone: in a page of its own, by the issuer's script. The app gives it
 * tokens and learns whether something is shown, copied or set.
 */
export function CardIssuerPage({ ref, baseUrl, applicationId, widget, content, css, onReady, onError, onCopied, onSet, ...props }: Props) {
  const view = useRef<WebPageHandle>(null);
  useImperativeHandle(ref, () => ({ redraw: () => view.current?.call('redraw') }));
  // Another text would load the page anew.
  // oxlint-disable-next-line react/exhaustive-deps -- as it was at first
  const body = useMemo(() => `<style>${css}</style>${content}${page}`, []);
  const react = {
    loaded: () =>
      isSafePageUrl(baseUrl)
        ? view.current?.call('start', { script: `${baseUrl}/widgets.js`, name: widget.name, options: { ...widget.options, applicationId } })
        : onError(),
    ready: onReady,
    failed: onError,
    copied: onCopied,
    set: onSet,
  };
  return (
    <WebPage
      {...props}
      ref={view}
      body={body}
      allowedOrigins={[baseUrl]}
      isPrivate
      messages={Message}
      onMessage={({ type }) => react[type]?.()}
      // Its text stays unread: nobody knows what is in it.
      onFault={(fault) => fault.type === 'load' && onError()}
    />
  );
}
