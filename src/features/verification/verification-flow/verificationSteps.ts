/*
 * Holds the whole way through the identity verification as one table, in which each step lists the
 * steps that may follow it. A way is a step name with an optional condition on the facts; the
 * first whose condition holds is taken, and one without a condition holds for everybody. The
 * conditions are small functions of the activation state, the answers given so far and the
 * readiness to trade, and they change nothing. Lists of ways that several steps share are written
 * once and spread into their rows, so changing such a list changes all of those steps.
 */
import {
  type CustomerActivationState,
  type CustomerBankAccountVerificationProvider,
  type CustomerDocumentConfig,
  getIsDocumentExpiringSoonOrExpired,
  getIsDocumentRequired,
  getIsDocumentRequiredOrWithFeedback,
} from '@/core/schemas/activationState';
import { createStepTable } from '@/features/flows/stepTable';
import type { DocumentFile } from '../documentFiles';

/**
 * Shared by the five questions. The table reads only the two flags, and only on questions 4 and 5,
 * after which the answers may be complete.
 */
type SourceOfWealthAnswer = {
  questionKey: string;
  answer?: { id: number; value: string; text: string };
  countryCode?: string;
  /**
   * Left out counts as not submitted, which leads to `source-of-wealth-questions`.
   */
  isSOWSubmitted?: boolean;
  showCoolOffScreen?: boolean;
};

/** What each step gives once it is completed, by its name. */
export type VerificationAnswers = {
  'id-upload'?: {
    /**
     * The way out of `id-upload` doesn't depend on this flag but on the provider below.
     */
    isPendingBankAccountVerification: boolean;
    /** How the customer proves whose bank account it is, where they have to. */
    bankAccountVerificationProvider?: CustomerBankAccountVerificationProvider;
  };
  onfido?: {
    /**
     * Cancelled or ineligible, the customer goes on to `id-type-select` and chooses the documents
     * by hand.
     */
    isCancelled: boolean;
    isUserIneligible: boolean;
    /**
     * Any text that isn't empty leads to `pending-documents`, even if the check was also
     * cancelled, since that way is listed first.
     */
    autofillDocumentsStatus?: string;
    /**
     * No condition in the table uses this; the wait in `pending-documents` reads it to tell its
     * screen that documents are filled in automatically.
     */
    autofillEnabled: boolean;
    isOnfidoStudioEnabled: boolean;
  };
  /**
   * Only an explicit true leads to `update-phone-number`; a missing output goes on to
   * `pending-id-check`.
   */
  webid?: { hasInvalidPhoneNumber?: boolean };
  'id-type-select'?: { documentTypeConfig: CustomerDocumentConfig };
  'id-front-select'?: { file: DocumentFile };
  'id-back-select'?: { file: DocumentFile };
  'poa-type-select'?: { documentTypeConfig: CustomerDocumentConfig; files: readonly DocumentFile[] };
  'source-of-wealth-intro'?: { shouldUpdateInfo: boolean };
  'source-of-wealth-financial-details-question-1'?: SourceOfWealthAnswer;
  'source-of-wealth-financial-details-question-2'?: SourceOfWealthAnswer;
  'source-of-wealth-financial-details-question-3'?: SourceOfWealthAnswer;
  /** `needsReason`: the country leads to one question more. */
  'source-of-wealth-financial-details-question-4'?: SourceOfWealthAnswer & { needsReason: boolean };
  'source-of-wealth-financial-details-question-5'?: SourceOfWealthAnswer;
  'source-of-wealth-questions'?: { isSOWSubmitted: boolean };
  /** The document to send now; none once all are there. */
  'source-of-wealth-document-type-select'?: { documentTypeConfig?: Omit<CustomerDocumentConfig, 'name'> & { name: string } };
};

/** All that the way through the verification depends on. */
export type VerificationFacts = {
  /**
   * Narrowed to the three fields that the conditions read, so facts can be built without a
   * complete activation state.
   */
  activationState: Pick<CustomerActivationState, 'status' | 'documents' | 'idProvider'>;
  answers: VerificationAnswers;
  /** Also by the activation status. */
  isReadyToTrade: boolean;
};

type When = (facts: VerificationFacts) => boolean;
/**
 * The documents that can be wanted after the identity. The identity document and the selfie aren't
 * among them.
 */
type DocumentName = 'poa' | 'dvs' | 'sow' | 'w8';

type Row = {
  /**
   * A "check" is made by an outside provider, an "upload" sends what was chosen before, a "wait" follows the activation state and goes
   * on with it, a "detour" goes back to the step that opened it, an "outcome" leads nowhere.
   */
  kind: 'notice' | 'form' | 'question' | 'check' | 'upload' | 'wait' | 'detour' | 'outcome';
};

const isActive: When = ({ activationState }) => activationState.status === 'ACTIVE';
/**
 * Everything that isn't ACTIVE, so a REJECTED customer counts as pending too.
 */
