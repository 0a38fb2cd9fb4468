import { z } from 'zod';

/** The backends that the internal app can be pointed to, in the order in which it offers them. */
export const BackendEnvs = [
  'live',
  'staging',
  'testing',
  '1-feature',
  '2-feature',
  '3-feature',
  '4-feature',
  '5-feature',
  '6-feature',
  '7-feature',
  '8-feature',
  '9-feature',
  '10-feature',
  'pt',
] as const;

export const BackendEnvSchema = z.enum(BackendEnvs);
export type BackendEnv = z.infer<typeof BackendEnvSchema>;
