import type { Card } from './cardSchemas';

/** On its way, or lying there unopened: the service holds it until the customer says that it has come. */
export const getIsWaitingForDelivery = ({ type, status, statusReason }: Card): boolean =>
  type === 'PHYSICAL' && status === 'FROZEN' && statusReason === 'SYSTEM';
