import { randomUUID } from 'node:crypto';
import { createEndpoint } from '@/core/api/createEndpoint';
import { useInitializeWebIdCheck } from '@/core/api/sharedEndpoints';
import type { CustomerActivationState } from '@/core/schemas/activationState';
import { Time } from '@/core/util/time';
import {
  type DvsCheckData,
  SupportedDvsCheckDocumentSchema,
  useGetDvsConfig,
  useGetDvsValidations,
  useSubmitDvsConfig,
} from '@/features/verification/dvsCheck';
import {
  useGetAutofillData,
  useInitializeFourthlineIdvCheck,
  useInitializeOnfidoCheck,
  useUpdateBavVerificationProvider,
} from '@/features/verification/identityCheckEndpoints';
import { useReportStandInCheck } from '@/features/verification/identityCheckStandIn';
import { useReverificationInit, useReverificationSubmit } from '@/features/verification/reverificationEndpoints';
import { wsClient } from '@/features/verification/reverificationEvents';
import { useGetW8Form, useSignW8Form } from '@/features/verification/w8Form';
import { customerWsClient } from '@/store/customer/customerWsClient';
import { accountProgressWsClient } from '@/store/onboarding/accountProgress';
import type { Customer } from '../customers';
import { takeFate } from '../fates';
import { identityProofs as proofs } from '../identityProofs';
import { Refusal, type Service, sendPage } from '../service';
import { drawPage } from './bank';
import { sendPdf } from './documents';
import { sendMessage } from './messages';

type Documents = CustomerActivationState['documents'];
type Name = 'id' | 'poa' | 'w8' | 'selfie' | 'dvs';

const verified = { status: 'VERIFIED' as const, expiresSoon: false };
const provided = { status: 'PROVIDED' as const, expiresSoon: false };

const getIsComplete = (documents: Documents): boolean =>
  Object.values(documents).every((document) => typeof document !== 'object' || document?.status === 'VERIFIED');

export function getActivationState(customer: Customer): CustomerActivationState {
  const { activationState: state } = customer;
  const isActive = customer.accounts.some(({ type, readyToTrade }) => type === 'LIVE' && readyToTrade);
  if (state) return isActive && getIsComplete(state.documents) ? { ...state, status: 'ACTIVE' } : state;
  const isVerified = isActive || customer.progress?.steps.some(({ name, completed }) => name === 'VERIFY_IDENTITY' && completed);
  const document = { status: isVerified ? ('VERIFIED' as const) : ('REQUIRED' as const), expiresSoon: false };
  return { status: isActive ? 'ACTIVE' : 'PENDING_ACTIVATION', documents: { id: document, poa: document }, idProvider: null };
}

/** Once all are sent nothing is left to do until somebody has looked at them: the next log-in hears of it. */
export function notePending({ progress, activationState }: Customer): void {
  const step = progress?.steps.find(({ name }) => name === 'VERIFY_IDENTITY');
  const documents = Object.values(activationState?.documents ?? {});
  const pending = documents.every((document) => typeof document !== 'object' || document?.status !== 'REQUIRED');
  if (step) Object.assign(step, { additionalDetails: { ...step.additionalDetails, pending } });
}

