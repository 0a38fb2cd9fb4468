import { getDataLayer, initGtm, logEvent, setUserProperties, tagManagerSettings } from './tagManager';

Object.assign(tagManagerSettings, {
  publicDomain: 'zelvio.example',
  scriptUrl: 'https://tags.example/loader.js',
  frameUrl: 'https://tags.example/frame.html',
  projectIds: { public: 'PUBLIC', internal: 'INTERNAL' },
  consentCookie: { name: 'tracking_choice', accepted: 'tracking' },
});

const describe = (entry: unknown) =>
  Object.prototype.toString.call(entry) === '[object Arguments]'
    ? [...(entry as unknown[])].slice(0, 2).join(' ')
    : (entry as { event?: string }).event;

test.each([
  ['www.zelvio.example', 'tracking_choice=necessary', ['consent default'], undefined],
  ['www.zelvio.example', 'tracking_choice=necessary%2Ctracking', ['consent default', 'consent update', 'gtm.js'], 'PUBLIC'],
  ['notzelvio.example', '', ['consent default', 'consent update', 'gtm.js'], 'INTERNAL'],
])('on %s with %j the page says %j', (host, cookie, expected, id) => {
  jest.spyOn(console, 'log').mockImplementation(() => {});
  document.cookie = cookie || 'tracking_choice=; Max-Age=0';
  document.head.innerHTML = '';
  getDataLayer().length = 0;
  initGtm(host);
  expect(getDataLayer().map(describe)).toEqual(expected);
  expect(document.getElementById('gtmscript')?.getAttribute('src') ?? undefined).toBe(id && `https://tags.example/loader.js?id=${id}`);
});

test('only what is necessary is allowed before the visitor was asked', () => {
  getDataLayer().length = 0;
  initGtm('www.zelvio.example');
  const [, , consent] = getDataLayer()[0] as unknown[];
  expect(Object.entries(consent as object).flatMap(([kind, state]) => (state === 'granted' ? kind : []))).toEqual([
    'functionality_storage',
    'security_storage',
  ]);
  logEvent('x');
  setUserProperties({ plan: 'pro' });
  expect(getDataLayer().slice(-2)).toEqual([
    { event: 'x', eventTs: expect.any(Number) },
    { eventTs: expect.any(Number), plan: 'pro' },
  ]);
});
