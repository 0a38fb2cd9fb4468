/*
 * Declares the requests for card transactions, cashback, the campaign and the terms of cash
 * machines. The paginated lists copy each record into the cache of the matching single endpoint,
 * which therefore has to be keyed by the same id. Data with a known reset time turns old at that
 * moment, and joining the campaign or loading a first page of cashbacks invalidates what depends
 * on it.
 */
import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { createUsePaginatedEndpoint } from '@/core/api/createUsePaginatedEndpoint';
import { getAccountId } from '@/store/customer/customer';
import { CampaignDetailsSchema, CardTransactionSchema, CardsCashbackSchema, CashbackCoefficientsSchema } from './cardSchemas';
import { kept } from './cardsEndpoints';
import { getStaleAfterTime } from './live-updates/staleAfterTime';

/**
 * The list of transactions below writes into this cache, so both must share one schema and the
 * same path parameter.
 */
export const useGetCardTransaction = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getCardTransaction',
      method: 'GET',
      path: '/rest/cards/v1/transaction-executions/:transactionId',
      payload: { path: { transactionId: z.number() } },
      response: CardTransactionSchema,
    },
  },
  options: kept,
});

/** What has changed since, for a socket that was away. */
export const useGetCardsUpdatedTransactions = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getCardsUpdatedTransactions',
      method: 'GET',
      path: '/rest/cards/v1/transaction-executions/updated-since',
      payload: { query: { updatedSince: z.string() } },
      response: z.array(CardTransactionSchema),
    },
  },
  options: { staleAfterMs: 0, garbageCollectAfterMs: 0 },
});

export const useGetCardTransactionsCurrencies = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getCardTransactionsCurrencies',
      method: 'GET',
      path: '/rest/cards/v1/transactions/currencies',
      response: z.object({ currencyCodes: z.array(z.string()) }),
    },
  },
  options: kept,
});

/**
 * Used both for the request and for recognising the last page, so the two can't drift apart.
 */
const PAGE_SIZE = 20;
/**
 * The first request leaves out cursorId. The cashback list relies on that to tell a first page
 * from a later one.
 */
const pages = { pageSize: z.number(), cursorId: z.number().optional() };
/** Of lists that go on after the last record's id. */
export const cursorPagination = {
  firstPagePayload: { query: { pageSize: PAGE_SIZE } },
  // A page with fewer than 20 records is the last one. If the total is a multiple of 20, one more
  // request brings an empty page, and that ends the list. The ! holds because a page that gets
  // this far has at least 20 records. The cursor is the last record's id, so a page mustn't be
  // sorted anew before it comes here.
  getNextPagePayload: (page: { id: number }[]) =>
    page.length < PAGE_SIZE ? null : { query: { pageSize: PAGE_SIZE, cursorId: page.at(-1)!.id } },
};

/** The newest first. */
export const useGetCardsAllTransactions = createUsePaginatedEndpoint({
  endpoint: {
    route: {
      name: 'getCardsAllTransactions',
      method: 'GET',
      path: '/rest/cards/v1/transaction-executions',
      payload: {
        pagination: { query: pages },
        meta: { query: { cardIds: z.array(z.number()).optional(), currencyCodes: z.array(z.string()).optional() } },
      },
      response: z.array(CardTransactionSchema),
    },
  },
  pagination: cursorPagination,
  entities: { extractEntitiesFromResponse: (transactions) => transactions, extractEntityId: ({ id }) => id },
  // So that its details open without a request.
  writeTo(transactions) {
    // The key must have the same shape as the payload of the single request, or the details would
    // miss the entry.
    for (const transaction of transactions) useGetCardTransaction.setData({ path: { transactionId: transaction.id } }, transaction);
  },
});

// What comes back.

export const useGetCardsCashback = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getCardsCashback',
      method: 'GET',
      path: '/rest/cards/v1/cashbacks/:cashbackId',
      payload: { path: { cashbackId: z.number() } },
      response: CardsCashbackSchema,
    },
  },
  options: kept,
});

/**
 * Midnight UTC on the first of the next month, whatever the zone of the phone. In December the
 * month becomes 12, which Date.UTC carries into January: 2026-12-23T23:00Z gives
 * 2027-01-01T00:00Z.
 */