/** Changes what is known of the customer's documents, and tells their clients. Who lacks none is active. */
export function changeDocuments(service: Service, customer: Customer, change: Partial<Pick<Documents, Name>>, rest = {}): void {
  const state = getActivationState(customer);
  const checked = Object.entries(change).filter(([, document]) => document?.status === 'VERIFIED');
  const fate = checked.length > 0 ? takeFate(service, 'identity-check') : undefined;
  // Either the customer is rejected, or what they have sent is.
  const isRejected = fate?.status === 'REJECTED';
  const refused = { status: 'REQUIRED' as const, expiresSoon: false, feedback: fate?.reason ?? 'OTHER' };
  const documents = { ...state.documents, ...(fate ? Object.fromEntries(checked.map(([name]) => [name, refused])) : change) };
  const isComplete = getIsComplete(documents);
  const status = isRejected ? 'REJECTED' : isComplete ? 'ACTIVE' : state.status;
  const next: CustomerActivationState = { ...state, ...rest, documents, status, feedback: isRejected ? fate.reason : undefined };
  customer.activationState = next;
  service.socket.emitToCustomer(customer.id, customerWsClient, 'customer-activation-state', { customerActivationState: next });
  const step = customer.progress?.steps.find(({ name }) => name === 'VERIFY_IDENTITY');
  notePending(customer);
  if (!isComplete || !step || !customer.progress || step.completed) return;
  step.completed = true;
  service.socket.emitToCustomer(customer.id, accountProgressWsClient, 'customer-account-progress-v2', customer.progress);
}

const webIdPage = createEndpoint({
  access: 'read',
  route: { name: 'webIdPage', method: 'GET', path: '/web-id/:id', payload: { path: {} } },
});
const w8Pdf = createEndpoint({
  access: 'read',
  route: { name: 'w8Pdf', method: 'GET', path: '/rest/customer-taxes/v1/w8-form.pdf', payload: {} },
});

