import { getNumberDecimalSeparator, getNumberGroupSeparator, getNumberFormatter } from '@/core/l10n/numberFormatters';
import { floor } from '@/core/util/rounding';
import { type AmountRules, type TypedText, editAmount, followField, formatAmount, getNumberValueFromText } from './amountTyping';

const languages = 'en bg cs da de el es et fi fr hr hu it lt lv nb nl pl pt ro ru sk sl sv tr uk de_ch ar'.split(' ');
const empty: TypedText = { text: '', caret: 0, isTyped: false };

/** What a browser's field reports when `inserted` takes the place of the selection. */
function enter(typed: TypedText, inserted: string, rules: AmountRules, start = typed.caret, end = start): TypedText {
  const text = typed.text.slice(0, start) + inserted + typed.text.slice(end);
  return followField({ ...typed, caret: end }, text, start + inserted.length, rules);
}
const backspace = (typed: TypedText, rules: AmountRules) => enter(typed, '', rules, Math.max(0, typed.caret - 1), typed.caret);
const typeKeys = (keys: string, rules: AmountRules, from = empty) =>
  [...keys].reduce((typed, key) => (key === '<' ? backspace(typed, rules) : enter(typed, key, rules)), from);
const show = ({ text, caret }: TypedText) => `${text.slice(0, caret)}|${text.slice(caret)}`;

const money = { maximumFractionDigits: 2, maximumIntegerDigits: 8 };

test.each([
  ['de', '12.50', '12,50|', 12.5],
  ['en', '12,50', '12.50|', 12.5],
  ['en', '1234567.899', '1,234,567.89|', 1234567.89],
  ['en', '123456789', '12,345,678|', 12345678],
  ['en', '0', '0|', 0],
  ['en', '007', '7|', 7],
  ['en', '.', '0.|', 0],
  ['en', ',05', '0.05|', 0.05],
  ['en', '1.2.3', '1.23|', 1.23],
  ['en', '-5x ', '5|', 5],
  ['en', '1.5<<<', '|', undefined],
  ['es', '1234', '1234|', 1234],
  ['es', '12345', '12.345|', 12345],
  ['fr', '12345.6', '12\u202F345,6|', 12345.6],
])('in %s, the keys %s show %s', (languageCode, keys, shown, value) => {
  const typed = typeKeys(keys, { ...money, languageCode });
  expect([show(typed), getNumberValueFromText(typed.text, languageCode)]).toEqual([shown, value]);
});

/** What is pasted whole may be clear where single keys aren't. If it doesn't fit, none of it is taken, but a whole amount without its decimals. */
test.each<[keys: string, english: number, german: number, pasted: number | 'as typed']>([
  ['10,000', 10000, 10, 'as typed'],
  ['10.000', 10, 10000, 'as typed'],
  ['1,250.00', 1250, 1.25, 1250],
  ['1.250,00', 1.25, 1250, 1250],
  ['12,5', 12.5, 12.5, 'as typed'],
  ['12.5', 12.5, 12.5, 'as typed'],
  ['12,50', 12.5, 12.5, 'as typed'],
  ['12.50', 12.5, 12.5, 'as typed'],
  ['0,125', 0.125, 0.125, 'as typed'],
  ['0.125', 0.125, 0.125, 'as typed'],
  ['1,234,567.8', 1234567.8, 1.2345678, 1234567.8],
  ['1.234.567,8', 1.2345678, 1234567.8, 1234567.8],
])('%s is %d in English and %d in German, typed or pasted', (keys, english, german, whole) => {
  for (const [languageCode, value] of [
    ['en', english],
    ['de', german],
  ] as const) {
    const read = ({ text }: TypedText) => getNumberValueFromText(text, languageCode);
    for (const maximumFractionDigits of [0, 1, 2, 8]) {
      const rules = { languageCode, maximumFractionDigits };
      const shown = floor(value, maximumFractionDigits);
      const meant = whole === 'as typed' ? value : whole;
      const fits = maximumFractionDigits === 0 || floor(meant, maximumFractionDigits) === meant;
      const pasted = fits ? floor(meant, maximumFractionDigits) : undefined;
      expect([rules, read(typeKeys(keys, rules)), read(enter(empty, keys, rules))]).toEqual([rules, shown, pasted]);
    }
  }
});

