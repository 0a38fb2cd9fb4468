import type { z } from 'zod';
import { createEndpoint } from './createEndpoint';
import type { Endpoint, EndpointDescription, ErrorDescriptors, PayloadSchemas } from './endpointTypes';

/**
 * The named calls, for workflows. Whoever declares one adds it here:
 *
 *     const getProfile = declareApiCall({ access: 'read', route: { name: 'getProfile', … } });
 *     declare module '@/core/api/declareApiCall' {
 *       interface ApiCalls { getProfile: typeof getProfile }
 *     }
 */
export interface ApiCalls {}

const calls = new Map<string, Endpoint>();

export function declareApiCall<
  Payload extends PayloadSchemas,
  Response extends z.ZodType = z.ZodUnknown,
  Errors extends ErrorDescriptors = {},
>(description: EndpointDescription<Payload, Response, Errors> & { access: 'read' | 'write' }): Endpoint<Payload, Response, Errors> {
  const endpoint = createEndpoint(description);
  calls.set(description.route.name, endpoint as unknown as Endpoint);
  return endpoint;
}

export function getApiCall(name: string): Endpoint {
  const call = calls.get(name);
  if (!call) throw new Error(`Import the module that declares the call "${name}"`);
  return call;
}

/** Of the modules that are loaded. */
export const getApiCallNames = (): string[] => [...calls.keys()].toSorted();
