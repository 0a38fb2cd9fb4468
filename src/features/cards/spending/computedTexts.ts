/*
 * Lists, for translation keys that are put together at run time, the values that can fill their
 * gaps. Each {} stands for one part of the key.
 */
import { MerchantCategorySchema } from '@/core/schemas/merchantCategory';
import { CardTypeSchema } from '../cardSchemas';

const pots = ['invest', 'spending'];
const declineReasons = ['limit', 'unverified', 'pin', 'money', 'frozen'];

/**
 * A key with two gaps takes pairs: the first entry gives from.invest, from.spending, to.invest and
 * to.spending.
 */
export const computedTexts = {
  'spending-pots.move-cash.{}.{}': ['from', 'to'].flatMap((side) => pots.map((pot) => [side, pot])),
  'spending-pots.move-cash.outcome.{}': pots,
  'cards.card-type.{}': CardTypeSchema.options,
  'cards.merchant-category.{}': MerchantCategorySchema.unwrap().options,
  'cards.transaction-details.declined.{}': [...declineReasons, 'other'],
  'cards.transaction-details.way-out.{}': [...declineReasons, 'thawed'],
  'cards.transaction-details.revert-reason.{}': ['MERCHANT_CANCELLED', 'EXPIRED'],
  'cards.round-ups.terms.{}': ['what', 'limits', 'cashback', 'stop', 'risk'],
  'cards.round-ups.invest-spare-change.description.{}.v2': ['GBP', 'EUR', 'USD'],
};
