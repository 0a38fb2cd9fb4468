/*
 * Sets up customers who still have to prove something, and answers their uploads and the questions
 * about what is wanted of them. Proofs for a payment method go through takeProof into maps kept
 * beside the customer, which getSentProof and getIsProofAccepted read. Registration documents
 * instead change the customer's activationState. In both cases the upload is recorded before an
 * answer may be refused, and some checks finish two seconds later on a timer. Due diligence is
 * told both on request and when a socket connects.
 */
import type { z } from 'zod';
import type { CustomerActivationState, CustomerDocumentConfig, CustomerDocumentSubtype } from '@/core/schemas/activationState';
import { Time } from '@/core/util/time';
import { useGetCddRecheckInfo, useGetCustomerDueDiligenceInfo } from '@/features/verification/dueDiligence';
import { useUploadAdyenVerificationDocuments, useUploadBankAccountVerificationDocument } from '@/features/verification/ownershipDocuments';
import { useGetActivationDocumentsConfigurations, useUploadRegistrationDocuments } from '@/features/verification/registrationDocuments';
import { customerWsClient } from '@/store/customer/customerWsClient';
import { createCustomer } from '../createCustomer';
import type { Customer } from '../customers';
import { buildProgress, createNewcomer } from '../newcomers';
import { Refusal, type Service, type SessionRequest } from '../service';
import { changeDocuments, notePending } from './identityChecks';

/**
 * Several entries below share these objects. Extend them with a spread, as the address letter of
 * customer 54 does, since writing into one would change the others too.
 */
const required = { status: 'REQUIRED' as const, expiresSoon: false };
const verified = { status: 'VERIFIED' as const, expiresSoon: false };

/** Who has given their details and now shows who they are: one for each way to do that, and one whose letter was refused. */
const states: [
  id: number,
  firstName: string,
  lastName: string,
  state: Partial<CustomerActivationState> & Pick<CustomerActivationState, 'documents'>,
][] = [
  [51, 'Vera', 'Lindt', { idProvider: 'ONFIDO', documents: { id: required, selfie: required, poa: required } }],
  [52, 'Walt', 'Engel', { idProvider: 'WEB_ID', documents: { id: required } }],
  [
    53,
    'Xenia',
    'Roth',
    {
      idProvider: 'FOURTHLINE',
      documents: { id: required },
      activeIdVerifications: [{ type: 'BANK_ACCOUNT_VERIFICATION', provider: 'FOURTHLINE' }],
    },
  ],
  [57, 'Opal', 'Reeve', { idProvider: null, documents: { id: verified, dvs: required, w8: required } }],
  [55, 'Zoe', 'Hart', { idProvider: null, documents: { id: required } }],
  [58, 'Neve', 'Calder', { status: 'REJECTED', documents: { id: required } }],
  [
    54,
    'Yann',
    'Mercer',
    {
      idProvider: null,
      documents: { id: verified, poa: { ...required, feedback: 'TOO_OLD', uploadedDocumentSubtype: 'UTILITY_BILL' } },
    },
  ],
];

/** Has had accounts for years, and was rejected when somebody looked again. */
const abel = createCustomer(
  59,
  'Abel',
  'Thorne',
  { activationState: { status: 'REJECTED', documents: { id: required }, idProvider: null } },
  [
    { tradingType: 'EQUITY', start: { deposit: 15_000, holdings: { WRLD_EQ: 40 } }, createdDate: '2019-05-02T09:00:00.000Z' },
    { tradingType: 'ISA', start: { deposit: 4000 }, createdDate: '2020-04-08T09:00:00.000Z' },
  ],
);

/**
 * Uploads are looked up by name in this list and the next together, so a name must be unique
 * across both. backSideRequired also decides whether an upload with only a front is refused.
 */
const idDocuments: CustomerDocumentConfig[] = [
  { id: 1, name: 'INTERNATIONAL_PASSPORT', format: 'card', backSideRequired: false },
  { id: 2, name: 'DRIVING_LICENCE', format: 'card', backSideRequired: true },
  { id: 3, name: 'NATIONAL_ID_CARD', format: 'card', backSideRequired: true },
];
const addressDocuments: CustomerDocumentConfig[] = [
  { id: 4, name: 'BANK_STATEMENT', format: 'a4', backSideRequired: false },
  { id: 5, name: 'UTILITY_BILL', format: 'a4', backSideRequired: false },
  { id: 6, name: 'COUNCIL_TAX_BILL', format: 'a4', backSideRequired: false },
];

/**
 * Per customer, the subtype last sent for each payment method id. The weak keys let the entries go
 * together with the customer.
 */
const proofs = new WeakMap<Customer, Map<string, string>>();
/** The document by which the customer shows that a card or an account is theirs. */
export const getSentProof = (customer: Customer, paymentMethodId: string) =>
  proofs.get(customer)?.get(paymentMethodId) as CustomerDocumentSubtype | undefined;

/** A statement is soon looked at; everything else waits for somebody to come back from lunch. */
const accepted = new WeakMap<Customer, Set<string>>();
/**
 * False for an unknown customer or payment method, and for a bank statement until its two seconds
 * are over.
 */
export const getIsProofAccepted = (customer: Customer, paymentMethodId: string): boolean =>
  accepted.get(customer)?.has(paymentMethodId) ?? false;

/** The answers to these are lost on their way. */
const WITHOUT_ANSWER = ['BANK_CERTIFICATE', 'DRIVING_LICENCE'];

/**
 * Checks the files, notes the subtype under the payment method and, for a bank statement, plans
 * its acceptance. The names are the parts that must be there: one file as a rule, two for photos
 * of a card.
 */
