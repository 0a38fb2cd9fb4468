import type { EndpointRequest } from './endpointTypes';
import { getQueryString } from './sendRequest';

export function createBodyFromPayload({ formUrlEncoded, body }: EndpointRequest): string | undefined {
  if (formUrlEncoded) return getQueryString(formUrlEncoded);
  return body ? JSON.stringify(body) : undefined;
}
