/*
 * Lists the values that can stand for `{}` in text keys put together at run time.
 */
import { CardColorSchema, CardTypeSchema } from './cardSchemas';

const kinds = ['DAILY', 'MONTHLY', 'SINGLE'];
/**
 * Three suffixes times three kinds make nine names: `DAILY`, `MONTHLY`, `SINGLE`, then `DAILY_ATM`
 * and so on to `SINGLE_MONEY_TRANSFER`.
 */
const changeable = ['', '_ATM', '_MONEY_TRANSFER'].flatMap((suffix) => kinds.map((kind) => `${kind}${suffix}`));
const newCards = ['ready', 'ordered', 'single-use-ready'];

/**
 * Colours and card types come from their schemas, so a new option appears here too.
 */
export const computedTexts = {
  'cards.color.{}': CardColorSchema.options.filter((color) => color !== 'DEEP_PURPLE'),
  'cards.spend-and-invest.{}': ['on', 'off'],
  'cards.card-limits.tab.{}': ['TRANSACTIONS', 'ATM_WITHDRAWALS', 'MONEY_TRANSFERS'],
  'cards.limit.{}': [...changeable, 'ATM_FEE_FREE_WITHDRAWAL'],
  'cards.limit.change.{}': changeable,
  'cards.limit.spent.{}': ['DAILY', 'MONTHLY'],
  'cards.add-to-waitlist-success-flyout.{}': ['description', 'description-new-client'],
  'cards.new-card.{}.title': newCards,
  'cards.new-card.{}.text': newCards,
  'spending-pots.move-cash.what.{}': ['invest', 'spending'],
  'cards.new-card.what.{}': CardTypeSchema.options,
};
