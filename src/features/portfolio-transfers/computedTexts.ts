const statuses = [
  'PENDING_CONSENT',
  'PENDING',
  'IN_QUEUE',
  'IN_COMMUNICATION',
  'IN_PROGRESS',
  'IN_PROGRESS.outgoing',
  'COMPLETED',
  'REJECTED',
  'CANCELLED',
  'UNKNOWN',
];
const roads = ['IN_SPECIE', 'CASH'];
const years = ['current', 'previous'];
const errors = ['ended', 'not-arrived', 'unknown'];

export const computedTexts = {
  'portfolio-transfer.state.{}': [...statuses, 'COMPLETED.outgoing', 'IN_COMMUNICATION.outgoing'],
  'portfolio-transfer.overview.step.{}.title': statuses,
  'portfolio-transfer.overview.step.{}.description': [
    ...statuses.filter((status) => status !== 'IN_QUEUE'),
    'IN_QUEUE.day',
    'IN_QUEUE.days',
    'DELAYED',
  ],
  'portfolio-transfer.error.{}.title': errors,
  'portfolio-transfer.error.{}.message': errors,
  'portfolio-transfer.disclaimer.{}': ['coming-soon', 'roll-out'],
  'portfolio-transfer.incoming.transfer.{}': roads,
  'portfolio-transfer.incoming.transfer.{}.description': roads,
  'portfolio-transfer.incoming.cash.{}.title': years,
  'portfolio-transfer.incoming.cash.{}.description': years,
  'portfolio-transfer.completed.{}.title': ['ISA', 'CASH_ISA', 'SIPP'],
};
