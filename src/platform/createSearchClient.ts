import { type LiteClient, liteClient } from 'algoliasearch/lite';

export type SearchClient = LiteClient;

/**
 * Asks the hosted search. A service on one's own machine that answers its requests itself gives its address
 * ("http://localhost:4010/live") for the application.
 */
export function createSearchClient(applicationId: string, searchApiKey: string): SearchClient {
  const [, url] = /^http:\/\/(.+)/.exec(applicationId) ?? [];
  if (!url) return liteClient(applicationId, searchApiKey);
  return liteClient(applicationId, searchApiKey, {
    hosts: [{ url, accept: 'readWrite', protocol: 'http' }],
    // A machine that builds and tests beside it is slower than any hosted service.
    timeouts: { connect: 10_000, read: 10_000, write: 10_000 },
  });
}