function getNextMonth(time: number): string {
  const date = new Date(time);
  return new Date(Date.UTC(date.getUTCFullYear(), date.getUTCMonth() + 1)).toISOString();
}

export const useGetCardsCashbackSums = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getCardsCashbackSums',
      method: 'GET',
      path: '/rest/cards/v1/cashbacks/sums',
      response: z.object({ monthly: z.number(), allTime: z.number(), currencyCode: z.string() }),
    },
  },
  options: {
    // The monthly sum starts anew with the month. Both the next month and the time left are
    // reckoned from the moment the data came, not from now, so sums loaded an hour before the
    // month ends stay fresh for one hour.
    staleAfterMs: ({ dataUpdatedAt }) => getStaleAfterTime([getNextMonth(dataUpdatedAt)], dataUpdatedAt),
    garbageCollectAfterMs: 'never',
  },
});

export const useGetCardsAllCashbacks = createUsePaginatedEndpoint({
  endpoint: {
    route: {
      name: 'getCardsAllCashbacks',
      method: 'GET',
      path: '/rest/cards/v1/cashbacks',
      payload: { pagination: { query: pages }, meta: { query: {} } },
      response: z.array(CardsCashbackSchema),
    },
  },
  pagination: cursorPagination,
  entities: { extractEntitiesFromResponse: (cashbacks) => cashbacks, extractEntityId: ({ id }) => id },
  // The query tells which page has arrived: besides filling the single cashbacks, a first page
  // also refreshes the sums.
  writeTo(cashbacks, { query }) {
    for (const cashback of cashbacks) useGetCardsCashback.setData({ path: { cashbackId: cashback.id } }, cashback);
    // Loading the list from its start may bring cashbacks that the sums don't include yet. Later
    // pages hold older records, and without this check scrolling would invalidate the sums with
    // every page.
    if (query.cursorId === undefined) useGetCardsCashbackSums.invalidate({});
  },
});

/**
 * Kept per account, since the persistence key is the account's id. The text parameters may carry
 * further strings or numbers beside the two that are named, so a new text needs no change to the
 * schema.
 */
export const useGetCardsCashbackTerms = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getCardsCashbackTerms',
      method: 'GET',
      path: '/rest/cards/v2/cashbacks/terms',
      response: z.object({
        localisationKey: z.string(),
        textParams: z.object({ percentage: z.number(), endDate: z.string() }).catchall(z.union([z.string(), z.number()])),
        coefficients: CashbackCoefficientsSchema,
        /** The most that can be earned until then. */
        limit: z.object({ currencyCode: z.string(), amount: z.number(), resetTime: z.string() }),
      }),
    },
    options: { retryAttempts: 2 },
  },
  persistence: { key: getAccountId },
  options: {
    // The terms turn old when the limit resets, counted from when they were loaded. Before the
    // first answer there is no reset time, so the list is empty.
    staleAfterMs: ({ data, dataUpdatedAt }) => getStaleAfterTime(data ? [data.limit.resetTime] : [], dataUpdatedAt),
    garbageCollectAfterMs: 'never',
  },
});

export const useGetIncentiveCampaignDetails = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getIncentiveCampaignDetails',
      method: 'GET',
      path: '/rest/cards/v1/campaigns/details',
      response: CampaignDetailsSchema,
    },
  },
  options: kept,
});

export const useJoinIncentiveCampaign = createUseMutationEndpoint({
  endpoint: {
    route: { name: 'joinIncentiveCampaign', method: 'POST', path: '/rest/cards/v1/campaigns/terms-and-conditions' },
    options: { isIdempotent: true },
  },
  // Runs after the request to join. Both answers depend on whether the customer takes part, so
  // neither may stay as it was cached.
  onDidExecute() {
    useGetIncentiveCampaignDetails.invalidate({});
    // More comes back from now on.
    useGetCardsCashbackTerms.invalidate({});
  },
});

/** What a cash machine costs. */
export const useGetCardsAtmWithdrawalTerms = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getCardsAtmWithdrawalTerms',
      method: 'GET',
      path: '/rest/cards/v3/atm-withdrawals/terms',
      response: z.object({
        /** 2 means 2 %. */
        feePercentage: z.number(),
        currencyCode: z.string(),
        feeFreeLimit: z.number(),
      }),
    },
  },
  persistence: { key: getAccountId },
  options: kept,
});