const en: AmountRules = { ...money, languageCode: 'en', symbols: ['GBP', '£'] };
const de: AmountRules = { ...money, languageCode: 'de', symbols: ['EUR', '€'] };
const quantity = { maximumFractionDigits: 8 };

test.each<[string, AmountRules, string | null]>([
  ['1,234.56', en, '1,234.56'],
  ['\u200E£1,234.56\u2069', en, '1,234.56'],
  ['١٬٢٣٤٫٥', de, '1.234,5'],
  ['1.234,56', en, '1,234.56'],
  ['£1,234.56', { ...de, symbols: ['GBP', '£'] }, '1.234,56'],
  [' £1,234 ', en, '1,234'],
  ['1.234', en, null],
  ['1.234', de, '1.234'],
  ['1,234', { ...en, ...quantity }, '1,234'],
  ['0.123', { ...de, ...quantity }, '0,123'],
  ['12.3456', { ...de, ...quantity }, null],
  ['1.234.567', en, '1,234,567'],
  ['12.34,5', en, null],
  ['1 234 567,8 €', de, '1.234.567,8'],
  ['1’234.50', en, '1,234.50'],
  ['€20', en, null],
  ['20 USD', en, null],
  ['5k', en, null],
  ['12.345', { ...en, maximumIntegerDigits: 3 }, null],
  ['12.3456', en, '12.34'],
  ['€ 1.234,5678', { ...en, symbols: ['EUR', '€'] }, '1,234.56'],
  ['12.3456', { ...en, maximumFractionDigits: 0 }, '12'],
  ['12.345', en, null],
  ['123456789', en, null],
  ['12.00', { ...en, maximumFractionDigits: 0 }, '12'],
  ['12.50', { ...en, maximumFractionDigits: 0 }, '12'],
  ['1,234.567', { ...en, maximumFractionDigits: 0 }, '1,234'],
  ['12.345', { ...en, maximumFractionDigits: 0 }, null],
  ['1,23,456', en, null],
  ['-5', en, null],
  ['\u22125.5', { ...en, canBeNegative: true }, '-5.5'],
  ['1234567890.123456', { languageCode: 'en' }, null],
])('pastes %j with %j as %s', (pasted, rules, text) => {
  expect(enter(empty, pasted, rules).text || null).toBe(text);
});

test.each([
  [128.8, { isMoney: true, minimumFractionDigits: 0, maximumFractionDigits: 2 }, '128.80'],
  [1284.6, { isMoney: true, minimumFractionDigits: 0, maximumFractionDigits: 2 }, '1,284.60'],
  [100, { isMoney: true, minimumFractionDigits: 0, maximumFractionDigits: 2 }, '100'],
  [0.4125, { isMoney: true, minimumFractionDigits: 0, maximumFractionDigits: 4 }, '0.4125'],
  [2.5, { minimumFractionDigits: 0, maximumFractionDigits: 8 }, '2.5'],
])('%d with %j is filled in as %s', (value, rules, text) => expect(formatAmount(value, { languageCode: 'en', ...rules }).text).toBe(text));

test.each<[string, TypedText, (typed: TypedText) => TypedText, string]>([
  ['an untouched zero gives way', formatAmount(0, { ...en, minimumFractionDigits: 2 }), (typed) => enter(typed, '5', en), '5|'],
  ['so it does from its start', formatAmount(0, { ...en, minimumFractionDigits: 2 }), (typed) => enter(typed, '5', en, 0), '5|'],
  ['the first digit changes', typeKeys('1000', en), (typed) => enter(enter(typed, '', en, 0, 1), '2', en), '2|,000'],
  ['decimals fill up', formatAmount(12, en), (typed) => enter(typed, '5', en, 3), '12.5|0'],
  ['one digit among equal ones', typeKeys('1111', en), (typed) => enter(enter(typed, '1', en, 1), '2', en), '112|,111'],
  ['backspace steps over thousands', typeKeys('1234', en), (typed) => backspace({ ...typed, caret: 2 }, en), '1|,234'],
  ['so does delete', typeKeys('1234', en), (typed) => followField({ ...typed, caret: 1 }, '1234', 1, en), '1,|234'],
  ['backspace never makes 12.50 1,250', formatAmount(12.5, en), (typed) => backspace({ ...typed, caret: 3 }, en), '12|.50'],
  ['a refused key leaves the caret', typeKeys('1234.56', en), (typed) => enter(typed, 'x', en, 3), '1,2|34.56'],
  ['too large an amount gets shorter', formatAmount(1234567890, en), (typed) => backspace(typed, en), '1,234,567,890.0|'],
  [
    'what a phone puts in its place fits or is refused',
    formatAmount(0, { ...en, minimumFractionDigits: 2 }),
    (typed) => followField(typed, '0.125', 5, en),
    '0.00|',
  ],
  ['digits that are pasted move no decimal sign', typeKeys('10,0', en), (typed) => enter(typed, '25', en), '10.0|'],
  ['a minus alone', empty, (typed) => editAmount(typed, { start: 0, end: 0, inserted: '-' }, { ...en, canBeNegative: true })!, '-|'],
])('%s', (_name, typed, act, shown) => expect(show(act(typed))).toBe(shown));

