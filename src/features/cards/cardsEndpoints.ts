/*
 * Declares the REST calls for cards: ordering one, changing its status and limits, fetching tokens
 * for its secrets, confirming payments and adding it to a phone's wallet. Queries made with
 * `createUseEndpoint` hold an answer, while those made with `createUseMutationEndpoint` run when
 * called. `useCreateCard`, `useSetCardStatus` and `useSetCardLimit` correct the held answers in
 * `onDidExecute`, because a `kept` answer doesn't expire by itself. These handlers address the
 * queries with the payload `{}`, so a query that gains a parameter needs its writers changed too.
 */
import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { createEndpointErrorDescriptor } from '@/core/api/endpointErrors';
import { TwoFactorAuthenticationRequired } from '@/core/api/TwoFactorAuthenticationRequired';
import { translate } from '@/core/l10n/translate';
import { CustomerAddressSchema } from '@/core/schemas/customer';
import { businessException } from '@/core/schemas/exceptions';
import { tolerantArray } from '@/core/schemas/tolerant';
import { showAlert } from '@/core/ui/components/alerts';
import { noteForAccount } from '@/features/wallets/cardsLocalStorage';
import { useGetAccountHasEverHadCard, useGetCustomerHasEverHadCard } from '@/features/wallets/hadCard';
import {
  CardColorSchema,
  CardCreationCostsSchema,
  CardCreationLimitsSchema,
  CardDeliveryCountrySchema,
  CardLimitSchema,
  CardLimitTypeSchema,
  CardRequiredDocumentsSchema,
  CardSchema,
  CardStatusSchema,
  CardTypeSchema,
  CardWalletStatusSchema,
  CardsTermsAndConditionsResponseSchema,
  CustomerAddressForCardsSchema,
  MarqetaWidgetsConfigSchema,
  Transaction3dsChallengeDecisionSchema,
} from './cardSchemas';
import { putById } from './live-updates/putById';
import { getStaleAfterTime } from './live-updates/staleAfterTime';

/** Never stale: the cards' socket keeps these answers true. */
export const kept = { staleAfterMs: 'never', garbageCollectAfterMs: 'never' } as const;

/**
 * The shared list of cards: `useCreateCard` adds to it and `useSetCardStatus` edits an entry in
 * it. Both address it as `{}`, which fits because the route takes no payload.
 */
export const useGetCards = createUseEndpoint({
  endpoint: { route: { name: 'getCards', method: 'GET', path: '/rest/cards/v1/cards', response: z.array(CardSchema) } },
  options: kept,
});

// Ordering a card.

export const useGetCardCreationLimits = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getCardCreationLimits',
      method: 'GET',
      path: '/rest/cards/v1/cards/creation-limits',
      response: CardCreationLimitsSchema,
    },
    options: { retryAttempts: 2 },
  },
  options: kept,
});

/**
 * Not `kept`, unlike the creation limits: no mutation here writes to the costs, so a held price
 * would have nothing to correct it.
 */
export const useGetCardCreationCosts = createUseEndpoint({
  endpoint: {
    route: { name: 'getCardCreationCosts', method: 'GET', path: '/rest/cards/v1/creation-costs', response: CardCreationCostsSchema },
    options: { retryAttempts: 2 },
  },
  // The order names no price: what is shown must be what is charged now.
  options: { staleAfterMs: 0, garbageCollectAfterMs: 0 },
});

export const useGetCardDeliveryCountries = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getCardDeliveryCountries',
      method: 'GET',
      path: '/rest/cards/v1/delivery/countries',
      response: z.array(CardDeliveryCountrySchema),
    },
  },
  options: kept,
});

/** What may be printed on a card. */
export const useGetCardholderNameOptions = createUseEndpoint({
  endpoint: {
    route: { name: 'getCardholderNameOptions', method: 'GET', path: '/rest/cards/v1/cardholder-names', response: z.array(z.string()) },
  },
  options: { staleAfterMs: 0, garbageCollectAfterMs: 0 },
});

/**
 * An order doesn't refer back to this answer: `useCreateCard` sends the whole `deliveryAddress` in
 * its own body.
 */
