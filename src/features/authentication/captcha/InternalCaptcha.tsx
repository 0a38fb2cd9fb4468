import { useRef } from 'react';
import { z } from 'zod';
import { logException } from '@/core/analytics/crashReporter';
import { useArchListener } from '@/core/util/arch';
import { settings } from '@/core/util/buildSettings';
import { WebPage } from '@/platform/WebPage';
import type { WebPageFault, WebPageHandle } from '@/platform/webPageProtocol';
import type { CaptchaProps } from '../Captcha';
import { captchaArch, useTurnstileStore } from '../turnstile';
import { buildTurnstilePage } from './buildTurnstilePage';
import { OriginWhitelist, TurnstileConfig } from './turnstileConfig';

const CaptchaEventMessageSchema = z.discriminatedUnion('type', [
  z.object({ type: z.literal('token'), payload: z.string().min(1) }),
  /** It is about to ask the customer something. */
  z.object({ type: z.literal('interactive') }),
  z.object({ type: z.literal('expired') }),
  z.object({ type: z.literal('error'), payload: z.string() }),
]);
type CaptchaEventMessage = z.infer<typeof CaptchaEventMessageSchema>;

const report = (what: string, data: Record<string, unknown>) =>
  logException(`[turnstile] ${what}`, { team: 'customer-authentications', data });

function reportFault(fault: WebPageFault): void {
  if (fault.type === 'blocked') return report('WebView blocked URL', { url: fault.url });
  if (fault.type === 'message') {
    return report('Failed to parse message from WebView', {
      errorMessage: formatCaptchaError(fault.error),
      // Damaged or not, a token is a secret.
      message: fault.text.includes('token') ? '****' : fault.text,
    });
  }
  const { error, code = '-', statusCode = '-', url } = fault;
  report('WebView error', { error, code, statusCode, url, baseUrl: TurnstileConfig.BaseUrl });
}

function formatCaptchaError(error: unknown): string {
  return error instanceof z.ZodError ? z.prettifyError(error) : String(error);
}

export function InternalCaptcha({
  siteKey,
  appearance,
  onTokenReceived,
  onChallengeInteractiveChange,
}: CaptchaProps & { siteKey: string }) {
  const page = useRef<WebPageHandle>(null);
  useArchListener(captchaArch, 'resetTurnstileToken', () => {
    onChallengeInteractiveChange?.(false);
    page.current?.call('handleMessage', { type: 'resetTurnstileToken' });
  });

  const handleMessage = (message: CaptchaEventMessage) => {
    const { token, setToken, setIsInteractiveChallengeRequired } = useTurnstileStore.getState();
    switch (message.type) {
      case 'token':
        setToken(message.payload);
        setIsInteractiveChallengeRequired(false);
        return onTokenReceived?.(message.payload);
      case 'interactive':
        setIsInteractiveChallengeRequired(true);
        return onChallengeInteractiveChange?.(true);
      case 'expired':
        setIsInteractiveChallengeRequired(false);
        return setToken(null);
      case 'error':
        return report('Widget error received', { errorMessage: message.payload, hasToken: token !== null });
    }
  };
  return (
    <WebPage
      ref={page}
      body={buildTurnstilePage(siteKey, appearance)}
      baseUrl={TurnstileConfig.BaseUrl}
      frameUrl={settings.frameUrl}
      allowedOrigins={OriginWhitelist}
      messages={CaptchaEventMessageSchema}
      onMessage={handleMessage}
      onFault={reportFault}
      style={{ height: appearance === 'always' ? 65 : 0 }}
    />
  );
}
