const getAppConfig: (context: { config: object }) => unknown = require('~/app.config');

const given = { EXPO_PUBLIC_SERVICE_URL: 'https://live.zelvio.example' };
const others = ['WEBSITE', 'HELP_DESK', 'SUPPORT_UPLOADS', 'STORY_MEDIA', 'STORY_MEDIA_FALLBACK', 'PROMO_REWARD_TERMS'];
const complete = { ...given, ...Object.fromEntries(others.map((name) => [`EXPO_PUBLIC_${name}_URL`, 'https://www.zelvio.example'])) };

const before = process.env;
afterEach(() => void (process.env = before));

test('a build that is let through for a real service asks nothing of the local one', () => {
  process.env = { ...before, ...complete };
  getAppConfig({ config: {} });
  jest.isolateModules(() => expect(JSON.stringify(require('./buildSettings'))).not.toContain(':4010'));
});

test.each([
  ['an address is missing', given, 'EXPO_PUBLIC_WEBSITE_URL, EXPO_PUBLIC_HELP_DESK_URL'],
  ['practice would have real money’s address', { ...complete, EXPO_PUBLIC_SERVICE_URL: 'https://api.zelvio.example' }, '"live"'],
  ['a release has no service', { BUILD_NUMBER: '7' }, 'EXPO_PUBLIC_SERVICE_URL'],
  ['… nor anything else', { NODE_ENV: 'production' }, 'EXPO_PUBLIC_SERVICE_URL'],
  ['a page doesn’t say whether it may send keys', { ...complete, WEB_BUNDLE: 'false' }, 'EXPO_PUBLIC_TAKES_KEYS_FROM_PAGES'],
])('no build where %s', (_case, env, message) => {
  process.env = { ...before, ...(env as object) };
  expect(() => getAppConfig({ config: {} })).toThrow(message);
});
