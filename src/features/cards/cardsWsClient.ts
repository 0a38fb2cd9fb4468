/*
 * Describes the events that the cards' socket sends, each with the schema for its payload, and
 * creates the client that receives them. Cards are reshaped on arrival: `{ cardId: 7, … }` becomes
 * `{ id: 7, … }`, so handlers can match them against cards fetched over REST. A 3DS message is
 * tried as a challenge first; an empty list then becomes null, and a list with entries fails both
 * branches. No outgoing events are declared.
 */
import { z } from 'zod';
import { RoundUpsTransactionSchema } from '@/core/schemas/roundUps';
import { safeStringUnion } from '@/core/schemas/tolerant';
import { createDirectClient } from '@/core/socket/createDirectClient';
import { SpendingPotsTransferSchema } from '@/features/wallets/spendingPotsTransfers';
import {
  type Card,
  CardLimitSchema,
  CardSchema,
  CardTransactionRoundUpSchema,
  CardTransactionSchema,
  CashbackCoefficientsSchema,
  Transaction3dsChallengeSchema,
} from './cardSchemas';
import { CreateOrEditRoundUpsSettingsSchema } from './roundUpsEndpoints';

/** Here a card's id has another name. */
const ReceivedCardSchema = CardSchema.omit({ id: true })
  .extend({ cardId: z.number() })
  .transform(({ cardId, ...card }): Card => ({ id: cardId, ...card }));

/**
 * Single fields of the creation schema, reused by `card-round-up-settings-updated` so that both
 * events check them alike. The update makes `pieId`, `multiplier` and `enabled` optional; `id`,
 * `limitAmount` and `pie` stay exactly as strict as on creation. A plain `.partial()` would loosen
 * `id` too, and an update without it couldn't be matched to its settings.
 */
const { id, pieId, multiplier, limitAmount, enabled, pie } = CreateOrEditRoundUpsSettingsSchema.shape;

/** What the service tells of cards unasked. `followCards` says which answers each event changes. */
export const cardsWsClient = createDirectClient({
  events: {
    incoming: {
      'card-created': { schema: ReceivedCardSchema },
      'card-updated': { schema: ReceivedCardSchema },
      'card-reissued': { schema: z.object({ oldCard: ReceivedCardSchema, newCard: ReceivedCardSchema }) },
      'card-pin-set': { schema: z.object({ cardId: z.number() }) },
      'card-wallet-verified': { schema: z.object({ cardId: z.number(), tokenReferenceId: z.string() }) },
      'cards-limit-updated': { schema: CardLimitSchema },
      'card-transaction': { schema: CardTransactionSchema },
      'card-transaction-partially-updated': { schema: z.object({ id: z.number(), roundUp: CardTransactionRoundUpSchema }) },
      'card-transaction-deleted': { schema: z.object({ transactionId: z.number() }) },
      'card-cashback-terms-updated': { schema: z.object({ coefficients: CashbackCoefficientsSchema }) },
      /** An empty list: no payment waits any more. */
      'card-3ds-challenge-v3': {
        schema: z.union([
          Transaction3dsChallengeSchema,
          z
            .array(z.unknown())
            .length(0)
            .transform(() => null),
        ]),
      },
      'card-3ds-challenge-finalized': {
        schema: z.object({ acsTransactionId: z.string(), decision: safeStringUnion(['CONFIRM', 'REJECT']) }),
      },
      'card-round-up-transaction': { schema: RoundUpsTransactionSchema },
      'card-round-up-settings-created': { schema: CreateOrEditRoundUpsSettingsSchema },
      'card-round-up-settings-updated': {
        schema: z.object({
          id,
          pieId: pieId.optional(),
          multiplier: multiplier.optional(),
          limitAmount,
          enabled: enabled.optional(),
          pie,
        }),
      },
      'spending-pots-transfer': { schema: SpendingPotsTransferSchema },
    },
  },
});
