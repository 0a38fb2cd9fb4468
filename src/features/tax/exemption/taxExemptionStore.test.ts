import type { TaxExemptionData } from '@/core/schemas/tax';
import {
  type TaxExemptionChange,
  type TaxExemptionState,
  createTaxExemption,
  getTaxExemptionProblem,
  getTaxYears,
  isTaxExemptionChanged,
  isTaxExemptionKept,
  reduceTaxExemption,
  toTaxExemptionOrder,
} from './taxExemptionStore';

const spouseDetails = { firstName: 'Eva', lastName: 'Weber', taxId: '47036892816', dateOfBirth: '1990-05-10' };
const single: TaxExemptionData = {
  exemptionId: 7,
  exemptionLimit: 1000,
  currentExemptionLimit: 600,
  usedExemption: 120.5,
  editable: true,
  autoRenew: false,
  maritalStatus: 'SINGLE',
};
const unordered: TaxExemptionData = { exemptionLimit: 1000, editable: true, autoRenew: true, maritalStatus: 'SINGLE' };
const couple: TaxExemptionData = { ...single, exemptionLimit: 2000, currentExemptionLimit: 1500, maritalStatus: 'MARRIED', spouseDetails };
const exemptionByYear = { 2026: unordered, 2024: couple, 2025: single };
const loaded: TaxExemptionChange = { type: 'loaded', exemptionByYear, hasExemption: true };

const play = (...changes: TaxExemptionChange[]) => changes.reduce(reduceTaxExemption, createTaxExemption('2025'));

test.each<[string, TaxExemptionChange[], Partial<TaxExemptionState>]>([
  ['the year on display', [loaded], { taxYear: '2025', exemptionId: 7, currentExemptionLimit: 600, isExemptionSetUp: true }],
  [
    'a year without an order, where there are others',
    [loaded, { type: 'year', taxYear: '2026', hasExemption: true }],
    { isExemptionSetUp: false },
  ],
  [
    'a first order needs no switch',
    [
      { ...loaded, hasExemption: false },
      { type: 'year', taxYear: '2026' },
    ],
    { isExemptionSetUp: true },
  ],
  ['a year that isn’t listed', [loaded, { type: 'year', taxYear: '2019' }], { taxYear: '2025', currentExemptionLimit: 600 }],
  [
    'the latest, where the service doesn’t list this one',
    [{ type: 'loaded', exemptionByYear: { 2023: single, 2024: couple } }],
    { taxYear: '2024' },
  ],
  [
    'a closed year in which nothing was ordered',
    [{ type: 'loaded', exemptionByYear: { 2025: { ...unordered, editable: false } } }],
    { currentExemptionLimit: 0 },
  ],
  ['no year at all', [{ type: 'loaded', exemptionByYear: {} }], { taxYear: '2025', exemptionLimit: 1000 }],
  ['married', [loaded, { type: 'maritalStatus', maritalStatus: 'MARRIED' }], { exemptionLimit: 2000, currentExemptionLimit: 600 }],
  [
    'married and single again',
    [loaded, { type: 'maritalStatus', maritalStatus: 'MARRIED' }, { type: 'maritalStatus', maritalStatus: 'SINGLE' }],
    { exemptionLimit: 1000 },
  ],
  [
    'single, with an order for two',
    [loaded, { type: 'year', taxYear: '2024' }, { type: 'maritalStatus', maritalStatus: 'SINGLE' }],
    { exemptionLimit: 1000, spouseDetails: undefined },
  ],
  [
    'single in a year that has 2000 for one',
    [
      { type: 'loaded', exemptionByYear: { 2025: { ...single, exemptionLimit: 2000 } } },
      { type: 'maritalStatus', maritalStatus: 'SINGLE' },
    ],
    { exemptionLimit: 2000 },
  ],
  [
    'what was sent without an answer stays while the orders are read',
    [loaded, { type: 'amount', amount: 900 }, { type: 'unanswered' }, loaded],
    { currentExemptionLimit: 900 },
  ],
  [
    'an order without an answer is still to be looked for after a look at another year',
    [loaded, { type: 'unanswered' }, { type: 'year', taxYear: '2024' }, { type: 'year', taxYear: '2025' }],
    { taxYear: '2025', isInDoubt: true },
  ],
  [
    'what was left unsaved is gone',
    [loaded, { type: 'amount', amount: 900 }, { type: 'opened', taxYear: '2025' }, loaded],
    { currentExemptionLimit: 600 },
  ],
])('%s', (_name, changes, expected) => expect(play(...changes)).toMatchObject(expected));

