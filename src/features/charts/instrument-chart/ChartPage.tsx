import { type Ref, useEffect, useImperativeHandle, useRef, useState } from 'react';
import type { z } from 'zod';
import { logException } from '@/core/analytics/crashReporter';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useEventCallback } from '@/core/util/hooks';
import { Time } from '@/core/util/time';
import { WebPage } from '@/platform/WebPage';
import type { WebPageFault, WebPageHandle, WebPageTouches } from '@/platform/webPageProtocol';
import type { ChartPageCalls } from '../chartProtocol';

export type ChartPageHandle = { send: <Name extends keyof ChartPageCalls>(name: Name, argument: ChartPageCalls[Name]) => void };

type PageMessage = { type: string; data?: unknown };

export type ChartPageProps<Message extends PageMessage> = WebPageTouches & {
  ref?: Ref<ChartPageHandle>;
  messages: z.ZodType<Message>;
  onMessage: (message: Message) => void;
  /** The page couldn't be loaded. */
  onError?: () => void;
};

let body: string | undefined;

export async function loadChartPage(): Promise<string> {
  return (body ??= (await import('~/assets/pages/chart.json')).body);
}

/** The page that draws all charts. What it is told before it says "loaded" is lost, and it says so again whenever it starts anew. */
export function ChartPage<Message extends PageMessage>({ ref, messages, onMessage, onError, ...touches }: ChartPageProps<Message>) {
  const translate = useTranslate();
  const page = useRef<WebPageHandle>(null);
  const [loadedBody, setLoadedBody] = useState(body);
  const fail = useEventCallback(() => onError?.());
  useEffect(() => {
    if (!loadedBody) loadChartPage().then(setLoadedBody, fail);
  }, [loadedBody, fail]);
  const [restarts, setRestarts] = useState(0);
  const failedAt = useRef(-Infinity);
  useImperativeHandle(ref, () => ({ send: (name, argument) => page.current?.call(name, argument) }), []);

  const handleFault = (fault: WebPageFault) => {
    logException('[charts] The page failed', { data: { ...fault } });
    if (fault.type === 'load') onError?.();
  };
  const handleMessage = (message: Message) => {
    if (message.type !== 'error') return onMessage(message);
    logException('[charts] A drawing failed', { data: { ...(message.data as object) } });
    // One may have begun at a bad moment: a new page draws it again. What fails anew is the customer's to repeat.
    const isFirst = performance.now() - failedAt.current > Time.MINUTE;
    failedAt.current = performance.now();
    if (isFirst) setRestarts((count) => count + 1);
    else onMessage(message);
  };
  if (!loadedBody) return null;
  return (
    <WebPage
      {...touches}
      key={restarts}
      ref={page}
      body={loadedBody}
      aria-label={translate('Accessibility.chart')}
      messages={messages}
      onMessage={handleMessage}
      onFault={handleFault}
      style={{ flex: 1 }}
    />
  );
}
