import { z } from 'zod';

export const OnfidoFacialCaptureTypeSchema = z.enum(['video', 'photo', 'motion']);

/** What the outside identity check starts with. */
export const OnfidoInitDataSchema = z.object({
  isoCountryCode: z.string().nullable(),
  token: z.string(),
  autofillEnabled: z.boolean(),
  documentTypes: z.array(z.string()).nullish(),
  facialCaptureType: OnfidoFacialCaptureTypeSchema.default('photo'),
  workflowRunId: z.string().nullish(),
});
export type OnfidoInitData = z.infer<typeof OnfidoInitDataSchema>;

/** Whether the customer's name has been read from their document, and what it is. */
export const AutofillDataSchema = z.discriminatedUnion('status', [
  z.object({ status: z.literal('requested') }),
  z.object({ status: z.literal('completed'), firstName: z.string().optional(), lastName: z.string().optional() }),
]);

/** A non-objecting or an objecting beneficial owner. */
export const BeneficialOwnerStatusSchema = z.enum(['nobo', 'obo']);
export type BeneficialOwnerStatus = z.infer<typeof BeneficialOwnerStatusSchema>;

export const BeneficialOwnerResponseSchema = z.object({ eligible: z.boolean(), status: BeneficialOwnerStatusSchema.optional() });

/** An upload that was handed to another device by its QR code. @public */
export const DocumentUploadQRStatusSchema = z.enum(['initialized', 'cancelled', 'uploader-connected', 'uploaded', 'acknowledged']);

/** @public */
export const PaymentMethodTypeForVerificationSchema = z.enum(['BANK', 'CARD']);
