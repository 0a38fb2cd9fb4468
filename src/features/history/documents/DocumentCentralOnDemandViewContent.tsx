/*
 * Picks the view of an on-demand tab by its name. Those in the table take no props; account
 * statements stand apart because they need the id of the category whose tabs they fetch. A name
 * with no view renders nothing.
 */
import type { ComponentType } from 'react';
import type { DocumentCentralOnDemandParams, DocumentCentralOnDemandTabName } from '../documentCentral';
import { CardStatementsTabView } from './CardStatementsTabView';
import { ConfirmationOfHoldingsTabView } from './ConfirmationOfHoldingsTabView';
import { DocumentCentralAccountStatements } from './DocumentCentralAccountStatements';
import { MonthlyStatementTabView } from './MonthlyStatementTabView';
import { TransactionsStatementTabView } from './TransactionsStatementTabView';

const views: Partial<Record<DocumentCentralOnDemandTabName, ComponentType>> = {
  CONFIRMATION_OF_HOLDINGS: ConfirmationOfHoldingsTabView,
  CARD_STATEMENTS: CardStatementsTabView,
  TRANSACTIONS_STATEMENT: TransactionsStatementTabView,
  MONTHLY_STATEMENT: MonthlyStatementTabView,
};

export function DocumentCentralOnDemandViewContent({ tabName, categoryId }: DocumentCentralOnDemandParams) {
  if (tabName === 'ACCOUNT_STATEMENTS') {
    // Compared with undefined, as an id of 0 is valid and would fail a test for truth.
    return categoryId === undefined ? null : <DocumentCentralAccountStatements parentCategoryId={categoryId} />;
  }
  const View = views[tabName];
  return View ? <View /> : null;
}
