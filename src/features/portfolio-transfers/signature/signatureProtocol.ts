import { z } from 'zod';

/** What the page with the pad tells the app. */
export const SignaturePadEventSchema = z.discriminatedUnion('type', [
  /** It has started, or started anew, and is empty. */
  z.object({ type: z.literal('ready') }),
  /** `drawing` brings it all back after a new start. */
  z.object({ type: z.literal('endStroke'), drawing: z.unknown() }),
  /** A picture, dark on white. */
  z.object({ type: z.literal('dataUrl'), data: z.string() }),
]);
export type SignaturePadEvent = z.infer<typeof SignaturePadEventSchema>;

/** What the app calls in the page. */
export type SignaturePadCalls = {
  /** Only for the screen: what is sent doesn't depend on the theme. */
  setInk: string;
  restore: unknown;
  clear: undefined;
  sendDataUrl: undefined;
};
