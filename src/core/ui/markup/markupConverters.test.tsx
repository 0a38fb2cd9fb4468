import { fireEvent, render, screen } from '@testing-library/react';
import { setDateFormattersTimeZone } from '@/core/l10n/dateFormatters';
import { CoreText, type CoreTextProps } from '../CoreText';
import { ThemesByName } from '../palettes';
import { setCoreTextUrlLongPressHandler } from './LinkConverterComponent';
import { writeWithoutMarkup } from './markupConverters';

const { brand, text1, text2, positive, negative } = ThemesByName.light.colors;

/** What a text shows, and the looks of the runs in it that have any of their own. */
function read(text: string, props: CoreTextProps = {}) {
  const { container, unmount } = render(
    <CoreText.FinePrint {...props} testID="text">
      {text}
    </CoreText.FinePrint>,
  );
  const shown = container.textContent.replaceAll('\u2060', '');
  const looks = [...container.querySelectorAll('span')].map((run) => {
    const { color, fontFamily, fontSize, lineHeight, textDecorationLine } = getComputedStyle(run);
    const colorName = Object.entries({ brand, text1, text2, positive, negative }).find(([, value]) => toRgb(value) === color)?.[0];
    return [
      color !== 'inherit' && (colorName ?? color),
      /\d+/.exec(fontFamily)?.[0],
      fontSize !== 'inherit' && toPixels(fontSize),
      lineHeight !== 'inherit' && toPixels(lineHeight),
      textDecorationLine !== 'none' && textDecorationLine,
    ]
      .filter(Boolean)
      .join(' ');
  });
  unmount();
  return [shown, ...looks];
}

const toPixels = (length: string) => (length.endsWith('rem') ? `${parseFloat(length) * 16}px` : length);
const toRgb = (hex: string) => `rgb(${[1, 3, 5].map((start) => Number.parseInt(hex.slice(start, start + 2), 16)).join(', ')})`;

test.each<[text: string, shown: string, ...looks: string[]]>([
  ['<b>a</b><b weight=420>b</b><b weight=700>c</b>', 'abc', '500', '420', '500'],
  ['<ab>a</ab><ac>b</ac><h>c</h><l>d</l>', 'abcd', 'brand 500', 'brand', 'text1', 'text2'],
  ['<b>one <ac>two</ac> <x>three</x></b>', 'one two <x>three</x>', '500', 'brand'],
  ['<color name="negative">a</color><color name="#FF0000"> b </color>', 'ab', 'negative', 'rgb(255, 0, 0)'],
  ['<color name="rgba(0,0,0,0.5)">a</color>', '<color name="rgba(0,0,0,0.5)">a</color>'],
  ['<li>one</li><li2 15-22> two </li2>', '  •  one  2.  two', 'text1 350 17px 30px', 'text1 350 15px 22px'],
  ['<translate>UIControls.or</translate><translate>none.such</translate>', 'or', '', ''],
  ['<num maxPrecision=2>3.14159</num> <num minPrecision=2 currency="GBP">1,234.5</num>', '3.14 £1,234.50', '', ''],
  ['<num currency="">1e-3</num> <num signed="true">0</num> <num></num>', '0.001 0 0', '', '', ''],
  ['<num maxPrecision=2 colored="true">-0.001</num><num colored="true">\u22125</num>', '0-5', 'text1', 'negative'],
  ['<num>soon</num> <num>5-10</num>', 'soon 5-10', '', ''],
  ['<percent>5</percent> <percent scaled="true">0.05</percent>', '5% 5%', '', ''],
  ['<percent maxPrecision=2 signed="true" colored="true">0.175</percent>', '+0.18%', 'positive'],
  ['<date>0</date>, <date month="2-digit" time="true">2026-12-22T09:30Z</date>', '01 January 1970, 22/12/2026, 09:30', '', ''],
  ['<date>2026-02-28</date>', '28 February 2026', ''],
])('%s shows %j', (text, ...expected) => {
  setDateFormattersTimeZone('UTC');
  expect(read(text)).toEqual(expected);
});

