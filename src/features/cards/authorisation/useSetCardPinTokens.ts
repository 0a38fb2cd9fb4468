import { useEventCallback } from '@/core/util/hooks';
import { type Result, err, ok } from '@/core/util/result';
import { getCardSetPinTokens } from '../cardsEndpoints';
import { useAuthorisedRequest } from './useAuthorisedRequest';

export type SetPinTokens = { userToken: string; cardToken: string; setPinToken: string };

/** Lets the issuer's page set the PIN of a card, once. After a failure the customer knows why. */
export function useSetCardPinTokens() {
  const { execute: send, currentlyLoading } = useAuthorisedRequest({ reason: 'SET_CARD_PIN', isAlwaysAskedFor: true }, 'tokens');
  const execute = useEventCallback(
    async (cardId: number, token?: string): Promise<Result<SetPinTokens, 'not-confirmed' | 'not-loaded'>> => {
      const result = await send(
        (authorisation) => getCardSetPinTokens.execute({ path: { cardId }, body: { token: authorisation } }),
        token,
      );
      if (result.ok) return ok(result.data);
      result.error?.handle();
      return err(result.error ? 'not-loaded' : 'not-confirmed');
    },
  );
  return { execute, currentlyLoading };
}
