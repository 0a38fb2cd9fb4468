import { loadScript, toScript } from '@/platform/webPageProtocol';
import type { CaptchaProps } from '../Captcha';
import { TurnstileConfig } from './turnstileConfig';

const { CdnUrl, ContainerId, LoadFunctionName } = TurnstileConfig;

/** The widget alone on a page. The names within are those of the widget's script. */
export const buildTurnstilePage = (siteKey: string, appearance: CaptchaProps['appearance']): string => `<div id="${ContainerId}"></div>
<script>
let widget;
function send(type, payload) {
  tellApp({ type, payload: payload ? (typeof payload === 'string' ? payload : JSON.stringify(payload)) : null });
}
function attempt(action) {
  try { action(); } catch (error) { send('error', String(error)); }
}
function handleMessage({ type }) {
  if (type === 'resetTurnstileToken' && widget !== undefined) attempt(() => turnstile.reset(widget));
}
function ${LoadFunctionName}() {
  attempt(() => {
    widget = turnstile.render('#${ContainerId}', {
      sitekey: ${toScript(siteKey)},
      size: 'flexible',
      appearance: ${toScript(appearance)},
      'before-interactive-callback': () => send('interactive'),
      callback: (token) => send('token', token),
      'expired-callback': () => send('expired'),
      'error-callback': (error) => send('error', error),
    });
  });
}
</script>
${loadScript(`${CdnUrl}?render=explicit&onload=${LoadFunctionName}`, { onFirstFailure: "send('error', 'The script did not load')" })}`;
