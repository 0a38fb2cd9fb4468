import { isAllowedUrl, toScript } from './webPageProtocol';

test.each([
  ['https://widget.example/script.js', true],
  ['https://widget.example.evil.example/', false],
  ['https://widget.example:8443/', false],
  ['http://widget.example/', false],
  ['https://user@widget.example/', true],
  ['about:srcdoc', true],
  ['javascript:alert(1)', false],
  ['data:text/html,x', false],
])('%s', (url, isAllowed) => expect(isAllowedUrl(url, ['https://widget.example/api', ''])).toBe(isAllowed));

test('a value stays a value within a script', () => {
  const text = '</script><script>"\\';
  const written = toScript(text);
  expect([written.includes('<'), JSON.parse(written)]).toEqual([false, text]);
});