const isPending: When = (facts) => !isActive(facts);

/**
 * Gives a condition for one document. Feedback is enough for poa, dvs and sow to be asked for
 * again, whereas the w8 counts only when it is required.
 */
const wants =
  (name: DocumentName): When =>
  ({ activationState: { documents } }) =>
    name === 'w8' ? getIsDocumentRequired(documents.w8) : getIsDocumentRequiredOrWithFeedback(documents[name]);

/**
 * Wider than `wants('poa')`: a letter that is running out is asked for as well. Only
 * `afterIdentity` uses it; the way from `onfido` to `poa-upload` looks at the narrower condition.
 */
const wantsAddress: When = (facts) => wants('poa')(facts) || getIsDocumentExpiringSoonOrExpired(facts.activationState.documents.poa);

const isProvenWith =
  (provider: CustomerActivationState['idProvider']): When =>
  ({ activationState }) =>
    activationState.idProvider === provider;

/**
 * False while `id-upload` has no output or names no provider, so the choice then falls to
 * `idProvider`.
 */
const provesBankAccountWith =
  (provider: CustomerBankAccountVerificationProvider): When =>
  ({ answers }) =>
    answers['id-upload']?.bankAccountVerificationProvider === provider;

/**
 * False when the step has no output. None of the ways built with it is then taken, and `onfido`
 * ends up at `poa-upload` or, by its last way, at `pending-documents`.
 */
const onfido =
  (holds: (output: NonNullable<VerificationAnswers['onfido']>) => boolean): When =>
  ({ answers }) =>
    answers.onfido !== undefined && holds(answers.onfido);

/**
 * No selfie at all counts as nothing to check. With `selfie:PROVIDED` this is false, so even with
 * `poa:REQUIRED` the step `onfido` goes to `pending-documents` and not yet to `poa-upload`.
 */
const hasNoFaceToCheck: When = ({ activationState: { documents } }) => !documents.selfie || documents.selfie.status === 'VERIFIED';

/**
 * Question 4 is the last unless its country needs a reason; then question 5 is.
 */
type LastSourceOfWealthAnswer = 'source-of-wealth-financial-details-question-4' | 'source-of-wealth-financial-details-question-5';

/** Each document leads to the next that is still wanted. Without a last way the flow ends. */
const afterSourceOfWealth = [
  ['source-of-wealth-success', ({ isReadyToTrade }: VerificationFacts) => isReadyToTrade],
  ['sign-w8', wants('w8')],
  ['pending-verification'],
] as const;
/**
 * The order matters: an output with `showCoolOffScreen: true` and no `isSOWSubmitted` fulfils both
 * of the first two conditions and has to reach the cool-off. The step is a parameter because each
 * question must look at its own output. Once submitted, neither holds and the shared ways decide,
 * for example `sign-w8` when a w8 is still required.
 */
const afterAnswersOn = (step: LastSourceOfWealthAnswer) =>
  [
    ['source-of-wealth-cool-off', ({ answers }: VerificationFacts) => answers[step]?.showCoolOffScreen === true],
    ['source-of-wealth-questions', ({ answers }: VerificationFacts) => !answers[step]?.isSOWSubmitted],
    ...afterSourceOfWealth,
  ] as const;
/**
 * Has no unconditional way, so whoever spreads it adds what happens when nothing is wanted:
 * `poa-submit` adds `update-address-pending` for active customers and a wait for the others.
 */
const afterAddress = [
  ['dvs-check', wants('dvs')],
  ['source-of-wealth-intro', wants('sow')],
  ['sign-w8', wants('w8')],
] as const;
/**
 * The last way holds only for customers who aren't active. With `poa:VERIFIED` and status ACTIVE
 * no way is left and the flow ends; with PENDING_ACTIVATION the same documents lead to
 * `pending-verification`.
 */
const afterIdentity = [['poa-upload', wantsAddress], ...afterAddress, ['pending-verification', isPending]] as const;

/**
 * Called twice because TypeScript infers type arguments all or none: the first call fixes the
 * types given by hand, the second infers the step names from the keys. Both orders carry meaning.
 * Within `next`, an unconditional way must stand last, or those after it are never reached. Among
 * the rows, a step must stand before all that it leads to, which the tests check.
 * `pending-bank-transfer` thus comes before `fourthline`, and a step that goes back, such as
 * `source-of-wealth-document-upload`, is a detour without `next`.
 */
