import type { EndpointError, ErrorDescriptors } from '@/core/api/endpointTypes';
import { getReduxState } from '@/core/centralStore/centralStore';
import {
  getCreateCfdLimitStopOrderLoader,
  modifyCfdOpenPositionQuantityLoader,
  selectIsLoading,
  withLoader,
} from '@/core/centralStore/loaders';
import type { AssetOrderProgress } from '@/core/schemas/orders';
import { appArch } from '@/core/util/appArch';
import { type Result, ok } from '@/core/util/result';
import { type ReviewedOrder, getOrderState } from '@/features/trading/orderMachine';
import { endOrder, reviewOrder, sendOrder } from '@/features/trading/sendOrder';
import { settleEarlierOrder } from '@/features/trading/settleEarlierOrder';
import { getAccountCurrencyCode } from '@/store/customer/customer';
import { handleCommonCfdTradingError } from './cfdOrderErrors';

type Loaders = Parameters<ReturnType<typeof selectIsLoading>>[0];

/** Whatever is ordered: a ticket has one order at a time. */
export const selectIsPlacingCfdOrder = ({ loaders }: Loaders): boolean =>
  Object.keys(loaders).some((id) => id.startsWith(getCreateCfdLimitStopOrderLoader('')));
export const selectIsModifyingCfdPosition = selectIsLoading(modifyCfdOpenPositionQuantityLoader);

/** A second press does nothing while the first one's work goes on. */
export async function runOnceUnderLoader(loader: string, work: () => Promise<void>): Promise<void> {
  if (!getReduxState(selectIsLoading(loader))) await withLoader(loader, work);
}

type Order = Pick<ReviewedOrder, 'ticker' | 'direction' | 'type' | 'targetPrice'> &
  ({ quantity: number; value?: undefined } | { value: number; quantity?: undefined });

/**
 * Sends an order that opens or changes a position, once and as it is now. Gives the answer when the service has it, and nothing when
 * it was refused, which the customer has been told, or left. One without an answer is waited for as long as its ticket is open.
 */
export async function placeCfdOrder<Data>(
  order: Order,
  create: () => Promise<Result<Data, EndpointError<ErrorDescriptors>>>,
  describe?: (data: Data) => AssetOrderProgress,
): Promise<{ data?: Data } | undefined> {
  const currency = getAccountCurrencyCode();
  if (!currency || !(await settleEarlierOrder())) return undefined;
  const request = {};
  const isOwn = () => getOrderState().order?.request === request;
  let data: Data | undefined;
  reviewOrder({ ...order, currency, request });
  if (!isOwn()) return undefined;
  const sent = await sendOrder(async () => {
    const result = await create();
    if (!result.ok) return result;
    data = result.data;
    return ok({ progress: describe?.(result.data) }) as Result<{ progress?: AssetOrderProgress }, never>;
  });
  if (!isOwn()) return undefined;
  if (getOrderState().phase === 'perhaps-placed') {
    // Told when it is found, and when the ticket closes.
    await new Promise<void>((resolve) => {
      const stop = appArch.on('onTradeResult', () => {
        stop();
        resolve();
      });
    });
    if (!isOwn()) return undefined;
  }
  const isPlaced = getOrderState().progress !== undefined;
  endOrder();
  if (!sent.ok) handleCommonCfdTradingError(sent.error, order.ticker);
  return isPlaced ? { data } : undefined;
}