export const useGetCustomerAddressForCards = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getCustomerAddressForCards',
      method: 'GET',
      path: '/rest/cards/v1/addresses/main',
      response: CustomerAddressForCardsSchema,
    },
  },
  // A card is sent there: whoever has moved may have said so elsewhere.
  options: { staleAfterMs: 0, garbageCollectAfterMs: 0 },
});

export const useGetHasAcceptedCardsTerms = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getCardsTermsAndConditions',
      method: 'GET',
      path: '/rest/cards/v1/terms-and-conditions',
      response: CardsTermsAndConditionsResponseSchema,
    },
  },
  options: kept,
});

/**
 * Takes no payload and declares no response. It may be marked idempotent because accepting a
 * second time leaves the terms just as accepted.
 */
export const useAcceptCardsTermsAndConditions = createUseMutationEndpoint({
  endpoint: {
    route: { name: 'acceptCardsTermsAndConditions', method: 'POST', path: '/rest/cards/v1/terms-and-conditions/accepted' },
    options: { isIdempotent: true },
  },
});

/**
 * Declared as a read in spite of its POST. Being a mutation endpoint, it is asked at the moment of
 * need instead of holding an earlier answer.
 */
export const useCheckCardRequiredDocuments = createUseMutationEndpoint({
  endpoint: {
    access: 'read',
    route: {
      name: 'checkCardRequiredDocuments',
      method: 'POST',
      path: '/rest/cards/v1/documents/status-check',
      response: CardRequiredDocumentsSchema,
    },
  },
});

/**
 * Recognises the refusal by its schema and tells the customer itself, so whoever creates a card
 * needs no alert of their own for this case.
 */
const CardCreationLimitExceeded = createEndpointErrorDescriptor({
  schema: businessException('CardCreationLimitExceeded'),
  // Translated inside the handler, so the text follows the language in use when the error arrives,
  // not the one at import.
  handle: () => showAlert({ title: translate('BusinessException.cardCreationLimitExceeded') }),
});

/** Costs money, and the request has no id of its own: call `orderCard`, which sends it once. */
export const useCreateCard = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'createCard',
      method: 'POST',
      path: '/rest/cards/v2/cards',
      payload: {
        body: z.object({
          color: CardColorSchema,
          type: CardTypeSchema,
          cardOrderDetails: z.object({ cardholderNames: z.string(), deliveryAddress: CustomerAddressSchema }).optional(),
        }),
      },
      response: CardSchema,
      errors: { CardCreationLimitExceeded, TwoFactorAuthenticationRequired },
    },
  },
  // The new card makes several held answers untrue at once. Both "ever had a card" answers can be
  // set without asking, since one created card settles them. The limits can't be worked out from
  // the response, so they are invalidated. The list takes the returned card as it is.
  onDidExecute(card) {
    useGetAccountHasEverHadCard.setData({}, true);
    useGetCustomerHasEverHadCard.setData({}, true);
    useGetCardCreationLimits.invalidate({});
    // `void` keeps the updater from returning a value: like the other updaters here, it changes
    // the list in place. The `!` relies on the updater running only when a list is held. The same
    // card may also arrive as the socket's `card-created`, so it goes through `putById` and isn't
    // simply pushed.
    useGetCards.updateData({}, (cards) => void putById(cards!, card, 'last'));
  },
});

// What a card may do.

export const useSetCardStatus = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'setCardStatus',
      method: 'PUT',
      path: '/rest/cards/v1/cards/:cardId/status',
      payload: { path: { cardId: z.number() }, body: z.object({ status: CardStatusSchema }) },
    },
  },
  // The route declares no response, so the held card is corrected from the request itself. Setting
  // card 7 to `TERMINATED` gives the entry with `id` 7 that status and the reason `CLIENT`, leaves
  // it in the list, and has the creation limits asked for again.
  onDidExecute(_, { path, body }) {
    useGetCards.updateData({}, (cards) => {
      const card = cards!.find(({ id }) => id === path.cardId);
      // Both fields change together, or the card would show its new status with the reason for the
      // old one. A card that isn't in the list is passed over.
      if (card) Object.assign(card, { status: body.status, statusReason: 'CLIENT' });
    });
    // Only a termination can make room for another card; with other statuses the held limits stay
    // as they are.
    if (body.status === 'TERMINATED') useGetCardCreationLimits.invalidate({});
  },
});

