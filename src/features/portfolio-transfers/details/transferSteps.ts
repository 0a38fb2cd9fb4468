import type { PortfolioTransfer, PortfolioTransferDetails, PortfolioTransferStatus } from '../transferRecords';

/** What stands beside a step. */
export type AccessoryStatus = 'empty' | 'verified' | 'warning' | 'pending' | 'cancelled';

export type TransferStep = {
  status: PortfolioTransferStatus;
  /** The transfer is here now. */
  isCurrent: boolean;
  isDelayed: boolean;
  /** It waits for one day. */
  descriptionIsSingular: boolean;
  /** Without them there is no description: nobody knows yet how long the queue is. */
  descriptionTranslateParams?: Record<string, string | number>;
  accessoryStatus: AccessoryStatus;
  /** It is over, and the rest won't follow. */
  isInPart: boolean;
};

/** All stages, in order. Those that not every transfer goes through stand there only for one that is at them. */
const stages = ['PENDING_CONSENT', 'PENDING', 'IN_QUEUE', 'IN_COMMUNICATION', 'IN_PROGRESS', 'COMPLETED'] as const;
const usual = {
  IN: ['PENDING', 'IN_COMMUNICATION', 'IN_PROGRESS', 'COMPLETED'],
  OUT: ['PENDING_CONSENT', 'IN_COMMUNICATION', 'IN_PROGRESS', 'COMPLETED'],
} satisfies Record<string, PortfolioTransferStatus[]>;

const ends: Partial<Record<PortfolioTransferStatus, AccessoryStatus>> = {
  REJECTED: 'cancelled',
  CANCELLED: 'cancelled',
  UNKNOWN: 'pending',
};

/** How much of one that is over has moved, if not all. Undefined also where the service doesn't count: of what leaves, it needn't. */
export function getMovedShare(transfer: Transfer): 'none' | 'part' | undefined {
  const { status, direction, assetsCount, transferredAssetsCount: done } = transfer;
  const isOver = status === 'REJECTED' || status === 'CANCELLED' || status === 'COMPLETED';
  if (!isOver || done === undefined || assetsCount === 0 || (direction === 'OUT' && done === 0)) return undefined;
  if (status === 'COMPLETED') return done < assetsCount ? 'part' : undefined;
  return done > 0 ? 'part' : 'none';
}

type Transfer = Pick<PortfolioTransfer, 'status' | 'direction' | 'assetsCount' | 'transferredAssetsCount'>;
type Details = Partial<Pick<PortfolioTransferDetails, 'delayed' | 'queue'>>;

/** What a transfer has been through, where it is, and what is left. One that was stopped, or is somewhere unheard of, says only that. */
export function getTransferSteps(transfer: Transfer, { delayed = false, queue }: Details = {}): TransferStep[] {
  const { status, direction } = transfer;
  const isInPart = getMovedShare(transfer) === 'part';
  const step = {
    status,
    isCurrent: true,
    isDelayed: false,
    isInPart,
    descriptionIsSingular: queue?.estimatedDays === 1,
    descriptionTranslateParams:
      status === 'IN_QUEUE' && !delayed && !queue ? undefined : { ...(queue && { position: queue.position, days: queue.estimatedDays }) },
  };
  const end = ends[status];
  if (end) return [{ ...step, accessoryStatus: end }];

  const current = stages.findIndex((stage) => stage === status);
  return stages
    .filter((stage) => stage === status || usual[direction].some((other) => other === stage))
    .map((stage): TransferStep => {
      const place = stages.indexOf(stage);
      const isCurrent = place === current;
      const isDone = place < current || status === 'COMPLETED';
      const isDelayed = isCurrent && !isDone && delayed;
      const needsAttention = isDelayed || stage === 'PENDING_CONSENT';
      const accessoryStatus =
        isCurrent && isInPart ? 'warning' : isDone ? 'verified' : !isCurrent ? 'empty' : needsAttention ? 'warning' : 'pending';
      return { ...step, status: stage, isCurrent, isDelayed, accessoryStatus };
    });
}
