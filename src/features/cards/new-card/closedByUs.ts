import { translate } from '@/core/l10n/translate';
import { askSupportAbout } from '@/features/support/supportChat';
import { formatLastFourDigits } from '../card-picture/cardLook';
import type { Card } from '../cardSchemas';

export const isClosedByUs = ({ status, statusReason }: Pick<Card, 'status' | 'statusReason'>): boolean =>
  status === 'TERMINATED' && (statusReason === 'KYC' || statusReason === 'ADMIN');

export const askWhyClosed = ({ lastFour }: Pick<Card, 'lastFour'>): Promise<unknown> =>
  askSupportAbout(`${translate('cards.trouble.about-card', { card: formatLastFourDigits(lastFour, 'short') })} `);
