/*
 * Words the closing of a card by us, and opens a support request that names the card by its last
 * digits.
 */
import { type Translate, translate } from '@/core/l10n/translate';
import { askSupportAbout } from '@/features/support/supportChat';
import { formatLastFourDigits, isStatusOurs } from '../card-picture/cardLook';
import type { Card } from '../cardSchemas';

/** Nothing for any other card. */
export const explainClosing = (t: Translate, card: Card): string | undefined =>
  card.status === 'TERMINATED' && isStatusOurs(card)
    ? t('cards.closed-by-us', { card: formatLastFourDigits(card.lastFour, 'short') })
    : undefined;

/**
 * Runs from a press and not while drawing, so it uses the global translate.
 */
export const askWhyClosed = ({ lastFour }: Card): Promise<unknown> =>
  askSupportAbout(`${translate('cards.trouble.about-card', { card: formatLastFourDigits(lastFour, 'short') })} `);