/**
 * Tells whether a PIN exists, not what it is. The answer belongs to one `cardId`, the same id that
 * the socket's `card-pin-set` carries.
 */
export const useGetCardPinIsSet = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getCardPinIsSet',
      method: 'GET',
      path: '/rest/cards/v1/cards/:cardId/pin',
      payload: { path: { cardId: z.number() } },
      response: z.object({ isSet: z.boolean() }),
    },
  },
  options: kept,
});

/** Of all cards together. Stale as soon as one of them begins anew. */
export const useGetCardsLimits = createUseEndpoint({
  endpoint: {
    route: {
      name: 'cardsLimits',
      method: 'GET',
      path: '/rest/cards/v2/limits',
      response: z.object({ currencyCode: z.string(), limits: tolerantArray(CardLimitSchema) }),
    },
  },
  options: {
    // A function, because the time depends on the answer: it hands over each limit's reset time
    // together with the moment the data came. Before the first answer `data` is undefined, and so
    // is the first argument.
    staleAfterMs: ({ data, dataUpdatedAt }) =>
      getStaleAfterTime(
        data?.limits.map(({ resetTime }) => resetTime),
        dataUpdatedAt,
      ),
    garbageCollectAfterMs: 'never',
  },
});

/**
 * The limit is picked by its `type` in the query, not by an id, and one type is changed per
 * request. The `authenticationToken` travels in the body beside the new maximum.
 */
export const useSetCardLimit = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'setCardLimit',
      method: 'PUT',
      path: '/rest/cards/v2/limits',
      payload: { query: { type: CardLimitTypeSchema }, body: z.object({ max: z.number(), authenticationToken: z.string() }) },
      errors: { TwoFactorAuthenticationRequired },
    },
  },
  // Nothing comes back from the route, so the accepted `max` is copied from the request. With
  // `max: 200` the matching limit gets 200, while its other fields, `resetTime` among them, keep
  // their values and the answer isn't fetched again.
  onDidExecute(_, { query, body }) {
    useGetCardsLimits.updateData({}, (answer) => {
      const limit = answer!.limits.find(({ type }) => type === query.type);
      // A type that the held answer lacks is skipped: the request alone doesn't hold enough to
      // build a whole limit.
      if (limit) limit.max = body.max;
    });
  },
});

// Its secrets, which only the issuer's widgets show.

export const useGetMarqetaWidgetsConfig = createUseEndpoint({
  endpoint: {
    route: { name: 'getMarqetaWidgetsConfig', method: 'GET', path: '/rest/cards/v1/marqeta-widgets', response: MarqetaWidgetsConfigSchema },
  },
  options: kept,
});

/**
 * Trades the `token` in the body for another one, bound to the card in the path. The options
 * declare that the POST changes nothing, so repeating it is harmless to the card.
 */
export const getCardAccessToken = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'getCardAccessToken',
      method: 'POST',
      path: '/rest/cards/v2/cards/:cardId/card-details-token',
      payload: { path: { cardId: z.number() }, body: z.object({ token: z.string() }) },
      response: z.object({ token: z.string() }),
      errors: { TwoFactorAuthenticationRequired },
    },
    options: { isIdempotent: true, changesNothing: true },
  },
});

/**
 * Setting the PIN is not done by this call, which is declared to change nothing: it only fetches
 * the tokens for that step. An answer that lacks one of the three fails the schema.
 */
export const getCardSetPinTokens = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'getCardSetPinTokens',
      method: 'POST',
      path: '/rest/cards/v2/cards/:cardId/set-pin-tokens',
      payload: { path: { cardId: z.number() }, body: z.object({ token: z.string() }) },
      response: z.object({ userToken: z.string(), cardToken: z.string(), setPinToken: z.string() }),
      errors: { TwoFactorAuthenticationRequired },
    },
    options: { isIdempotent: true, changesNothing: true },
  },
});

