import { translate } from '@/core/l10n/translate';
import { askSupportAbout } from '@/features/support/supportChat';
import { formatLastFourDigits, isStatusOurs } from '../card-picture/cardLook';
import type { Card } from '../cardSchemas';

export const isClosedByUs = (card: Card): boolean => card.status === 'TERMINATED' && isStatusOurs(card);

export const askWhyClosed = ({ lastFour }: Pick<Card, 'lastFour'>): Promise<unknown> =>
  askSupportAbout(`${translate('cards.trouble.about-card', { card: formatLastFourDigits(lastFour, 'short') })} `);
