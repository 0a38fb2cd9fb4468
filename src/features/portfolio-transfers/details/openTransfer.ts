import type { LayerPriority } from '@/core/layout/layers';
import type { OpenOptions } from '@/core/layout/screenProps';
import { outgoingPortfolioTransferIntroScreen } from '../outgoing/outgoingTransferScreens';
import type { PortfolioTransfer } from '../transferRecords';
import { portfolioTransferDetailsScreen } from '../transferScreens';

/** When each transfer was last opened. */
const presentedAt = new Map<number, number>();

export const getTimeSincePresented = (transferId: number): number => Date.now() - (presentedAt.get(transferId) ?? -Infinity);

type Transfer = Pick<PortfolioTransfer, 'id' | 'direction' | 'status'>;

/** Where it can be signed, if that is what it waits for. Ends once that is on display, or won't be. */
export async function openPortfolioTransferDetails(
  { id, direction, status }: Transfer,
  sourceUI: string,
  openOptions?: OpenOptions,
): Promise<void> {
  presentedAt.set(id, Date.now());
  const isToBeSigned = direction === 'OUT' && status === 'PENDING_CONSENT';
  const screen = isToBeSigned ? outgoingPortfolioTransferIntroScreen : portfolioTransferDetailsScreen;
  await screen.open({ transferId: id, sourceUI }, openOptions);
}

export const getIsPortfolioTransferSettled = ({ status }: Pick<PortfolioTransfer, 'status'>): boolean =>
  status === 'REJECTED' || status === 'CANCELLED' || status === 'COMPLETED';

/** By it the schedule knows that a transfer waits already. */
export const getPortfolioTransferModalPresentId = ({ id }: Pick<PortfolioTransfer, 'id'>): string => `portfolio-transfer-${id}`;

const openAsPrompt = (transfer: Transfer, sourceUI: string, schedule: LayerPriority['schedule']): Promise<void> =>
  openPortfolioTransferDetails(transfer, sourceUI, {
    strategy: 'modal',
    modalLayerPriority: { schedule, id: getPortfolioTransferModalPresentId(transfer) },
  });

/** For transfers that nobody pressed on: one after the other. */
export const openPortfolioTransferOnSchedule = (transfer: Transfer, sourceUI: string): Promise<void> =>
  openAsPrompt(transfer, sourceUI, 'when-free');

/** For a link that the customer followed, whatever is on display. It isn't shown again by the schedule. */
export const openPortfolioTransferNow = (transfer: Transfer, sourceUI: string): void => void openAsPrompt(transfer, sourceUI, false);
