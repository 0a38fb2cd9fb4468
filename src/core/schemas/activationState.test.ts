/*
 * Pins down when a document counts as required, refused or expiring, and that the checks of an
 * identity document depend on the provider. The first test joins the verdicts into one string, so
 * a row also fails on a verdict too many.
 */
import {
  getIsDocumentExpiringSoonOrExpired,
  getIsDocumentRequired,
  getIsDocumentWithFeedback,
  getIsFourthlineIdDocumentExpiringSoonOrExpired,
  getIsFourthlineIdRequiredOrWithFeedback,
  getIsFourthlineIdVerified,
} from './activationState';

const expiring = { expiresSoon: true, expiryDate: '2026-12-31' };
const valid = { expiresSoon: false, feedback: null };

test.each([
  ['REQUIRED', valid, 'required'],
  ['SOW_ADDITIONAL_DOCUMENTS_REQUIRED', valid, 'required'],
  ['REQUIRED', expiring, 'required expiring'],
  ['VERIFIED', expiring, 'expiring'],
  ['VERIFIED', { expiresSoon: true }, ''],
  ['VERIFIED', { ...expiring, feedback: '' }, 'refused'],
  ['PROVIDED', expiring, ''],
  ['NOT_INTERESTED', expiring, ''],
])('a document that is %s, with %j, is: %s', (status, rest, expected) => {
  const document = { status, ...rest };
  // Verdicts that don't apply are `false` and get filtered out. The order here fixes that of the
  // words, as in `required expiring`.
  const found = [
    getIsDocumentRequired(document) && 'required',
    getIsDocumentWithFeedback(document) && 'refused',
    getIsDocumentExpiringSoonOrExpired(document) && 'expiring',
  ];
  expect(found.filter(Boolean).join(' ')).toBe(expected);
});

test.each([
  ['FOURTHLINE', [true, false, true]],
  ['ONFIDO', [false, false, false]],
] as const)('an identity document counts where %s checks it', (idProvider, expected) => {
  // Both rows use the same verified document that expires soon, so the provider alone makes the
  // difference: expiring and verified for `FOURTHLINE`, none of the three for `ONFIDO`.
  const state = { idProvider, documents: { id: { status: 'VERIFIED' as const, ...expiring } } };
  expect([
    getIsFourthlineIdDocumentExpiringSoonOrExpired(state),
    getIsFourthlineIdRequiredOrWithFeedback(state),
    getIsFourthlineIdVerified(state),
  ]).toEqual(expected);
});
