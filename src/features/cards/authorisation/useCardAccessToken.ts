import { useEventCallback } from '@/core/util/hooks';
import { type Result, err, ok } from '@/core/util/result';
import { getCardAccessToken } from '../cardsEndpoints';
import { useAuthorisedRequest } from './useAuthorisedRequest';

/** Lets the issuer's page show a card's number or PIN. After a failure the customer knows why. */
export function useCardAccessToken() {
  const { execute: send, currentlyLoading } = useAuthorisedRequest({ reason: 'VIEW_CARD_DETAILS' }, 'token');
  const execute = useEventCallback(async (cardId: number): Promise<Result<string, 'not-confirmed' | 'not-loaded'>> => {
    const result = await send((token) => getCardAccessToken.execute({ path: { cardId }, body: { token } }));
    if (result.ok) return ok(result.data.token);
    result.error?.handle();
    return err(result.error ? 'not-loaded' : 'not-confirmed');
  });
  return { execute, currentlyLoading };
}
