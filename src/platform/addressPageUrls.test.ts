import { isSafePageUrl } from './addressPageUrls';

test.each([
  ['https://help.zelvio.example/orders#open', true],
  ['http://localhost:4010/help', true],
  ['http://help.zelvio.example', false],
  ['http://localhost.example', false],
  ['javascript:alert(1)', false],
  ['file:///etc/hosts', false],
  ['help', false],
])('whether %s may be shown: %s', (url, isSafe) => {
  expect(isSafePageUrl(url)).toBe(isSafe);
});
