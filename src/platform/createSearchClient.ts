import { type LiteClient, liteClient } from 'algoliasearch/lite';

export type SearchClient = LiteClient;

/**
 * Asks the hosted search. A service on one's own machine that answers its requests itself gives its address
 * ("http://localhost:4010/live") for the application.
 */
export function createSearchClient(applicationId: string, searchApiKey: string): SearchClient {
  const [, url] = /^http:\/\/(.+)/.exec(applicationId) ?? [];
  return liteClient(applicationId, searchApiKey, url ? { hosts: [{ url, accept: 'readWrite', protocol: 'http' }] } : undefined);
}