test('another year takes nothing from the one before', () => {
  const next = toTaxExemptionOrder(play(loaded, { type: 'year', taxYear: '2024' }, { type: 'year', taxYear: '2026' }));
  expect(next).toEqual({ year: '2026', autoRenew: true, currentExemptionLimit: 1000, maritalStatus: 'SINGLE' });
});

test('years are offered in their order', () => expect(getTaxYears(play(loaded))).toEqual(['2024', '2025', '2026']));

test.each<[TaxExemptionChange[], ReturnType<typeof getTaxExemptionProblem>]>([
  [[loaded], undefined],
  [[loaded, { type: 'amount', amount: 1000.01 }], { type: 'max', amount: 1000 }],
  [[loaded, { type: 'amount', amount: 120.49 }], { type: 'min', amount: 120.5 }],
  [[{ type: 'amount', amount: 0 }], { type: 'min', amount: 1 }],
  [
    [
      { type: 'loaded', exemptionByYear: { 2025: { ...single, usedExemption: 0 } } },
      { type: 'amount', amount: 0 },
    ],
    undefined,
  ],
  [
    [
      { type: 'maritalStatus', maritalStatus: 'MARRIED' },
      { type: 'amount', amount: 2500 },
    ],
    { type: 'max', amount: 2000 },
  ],
  [[{ type: 'maritalStatus', maritalStatus: 'MARRIED' }], { type: 'spouse' }],
])('what is wrong after %j', (changes, problem) => expect(getTaxExemptionProblem(play(...changes))).toEqual(problem));

test.each<[string, TaxExemptionChange[], boolean, boolean]>([
  ['nothing', [loaded], false, false],
  ['a spouse whose details come too late, for an order of a single', [loaded, { type: 'spouse', spouseDetails }], false, false],
  ['an amount', [loaded, { type: 'amount', amount: 700 }], false, true],
  ['an amount and back', [loaded, { type: 'amount', amount: 700 }, { type: 'amount', amount: 600 }], false, false],
  ['a year without an order, switched on', [loaded, { type: 'year', taxYear: '2026', hasExemption: true }], true, true],
  ['a year without an order', [loaded, { type: 'year', taxYear: '2026', hasExemption: true }], false, false],
  [
    'what has been sent',
    [
      loaded,
      { type: 'amount', amount: 700 },
      { type: 'sent', order: { ...toTaxExemptionOrder(play(loaded)), currentExemptionLimit: 700 } },
    ],
    false,
    false,
  ],
  ['a year that the service doesn’t know', [], false, false],
])('unsaved: %s', (_name, changes, isEnabled, isChanged) => expect(isTaxExemptionChanged(play(...changes), isEnabled)).toBe(isChanged));

test('an order is kept when the service has just the same', () => {
  const order = toTaxExemptionOrder(play(loaded, { type: 'year', taxYear: '2024' }));
  expect(isTaxExemptionKept(order, exemptionByYear)).toBe(true);
  expect(isTaxExemptionKept({ ...order, spouseDetails: { ...spouseDetails, taxId: '1' } }, exemptionByYear)).toBe(false);
  expect(isTaxExemptionKept({ ...order, year: '2026' }, exemptionByYear)).toBe(false);
});
