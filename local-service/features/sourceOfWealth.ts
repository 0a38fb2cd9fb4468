/*
 * Answers the app's source-of-wealth hooks from memory. A customer gets a State of their own on
 * first access, and the handlers read and change it through getState. Answers and uploads fill
 * that state, canSubmit judges it, and a submission then moves `sow` in the customer's
 * activationState to PROVIDED.
 */
import {
  type SourceOfWealthSection,
  getIsSectionValid,
  useGetCanSubmitSOW,
  useGetSOWQuestions,
  useGetSOWSections,
  useReuploadSOWDocument,
  useSubmitSOW,
  useSubmitSOWAnswers,
  useUploadSOWDocument,
} from '@/features/verification/sourceOfWealth';
import type { Customer } from '../customers';
import { createNewcomer } from '../newcomers';
import { Refusal, type Service } from '../service';
import { getChosen } from './customerDetails';

const verified = { status: 'VERIFIED' as const, expiresSoon: false };

type State = { answers: Map<string, string>; sections: SourceOfWealthSection[] };

/** Where a customer's wealth comes from: what they say of it, and the documents that show it. */
export function answerSourceOfWealth(service: Service): void {
  service.customers.push(
    createNewcomer(103, 'Silas', 'Thorne', 'EQUITY', {
      activationState: { status: 'ACTIVE', idProvider: null, documents: { id: verified, sow: { status: 'REQUIRED', expiresSoon: false } } },
    }),
  );

  // Keyed by the customer object itself, not by its id, so another object for the same person
  // would start afresh.
  const states = new Map<Customer, State>();
  const getState = (customer: Customer): State => {
    const state = states.get(customer) ?? {
      answers: new Map(),
      sections: [
        {
          sectionType: 'INCOME',
          requiredDocumentsCount: 1,
          documents: [
            { type: 'PAYSLIP', status: 'FEEDBACK', feedbackKey: 'TOO_OLD', feedbackContext: { months: '3' } },
            { type: 'TAX_RETURN', status: 'NONE' },
          ],
        },
        { sectionType: 'SAVINGS', requiredDocumentsCount: 1, documents: [{ type: 'BANK_STATEMENT', status: 'VERIFIED' }] },
      ],
    };
    // Stored even on a mere read, because `take` changes documents in place and the change would
    // otherwise be lost.
    states.set(customer, state);
    return state;
  };
  // Without a choice the customer counts as salaried. This is worked out on every call, so a new
  // choice switches questions and sections at once, while earlier answers stay in the map.
  const isPaid = (customer: Customer) => (getChosen(customer, 'funds-source') ?? 'salary') === 'salary';
  const getQuestions = (customer: Customer) =>
    isPaid(customer)
      ? [
          { id: 'COMPANY', type: 'STRING' as const },
          { id: 'NET_SALARY', type: 'NUMBER' as const },
        ]
      : [{ id: 'OTHER_TYPE', type: 'STRING' as const }];
  /** Nobody else has a payslip. */
  const getSections = (customer: Customer) =>
    getState(customer).sections.filter(({ sectionType }) => isPaid(customer) || sectionType !== 'INCOME');
  // An empty answer is falsy and counts as missing. A salaried customer needs both COMPANY and
  // NET_SALARY, anyone else just OTHER_TYPE, and the INCOME section they don't see can't block
  // them.
  const canSubmit = (customer: Customer) =>
    getQuestions(customer).every(({ id }) => getState(customer).answers.get(id)) && getSections(customer).every(getIsSectionValid);

  service.answer(useGetSOWSections, ({ customer }) => ({
    sections: getSections(customer),
    sourceType: isPaid(customer) ? ('SALARY' as const) : ('OTHER' as const),
  }));
  service.answer(useGetSOWQuestions, ({ customer }) => ({
    shouldRequireDocuments: true,
    questions: getQuestions(customer).map((question) => ({ ...question, answer: getState(customer).answers.get(question.id) })),
  }));
  service.answer(useSubmitSOWAnswers, ({ customer, body }) => {
    for (const { id, value } of body.questionsAnswers) getState(customer).answers.set(id, value);
  });
  service.answer(useGetCanSubmitSOW, ({ customer }) => canSubmit(customer));
  const take = (isNew: boolean) => (request: { customer: Customer; query: URLSearchParams; parts: Record<string, string> }) => {
    const type = request.query.get('sourceFileType');
    const document = getState(request.customer)
      .sections.flatMap(({ documents }) => documents)
      .find((each) => each.type === type);
    // A first upload needs the status NONE, a reupload any other. The PAYSLIP starts with
    // FEEDBACK, so only a reupload is taken; the TAX_RETURN needs an upload first and is PROVIDED
    // from then on.
    if (!document || !request.parts.file || isNew !== (document.status === 'NONE'))
      throw new Refusal(400, { code: 'FileUpload', type: 'EmptyFile' });
    document.status = 'PROVIDED';
    delete document.feedbackKey;
  };
  service.answer(useUploadSOWDocument, take(true));
  service.answer(useReuploadSOWDocument, take(false));
  service.answer(useSubmitSOW, ({ customer }) => {
    const state = customer.activationState;
    // Once `sow` is PROVIDED, a second submission gets the same 409 as an incomplete one.
    if (!state || !canSubmit(customer) || state.documents.sow?.status === 'PROVIDED') throw new Refusal(409, { code: 'NotEligible' });
    customer.activationState = { ...state, documents: { ...state.documents, sow: { status: 'PROVIDED', expiresSoon: false } } };
  });
}
