/*
 * Checks at their edges the two decisions behind the advanced home page: whether the window has
 * room for it and whether it is the mode in force.
 */
import { AppFooterHeightTablet } from '@/core/layout/appHeader';
import { WebAppReleaseDate, getCanShowAdvancedHome, selectIsAdvanced } from './homeLayouts';

// The content needs 60 + 250 + 120 + 60 + 3 = 493 points, and a shown header takes 70, hence 563.
test.each([
  ['a phone, however high', { width: 689, height: 3000 }, false, false],
  ['just high enough over the tabs below', { width: 690, height: 70 + AppFooterHeightTablet + 493 }, true, true],
  ['a point too low', { width: 690, height: 70 + AppFooterHeightTablet + 492 }, true, false],
  ['with the tabs in the header', { width: 1020, height: 563 }, true, true],
  ['without a header', { width: 1020, height: 493 }, false, true],
])('there is room for the workplace: %s', (_name, size, isHeaderShown, expected) => {
  expect(getCanShowAdvancedHome(size, isHeaderShown)).toBe(expected);
});

/**
 * One millisecond apart, because an account created at the very moment of release already counts
 * as new.
 */
const [before, on] = [new Date(WebAppReleaseDate - 1), new Date(WebAppReleaseDate)];
test.each([
  ['an old CFD account', 'CFD', before, {}, true],
  ['a newer one', 'CFD', on, {}, false],
  ['an old one that chose the simple page', 'CFD', before, { CFD: false }, false],
  ['a choice for another kind of account', 'EQUITY', before, { CFD: true }, false],
  ['nobody', undefined, before, { CFD: true }, false],
] as const)('the workplace is chosen: %s', (_name, tradingType, createdDate, choices, expected) => {
  expect(selectIsAdvanced(tradingType, createdDate, choices)).toBe(expected);
});
