import { type Ref, useEffect, useImperativeHandle, useRef } from 'react';
import { z } from 'zod';
import { logException } from '@/core/analytics/crashReporter';
import { settings } from '@/core/util/buildSettings';
import { Time } from '@/core/util/time';
import { WebPage } from '@/platform/WebPage';
import { type WebPageHandle, loadScript, toScript } from '@/platform/webPageProtocol';

const RE_CAPTCHA_SITE_KEY = process.env.EXPO_PUBLIC_RE_CAPTCHA_SITE_KEY ?? 'practice';
/** The local service has one for practice. */
const ScriptUrl = process.env.EXPO_PUBLIC_RE_CAPTCHA_SCRIPT_URL ?? `${settings.serviceUrls.public}/captcha/invisible.js`;

const page = `<script>
function getToken() {
  const fail = (error) => tellApp({ type: 'error', payload: String(error) });
  try {
    grecaptcha.ready(() => grecaptcha.execute(${toScript(RE_CAPTCHA_SITE_KEY)}, { action: 'waitlist' })
      .then((token) => tellApp({ type: 'token', payload: token }), fail));
  } catch (error) { fail(error); }
}
</script>
${loadScript(`${ScriptUrl}?render=${encodeURIComponent(RE_CAPTCHA_SITE_KEY)}`, {
  onLoad: "tellApp({ type: 'ready' })",
  onFirstFailure: "tellApp({ type: 'error', payload: 'The script did not load' })",
})}`;

const MessageSchema = z.discriminatedUnion('type', [
  z.object({ type: z.literal('ready') }),
  z.object({ type: z.literal('token'), payload: z.string() }),
  z.object({ type: z.literal('error'), payload: z.string() }),
]);

const LONGEST_WAIT = 10 * Time.SECOND;

/** Empty when none could be had: then the service decides. Nothing when the form has closed meanwhile. */
export type WaitlistCaptchaHandle = { getToken: () => Promise<string | undefined> };

/** Shows unseen that a person asks for a place on the waitlist. */
export function WaitlistCaptcha({ ref }: { ref: Ref<WaitlistCaptchaHandle> }) {
  const view = useRef<WebPageHandle>(null);
  const state = useRef<{ isReady?: boolean; settle?: (token?: string) => void }>({}).current;
  useImperativeHandle(ref, () => ({
    getToken: () =>
      new Promise((resolve) => {
        const timer = setTimeout(() => state.settle?.(''), LONGEST_WAIT);
        state.settle = (token) => {
          clearTimeout(timer);
          state.settle = undefined;
          resolve(token);
        };
        if (state.isReady) view.current?.call('getToken');
      }),
  }));
  useEffect(() => () => state.settle?.(), [state]);
  return (
    <WebPage
      ref={view}
      body={page}
      baseUrl={settings.websiteUrl}
      frameUrl={settings.frameUrl}
      allowedOrigins={[ScriptUrl]}
      messages={MessageSchema}
      onMessage={(message) => {
        if (message.type === 'token') return state.settle?.(message.payload);
        if (message.type === 'ready') {
          state.isReady = true;
          if (state.settle) view.current?.call('getToken');
          return;
        }
        logException('[waitlist captcha] Widget error received', { team: 'customer-registrations', data: { error: message.payload } });
        state.settle?.('');
      }}
      onFault={() => state.settle?.('')}
      style={{ height: 1, opacity: 0 }}
    />
  );
}
