/*
 * Tests the step table without any screen: first its order, then the way out of single steps. Each
 * case names a step, the documents in a short notation, the step expected next and whatever
 * departs from the defaults. `read` turns the notation into documents, and `getNext` is asked once
 * with the facts built from them. An expected undefined means that the flow ends there.
 */
import type { CustomerActivationState } from '@/core/schemas/activationState';
import { type VerificationAnswers, type VerificationStepName, verificationSteps } from './verificationSteps';

/**
 * `getNext` is taken off its object, so it has to work without `this`.
 */
const { names, rows, getNext } = verificationSteps;

type Documents = CustomerActivationState['documents'];

/** "poa:REQUIRED selfie:VERIFIED" */
const read = (documents: string): Documents =>
  Object.fromEntries(
    documents
      .split(' ')
      .filter(Boolean)
      .map((document) => document.split(':'))
      .map(([name, status]) => [name, { status, expiresSoon: false }]),
  );

// If every way points forward in the table, no chain of next steps can run in a circle.
test('every step stands before those that it leads to', () => {
  for (const [index, name] of names.entries()) {
    const next = (rows[name].next ?? []).map(([to]) => to);
    // `<=` also catches a step that leads to itself, and a target missing from the table, whose
    // index is -1. The name is part of both sides so that a failure tells which step broke the
    // rule.
    expect([name, next.filter((to) => names.indexOf(to) <= index)]).toEqual([name, []]);
  }
});

/**
 * An Onfido check that ended with nothing special. Cases spread it and switch on one thing: as it
 * stands, with `poa:REQUIRED` and no selfie, it leads to `poa-upload`, while `isUserIneligible:
 * true` leads to `id-type-select`.
 */
const checked = { isCancelled: false, isUserIneligible: false, autofillEnabled: false, isOnfidoStudioEnabled: false };
/**
 * A document with two sides. The case that sets `backSideRequired` to false goes from the front
 * straight to `id-submit`.
 */
const config = { id: 1, name: 'DRIVING_LICENCE' as const, format: 'card' as const, backSideRequired: true };
const sow4 = 'source-of-wealth-financial-details-question-4';
const sow5 = 'source-of-wealth-financial-details-question-5';

type Case = {
  /**
   * Defaults to PENDING_ACTIVATION. With ACTIVE the same documents can end the flow, as
   * `id-submit` with `poa:VERIFIED` does.
   */
  status?: CustomerActivationState['status'];
  /**
   * Left out, it matches no provider, and `id-upload` falls through to `id-type-select`.
   */
  provider?: CustomerActivationState['idProvider'];
  /**
   * Defaults to false. When true, submitted answers lead to `source-of-wealth-success` even while
   * a w8 is required, because that way is listed first.
   */
  isReady?: boolean;
  answers?: VerificationAnswers;
};

