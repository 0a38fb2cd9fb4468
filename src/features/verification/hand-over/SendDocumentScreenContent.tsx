import { useEffect, useState } from 'react';
import { isOutcomeUnknown } from '@/core/api/endpointErrors';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { PrivateFiles } from '@/core/storage/privateFiles';
import { Loader } from '@/core/ui/Loader';
import { ResultPage } from '@/core/ui/pages/ResultPage';
import { Retry } from '@/core/ui/Retry';
import { useBusy, useEventCallback } from '@/core/util/hooks';
import { reportError } from '@/core/util/reportError';
import { Time } from '@/core/util/time';
import { type DocumentFile, prepareDocumentsForUpload } from '../documentFiles';
import { useGetWantedDocument, useSendWantedDocument } from '../documentHandOverEndpoints';
import { DocumentSelector } from '../documents/DocumentSelector';
import { HandOverNumber } from './HandOverNumber';

const owner = 'document-hand-over';
/** A page that waits asks much sooner. */
const LATE_AFTER = 15 * Time.SECOND;

export function SendDocumentScreenContent({ secret, navigation }: ScreenProps<{ secret: string }>) {
  const t = useTranslate();
  const { data: wanted, error, isLoading, refresh } = useGetWantedDocument({ body: { secret } }, { staleAfterMs: 0 });
  const [number, setNumber] = useState<string>();
  const isSent = !error && wanted?.status === 'uploaded';
  const [isLate, setIsLate] = useState(false);
  // A slow answer would never come if the next request took its place.
  const askAgain = useEventCallback(() => void (isLoading || refresh()));
  // Until the computer has taken it.
  useEffect(() => {
    if (!isSent) return undefined;
    const timer = setInterval(askAgain, 2 * Time.SECOND);
    const wait = setTimeout(() => setIsLate(true), LATE_AFTER);
    return () => {
      clearInterval(timer);
      clearTimeout(wait);
    };
  }, [isSent, askAgain]);
  useEffect(() => () => void PrivateFiles.deleteAll(owner).catch((failure) => reportError(failure, 'Deleting a document')), []);

  const [isSending, send] = useBusy(async (file: DocumentFile) => {
    const [document] = (await prepareDocumentsForUpload(owner, [file])) ?? [];
    if (!document || !number) return;
    const toText = (value: string) => ({ type: 'string' as const, value });
    const result = await useSendWantedDocument.execute({
      multipartFormData: { secret: toText(secret), number: toText(number), document },
    });
    // Without an answer it may be there all the same.
    await refresh();
    if (!result.ok && !isOutcomeUnknown(result.error)) result.error.handle();
  });

  const close = { text: t('UIControls.close'), onPress: () => navigation?.close() };
  if (error?.type === 'NoDocumentHandOver' || error?.type === 'OtherCustomersHandOver') {
    const reason = error.type === 'NoDocumentHandOver' ? 'over' : 'not-yours';
    return (
      <ResultPage
        state="refused"
        title={t(`identity-verification.send-document.${reason}.title`)}
        description={t(`identity-verification.send-document.${reason}.description`)}
        button={close}
      />
    );
  }
  if (!wanted) return error ? <Retry onRetry={refresh} /> : <Loader />;
  if (wanted.status === 'uploaded' || wanted.status === 'acknowledged') {
    const step = wanted.status === 'uploaded' ? 'sent' : 'arrived';
    return (
      <ResultPage
        state={step === 'sent' ? 'waiting' : 'done'}
        title={t(`identity-verification.send-document.${step}.title`)}
        description={t(`identity-verification.send-document.${step === 'sent' && isLate ? 'late' : step}.description`)}
        button={close}
      />
    );
  }
  if (!number) return <HandOverNumber secret={secret} onRight={setNumber} onRefused={refresh} />;
  return <DocumentSelector owner={owner} format={wanted.format} specificSideRequired={wanted.side} isLoading={isSending} onDone={send} />;
}
