import { z } from 'zod';

/** How a developer slows an endpoint down or lets it fail. */
export const EndpointDevOptionsSchema = z.object({
  delayMs: z.int().min(0).default(0),
  /** In percent. */
  errorChance: z.int().min(0).max(100).default(0),
});
export type EndpointDevOptions = z.infer<typeof EndpointDevOptionsSchema>;

const optionsByRouteName = new Map<string, EndpointDevOptions>();

/** For the internal build's developer options alone. */
export function setEndpointDevOptions(routeName: string, options: EndpointDevOptions): void {
  optionsByRouteName.set(routeName, options);
}

export const getEndpointDevOptions = (routeName: string): EndpointDevOptions | undefined => optionsByRouteName.get(routeName);
