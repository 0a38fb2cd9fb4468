import { useEffect, useState } from 'react';
import { getAppDeepLinkScheme, getLiveBaseUrl } from '@/core/api/apiConfiguration';
import { isOutcomeUnknown } from '@/core/api/endpointErrors';
import { fetchFile, readContent } from '@/core/storage/files';
import { buildRecord } from '@/core/util/buildRecord';
import { useEventCallback } from '@/core/util/hooks';
import { delay, Time } from '@/core/util/time';
import { getReturnAddress } from '@/platform/appLinks';
import { toBase64 } from '@/platform/base64';
import type { PickedFile } from '@/platform/filePickers';
import { useEndDocumentHandOver, useGetDocumentHandOver, useOpenDocumentHandOver } from '../documentHandOverEndpoints';

const ASK_AGAIN_AFTER = 2 * Time.SECOND;
const END_TRIES = 10;

/** What a phone's camera opens. A page that is served on this computer goes by its name in the network there. */
export function getHandOverAddress(secret: string, host: string | undefined): string {
  const address = new URL(getReturnAddress(getAppDeepLinkScheme(buildRecord.variant), 'send-document'));
  if (host && /^(localhost|127\..*|\[::1\])$/.test(address.hostname)) address.hostname = host;
  // Browsers tell nobody what stands behind this sign.
  address.hash = secret;
  return address.href;
}

async function fetchDocument(handOverId: string): Promise<PickedFile> {
  const url = `${getLiveBaseUrl()}/rest/v1/document-hand-overs/${encodeURIComponent(handOverId)}/file`;
  const { content, mimeType } = await fetchFile(url, async (response) => ({
    content: await readContent(response),
    mimeType: response.headers.get('Content-Type') ?? '',
  }));
  // Such an address says of what kind the file is.
  return { uri: `data:${mimeType};base64,${toBase64(content)}`, name: '', mimeType };
}

type HandOver = { state: 'opening' | 'over' } | { state: 'waiting'; address: string } | { state: 'on-phone'; number: string };

type Options = {
  /** Ends when it isn't any more. */
  isWanted: boolean;
  format: 'a4' | 'card';
  side?: 'FRONT' | 'BACK';
  onDocument: (file: PickedFile) => Promise<unknown>;
};

/** Waits for a document that a phone sends. */
export function useDocumentHandOver({ isWanted, format, side, onDocument }: Options): HandOver & { startAgain: () => void } {
  const [handOver, setHandOver] = useState<HandOver>({ state: 'opening' });
  const [attempt, setAttempt] = useState(0);
  const take = useEventCallback(onDocument);

  useEffect(() => {
    if (!isWanted) return undefined;
    let isLeft = false;
    let openId: string | undefined;
    /** Until the service has heard of it: the phone is told from that. */
    const end = async (status: 'acknowledged' | 'cancelled') => {
      const handOverId = openId;
      openId = undefined;
      for (let tries = 0; handOverId && tries < END_TRIES; tries++) {
        const ended = await useEndDocumentHandOver.execute({ path: { handOverId }, body: { status } });
        if (ended.ok || !isOutcomeUnknown(ended.error)) return;
        await delay(ASK_AGAIN_AFTER);
      }
    };
    const follow = async () => {
      setHandOver({ state: 'opening' });
      const opened = await useOpenDocumentHandOver.execute({ body: { format, side } });
      if (!opened.ok) return;
      const handOverId = opened.data.id;
      openId = handOverId;
      if (isLeft) return void end('cancelled');
      setHandOver({ state: 'waiting', address: getHandOverAddress(opened.data.secret, opened.data.host) });
      for (;;) {
        await delay(ASK_AGAIN_AFTER);
        if (isLeft) return;
        const now = await useGetDocumentHandOver.execute({ path: { handOverId } }, { staleAfterMs: 0 });
        if (isLeft) return;
        if (!now.ok && isOutcomeUnknown(now.error)) continue;
        if (!now.ok) return;
        if (now.data.status !== 'initialized') setHandOver({ state: 'on-phone', number: opened.data.number });
        if (now.data.status !== 'uploaded') continue;
        const file = await fetchDocument(handOverId).catch(() => undefined);
        if (!file) continue;
        if (isLeft) return;
        void end('acknowledged');
        return take(file);
      }
    };
    void follow().finally(() => !isLeft && setHandOver({ state: 'over' }));
    return () => {
      isLeft = true;
      void end('cancelled');
    };
  }, [isWanted, format, side, attempt, take]);

  return { ...handOver, startAgain: () => setAttempt((count) => count + 1) };
}
