import type { z } from 'zod';
import type { Endpoint, EndpointDescription, ErrorDescriptors, PayloadSchemas } from './endpointTypes';
import { notBuilt } from '@/core/util/notBuilt';

export function createEndpoint<
  Payload extends PayloadSchemas,
  Response extends z.ZodType = z.ZodUnknown,
  Errors extends ErrorDescriptors = {},
>(description: EndpointDescription<Payload, Response, Errors> & { access: 'read' | 'write' }): Endpoint<Payload, Response, Errors> {
  return notBuilt(description.route.name, {} as Endpoint<Payload, Response, Errors>);
}
