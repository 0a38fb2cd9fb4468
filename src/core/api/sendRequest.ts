import { Time } from '@/core/util/time';
import { getIsOnline } from '@/platform/network';
import { getApiHeaders, getBaseURL, getBaseUrlOfAccount } from './apiConfiguration';
import type { EndpointDescription, EndpointRequest, Method } from './endpointTypes';
import { getQueryString } from './requestBody';

const DEFAULT_TIMEOUT = 30 * Time.SECOND;
const UPLOAD_TIMEOUT = 5 * Time.MINUTE;

export type HttpRequest = {
  url: string;
  method: Method;
  headers: Record<string, string>;
  body?: string | FormData;
  credentials: 'include' | 'omit';
  cache?: 'no-store';
  timeoutMs: number;
};
export type HttpAnswer = { statusCode: number; text: string };

/** Why a request has no answer. "offline": there was no network to send it over, so that nothing was done. */
export class NoAnswer extends Error {
  constructor(readonly reason: 'cancelled' | 'timedOut' | 'disconnected' | 'offline') {
    super(reason);
  }
}

function getPath(path: string, values: Record<string, unknown> = {}): string {
  const fill = (part: string) => {
    if (!part.startsWith(':')) return part;
    const value = String(values[part.slice(1)] ?? '');
    // Each of these would call another path.
    if (value === '' || value === '.' || value === '..') throw new Error(`No value for "${part}" of ${path}`);
    return encodeURIComponent(value);
  };
  return path.includes('/:') ? path.split('/').map(fill).join('/') : path;
}

export function buildHttpRequest(
  { route, options = {} }: EndpointDescription,
  request: EndpointRequest,
  body: string | FormData | undefined,
): HttpRequest {
  const { baseUrl } = options;
  const isOutside = typeof baseUrl === 'string';
  const base = isOutside ? baseUrl : baseUrl ? baseUrl(getBaseURL()) : getBaseUrlOfAccount();
  const query = request.query && getQueryString(request.query);
  return {
    url: base + getPath(route.path, request.path) + (query ? `?${query}` : ''),
    method: route.method,
    headers: buildHeaders(isOutside ? {} : getApiHeaders(), request, body),
    body,
    credentials: isOutside ? 'omit' : 'include',
    // Browsers hold back changes to an address that is being read, unless they go past its cache. For reads that costs a second request.
    cache: route.method === 'GET' || route.method === 'POST' ? undefined : 'no-store',
    timeoutMs: options.timeoutMs ?? (request.multipartFormData ? UPLOAD_TIMEOUT : DEFAULT_TIMEOUT),
  };
}

function buildHeaders(defaults: Record<string, string>, request: EndpointRequest, body: unknown): Record<string, string> {
  const headers = { ...defaults };
  if (typeof body === 'string') headers['Content-Type'] = request.formUrlEncoded ? 'application/x-www-form-urlencoded' : 'application/json';
  for (const name in request.headers) {
    const value = request.headers[name];
    if (value === undefined || value === null) continue;
    // The request's own one wins, however its name is written.
    for (const other in headers) if (other !== name && other.toLowerCase() === name.toLowerCase()) delete headers[other];
    headers[name] = String(value);
  }
  return headers;
}

const traffic = { underWay: 0, endedAt: 0 };

/** For how many milliseconds no request has been under way. */
export const getQuietTime = (): number => (traffic.underWay > 0 ? 0 : performance.now() - traffic.endedAt);

/** Counts all else that is fetched, too: in development code is built only when a page asks for it. */
export function countAllTraffic(): void {
  const { fetch } = globalThis;
  globalThis.fetch = async (...request) => {
    traffic.underWay += 1;
    try {
      return await fetch(...request);
    } finally {
      traffic.underWay -= 1;
      traffic.endedAt = performance.now();
    }
  };
}

/** Settles when the whole answer is there. Rejects with `NoAnswer` alone. */
export async function sendRequest({ url, timeoutMs, ...request }: HttpRequest, signal?: AbortSignal): Promise<HttpAnswer> {
  const controller = new AbortController();
  let hasTimedOut = false;
  const timer = setTimeout(() => {
    hasTimedOut = true;
    controller.abort();
  }, timeoutMs);
  const cancel = () => controller.abort();
  const wasOnline = getIsOnline();
  signal?.addEventListener('abort', cancel);
  traffic.underWay += 1;
  try {
    if (signal?.aborted) cancel();
    const response = await fetch(url, { ...request, signal: controller.signal });
    return { statusCode: response.status, text: await response.text() };
  } catch {
    throw new NoAnswer(signal?.aborted ? 'cancelled' : hasTimedOut ? 'timedOut' : wasOnline || getIsOnline() ? 'disconnected' : 'offline');
  } finally {
    traffic.underWay -= 1;
    traffic.endedAt = performance.now();
    clearTimeout(timer);
    signal?.removeEventListener('abort', cancel);
  }
}
