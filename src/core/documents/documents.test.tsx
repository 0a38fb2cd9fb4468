import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { setApiHeaders } from '@/core/api/apiConfiguration';
import { setSessionRenewal } from '@/core/api/executeRequest';
import { type TestAnswer, startTestServer } from '@/core/api/testServer';
import { LayerHost } from '@/core/layout/LayerHost';
import { addRootLayer } from '@/core/layout/layers';
import { PrivateFiles } from '@/core/storage/privateFiles';
import { closeAllAlerts } from '@/core/ui/components/alerts';
import { changeSession } from '@/core/util/session';
import { abandonPresses, asPress } from '@/core/util/unansweredPresses';
import { AddressPage } from '@/platform/AddressPage';
import type { PdfViewProps } from '@/platform/PdfView';
import { getDocumentFile } from './documentFiles';
import { documentFlyout } from './documentFlyout';
import { openDocument } from './openDocument';
import { openPdfPreview } from './openPdfPreview';
import { pdfPreviewScreen } from './pdfPreviewScreen';
import { PdfPreviewScreenContent } from './PdfPreviewScreenContent';
import { resolvePdfFileUrl } from './resolvePdfFileUrl';

const mockNetwork = { isOnline: true };
jest.mock('@/platform/network', () => ({ ...jest.requireActual('@/platform/network'), getIsOnline: () => mockNetwork.isOnline }));

// The test's page draws no pictures.
let mockView: PdfViewProps | undefined;
jest.mock('@/platform/PdfView', () => ({
  PdfView: (props: PdfViewProps) => {
    mockView = props;
    return null;
  },
}));

const files = new Map<string, Blob>();
let service: Awaited<ReturnType<typeof startTestServer>>;
let answer: TestAnswer;
const open = jest.spyOn(pdfPreviewScreen, 'open').mockResolvedValue({ ok: false, error: 'NavigationFailed' });

beforeAll(async () => {
  URL.createObjectURL = (file: Blob) => {
    const uri = `blob:${files.size}`;
    files.set(uri, file);
    return uri;
  };
  URL.revokeObjectURL = (uri) => void files.delete(uri);
  setApiHeaders(() => ({ 'x-session': 'S' }));
  service = await startTestServer();
  service.answer = () => answer;
});
afterAll(() => service.stop());
beforeEach(() => {
  changeSession({ customerId: 1, accountId: 1 });
  service.requests.length = 0;
  mockNetwork.isOnline = true;
  open.mockClear();
});

describe('a document of the service', () => {
  test.each<[string, TestAnswer, boolean, string, string]>([
    ['is fetched with the session', [200, '%PDF'], false, '/a.pdf?x=1', ''],
    ['may have to be made', [202], true, '/a.pdf?async=true&x=1', 'NotGeneratedYet'],
    ['is there at once', [200, '%PDF'], true, '/a.pdf?async=true&x=1', ''],
    ['may be missing', [404, 'No such statement'], false, '/a.pdf?x=1', 'NoData'],
    ['may be out of reach', [503], false, '/a.pdf?x=1', 'BusinessException'],
    ['may get lost', null, false, '/a.pdf?x=1', 'BusinessException'],
  ])('%s', async (_name, given, isAsync, path, type) => {
    answer = given;
    const result = await resolvePdfFileUrl(`${service.url}/live/a.pdf?x=1`, isAsync);
    expect(service.requests.map(({ url, headers }) => [url, headers['x-session']])).toEqual([[path, 'S']]);
    expect(result).toMatchObject(type ? { ok: false, error: { type } } : { ok: true, data: `${service.url}/live${path}` });
  });

  test('isn’t asked for without a network', async () => {
    mockNetwork.isOnline = false;
    await expect(resolvePdfFileUrl(`${service.url}/live/a.pdf`)).resolves.toMatchObject({ error: { type: 'NoConnection' } });
    expect(service.requests).toEqual([]);
  });

  test('is fetched once for view and download, and gone after the log-out', async () => {
    answer = [200, '%PDF'];
    await openPdfPreview({ url: `${service.url}/live/a.pdf`, title: 'Statement' });
    const { source } = open.mock.calls[0]![0];
    const file = await getDocumentFile(source);
    expect([service.requests.length, await files.get(file)?.text()]).toEqual([1, '%PDF']);
    changeSession({ customerId: null, accountId: null });
    await waitFor(() => expect(files.has(file)).toBe(false));
  });

  test('isn’t shown once another one has been asked for', async () => {
    answer = [200, '%PDF'];
    await Promise.all(['a', 'b'].map((name) => openPdfPreview({ url: `${service.url}/live/${name}.pdf` })));
    expect(open.mock.calls).toEqual([[expect.objectContaining({ source: `${service.url}/live/b.pdf` }), expect.anything()]]);
  });

  test('is asked for again once an ended session is renewed', async () => {
    answer = [401, { code: 'InvalidSession' }];
    setSessionRenewal(async () => {
      answer = [200, '%PDF'];
      return true;
    });
    const url = `${service.url}/live/a.pdf`;
    await expect(resolvePdfFileUrl(url)).resolves.toMatchObject({ ok: true });
    await getDocumentFile(url);
  });

  test('opens before all of it is there, and waits for the rest no longer than its account', async () => {
    answer = [200, '%PDF', { 'Content-Length': '5' }];
    await openPdfPreview({ url: `${service.url}/live/a.pdf` });
    const file = getDocumentFile(open.mock.calls[0]![0].source);
    changeSession({ customerId: 1, accountId: 2 });
    await expect(file).rejects.toThrow('aborted');
    expect(service.requests).toHaveLength(1);
  });

  test.each([
    ['a log-out', () => changeSession({ customerId: null, accountId: null }), 0],
    ['a change of account', () => changeSession({ customerId: 1, accountId: 2 }), 0],
    ['a way back', () => asPress(abandonPresses), 1],
  ])('that comes after %s isn’t shown', async (_name, leave, copies) => {
    let send = () => {};
    service.answer = () => new Promise((resolve) => (send = () => resolve([200, '%PDF'])));
    const keep = jest.spyOn(PrivateFiles, 'keep');
    const { unmount } = render(<LayerHost />);
    const opening = asPress(() => openPdfPreview({ url: `${service.url}/live/b.pdf` }));
    await waitFor(() => expect(service.requests).toHaveLength(1));
    leave();
    send();
    service.answer = () => answer;
    await act(() => opening);
    await waitFor(() => expect(keep).toHaveBeenCalledTimes(copies));
    expect([...open.mock.calls, screen.queryByText(/went wrong/)]).toEqual([null]);
    keep.mockRestore();
    unmount();
  });
});