function takeProof({ customer, path, query, parts }: SessionRequest<{ path: { paymentMethodId: z.ZodString } }>, names: readonly string[]) {
  // A missing part counts as an empty type and fails like a wrong one, so a single bad file
  // refuses the whole upload before anything is noted.
  if (names.some((name) => !/^(image\/(jpeg|png)|application\/pdf)$/.test(parts[name] ?? ''))) {
    throw new Refusal(400, { code: 'FileUpload', type: 'EmptyFile' });
  }
  const subtype = query.get('subtype') ?? '';
  // The new pair comes last, so a second upload for the same payment method replaces the first
  // while those for others stay.
  proofs.set(customer, new Map([...(proofs.get(customer) ?? []), [path.paymentMethodId, subtype]]));
  if (subtype === 'BANK_STATEMENT') {
    // The set is read when the timer fires, not when it is set, so two statements sent shortly
    // after one another are both kept. unref lets the process end without waiting for it.
    const accept = () => accepted.set(customer, new Set([...(accepted.get(customer) ?? []), path.paymentMethodId]));
    setTimeout(accept, 2 * Time.SECOND).unref();
  }
  // Thrown last on purpose of the order: the client gets a 504, yet the proof is already noted and
  // shows up when it is next read.
  if (WITHOUT_ANSWER.includes(subtype)) throw new Refusal(504, undefined);
}

/** What is still wanted of a customer, and why they are asked again. */
export function answerVerification(service: Service): void {
  service.customers.push(abel);
  for (const [id, firstName, lastName, state] of states) {
    // The customer's own state is spread after the defaults and wins: customer 58 becomes
    // REJECTED, while the others keep PENDING_ACTIVATION.
    service.customers.push(
      createNewcomer(id, firstName, lastName, 'EQUITY', {
        progress: buildProgress('VERIFY_IDENTITY'),
        activationState: { status: 'PENDING_ACTIVATION', idProvider: null, ...state },
        // The agents of a video call can't reach them at it.
        ...(state.idProvider === 'WEB_ID' && { phone: '+440000000000' }),
      }),
    );
  }
  service.answer(useUploadBankAccountVerificationDocument, (request) => takeProof(request, ['file']));
  service.answer(useUploadAdyenVerificationDocuments, (request) =>
    takeProof(request, request.query.get('subtype') === 'CARD_PHOTOS' ? ['files[0]', 'files[1]'] : ['files[0]']),
  );
  // Any type other than ID gets the list for proof of address.
  service.answer(useGetActivationDocumentsConfigurations, ({ query }) => (query.get('type') === 'ID' ? idDocuments : addressDocuments));
  service.answer(useUploadRegistrationDocuments, ({ customer, parts }) => {
    const state = customer.activationState;
    // The first document carries type, subtype and file; the second is only looked at for its
    // side.
    const [type, subtype, side, file] = ['type', 'subtype', 'side', 'document'].map((name) => parts[`documents[0].${name}`]);
    const config = [...idDocuments, ...addressDocuments].find(({ name }) => name === subtype);
    // A passport passes with its front alone. A driving licence also needs a second document
    // marked BACK.
    const isComplete = side === 'FRONT' && file && (!config?.backSideRequired || parts['documents[1].side'] === 'BACK');
    // An unknown subtype, a customer without activation state and an incomplete upload all get the
    // same refusal, and nothing has changed by then.
    if (!state || !config || !isComplete) throw new Refusal(400, { code: 'FileUpload', type: 'EmptyFile' });
    const sent = { status: 'PROVIDED' as const, expiresSoon: false, uploadedDocumentSubtype: config.name };
    // The entry is replaced as a whole, so earlier feedback such as TOO_OLD goes away with the new
    // upload. The other documents stay as they were.
    customer.activationState = { ...state, documents: { ...state.documents, [type === 'ID' ? 'id' : 'poa']: sent } };
    notePending(customer);
    // Where a provider checks faces, letters are read at once.
    if (state.idProvider === 'ONFIDO') setTimeout(() => changeDocuments(service, customer, { poa: verified }), 2 * Time.SECOND).unref();
    // By now the document counts as provided, so only the answer is lost. A driving licence is the
    // one listed document this applies to.
    if (WITHOUT_ANSWER.includes(config.name)) throw new Refusal(504, undefined);
  });
  service.answer(useGetCddRecheckInfo, ({ customer }) => {
    // Without a running recheck there is no deadline to give. Otherwise the time is rounded up to
    // a whole day and 30 days are added: at 2.4 days it is day 33.
    if (!customer.restrictions?.activeVerificationRecheck) throw new Refusal(404, { code: 'NoVerificationRecheck' });
    // The same until midnight: progress is kept for one recheck.
    return { deadline: new Date(Math.ceil(service.now() / Time.DAY) * Time.DAY + 30 * Time.DAY).toISOString() };
  });
  // A recheck goes before a decision about a pro account when a customer has both.
  const getDueDiligence = ({ restrictions, hasProAccountDecision }: Customer) => {
    if (restrictions?.activeVerificationRecheck) return { currentFlow: 'verification-recheck' as const };
    return hasProAccountDecision ? { currentFlow: 'pro-account-applications' as const } : ('' as const);
  };
  service.answer(useGetCustomerDueDiligenceInfo, ({ customer }) => getDueDiligence(customer));
  service.socket.onConnect(({ session: { customer }, emit }) => {
    // Read afresh at each connection. A customer with no flow open is sent nothing here, whereas
    // the request above is answered either way.
    const info = getDueDiligence(customer);
    if (info) emit(customerWsClient, 'due-diligence-update', info);
  });
}
