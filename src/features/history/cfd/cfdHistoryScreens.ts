/*
 * Registers the list of a CFD account's history and the details screens that open from it. The
 * list has a layout of its own, while the details screens go through `registerDetails`, which
 * gives them a single column and a common header unless one is passed. Content components sit
 * behind dynamic imports, so registering a screen doesn't import their code. The params of a
 * details screen carry an id of the record or the record itself, and most add `CfdHistorySource`,
 * which tells the content whose records are on display.
 */
import type { ComponentType } from 'react';
import { DefaultModalPresentationOptions, DefaultScreenLayoutId, LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import type { ScreenHeaderOptions } from '@/core/layout/registry';
import { TabletLayoutDimensionsConstraint } from '@/core/layout/windowThresholds';
import type { CfdHistoryInterestOnCash } from '../cfdHistoryEndpoints';
import type { CfdHistoryTransaction, CfdHistoryType } from '../cfdHistorySchemas';

/** Where the customer came from, and whose records they look at: the present account's, or those of the one before a move. */
export type CfdHistorySource = { sourceUI: string; isShowingMigratedAccountData: boolean };

export type CfdHistoryParams = CfdHistorySource & { historyType: CfdHistoryType; title?: string };

/** Room for a table. */
const TABLE_WIDTH = 680;

export const cfdHistoryScreen = registerScreen<CfdHistoryParams>({
  id: 'cfdHistory',
  header: {
    // A title from the caller wins; the general one stands in where it is undefined.
    getTitle: (translate, { title }) => title ?? translate('MoreViewController.history'),
    getDescription: (translate) => translate('Account.CFD'),
  },
  layouts: {
    default: {
      id: DefaultScreenLayoutId,
      links: { screens: [], layouts: [] },
      modalPresentationOptions: { ...DefaultModalPresentationOptions, then: { type: 'modal', staticHeight: true, maxWidth: TABLE_WIDTH } },
      structure: {
        type: 'condition',
        if: TabletLayoutDimensionsConstraint,
        then: {
          type: 'columns',
          columns: [
            { type: 'column', width: { max: TABLE_WIDTH }, separators: { top: 1, left: 1, right: 1 }, content: { type: 'screen-stack' } },
          ],
        },
        else: { type: 'columns', columns: [{ type: 'column', content: { type: 'screen-stack' } }] },
      },
    },
  },
  content: lazy(() => import('./CfdHistoryScreenContent').then((module) => module.CfdHistoryScreenContent)),
});

export const openCfdHistory = (params: CfdHistoryParams) => cfdHistoryScreen.open(params);

type OfInstrument = { ticker: string; instrumentFullName: string };

/**
 * The name comes from the params and not from a loaded record, so the header has its title while
 * the content is still fetching.
 */
const withInstrument = {
  getTitle: (_translate: unknown, { instrumentFullName }: OfInstrument) => instrumentFullName,
  buttons: [lazy<OfInstrument>(() => import('./HeaderInstrumentAvatar').then((module) => module.HeaderInstrumentAvatar))],
};

/**
 * A header that is passed replaces the default whole, as nothing is merged: the screens with
 * `withInstrument` have no info label. `content` is handed on uncalled, which leaves the import to
 * `lazy`.
 */
const registerDetails = <Params extends object>(
  id: string,
  content: () => Promise<ComponentType<Params>>,
  header: ScreenHeaderOptions<Params> = { getLabel: (translate) => translate('UIControls.info') },
) => registerScreen<Params>({ id, header, layouts: LayoutPresets.SingleColumn(), content: lazy(content) });

export type CfdClosedPositionParams = CfdHistorySource &
  OfInstrument & {
    /**
     * The list of positions fills this from `orderNumber.id` and `eventId` from `eventNumber.id`.
     */
    positionId: string;
    /** One closing of a part; without it the position as a whole. */
    eventId?: string;
    initialTab: 'info' | 'history';
  };
export const cfdClosedPositionScreen = registerDetails<CfdClosedPositionParams>(
  'cfdClosedPosition',
  () => import('./CfdClosedPositionContent').then((module) => module.CfdClosedPositionContent),
  withInstrument,
);

/**
 * The id may also be the `incomeId` of a taxed order, opened from the list of taxes. Nothing but
 * the id, name and ticker is known of it then.
 */
export type CfdOrderParams = CfdHistorySource & OfInstrument & { orderId: string };
export const cfdHistoryOrderDetailsScreen = registerDetails<CfdOrderParams>(
  'cfdHistoryOrderDetails',
  () => import('./recordDetails').then((module) => module.OrderDetails),
  withInstrument,
);

export type CfdDividendParams = CfdHistorySource & { dividendId: string };
export const cfdHistoryDividendDetailsScreen = registerDetails<CfdDividendParams>('cfdHistoryDividendDetails', () =>
  import('./recordDetails').then((module) => module.DividendDetails),
);

/**
 * Both the list of fees and that of taxes open this, each with no more than the id.
 */
export type CfdOvernightHoldingFeeParams = CfdHistorySource & { overnightHoldingFeeId: string };
export const cfdHistoryOvernightHoldingFeeDetailsScreen = registerDetails<CfdOvernightHoldingFeeParams>(
  'cfdHistoryOvernightHoldingFeeDetails',
  () => import('./recordDetails').then((module) => module.OvernightHoldingFeeDetails),
);

/** The service tells of transactions and interest only in their lists: they come with what is known of them. */
export type CfdTransactionParams = CfdHistorySource & { title: string; item: CfdHistoryTransaction };
export const cfdHistoryTransactionDetailsScreen = registerDetails<CfdTransactionParams>('cfdHistoryTransactionDetails', () =>
  import('./recordDetails').then((module) => module.TransactionDetails),
);

/**
 * Has no `CfdHistorySource`: the record names its own currency, and this interest is the present
 * account's whatever is on display.
 */
export const cfdHistoryInterestOnCashDetailsScreen = registerDetails<{ item: CfdHistoryInterestOnCash }>(
  'cfdHistoryInterestOnCashDetails',
  () => import('./recordDetails').then((module) => module.InterestDetails),
);

/** The same of a payment that was taxed. */
export const cfdHistoryInterestOnCashTaxDetailsScreen = registerDetails<{ id: string }>('cfdHistoryInterestOnCashTaxDetails', () =>
  import('./recordDetails').then((module) => module.TaxedInterestDetails),
);
