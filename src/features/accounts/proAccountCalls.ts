/*
 * Describes the requests for a professional account application: reading it, creating it, sending
 * or deleting evidence, handing it in and completing it. Callers run them with execute and look at
 * ok in the result. Except for reading and creating, each needs the applicationId that the other
 * two answer with. The writes are declared idempotent.
 */
import { z } from 'zod';
import { createEndpoint } from '@/core/api/createEndpoint';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { FormDataFile } from '@/core/api/requestBody';
import { ProAccountExperienceCriteriaSchema, ProAccountStatusT } from '@/core/schemas/proAccount';

/**
 * These values also serve as the evidenceType in paths. 'trades' and 'portfolio' double as field
 * names of the application, so a renamed value would have to change there too.
 */
export const ProAccountCriterionSchema = z.enum(['trades', 'portfolio', 'experience']);
/** What can make somebody a professional client: two of the three are enough. */
export type ProAccountCriterion = z.infer<typeof ProAccountCriterionSchema>;

const root = '/rest/v1/pro-account/applications';
const path = { applicationId: z.number() };
const evidencePath = { ...path, evidenceType: ProAccountCriterionSchema };

/**
 * Asks for the current application without an id. fetchProAccountApplication takes a 404 from here
 * as having none.
 */
export const getProAccountStatusEndpoint = createEndpoint({
  access: 'read',
  route: { name: 'getProAccountStatus', method: 'GET', path: `${root}/current`, response: ProAccountStatusT },
});
export const createProAccountApplication = createEndpoint({
  access: 'write',
  route: { name: 'createProAccountApplication', method: 'POST', path: root, response: z.object({ applicationId: z.number() }) },
  options: { isIdempotent: true },
});
/** The customer has read what became of it. */
export const completeProAccountApplication = createEndpoint({
  access: 'write',
  route: { name: 'completeProAccountApplication', method: 'POST', path: `${root}/:applicationId/complete`, payload: { path } },
  options: { isIdempotent: true },
});
/**
 * One route deletes any of the three kinds, experience included, although sending has separate
 * routes for documents and experience.
 */
export const deleteEvidenceForCriterionForProAccountApplication = createEndpoint({
  access: 'write',
  route: {
    name: 'deleteEvidenceForCriterionForProAccountApplication',
    method: 'DELETE',
    path: `${root}/:applicationId/evidence/:evidenceType`,
    payload: { path: evidencePath },
  },
  options: { isIdempotent: true },
});

/** In place of what was sent before. Answers with the files' names. */
export const useSendProAccountDocuments = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'sendProAccountDocuments',
      method: 'PUT',
      path: `${root}/:applicationId/evidence/:evidenceType/documents`,
      payload: { path: evidencePath, multipartFormData: { files: z.array(FormDataFile()) } },
      response: z.array(z.string()),
    },
    options: { isIdempotent: true },
  },
});
/**
 * Experience is text instead of files, so it goes as a body to a fixed path. It has no response
 * schema; sendEvidence stores the body it sent.
 */
export const useSendProAccountExperience = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'sendProAccountExperience',
      method: 'PUT',
      path: `${root}/:applicationId/evidence/experience`,
      payload: { path, body: ProAccountExperienceCriteriaSchema },
    },
    options: { isIdempotent: true },
  },
});
/** Hands the application in. */
export const useSubmitProAccountApplication = createUseMutationEndpoint({
  endpoint: {
    route: { name: 'submitProAccountApplication', method: 'POST', path: `${root}/:applicationId/submit`, payload: { path } },
    options: { isIdempotent: true },
  },
});
