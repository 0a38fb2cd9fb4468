import { waitFor } from '@testing-library/react';
import { getReturnAddress } from '@/platform/appLinks';
import { logOut } from '@/store/session/logOut';
import { setUpSession } from '@/store/testing';
import {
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
const send = async (secret: string, type = 'image/jpeg') => {
  const document = { type: 'file' as const, value: `data:${type};base64,${btoa('a passport')}` };
  const answer = await useSendWantedDocument.execute({ multipartFormData: { secret: { type: 'string', value: secret }, document } });
  return answer.ok ? 'taken' : answer.error.type;
};

test('a secret brings one document to the page that asked for it, and is worth nothing before and after', async () => {
  const { id, secret } = await open();
  expect(await look('guessed')).toBe('NoDocumentHandOver');
  expect(await getStatus(id)).toBe('initialized');
  expect(await look(secret)).toEqual({ status: 'uploader-connected', format: 'card', side: 'FRONT' });
  expect(await send(secret, 'application/pdf')).toBe('InvalidFile');
  expect([await send('guessed'), await send(secret), await send(secret)]).toEqual(['NoDocumentHandOver', 'taken', 'NoDocumentHandOver']);
  expect(await getStatus(id)).toBe('uploaded');
  await useEndDocumentHandOver.execute({ path: { handOverId: id }, body: { status: 'acknowledged' } });
  expect(await look(secret)).toMatchObject({ status: 'acknowledged' });

  // The page was loaded anew, and shows another code.
  const left = await open();
  const next = await open();
  expect([await look(left.secret), await getStatus(next.id)]).toEqual(['NoDocumentHandOver', 'initialized']);

  await logOut();
  await waitFor(async () => expect(await look(next.secret)).toBe('NoDocumentHandOver'));
  await session.logIn('ada@example.com');
  expect(await getStatus(next.id)).toBe('NoDocumentHandOver');
}, 60_000);

test.each([
  ['http://localhost:8081', '192.168.1.5', 'http://192.168.1.5:8081/send-document#secret'],
  ['https://app.zelvio.example', '10.0.0.7', 'https://app.zelvio.example/send-document#secret'],
  ['http://localhost:8081', undefined, 'http://localhost:8081/send-document#secret'],
])('a phone finds the page of %s', (origin, host, expected) => {
  jest.mocked(getReturnAddress).mockReturnValue(`${origin}/send-document`);
  expect(getHandOverAddress('secret', host)).toBe(expected);
});