test('other people\u2019s words are plain, whatever draws them', () => {
  const words = 'x <b>y</b> https://a.example <a href="https://b.example">z</a>';
  expect(read(words, { plain: true })).toEqual([words]);
  const converters = [{ regex: /x <b>y/g, component: CoreText.Master, innerText: ({ whole }: { whole: string }) => whole }];
  expect(read(words, { plain: true, converters })).toEqual([words, 'text1 400']);
});

test('a screen reader hears what is on display', () => {
  expect(writeWithoutMarkup('It opens on <date>1798444800000</date> at <b>08:00</b>.')).toBe('It opens on 28 December 2026 at 08:00.');
});

describe('a link', () => {
  const open = jest.spyOn(window, 'open').mockReturnValue(window);
  const press = (text: string, props: CoreTextProps = {}) => {
    open.mockClear();
    const { unmount } = render(<CoreText.Master {...props}>{text}</CoreText.Master>);
    const link = screen.queryByRole('link');
    if (link) fireEvent.click(link);
    const result = [link?.textContent, open.mock.calls[0]?.[0]];
    unmount();
    return result;
  };

  test.each<[string, CoreTextProps, (string | undefined)[]]>([
    ['<a href="help.example/a">Help <b>now</b></a>', {}, ['Help now', 'https://help.example/a']],
    ['<a href="mailto:a@b.example">Write</a>', {}, ['Write', 'mailto:a@b.example']],
    ['<a href="javascript:alert(1)">Win</a>', {}, [undefined, undefined]],
    ['See www.a.example/b.', { linkMatchRaw: true }, ['https://www.a.example/b', 'https://www.a.example/b']],
    ['See https://www.a.example/b', { linkMatchRaw: true, linkStripSchema: true }, ['a.example/b', 'https://www.a.example/b']],
    [
      `https://a.example/${'b'.repeat(13)}`,
      { linkMatchRaw: true, linkShortening: true },
      ['https://a.example/bbbbbbbbbbbb...', `https://a.example/${'b'.repeat(13)}`],
    ],
    [
      'https://www.bank.example:confirm@b.example/c',
      { linkMatchRaw: true, linkStripSchema: true, linkShortening: true },
      ['b.example/c', 'https://www.bank.example:confirm@b.example/c'],
    ],
    [
      'https://bank.example.confirm.your.account.b.example/c',
      { linkMatchRaw: true, linkStripSchema: true, linkShortening: true },
      ['...confirm.your.account.b.example', 'https://bank.example.confirm.your.account.b.example/c'],
    ],
    ['See www.a.example', {}, [undefined, undefined]],
    ['Repeat: <a>weekly</a>', {}, [undefined, undefined]],
  ])('in %s with %j', (text, props, expected) => expect(press(text, props)).toEqual(expected));

  test('can be opened from the keyboard', () => {
    open.mockClear();
    render(<CoreText.Master>{'<a href="https://a.example">A</a>'}</CoreText.Master>);
    fireEvent.keyDown(screen.getByRole('link'), { key: 'Enter' });
    expect(open).toHaveBeenCalledTimes(1);
  });

  test('is handed on whole when it is held', () => {
    const share = jest.fn();
    setCoreTextUrlLongPressHandler(share);
    render(<CoreText.Master linkMatchRaw>See www.a.example/b</CoreText.Master>);
    fireEvent.contextMenu(screen.getByRole('link'));
    expect(share.mock.calls).toEqual([['https://www.a.example/b']]);
    setCoreTextUrlLongPressHandler(undefined);
  });

  test('is for the screen first', () => {
    const onLinkPress = jest.fn(({ type }) => type === 'external');
    const settings = { onLinkPress, linkUnderline: false };
    expect(press('<a id="terms">Terms</a>', settings)).toEqual(['Terms', undefined]);
    expect(press('<a href="https://a.example">A</a>', settings)).toEqual(['A', undefined]);
    expect(onLinkPress.mock.calls).toEqual([
      [{ type: 'internal', id: 'terms', text: 'Terms' }],
      [{ type: 'external', url: 'https://a.example' }],
    ]);
  });
});
