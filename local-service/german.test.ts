/*
 * Checks that the German texts keep step with the English ones gathered from a folder and the
 * promotions, key by key and placeholder by placeholder, and that toGerman writes sample sentences
 * as expected.
 */
import { readFileSync, readdirSync } from 'node:fs';
import { toGerman } from './germanAnswers';
import germanTexts from './germanTexts.json';
import { promotionTexts } from './promotions';

const folder = 'assets/texts/en';
/**
 * Later files win where two share a key, and the spread copy keeps the imported promotionTexts
 * unchanged.
 */
const english: Record<string, string> = Object.assign(
  { ...promotionTexts },
  ...readdirSync(folder).map((file) => JSON.parse(readFileSync(`${folder}/${file}`, 'utf8'))),
);
const german: Record<string, string> = germanTexts;

/** What a text is given, and where it is marked up. */
const getParts = (text: string): string[] => [...new Set(text.match(/\{[^}]+\}|<\/?[a-z]+[^>]*>/gi))].toSorted();

test('German has every text, with the same values and markup', () => {
  // This goes first: a missing key stops the test here, before getParts is called on an absent
  // German text below.
  expect(Object.keys(english).filter((key) => !Object.hasOwn(german, key))).toEqual([]);
  const differing = Object.keys(english).filter((key) => getParts(english[key]!).some((part) => !getParts(german[key]!).includes(part)));
  expect(differing).toEqual([]);
  // The same comparison the other way round finds placeholders or tags that stand only in the
  // German.
  const added = Object.keys(english).filter((key) => getParts(german[key]!).some((part) => !getParts(english[key]!).includes(part)));
  expect(added).toEqual([]);
});

test.each([
  ['Cadence Robotics has done best so far.', 'Cadence Robotics hat sich bisher am besten entwickelt.'],
  [
    '£1,234.50 more than in the same days of May. £80.00 spent since 1 June.',
    '1.234,50 £ mehr als an denselben Tagen im Mai. 80,00 £ ausgegeben seit dem 1. Juni.',
  ],
  ['Something that only a customer would write', 'Something that only a customer would write'],
])('what the service writes, in German: %s', (text, expected) => {
  expect(toGerman({ sections: [{ text }] })).toEqual({ sections: [{ text: expected }] });
});