export const verificationSteps = createStepTable<VerificationFacts, Row, 'identity-verification'>('identity-verification')({
  'id-upload': {
    kind: 'notice',
    next: [
      ['bank-details', provesBankAccountWith('ZELV')],
      ['fourthline', provesBankAccountWith('FOURTHLINE')],
      ['onfido', isProvenWith('ONFIDO')],
      ['webid', isProvenWith('WEB_ID')],
      ['fourthline', isProvenWith('FOURTHLINE')],
      ['id-type-select'],
    ],
  },
  'bank-details': { kind: 'notice', next: [['pending-bank-transfer']] },
  'pending-bank-transfer': { kind: 'wait', next: [['fourthline']] },
  onfido: {
    kind: 'check',
    next: [
      ['pending-documents', onfido(({ autofillDocumentsStatus }) => Boolean(autofillDocumentsStatus))],
      ['id-type-select', onfido(({ isCancelled, isUserIneligible }) => isCancelled || isUserIneligible)],
      ['poa-upload', (facts) => wants('poa')(facts) && hasNoFaceToCheck(facts)],
      ['pending-id-check', onfido(({ isOnfidoStudioEnabled }) => isOnfidoStudioEnabled)],
      ['pending-documents'],
    ],
  },
  // With a number that the provider can't call, the customer gives another and comes back.
  webid: {
    kind: 'check',
    next: [['update-phone-number', ({ answers }) => answers.webid?.hasInvalidPhoneNumber === true], ['pending-id-check']],
  },
  'update-phone-number': { kind: 'detour' },
  fourthline: { kind: 'check', next: [['pending-id-check']] },

  'id-type-select': { kind: 'form', next: [['id-front-select']] },
  'id-front-select': {
    kind: 'form',
    next: [['id-back-select', ({ answers }) => answers['id-type-select']?.documentTypeConfig.backSideRequired === true], ['id-submit']],
  },
  'id-back-select': { kind: 'form', next: [['id-submit']] },
  'id-submit': { kind: 'upload', next: afterIdentity },
  'pending-documents': { kind: 'wait', next: afterIdentity },
  'pending-id-check': { kind: 'wait', next: afterIdentity },

  'update-address-intro': { kind: 'notice', next: [['poa-type-select']] },
  'poa-upload': { kind: 'notice', next: [['poa-type-select']] },
  'poa-type-select': { kind: 'form', next: [['poa-submit']] },
  'poa-submit': { kind: 'upload', next: [...afterAddress, ['update-address-pending', isActive], ['pending-verification']] },
  'update-address-pending': { kind: 'outcome' },

  'dvs-check': {
    kind: 'form',
    next: [
      ['source-of-wealth-intro', wants('sow')],
      ['sign-w8', wants('w8')],
      ['pending-verification', isPending],
    ],
  },

  'source-of-wealth-intro': {
    kind: 'form',
    next: [
      ['source-of-wealth-financial-details-question-1', ({ answers }) => answers['source-of-wealth-intro']?.shouldUpdateInfo === true],
      ['source-of-wealth-questions'],
    ],
  },
  'source-of-wealth-financial-details-question-1': { kind: 'question', next: [['source-of-wealth-financial-details-question-2']] },
  'source-of-wealth-financial-details-question-2': { kind: 'question', next: [['source-of-wealth-financial-details-question-3']] },
  'source-of-wealth-financial-details-question-3': { kind: 'question', next: [['source-of-wealth-financial-details-question-4']] },
  'source-of-wealth-financial-details-question-4': {
    kind: 'form',
    next: [
      [
        'source-of-wealth-financial-details-question-5',
        ({ answers }) => answers['source-of-wealth-financial-details-question-4']?.needsReason === true,
      ],
      ...afterAnswersOn('source-of-wealth-financial-details-question-4'),
    ],
  },
  'source-of-wealth-financial-details-question-5': {
    kind: 'question',
    next: afterAnswersOn('source-of-wealth-financial-details-question-5'),
  },
  'source-of-wealth-cool-off': { kind: 'notice', next: [['source-of-wealth-questions']] },
  'source-of-wealth-questions': {
    kind: 'form',
    next: [
      ['source-of-wealth-document-type-select', ({ answers }) => !answers['source-of-wealth-questions']?.isSOWSubmitted],
      ...afterSourceOfWealth,
    ],
  },
  'source-of-wealth-document-type-select': {
    kind: 'form',
    next: [
      [
        'source-of-wealth-document-upload',
        ({ answers }) => answers['source-of-wealth-document-type-select']?.documentTypeConfig !== undefined,
      ],
      ...afterSourceOfWealth,
    ],
  },
  'source-of-wealth-document-upload': { kind: 'detour' },
  'source-of-wealth-success': { kind: 'outcome' },

  'sign-w8': { kind: 'form', next: [['pending-verification', isPending]] },
  'pending-verification': { kind: 'wait' },
  'id-update-success': { kind: 'outcome' },
  'update-address-success': { kind: 'outcome' },
  rejected: { kind: 'outcome' },
});

/**
 * Taken from the keys of the table, so a new row at once makes every `Record` over these names
 * demand an entry for it.
 */
export type VerificationStepName = (typeof verificationSteps)['names'][number];
