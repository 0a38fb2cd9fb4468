import type { Card, CardStatus } from './cardSchemas';

/** On its way, or lying there unopened: the service holds it until the customer says that it has come. */
export const getIsWaitingForDelivery = ({ type, status, statusReason }: Card): boolean =>
  type === 'PHYSICAL' && status === 'FROZEN' && statusReason === 'SYSTEM';

/** How a card looks: nobody has frozen the one that is on its way. */
export const getShownStatus = (card: Card): CardStatus => (getIsWaitingForDelivery(card) ? 'ACTIVE' : card.status);
