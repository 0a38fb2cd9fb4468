/*
 * Checks how MessageText renders what people write: which parts become bold, cashtags or links,
 * how long hostile-looking input takes, and that a link in a shortened text can be pressed. The
 * first table goes through read, which turns the rendered nodes back into a short notation.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { updateCashtagsConfig } from '@/features/instruments/instrumentsStore';
import { MessageText } from './MessageText';

// Only these two cashtags are known, so $NONE stays plain text. The key with a dot in it shows
// that $BRK.B. keeps its inner dot and leaves the last one outside.
beforeEach(() => updateCashtagsConfig({ tickersByCashtag: { ALDR: 'ALDR_EQ', 'BRK.B': 'BRKB_EQ' }, cashtagsByTicker: {} }));

/** What is shown, with [bold], {cashtags} and <links>. */
function read(text: string): string {
  const { container, unmount } = render(<MessageText text={text} />);
  const write = (node: Node): string => {
    if (!(node instanceof HTMLElement)) return node.textContent ?? '';
    const inner = [...node.childNodes].map(write).join('');
    if (node.getAttribute('role') !== 'link') return node.matches('span') ? `[${inner}]` : inner;
    return inner.startsWith('$') ? `{${inner}}` : `<${inner}>`;
  };
  // Unmounting empties the container, so it has to be read before that.
  const shown = write(container);
  unmount();
  return shown;
}

test.each([
  ['it is *important*', 'it is [important]'],
  ['*one* and *two*', '[one[ and ]two]'],
  ['2 * 3 = 6', '2 * 3 = 6'],
  ['*a\nb*', '*a\nb*'],
  ['$ALDR, $BRK.B. and $brk', '{$ALDR}, {$BRK.B}. and $brk'],
  ['$100.50 for $NONE', '$100.50 for $NONE'],
  ['*all in $ALDR*', '[all in {$ALDR}]'],
  ['see https://a.example/b*c*d.', 'see <a.example/b*c*d>.'],
  ['<a href="https://bank.example">x</a> <b>y</b>', '<a href="<bank.example>">x</a> <b>y</b>'],
  ['javascript:alert(1) {username}', 'javascript:alert(1) {username}'],
])('%j reads %s', (text, shown) => expect(read(text)).toBe(shown));

test.each([
  ['asterisks', '*'.repeat(8000)],
  ['asterisks with spaces', '* '.repeat(4000)],
  ['a link', `https://a.example/${'x'.repeat(8000)}`],
  ['the beginnings of links', 'www.'.repeat(2000)],
  ['brackets after a link', `https://a.example/${')'.repeat(8000)}`],
  ['beginnings of tags', '<a href="'.repeat(900)],
  ['accents without letters', 'e\u0301\u0302\u0303'.repeat(2000)],
  ['right to left', '\u202E\u05D0\u0628 '.repeat(2000)],
])('8,000 characters of %s are drawn in a frame', (_name, text) => {
  // cpuUsage counts in microseconds, hence the division to get milliseconds of this process's own
  // time.
  const measure = () => {
    const before = process.cpuUsage();
    render(<MessageText text={text} />).unmount();
    return process.cpuUsage(before).user / 1000;
  };
  // What else the machine does lengthens some of them.
  let shortest = measure();
  // Ends at the first run below 100 ms, and after 20 runs at the latest, counting the one above.
  for (let tries = 1; tries < 20 && shortest >= 100; tries++) shortest = Math.min(shortest, measure());
  expect(shortest).toBeLessThan(100);
});

test('a long comment is shown in part, and a press shows the rest', () => {
  const press = jest.fn();
  // These 1,019 characters are over the 360 from which a text may be long, but under the 2,400
  // that are kept, so the link at the end is still there to press.
  render(<MessageText expandable text={`${'word '.repeat(200)}https://a.example/b`} onLinkPress={press} />);
  fireEvent.click(screen.getByRole('link', { name: 'a.example/b' }));
  expect(press).toHaveBeenCalledWith('https://a.example/b', false);
});
