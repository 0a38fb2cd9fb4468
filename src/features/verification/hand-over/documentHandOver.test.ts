import { waitFor } from '@testing-library/react';
import { getReturnAddress } from '@/platform/appLinks';
import { logOut } from '@/store/session/logOut';
import { setUpSession } from '@/store/testing';
import {
  useCheckHandOverNumber,
  useEndDocumentHandOver,
  useGetDocumentHandOver,
  useGetWantedDocument,
  useOpenDocumentHandOver,
  useSendWantedDocument,
} from '../documentHandOverEndpoints';
import { getHandOverAddress } from './useDocumentHandOver';

jest.mock('@/platform/appLinks', () => ({ getReturnAddress: jest.fn() }));

const session = setUpSession({ email: 'zoe@example.com' });

const open = async () => {
  const opened = await useOpenDocumentHandOver.execute({ body: { format: 'card', side: 'FRONT' } });
  if (!opened.ok) throw opened.error;
  return opened.data;
};
const getStatus = async (handOverId: string) => {
  const answer = await useGetDocumentHandOver.execute({ path: { handOverId } }, { staleAfterMs: 0 });
  return answer.ok ? answer.data.status : answer.error.type;
};
/** What the phone is told, which has nothing but the secret. */
const look = async (secret: string) => {
  const answer = await useGetWantedDocument.execute({ body: { secret } }, { staleAfterMs: 0 });
  return answer.ok ? answer.data : answer.error.type;
};
const toText = (value: string) => ({ type: 'string' as const, value });
const check = async (secret: string, number: string) => {
  const answer = await useCheckHandOverNumber.execute({ body: { secret, number } });
  return answer.ok ? 'right' : answer.error.type;
};
const send = async (secret: string, number: string, type = 'image/jpeg') => {
  const document = { type: 'file' as const, value: `data:${type};base64,${btoa('a passport')}` };
  const answer = await useSendWantedDocument.execute({ multipartFormData: { secret: toText(secret), number: toText(number), document } });
  return answer.ok ? 'taken' : answer.error.type;
};

test('a secret brings one document to the page that asked for it, and is worth nothing before and after', async () => {
  const { id, secret, number } = await open();
  expect(await look('guessed')).toBe('NoDocumentHandOver');
  expect(await getStatus(id)).toBe('initialized');
  expect(await look(secret)).toEqual({ status: 'uploader-connected', format: 'card', side: 'FRONT' });
  expect(await send(secret, number, 'application/pdf')).toBe('InvalidFile');
  expect([await check(secret, '0000'), await check(secret, number)]).toEqual(['WrongHandOverNumber', 'right']);
  expect([await send('guessed', number), await send(secret, '0000')]).toEqual(['NoDocumentHandOver', 'WrongHandOverNumber']);
  expect([await send(secret, number), await send(secret, number)]).toEqual(['taken', 'NoDocumentHandOver']);
  expect(await getStatus(id)).toBe('uploaded');
  await useEndDocumentHandOver.execute({ path: { handOverId: id }, body: { status: 'acknowledged' } });
  expect(await look(secret)).toMatchObject({ status: 'acknowledged' });

  // The page was loaded anew, and shows another code.
  const left = await open();
  const next = await open();
  expect([await look(left.secret), await getStatus(next.id)]).toEqual(['NoDocumentHandOver', 'initialized']);

  // Somebody tries all numbers.
  for (let tries = 0; tries < 5; tries++) expect(await check(next.secret, '0000')).toBe('WrongHandOverNumber');
  expect(await check(next.secret, next.number)).toBe('NoDocumentHandOver');

  const last = await open();
  await logOut();
  await waitFor(async () => expect(await look(last.secret)).toBe('NoDocumentHandOver'));
  await session.logIn('ada@example.com');
  expect(await getStatus(last.id)).toBe('NoDocumentHandOver');
});

test('a customer gives no document to another one’s computer', async () => {
  const { secret, number } = await open();
  await session.logIn('bruno@example.com');
  expect([await look(secret), await check(secret, number), await send(secret, number)]).toEqual(Array(3).fill('OtherCustomersHandOver'));
});

test.each([
  ['http://localhost:8081', '192.168.1.5', 'http://192.168.1.5:8081/send-document#secret'],
  ['https://app.zelvio.example', '10.0.0.7', 'https://app.zelvio.example/send-document#secret'],
  ['http://localhost:8081', undefined, 'http://localhost:8081/send-document#secret'],
])('a phone finds the page of %s', (origin, host, expected) => {
  jest.mocked(getReturnAddress).mockReturnValue(`${origin}/send-document`);
  expect(getHandOverAddress('secret', host)).toBe(expected);
});
