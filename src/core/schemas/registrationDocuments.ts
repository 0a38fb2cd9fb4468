import { z } from 'zod';

const text = z.object({ key: z.string(), params: z.record(z.string(), z.string()).optional() });
const item = { id: z.string(), name: text };

/** What a customer reads and agrees to before an account is opened. */
export const RegistrationDocumentItemSchema = z.discriminatedUnion('type', [
  z.object({ ...item, type: z.enum(['plain-text', 'info', 'checkbox']) }),
  z.object({ ...item, type: z.literal('document-localized'), text }),
  z.object({ ...item, type: z.enum(['document-webview', 'external-link']), url: z.string() }),
]);
export type RegistrationDocumentItem = z.infer<typeof RegistrationDocumentItemSchema>;
