import { generatePieActionReviewData } from './generatePieActionReviewData';

test('sells are negative, and a whole holding is sold by its quantity', () => {
  const holdings = [{ ticker: 'C', ownedQuantity: 3.5 }];
  const sells = [
    { ticker: 'B', change: 20 },
    { ticker: 'C', change: 9, allShares: true },
    { ticker: 'gone', change: 9, allShares: true },
  ];
  expect(generatePieActionReviewData(holdings, { buys: [{ ticker: 'A', change: 50 }], sells })).toEqual({
    valueOrders: [
      { ticker: 'A', value: 50 },
      { ticker: 'B', value: -20 },
    ],
    quantityOrders: [{ ticker: 'C', quantity: -3.5 }],
  });
});
