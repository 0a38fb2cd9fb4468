import type { PieId, PieSlice } from '@/core/schemas/pies';
import { filterFalsy } from '@/core/util/collections';
import type { PieActionReviewBody, PieOrderRequest, PieRebalanceOrdersSnapshot } from '../pieSchemas';
import { getPieHoldings } from '../pieStore';

type Order = Pick<PieOrderRequest, 'ticker'> & Partial<PieOrderRequest>;
type Orders = { buys?: readonly Order[]; sells?: readonly Order[] };

/** What the review of a pie's orders asks for. Sells are negative; a whole holding is sold by its quantity. */
export function generatePieActionReviewData(
  holdings: readonly Pick<PieSlice, 'ticker' | 'ownedQuantity'>[],
  { buys = [], sells = [] }: Orders,
): PieActionReviewBody {
  const orders = [...buys.map((order) => ({ order, sign: 1 })), ...sells.map((order) => ({ order, sign: -1 }))];
  return {
    valueOrders: filterFalsy(
      orders.map(({ order: { ticker, change = 0, allShares }, sign }) => !allShares && { ticker, value: change && sign * change }),
    ),
    quantityOrders: filterFalsy(
      orders.map(({ order: { ticker, allShares } }) => {
        const holding = allShares && holdings.find((slice) => slice.ticker === ticker);
        return holding && { ticker, quantity: holding.ownedQuantity && -holding.ownedQuantity };
      }),
    ),
  };
}

export const generatePieRebalanceReviewData = (
  pieId: PieId,
  { buys, sells }: Pick<PieRebalanceOrdersSnapshot, 'buys' | 'sells'>,
): PieActionReviewBody => {
  const holdings = getPieHoldings(pieId);
  return holdings ? generatePieActionReviewData(holdings, { buys, sells }) : { valueOrders: [], quantityOrders: [] };
};