// Several rows fulfil more than one condition on purpose, to pin down which way wins. With
// idProvider FOURTHLINE and ZELV for the bank account, `id-upload` leads to `bank-details`, as the
// bank account comes first. `poa-submit` with poa, sow and w8 all REQUIRED leads to
// `source-of-wealth-intro`: the letter just sent isn't asked for again, and sow stands before w8.
test.each<[from: VerificationStepName, documents: string, to: string | undefined, Case?]>([
  ['id-upload', '', 'onfido', { provider: 'ONFIDO' }],
  ['id-upload', '', 'webid', { provider: 'WEB_ID' }],
  ['id-upload', '', 'fourthline', { provider: 'FOURTHLINE' }],
  ['id-upload', '', 'id-type-select'],
  [
    'id-upload',
    '',
    'bank-details',
    {
      provider: 'FOURTHLINE',
      answers: { 'id-upload': { isPendingBankAccountVerification: true, bankAccountVerificationProvider: 'ZELV' } },
    },
  ],

  ['onfido', 'poa:REQUIRED', 'pending-documents', { answers: { onfido: { ...checked, autofillDocumentsStatus: 'started' } } }],
  ['onfido', 'poa:REQUIRED', 'id-type-select', { answers: { onfido: { ...checked, isUserIneligible: true } } }],
  ['onfido', 'poa:REQUIRED', 'poa-upload', { answers: { onfido: checked } }],
  ['onfido', 'poa:REQUIRED selfie:PROVIDED', 'pending-documents', { answers: { onfido: checked } }],
  ['onfido', 'poa:VERIFIED', 'pending-id-check', { answers: { onfido: { ...checked, isOnfidoStudioEnabled: true } } }],
  ['webid', '', 'pending-id-check'],
  ['webid', '', 'update-phone-number', { answers: { webid: { hasInvalidPhoneNumber: true } } }],

  ['id-front-select', '', 'id-back-select', { answers: { 'id-type-select': { documentTypeConfig: config } } }],
  ['id-front-select', '', 'id-submit', { answers: { 'id-type-select': { documentTypeConfig: { ...config, backSideRequired: false } } } }],

  // An upload leads to the next document that is wanted, else to a wait; an active customer is done.
  ['id-submit', 'poa:REQUIRED sow:REQUIRED', 'poa-upload'],
  ['id-submit', 'poa:VERIFIED dvs:REQUIRED sow:REQUIRED', 'dvs-check'],
  ['id-submit', 'poa:PROVIDED', 'pending-verification'],
  ['id-submit', 'poa:VERIFIED', undefined, { status: 'ACTIVE' }],
  ['poa-submit', 'poa:REQUIRED sow:REQUIRED w8:REQUIRED', 'source-of-wealth-intro'],
  ['poa-submit', 'poa:REQUIRED w8:REQUIRED', 'sign-w8'],
  ['poa-submit', 'poa:REQUIRED', 'pending-verification'],
  ['poa-submit', 'poa:REQUIRED', 'update-address-pending', { status: 'ACTIVE' }],
  ['sign-w8', 'w8:REQUIRED', 'pending-verification'],
  ['sign-w8', 'w8:REQUIRED', undefined, { status: 'ACTIVE' }],

  ['source-of-wealth-intro', '', 'source-of-wealth-questions', { answers: { 'source-of-wealth-intro': { shouldUpdateInfo: false } } }],
  [sow4, '', sow5, { answers: { [sow4]: { questionKey: '', needsReason: true } } }],
  [sow4, 'w8:REQUIRED', 'sign-w8', { answers: { [sow4]: { questionKey: '', needsReason: false, isSOWSubmitted: true } } }],
  [sow5, '', 'source-of-wealth-cool-off', { answers: { [sow5]: { questionKey: '', showCoolOffScreen: true } } }],
  [sow5, '', 'source-of-wealth-questions', { isReady: true, answers: { [sow5]: { questionKey: '', isSOWSubmitted: false } } }],
  [sow5, 'w8:REQUIRED', 'source-of-wealth-success', { isReady: true, answers: { [sow5]: { questionKey: '', isSOWSubmitted: true } } }],
  [sow5, 'w8:SOW_ADDITIONAL_DOCUMENTS_REQUIRED', 'sign-w8', { answers: { [sow5]: { questionKey: '', isSOWSubmitted: true } } }],
  [sow5, 'w8:VERIFIED', 'pending-verification', { answers: { [sow5]: { questionKey: '', isSOWSubmitted: true } } }],
  [
    'source-of-wealth-document-type-select',
    '',
    'source-of-wealth-document-upload',
    { answers: { 'source-of-wealth-document-type-select': { documentTypeConfig: config } } },
  ],
  ['source-of-wealth-document-type-select', '', 'pending-verification', { answers: { 'source-of-wealth-document-type-select': {} } }],
])('%s with "%s" leads to %s', (from, documents, to, { status = 'PENDING_ACTIVATION', provider, isReady = false, answers = {} } = {}) =>
  expect(
    getNext(from, { activationState: { status, documents: read(documents), idProvider: provider }, answers, isReadyToTrade: isReady }),
  ).toBe(to),
);