/** Stands in for the providers that check who customers are, and for whoever knows their documents. */
export function answerIdentityChecks(service: Service): void {
  /** By their references; gone once they are done. */
  const checks = new Map<string, () => void>();
  const open = (onDone: () => void) => {
    const reference = randomUUID();
    checks.set(reference, onDone);
    return reference;
  };
  const finish = (reference: string) => {
    const onDone = checks.get(reference);
    checks.delete(reference);
    onDone?.();
  };
  const later = (work: () => void, ms = 2 * Time.SECOND) => void setTimeout(work, ms).unref();

  service.answerAnyone(useReportStandInCheck, ({ body }) => finish(body.token));

  /** Nobody's first photo is good enough. */
  const refused = new WeakSet<Customer>();
  service.answer(useInitializeOnfidoCheck, ({ customer }) => {
    const onDone = () => {
      changeDocuments(service, customer, { id: provided, selfie: provided });
      const isGood = refused.has(customer);
      refused.add(customer);
      later(() =>
        changeDocuments(
          service,
          customer,
          isGood ? { id: verified, selfie: verified } : { selfie: { status: 'REQUIRED', expiresSoon: false, feedback: 'UNREADABLE' } },
        ),
      );
    };
    return {
      isoCountryCode: customer.countryCode,
      token: open(onDone),
      autofillEnabled: false,
      documentTypes: ['passport', 'driving_licence'],
      workflowRunId: randomUUID(),
    };
  });
  service.answer(useGetAutofillData, () => ({ status: 'completed' as const }));
  service.answer(useInitializeFourthlineIdvCheck, ({ customer }) => ({
    validationCode: open(() => {
      changeDocuments(service, customer, { id: provided }, { activeIdVerifications: [] });
      later(() => changeDocuments(service, customer, { id: verified }));
    }),
  }));

  const websites = new Map<string, string>();
  service.answer(useInitializeWebIdCheck, ({ customer, headers }) => {
    // The agents call customers by phone, should the video fail.
    if (!/^\+[1-9]\d{8,14}$/.test(customer.phone) || /0{7}$/.test(customer.phone)) {
      throw new Refusal(400, { code: 'InvalidPhoneNumberException' });
    }
    const reference = open(() => {
      changeDocuments(service, customer, { id: provided });
      later(() => changeDocuments(service, customer, { id: verified }));
    });
    // A browser's page stands in for the website. A phone sends no origin: the app's own scheme leads back to it.
    websites.set(reference, headers.origin ?? 'zelvio:/');
    return { url: `http://${headers.host}/live/web-id/${reference}` };
  });
  service.answerAnyone(webIdPage, (request) => {
    const { id } = request.path as { id: string };
    const website = websites.get(id);
    if (!website) throw new Refusal(404, { code: 'NotFound' });
    if (request.query.has('done')) {
      finish(id);
      return void request.respond.writeHead(302, { Location: `${website}/callback/web-id` }).end();
    }
    const button = `<a id="done" href="/live/web-id/${id}?done" onclick="location.replace(this.href);return false">I’ve shown my document</a>`;
    sendPage(request, drawPage('Video identification', `<p>An agent calls you now.</p>${button}`));
  });

  service.answer(useUpdateBavVerificationProvider, ({ customer, account, body: { provider } }) => {
    changeDocuments(service, customer, {}, { activeIdVerifications: [{ type: 'BANK_ACCOUNT_VERIFICATION', provider }] });
    if (provider !== 'ZELV') return;
    // The transfer comes. It's the customer's money like any other, though no deposit to begin with.
    later(() => {
      service.ledger.write({ accountId: account.id, at: service.now(), kind: 'deposit', currency: 'EUR', cents: 100 });
      const keyContext = { amount: { amount: 1, currency: 'EUR' } };
      sendMessage(service, customer, 'bank-deposit-executed', keyContext, { accountId: account.id, type: 'check' });
      changeDocuments(service, customer, {}, { activeIdVerifications: [] });
    }, 4 * Time.SECOND);
  });

  service.answer(useReverificationInit, ({ customer, body: { reason } }) => {
    const token = open(() => proofs.set(customer, new Map([...(proofs.get(customer) ?? []), [reason, 'checked']])));
    return { provider: 'ONFIDO' as const, providerPayload: { isoCountryCode: customer.countryCode, token, onlySelfie: true } };
  });
  service.answer(useReverificationSubmit, ({ customer, body: { reason } }) => {
    const known = proofs.get(customer);
    if (known?.get(reason) !== 'checked') throw new Refusal(400, { code: 'ReverificationNotFound' });
    known.set(reason, 'submitted');
    later(() => {
      known.set(reason, 'done');
      service.socket.emitToCustomer(customer.id, wsClient, 'reverification-completed', { reason });
    });
  });

  const dvsData = new WeakMap<Customer, DvsCheckData>();
  service.answer(useGetDvsConfig, ({ customer }) => ({
    allowedDocumentTypes: SupportedDvsCheckDocumentSchema.options,
    documentData: dvsData.get(customer),
    validations: { medicareCardNumberRegex: '^\\d{10}$', medicareCardReferenceNumberRegex: '^[1-9]$' },
  }));
  service.answer(useGetDvsValidations, ({ query }) => {
    const countryCode = query.get('countryCode') ?? '';
    return { type: 'passport' as const, countryCode, validationRegex: countryCode === 'AU' ? '^[A-Z]{1,2}\\d{7}$' : null };
  });
  service.answer(useSubmitDvsConfig, ({ customer, body: { consent, data } }) => {
    if (!consent || !data) throw new Refusal(400, { code: 'ConsentMissing' });
    dvsData.set(customer, data);
    changeDocuments(service, customer, { dvs: provided });
    later(() => changeDocuments(service, customer, { dvs: verified }));
  });

  service.answer(useGetW8Form, ({ customer: { countryCode } }) => ({
    formType: 'W-8BEN',
    countryCode,
    eligibleForReducedRate: true,
    formQuestionAnswers: { 'beneficial-owner': 'individual' },
  }));
  service.answer(w8Pdf, (request) => {
    const { customer } = request;
    const lines = [`1  Name: ${customer.firstName} ${customer.lastName}`, `2  Country of citizenship: ${customer.countryCode}`];
    sendPdf(request, [{ title: 'Form W-8BEN', lines }]);
  });
  service.answer(useSignW8Form, ({ customer, body }) => {
    if (!body.countryOfResidence) throw new Refusal(400, { code: 'MissingAnswer' });
    changeDocuments(service, customer, { w8: verified });
  });
}
