import type { z } from 'zod';
import type { Endpoint } from '@/core/api/endpointTypes';
import type { ProAccountStatus } from '@/core/schemas/proAccount';
import {
  completeProAccountApplication,
  createProAccountApplication,
  deleteEvidenceForCriterionForProAccountApplication,
  getProAccountStatusEndpoint,
  useSendProAccountDocuments,
  useSendProAccountExperience,
  useSubmitProAccountApplication,
} from '@/features/accounts/proAccountCalls';
import { hasEvidence } from '@/features/accounts/proAccountStatus';
import type { Customer } from '../customers';
import { createNewcomer } from '../newcomers';
import { Refusal, type Service } from '../service';
import { sendPdf } from './documents';

type UploadPayload = { path: { name: z.ZodString } };
type Application = Extract<ProAccountStatus, { customerStatus: 'inactive'; applicationId: number }>;

/** Who is, or wants to be, treated as a professional client. */
export function answerProAccount(service: Service): void {
  const approved = createNewcomer(122, 'Hugo', 'Varley', 'CFD');
  const rejected = createNewcomer(123, 'Hedda', 'Moss', 'CFD');
  approved.accounts[0]!.isProfessional = true;
  approved.hasProAccountDecision = rejected.hasProAccountDecision = true;
  service.customers.push(approved, rejected);
  const applications = new Map<Customer, ProAccountStatus>([
    [approved, { customerStatus: 'active', applicationStatus: 'approved', applicationId: 1 }],
    [rejected, { customerStatus: 'inactive', applicationStatus: 'rejected', applicationId: 2 }],
  ]);
  let lastId = 2;
  const getOpen = (customer: Customer): Application => {
    const application = applications.get(customer);
    if (application?.customerStatus !== 'inactive' || application.applicationStatus !== 'initialized') {
      throw new Refusal(409, { code: 'NoOpenApplication' });
    }
    return application;
  };

  service.answer(getProAccountStatusEndpoint, ({ customer }) => applications.get(customer) ?? { customerStatus: 'inactive' as const });
  service.answer(createProAccountApplication, ({ customer }) => {
    const applicationId = ++lastId;
    applications.set(customer, { customerStatus: 'inactive', applicationStatus: 'initialized', applicationId });
    return { applicationId };
  });
  service.answer(completeProAccountApplication, ({ customer }) => {
    const application = applications.get(customer);
    if (application?.applicationStatus) application.applicationStatus = 'completed';
    customer.hasProAccountDecision = false;
  });

  service.answer(useSendProAccountDocuments, ({ customer, path: { evidenceType }, parts }) => {
    const names = Object.keys(parts).map((_part, index) => `${evidenceType}-${index + 1}.pdf`);
    if (names.length === 0 || evidenceType === 'experience') throw new Refusal(400, { code: 'InvalidFile' });
    getOpen(customer)[evidenceType as 'trades'] = names;
    return names;
  });
  service.answer(useSendProAccountExperience, ({ customer, body }) => void (getOpen(customer).experience = body));
  service.answer(deleteEvidenceForCriterionForProAccountApplication, ({ customer, path: { evidenceType } }) => {
    delete getOpen(customer)[evidenceType as 'trades'];
  });
  service.answer(useSubmitProAccountApplication, ({ customer }) => {
    const application = getOpen(customer);
    if ((['trades', 'portfolio', 'experience'] as const).filter((criterion) => hasEvidence(application, criterion)).length < 2) {
      throw new Refusal(400, { code: 'EvidenceMissing' });
    }
    application.applicationStatus = 'submitted';
  });

  // In place of what was sent.
  const uploads = { endpoint: { route: { method: 'GET', path: '/rest/v1/customer-documents/uploads/:name' } } as Endpoint<UploadPayload> };
  service.answer(uploads, (request) => sendPdf(request, [{ title: request.path.name, lines: ['Sent as evidence'] }]));
}
