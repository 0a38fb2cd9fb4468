import { translate } from '@/core/l10n/translate';
import type { TradingType } from '@/core/schemas/accountKinds';
import { type Instrument, InstrumentSchema } from './instrument';
import {
  extractInstrumentInsignificantDigits,
  extractInstrumentIsEligibleForExtendedHoursTrading,
  getInstrumentLeverage,
  getInstrumentPriceByTradingDirection,
  getInstrumentUnitLocalizationKey,
  hasInstrumentExpired,
  isInstrumentFractional,
  isInstrumentVisible,
} from './instrumentFacts';
import { formatQuantity } from './instrumentFormatters';
import { getInstrumentExtendedDescription, getInstrumentMatchesQuery, instrumentsLexicographicComparer } from './instrumentTexts';
import { selectIsInstrumentViewOnly } from './viewOnly';

const make = (fields: Partial<Instrument> = {}): Instrument =>
  InstrumentSchema.parse({
    ticker: 'ALDR_EQ',
    type: 'STOCK',
    category: 'EQUITY',
    fullName: 'Alder & Finch Foods',
    shortName: 'ALDR',
    exchangeId: 1,
    currency: 'GBP',
    digitsPrecision: 2,
    quantityPrecision: 6,
    ...fields,
  });

const share = make();
const now = Date.parse('2026-03-02T12:00:00Z');
const future = make({ type: 'FUTURES', category: 'CFD', expiryDate: '2026-03-02T14:00:00Z', leverage: { retail: 10, professional: 100 } });

test.each<[string, unknown, unknown]>([
  ['what nobody says is traded isn’t', [share, make({ tradable: true })].map(({ tradable }) => tradable), [false, true]],
  ['a share is traded in fractions', isInstrumentFractional(share), true],
  ['a warrant as a whole', isInstrumentFractional(make({ type: 'WARRANT', quantityPrecision: 0 })), false],
  ['lists show what is known', [share, undefined, make({ type: 'CORPACT' })].map(isInstrumentVisible), [true, false, false]],
  ['a future expires an hour early', [0, 1].map((hours) => hasInstrumentExpired(future, now + hours * 3_600_000)), [false, true]],
  ['a share never does', hasInstrumentExpired(share, now), false],
  ['leverage depends on the customer', [false, true].map((isPro) => getInstrumentLeverage(future, isPro)), ['1:10', '1:100']],
  ['a share has none', getInstrumentLeverage(share, true), undefined],
  [
    'extended hours, also of a kind that is new',
    ['REGULAR_EXTENDED', 'REGULAR', undefined, 'LUNAR'].map((enabledTradingSessions) =>
      extractInstrumentIsEligibleForExtendedHoursTrading(make({ enabledTradingSessions } as Partial<Instrument>)),
    ),
    [true, false, false, false],
  ],
  [
    'a tenth of the usual step is drawn small',
    [5, 2, 3].map((digitsPrecision) => extractInstrumentInsignificantDigits(make({ digitsPrecision }))),
    [1, 0, 1],
  ],
  [
    'who buys pays the higher price',
    (['buy', 'sell'] as const).map((direction) =>
      getInstrumentPriceByTradingDirection(direction, { ticker: 'A', buy: 9, sell: 10, timestamp: 0, session: 'regular' }),
    ),
    [10, 9],
  ],
  [
    'what shares are counted in',
    [-1, 2, undefined].map((count) => translate(getInstrumentUnitLocalizationKey(share, count))),
    ['share', 'shares', 'shares'],
  ],
  ['rights', getInstrumentUnitLocalizationKey(make({ type: 'CVR' }), 1), 'Units.CVR'],
  ['futures', getInstrumentUnitLocalizationKey(future, 1), 'Units.default.single'],
  ['coins', getInstrumentUnitLocalizationKey(make({ type: 'CRYPTO', category: 'CRYPTO' }), 1), 'UIControls.quantityNoColon'],
  ['quantities keep their decimals', [formatQuantity('en', 1234.5, 6), formatQuantity('en', 0.1234567, 6)], ['1,234.5', '0.123457']],
  [
    'the line under the name',
    [undefined, { localizationKey: '', readableCaption: 'London' }].map((exchange) => getInstrumentExtendedDescription(share, exchange)),
    ['ALDR • Share', 'ALDR • Share • London'],
  ],
  [
    'a share of which only the price is traded',
    getInstrumentExtendedDescription({ ...share, category: 'CFD' }, undefined),
    'ALDR • Share CFD',
  ],
  [
    'local search',
    ['', 'fin ald', 'aldr', 'cafe', 'london', 'birch'].map((query) =>
      getInstrumentMatchesQuery({ ...share, description: 'Café food' }, { localizationKey: '', readableCaption: 'London' }, query),
    ),
    [true, true, true, true, true, false],
  ],
  [
    'by name, without a record last',
    [make({ fullName: 'beta' }), make({ fullName: 'Alpha' })].sort(instrumentsLexicographicComparer).map(({ fullName }) => fullName),
    ['Alpha', 'beta'],
  ],
])('%s', (_, actual, expected) => expect(actual).toEqual(expected));

test.each<[string, Partial<Instrument> | undefined, TradingType, boolean, boolean]>([
  ['a share in an invest account', {}, 'EQUITY', false, false],
  ['a share in a CFD account', {}, 'CFD', false, true],
  ['a share where nothing is traded', {}, 'CASH_ISA', false, true],
  ['what an ISA may not hold', { isaIneligible: true }, 'ISA', false, true],
  ['the same outside the ISA', { isaIneligible: true }, 'EQUITY', false, false],
  ['what a pension may not hold', { sippIneligible: true }, 'SIPP', false, true],
  ['what the dealer leaves out', { dealerExclusions: ['KORAUK'] }, 'EQUITY', false, true],
  ['what the dealer has for others', { supportedCountries: { KORAUK: ['IE'] } }, 'EQUITY', false, true],
  ['what another dealer has for others', { supportedCountries: { ZELVCY: ['CY'] } }, 'EQUITY', false, false],
  ['what isn’t known', undefined, 'EQUITY', false, true],
  ['what the customer holds', { dealerExclusions: ['KORAUK'] }, 'EQUITY', true, false],
])('view-only: %s', (_, fields, tradingType, isHeld, expected) => {
  expect(selectIsInstrumentViewOnly(fields && make(fields), isHeld, 'KORAUK', tradingType, 'GB')).toBe(expected);
});
