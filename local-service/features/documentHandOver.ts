/*
 * Lets a computer with a logged-in session receive one document from a phone that needs no login.
 * The computer opens a hand-over and gets an id, a secret and a number; it then polls and fetches
 * the file by id, while the phone reaches the same record by the secret and must also send the
 * number. The status goes from initialized to uploader-connected, uploaded and acknowledged. The
 * records live in one array in memory, and each lookup first drops those that have ended.
 */
import { randomBytes, randomInt, randomUUID } from 'node:crypto';
import type { z } from 'zod';
import type { Endpoint } from '@/core/api/endpointTypes';
import type { DocumentUploadQRStatusSchema } from '@/core/schemas/identityVerification';
import { Time } from '@/core/util/time';
import {
  useCheckHandOverNumber,
  useEndDocumentHandOver,
  useGetDocumentHandOver,
  useGetWantedDocument,
  useOpenDocumentHandOver,
  useSendWantedDocument,
} from '@/features/verification/documentHandOverEndpoints';
import type { Customer } from '../customers';
import { Refusal, type Request, type Service, readFile } from '../service';

const VALIDITY = 10 * Time.MINUTE;
const TRIES = 5;

type HandOver = {
  id: string;
  secret: string;
  /** Only the computer shows it. */
  number: string;
  wrongNumbers: number;
  customer: Customer;
  /** It ends with it. */
  sessionId: string;
  endsAt: number;
  format: 'a4' | 'card';
  side?: 'FRONT' | 'BACK';
  status: z.input<typeof DocumentUploadQRStatusSchema>;
  file?: { type: string; content: Buffer };
};

const getFile = {
  endpoint: { route: { method: 'GET', path: '/rest/v1/document-hand-overs/:handOverId/file' } } as Endpoint<{
    path: { handOverId: z.ZodString };
  }>,
};

/** A customer's phone sends a document to their computer, without being logged in. */
export function answerDocumentHandOver(service: Service): void {
  let handOvers: HandOver[] = [];
  const find = (isIt: (handOver: HandOver) => boolean): HandOver => {
    // Nothing else clears out old records, so this must run before the search. A hand-over opened
    // at 12:00 is still found at 12:09:59 and gone at 12:10:00, or sooner if its session ends.
    handOvers = handOvers.filter(({ endsAt, sessionId }) => endsAt > service.now() && service.sessions.has(sessionId));
    const found = handOvers.find(isIt);
    if (!found) throw new Refusal(404, { code: 'NoDocumentHandOver' });
    return found;
  };
  const findOwn = ({ customer, path }: { customer: Customer; path: { handOverId: string } }) =>
    find((handOver) => handOver.id === path.handOverId && handOver.customer === customer);
  const findWanted = ({ headers }: Pick<Request, 'headers'>, wanted: string | undefined) => {
    const handOver = find(({ secret }) => secret === wanted);
    // A phone without a live session passes, since there is nobody to compare. One live session of
    // another customer is enough for a refusal.
    const isOthers = service.findSessions(headers.cookie, 'LIVE').some(({ customer }) => customer !== handOver.customer);
    if (isOthers) throw new Refusal(403, { code: 'OtherCustomersHandOver' });
    return handOver;
  };
  const checkNumber = (handOver: HandOver, number: string | undefined) => {
    if (number === handOver.number) return;
    // The count is shared by checking and sending, and a right number doesn't reset it. The fifth
    // wrong one still gets this refusal, but the record is gone, so a sixth attempt ends in a 404.
    handOver.wrongNumbers++;
    if (handOver.wrongNumbers >= TRIES) handOvers = handOvers.filter((other) => other !== handOver);
    throw new Refusal(403, { code: 'WrongHandOverNumber' });
  };

  service.answer(useOpenDocumentHandOver, ({ customer, session, body }) => {
    // The body is spread first, so that the fields below win over it. The upper bound of randomInt
    // is exclusive: the number runs from 1000 to 9999 and has four digits.
    const handOver: HandOver = {
      ...body,
      id: randomUUID(),
      secret: randomBytes(24).toString('base64url'),
      number: String(randomInt(1000, 10_000)),
      wrongNumbers: 0,
      customer,
      sessionId: session.id,
      endsAt: service.now() + VALIDITY,
      status: 'initialized',
    };
    // Of a page that was left or loaded anew.
    handOvers = [...handOvers.filter((other) => other.sessionId !== session.id), handOver];
    return { id: handOver.id, secret: handOver.secret, number: handOver.number, host: process.env.EXPO_PUBLIC_LOCAL_HOST };
  });
  service.answer(useGetDocumentHandOver, (request) => ({ status: findOwn(request).status }));
  service.answer(getFile, (request) => {
    const { file } = findOwn(request);
    if (!file) throw new Refusal(404, { code: 'NotFound' });
    request.respond.writeHead(200, { 'Content-Type': file.type }).end(file.content);
  });
  service.answer(useEndDocumentHandOver, (request) => {
    const handOver = findOwn(request);
    // An acknowledged record stays, without its file, so that the computer can still ask for the
    // status.
    if (request.body.status === 'cancelled') handOvers = handOvers.filter((other) => other !== handOver);
    else Object.assign(handOver, { status: 'acknowledged', file: undefined });
  });

  service.answerAnyone(useGetWantedDocument, (request) => {
    const handOver = findWanted(request, request.body.secret);
    // Only the first look moves the status on; loading the page again after the upload must not
    // turn it back.
    if (handOver.status === 'initialized') handOver.status = 'uploader-connected';
    const { status, format, side } = handOver;
    return { status, format, side };
  });
  service.answerAnyone(useCheckHandOverNumber, (request) => checkNumber(findWanted(request, request.body.secret), request.body.number));
  service.answerAnyone(useSendWantedDocument, (request) => {
    const { parts, bytes } = request;
    const handOver = findWanted(request, parts.secret);
    // Comes before the number is checked, so a second upload doesn't use up a try.
    if (handOver.file || handOver.status === 'acknowledged') throw new Refusal(404, { code: 'NoDocumentHandOver' });
    checkNumber(handOver, parts.number);
    const type = parts.document ?? '';
    // A refused type leaves the hand-over open for another attempt. PDF passes for a4 only, and a
    // request without a document part fails here too.
    if (!/^image\/(jpeg|png)$/.test(type) && !(type === 'application/pdf' && handOver.format === 'a4')) {
      throw new Refusal(400, { code: 'FileUpload', type: 'EmptyFile' });
    }
    Object.assign(handOver, { status: 'uploaded', file: { type, content: readFile(bytes, 'document') } });
  });
}
