import { act, renderHook } from '@testing-library/react';
import { initLocalisation, setStaticTexts } from './localisation';
import { type Language, addTextsForLanguageCode, setAllLanguages, setCurrentLanguageCode } from './localisationStore';
import { runTranslationPostProcessing, toPlainText, translate } from './translate';
import { useLanguagePickerData } from './useLanguagePickerData';
import { useTranslate } from './useTranslate';
import { useTranslationLanguageCodeDidChange } from './useTranslationLanguageCode';

beforeEach(() => {
  setStaticTexts({ EN: { 'a.b': 'first', 'a.empty': '' }, de: { 'a.c': 'zweites' } });
  act(() => setCurrentLanguageCode('EN'));
});

test.each([
  ['a.b', 'first'],
  [['none', 'a.b'], 'first'],
  [['none', 'neither'], undefined],
  ['a.empty', ''],
  ['UIControls.OK', 'OK'],
  ['toString', undefined],
  ['constructor.name', undefined],
])('the text of %j is %j', (key, text) => expect(translate(key)).toBe(text));

test.each([
  ['one.of', { count: 1 }, 'a thing'],
  ['one.of', { count: '1', price: 2 }, 'a thing'],
  ['one.of', { count: 2 }, '2 things'],
  ['one.of', { count: 10, price: 1 }, '10 things'],
  ['one.plain', { count: 1 }, 'the 1'],
])('%s of %j is %s', (key, values, text) => {
  addTextsForLanguageCode('en', { 'one.of': '{count} things', 'one.of.one': 'a thing', 'one.plain': 'the {count}' });
  expect(translate(key, values)).toBe(text);
});

test('a general text in the customer’s language comes before a special one in English', () => {
  addTextsForLanguageCode('de', { 'UIControls.OK': 'Gut' });
  act(() => setCurrentLanguageCode('de'));
  expect(translate(['UIControls.cancel', 'UIControls.OK'])).toBe('Gut');
  expect(translate('UIControls.cancel')).toBe('Cancel');
});

test.each([
  ['{a}', [], ''],
  ['{a}, {a:money}', [{ a: 'x' }], 'x, x'],
  ['{a}', [{ a: 'first' }, { a: 'last' }], 'last'],
  ['{a}', [{ a: 'first' }, {}, undefined], 'first'],
  ['{a} {b} {c}', [{ a: 2, b: 0.5, c: 1.5e-7 }], '2 0.5 0.00000015'],
  ['{a}', [{ a: '{b}', b: 'x' }], '{b}'],
  ['{a}', [{ a: '$& $1' }], '$& $1'],
  ['{no name} {toString}', [{}], '{no name} '],
  ['1&nbsp;{a}', [{ a: '2&nbsp;3' }], '1\u00A02\u00A03'],
  ['Hi <b>{a}</b>', [{ a: '<a href="https://x.example">Ann</a> <3' }], 'Hi <b><\u2060a href="https://x.example">Ann<\u2060/a> <3</b>'],
  ['{a}', [{ a: { markup: `<ac>${toPlainText('<b>')}</ac>` } }], '<ac><\u2060b></ac>'],
] as const)('%j with %j reads %j', (text, values, result) => expect(runTranslationPostProcessing(text, ...values)).toBe(result));

test('components share one function a language, and get a new one with new texts', () => {
  const first = renderHook(useTranslate);
  const second = renderHook(useTranslate);
  const english = first.result.current;
  expect(second.result.current).toBe(english);
  act(() => addTextsForLanguageCode('de', { 'a.d': 'x' }));
  expect(first.result.current).toBe(english);
  act(() => addTextsForLanguageCode('en', { 'a.b': 'new' }));
  expect(first.result.current).not.toBe(english);
  expect(second.result.current).toBe(first.result.current);
  expect(first.result.current(['a.b'])).toBe('new');
});

test('the picker offers what is current, deprecated or not, and switches', async () => {
  const offered: Language[] = ['en', 'de', 'fr', 'bg'].map((code) => ({ code, deprecated: code === 'en' || code === 'fr' }));
  const getLocalisation = jest.fn(async (language: Language) => ({ language, version: '1.0.0', texts: {} }));
  await act(() =>
    initLocalisation({
      getLanguages: async () => offered,
      getLocalisationVersion: async () => ({ version: '1.0.0', latest: true }),
      getLocalisation,
    }),
  );
  act(() => setAllLanguages(offered));
  const changes: string[][] = [];
  const { result } = renderHook(() => {
    useTranslationLanguageCodeDidChange((...codes) => changes.push(codes));
    return useLanguagePickerData();
  });
  const getSelected = () => result.current.languages.map(({ code, selected }) => (selected ? code.toUpperCase() : code));
  expect(getSelected()).toEqual(['EN', 'de', 'bg']);

  let switching = Promise.resolve();
  act(() => void (switching = result.current.setTranslationLanguageCode('de')));
  expect(result.current.isSetLoading).toBe(true);
  await act(() => switching);
  expect([result.current.isSetLoading, getSelected(), changes]).toEqual([false, ['en', 'DE', 'bg'], [['de', 'en']]]);

  getLocalisation.mockRejectedValueOnce(new Error('No network'));
  await act(() => result.current.setTranslationLanguageCode('bg'));
  expect([result.current.isSetLoading, getSelected()]).toEqual([false, ['en', 'DE', 'bg']]);
});