test('other hosts get nothing of ours', async () => {
  const headers: unknown[] = [];
  const stranger = createServer((request, response) => {
    headers.push(request.headers['x-session'], request.headers.cookie);
    response.setHeader('Access-Control-Allow-Origin', '*').end('%PDF');
  }).listen(0);
  const url = `http://127.0.0.1:${(stranger.address() as AddressInfo).port}/terms.pdf`;
  await expect(resolvePdfFileUrl(url, true)).resolves.toEqual({ ok: true, data: url });
  expect(headers).toEqual([]);
  expect(await files.get(await getDocumentFile(url))?.text()).toBe('%PDF');
  expect(headers).toEqual([undefined, undefined]);
  stranger.close();
});

test.each<[string, TestAnswer]>([
  ['loaded', [200, 'Terms']],
  ['failed', [503]],
  ['failed', null],
])('a browser’s frame that says it has loaded has %s with %j', async (outcome, given) => {
  answer = given;
  const tell = jest.fn();
  render(<AddressPage url={`${service.url}/live/terms`} aria-label="Terms" onLoad={() => tell('loaded')} onError={() => tell('failed')} />);
  fireEvent.load(screen.getByTitle('Terms'));
  await waitFor(() => expect(tell.mock.calls).toEqual([[outcome]]));
});

test('a page that goes on in a browser’s frame, maybe to a file that isn’t shown there, is told once it does', () => {
  answer = [200, 'Help'];
  const tell = jest.fn();
  render(<AddressPage url={`${service.url}/live/help`} aria-label="Help" onMoveOn={tell} />);
  fireEvent.load(screen.getByTitle('Help'));
  expect(tell).not.toHaveBeenCalled();
  fireEvent.load(screen.getByTitle('Help'));
  expect(tell).toHaveBeenCalledTimes(1);
});

test.each([
  [{ type: 'webview', url: 'https://zelvio.example/terms.pdf' }, 'preview'],
  [{ type: 'webview', url: 'https://zelvio.example/terms' }, undefined],
  [{ type: 'localized', text: 'terms.pdf', shouldAvoidKeyboard: true }, true],
] as const)('%j opens in its own view', (request, expected) => {
  const show = jest.spyOn(documentFlyout, 'open').mockResolvedValue(true);
  openDocument(request);
  expect(open.mock.calls.length > 0 ? 'preview' : show.mock.lastCall?.[1]?.shouldAvoidKeyboard).toBe(expected);
});

test('the preview tells its footer that the document has loaded, and closes when there is none', async () => {
  jest.spyOn(console, 'error').mockImplementation();
  const goBack = jest.fn();
  addRootLayer(() => (
    <PdfPreviewScreenContent
      source="file:///document/a.pdf"
      renderFooter={(loaded) => <p>{loaded ? 'Agree' : 'Please wait'}</p>}
      navigation={{ goBack } as never}
      useScreenContext={(() => []) as never}
    />
  ));
  render(<LayerHost />);
  expect(screen.getByText('Please wait')).toBeTruthy();
  await waitFor(() => expect(mockView?.uri).toBe('file:///document/a.pdf'));
  act(() => mockView?.onLoad());
  expect(screen.getByText('Agree')).toBeTruthy();
  act(() => mockView?.onError(new Error('broken')));
  expect(screen.getByText('Something went wrong. Please try again.')).toBeTruthy();
  act(closeAllAlerts);
  await waitFor(() => expect(goBack).toHaveBeenCalledTimes(1));
});