/** `[` and `]` stand around what is selected, `|` where the caret is. */
test.each<[languageCode: string, before: string, pasted: string, amount: number]>([
  ['en', '[1]', '1,234', 1234],
  ['en', '[15]', '1,500', 1500],
  ['en', '[12]', '12,500', 12500],
  ['en', '[1]', '10,250', 10250],
  ['en', '[1,234]', '1,23', 1.23],
  ['en', '[1,234]', '1,2', 1.2],
  ['en', '[1,234]', '1.25', 1.25],
  ['en', '[0.00]', '0.25', 0.25],
  ['en', '[0.00]', '0.005', 0.005],
  ['en', '[1,234.50]', '1,234', 1234],
  ['en', '[1,234].50', '1,500', 1500.5],
  ['en', '1,[234]', '25', 125],
  ['en', '1,[234]', '5', 15],
  ['en', '1,[234]', '', 1],
  ['en', '1[,234]', '.5', 1.5],
  ['en', '12,[345]', '3.5', 123.5],
  ['en', '1|', ',234', 1234],
  ['en', '0.00|', '1,234.5', 1234.5],
  ['en', '|0', '1,50', 1.5],
  ['en', '[12]', '1,2,3', 12],
  ['de', '[1]', '1.234', 1234],
  ['de', '[15]', '15,75', 15.75],
  ['de', '[1.234]', '1.234,56', 1234.56],
  ['de', '[1.234]', '1,23', 1.23],
  ['fr', '[1]', '1 234,5', 1234.5],
  ['de_ch', '[1]', '1’234.50', 1234.5],
])('in %s, over %s comes %j: %d', (languageCode, before, pasted, amount) => {
  const rules = { languageCode, maximumFractionDigits: 8 };
  const text = before.replace(/[[\]|]/g, '');
  const start = before.search(/[[|]/);
  const end = before.includes(']') ? before.indexOf(']') - 1 : start;
  const isTyped = !text.startsWith('0');
  const field = text.slice(0, start) + pasted + text.slice(end);
  const follow = (selected?: TypedText['selected']) =>
    getNumberValueFromText(followField({ text, caret: start, isTyped, selected }, field, start + pasted.length, rules).text, languageCode);
  // A phone may have left the selection just before, or tell of none. What looks like a key there is one.
  const isLikeKey = text.startsWith(field) || (field.startsWith(text) && field.length === text.length + 1);
  const isAll = start === 0 && end === text.length;
  const seen = [{ start, end }, ...(isLikeKey ? [] : [{ start, end, isLeft: true }, ...(isAll ? [undefined] : [])])];
  expect(seen.map(follow)).toEqual(seen.map(() => amount));
});

/** The same numbers each time. */
function createRandom(seed: number) {
  return (below: number) => {
    seed = (seed * 48271) % 2147483647;
    return seed % below;
  };
}

/** A person's idea of the field: digits, at most one point, a caret. A foreign point is one between thousands once three digits follow. */
type PlainModel = { plain: string; caret: number; isForeign: boolean };

function typeIntoPlainModel(model: PlainModel, key: string, decimal: string): void {
  const { plain, caret } = model;
  const [whole = '', decimals = ''] = plain.split('.');
  if (model.isForeign && /\d/.test(key) && caret === plain.length && decimals.length === 2) {
    if (Number(whole) === 0) model.isForeign = false;
    else if (whole.length <= 5) Object.assign(model, { plain: whole + decimals + key, caret, isForeign: false });
    if (Number(whole) > 0) return;
  }
  const replace = (start: number, inserted: string) => {
    let next = plain.slice(0, start) + inserted + plain.slice(caret);
    let at = start + inserted.length;
    if (inserted) {
      for (; /^0\d/.test(next); next = next.slice(1)) at = Math.max(0, at - 1);
      if (next.startsWith('.')) {
        next = `0${next}`;
        if (at > 0) at++;
      }
      const [integer = '', fraction = ''] = next.split('.');
      if (next.split('.').length > 2 || integer.replace(/^0+/, '').length > 8) return;
      const excess = fraction.slice(2);
      if (/[1-9]/.test(excess)) return;
      next = next.slice(0, next.length - excess.length);
    }
    Object.assign(model, { plain: next, caret: Math.min(at, next.length) });
  };
  if (key !== '<') replace(caret, /[.,]/.test(key) ? '.' : key);
  else if (caret > 0 && plain[caret - 1] === '.' && caret < plain.length) model.caret--;
  else if (caret > 0) replace(caret - 1, '');
  if (key === decimal || !model.plain.includes('.')) model.isForeign = false;
  else if (/[.,]/.test(key) && !plain.includes('.')) model.isForeign = true;
}

test.each(languages)('in %s, whatever is typed anywhere reads as it would without separators', (languageCode) => {
  const rules = { ...money, languageCode };
  const decimal = getNumberDecimalSeparator(languageCode);
  const group = getNumberGroupSeparator(languageCode);
  const toPlain = (text: string) => text.replaceAll(group, '').replace(decimal, '.');
  const formatWhole = getNumberFormatter(languageCode, { maximumFractionDigits: 0 }).format;
  const random = createRandom(languageCode.charCodeAt(0) * 31 + languageCode.charCodeAt(1));

  for (let round = 0; round < 12; round++) {
    let typed = empty;
    const model = { plain: '', caret: 0, isForeign: false };
    for (let step = 0; step < 25; step++) {
      if (random(6) === 0) {
        model.caret = random(model.plain.length + 1);
        typed = { ...typed, caret: [...typed.text].findIndex((_, index) => toPlain(typed.text.slice(0, index)).length === model.caret) };
        if (typed.caret === -1) typed.caret = typed.text.length;
      }
      const key = '0123456789000.,<<<'[random(18)]!;
      const before = show(typed);
      typed = key === '<' ? backspace(typed, rules) : enter(typed, key, rules);
      typeIntoPlainModel(model, key, decimal);
      const value = getNumberValueFromText(typed.text, languageCode);
      const isWhole = /^[1-9]\d*$/.test(model.plain);
      expect({
        step: `${before} ${key}`,
        text: toPlain(typed.text),
        caret: toPlain(typed.text.slice(0, typed.caret)).length,
        value,
        formatted: isWhole && typed.text,
        readAgain: getNumberValueFromText(formatAmount(value, rules).text, languageCode),
      }).toEqual({
        step: `${before} ${key}`,
        text: model.plain,
        caret: model.caret,
        value: /\d/.test(model.plain) ? Number(model.plain) : undefined,
        formatted: isWhole && formatWhole(value!),
        readAgain: value,
      });
    }
  }
});

test.each(languages)("in %s, a phone's fast keys lose nothing when our text reaches its field late", (languageCode) => {
  const rules = { languageCode };
  const random = createRandom(languageCode.charCodeAt(0) * 17 + languageCode.charCodeAt(1));
  for (let round = 0; round < 30; round++) {
    const pressDigits = (count: number) => Array.from({ length: count }, () => '1234567890<'[random(11)]!).join('');
    const keys = `123${pressDigits(random(6))}${random(2) ? '.' : ','}${pressDigits(random(5))}`;
    let typed = empty;
    let field = '';
    for (const key of keys) {
      field = key === '<' ? field.slice(0, -1) : field + key;
      typed = { ...followField(typed, field, field.length, rules), reported: { text: field, caret: field.length } };
      if (random(3) === 0) field = typed.text;
    }
    expect([keys, typed.text]).toEqual([keys, typeKeys(keys, rules).text]);
  }
});