// Payments that ask to be confirmed, and phones' wallets.

export const useSet3dsChallengeStatus = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'set3dsChallengeStatus',
      method: 'POST',
      path: '/rest/cards/v2/transactions/3ds',
      payload: {
        body: z.object({
          acsTransactionId: z.string(),
          decision: Transaction3dsChallengeDecisionSchema,
          clientAuthenticationToken: z.string(),
        }),
      },
      errors: { TwoFactorAuthenticationRequired },
    },
  },
});

/**
 * The query singles out one wallet entry by card, token reference and provider together; the body
 * holds the state it should get.
 */
export const useSetCardWalletStatus = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'setCardWalletStatus',
      method: 'PUT',
      path: '/rest/cards/v2/wallets',
      payload: {
        query: { cardId: z.number(), tokenReferenceId: z.string(), walletProvider: z.enum(['APPLE', 'GOOGLE']) },
        body: z.object({ state: CardWalletStatusSchema, clientAuthenticationToken: z.string() }),
      },
      errors: {
        // Silent: whoever asks says what it means.
        WalletVerificationFailed: createEndpointErrorDescriptor({
          schema: businessException('WalletVerificationFailed'),
          handle: () => {},
        }),
        TwoFactorAuthenticationRequired,
      },
    },
  },
});

/**
 * Spread into the bodies of both wallet requests below, so a change here alters what is sent for
 * Apple and for Google.
 */
const deviceFields = { cardId: z.number(), deviceType: z.enum(['MOBILE_PHONE', 'TABLET']), provisioningAppVersion: z.string() };

/**
 * In PassKit the certificates, nonce and signature are handed to the app while a pass is being
 * added, and the three strings returned fill the `PKAddPaymentPassRequest` that answers it. They
 * belong to that one attempt, so the call is made anew for each.
 */
export const useGetCardAppleWalletPassData = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'getCardAppleWalletPassData',
      method: 'POST',
      path: '/rest/cards/v1/wallets/apple',
      payload: {
        body: z.object({ ...deviceFields, certificates: z.array(z.string()), nonce: z.string(), nonceSignature: z.string() }),
      },
      response: z.object({ activationData: z.string(), encryptedPassData: z.string(), ephemeralPublicKey: z.string() }),
    },
    options: { isIdempotent: true },
  },
});

/**
 * The transform unwraps `pushTokenizeRequestData`, so callers get its fields directly. Every
 * address field must be a string: an empty `address2` passes, but null or a missing one fails the
 * whole answer.
 */
export const useGetCardGoogleWalletPassData = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'getCardGoogleWalletPassData',
      method: 'POST',
      path: '/rest/cards/v1/wallets/google',
      payload: { body: z.object({ ...deviceFields, deviceId: z.number(), walletAccountId: z.string() }) },
      response: z
        .object({
          pushTokenizeRequestData: z.object({
            displayName: z.string(),
            lastDigits: z.string(),
            opaquePaymentCard: z.string(),
            userAddress: z.object({
              name: z.string(),
              address1: z.string(),
              address2: z.string(),
              city: z.string(),
              state: z.string(),
              postalCode: z.string(),
              country: z.string(),
              phone: z.string(),
            }),
          }),
        })
        .transform(({ pushTokenizeRequestData }) => pushTokenizeRequestData),
    },
    options: { isIdempotent: true },
  },
});

export const useIsOnCardsWaitlistEndpoint = createUseEndpoint({
  endpoint: {
    route: {
      name: 'isOnCardsWaitlist',
      method: 'GET',
      path: '/rest/cards-waitlist/v1/customer-entries/status',
      response: z.object({ isInWaitlist: z.boolean() }),
    },
    options: { retryAttempts: 2 },
  },
  // Passes the answer on to local storage whether it is true or false, so a "no" is noted as well
  // as a "yes". The `!` relies on this running only once there is an answer.
  writeTo: (answer) => noteForAccount('waitlistJoinedByAccountId', answer!.isInWaitlist),
  options: kept,
});
