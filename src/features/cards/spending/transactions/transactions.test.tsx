import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { delay } from '@/core/util/time';
import { wallets } from '@/features/wallets/registerWallets';
import { renderInApp, setUpSession } from '@/store/testing';
import type { CardTransaction } from '../../cardSchemas';
import { useGetCards } from '../../cardsEndpoints';
import { cardTransactionDetailsScreen } from '../../cardTransactionDetailsScreen';
import { useGetCardTransaction, useGetCardsAllTransactions } from '../../cardTransactionsEndpoints';
import { cards } from '../../registerCards';
import { useGenerateCardsSpendingAnalysis, useSetCardsSpendingAnalysisDisclaimerConsent } from '../../spendingAnalysisEndpoints';
import { buildMapPage } from './buildMapPage';
import { cardTransactionsScreen } from './cardTransactionsScreen';
import { CardTransactionDetailsDescriptionSection } from './detailsSections';

setUpSession({ features: [wallets, cards], email: 'bea@example.com' });

const getPayment = (name: string) =>
  useGetCardsAllTransactions.getEntities({ query: {} })!.find(({ merchant, type }) => `${merchant.name} ${type}` === name)!;
const open = async (name: string) => {
  const payment = getPayment(name);
  cardTransactionDetailsScreen.closeAllModals();
  await cardTransactionDetailsScreen.open({ transactionId: payment.id, openCardInModal: true, sourceUI: 'test' }, { strategy: 'modal' });
};

test('each payment says what it was, and the list what has moved', async () => {
  renderInApp(<></>);
  await cardTransactionsScreen.open({}, { strategy: 'modal' });
  expect(await screen.findByText('-£14.80')).toBeTruthy();
  await open('Wren & Holloway REFUND');
  expect((await screen.findByTestId('transaction-amount')).textContent).toBe('+£34.00');
  await open('Bank of Larkfield ATM_WITHDRAWAL');
  expect((await screen.findByTestId('withdrawn-cash')).textContent).toBe('£150.00');
  expect(screen.getAllByText('-£151.00')).toHaveLength(2);
  const withdrawal = { path: { transactionId: getPayment('Bank of Larkfield ATM_WITHDRAWAL').id } };
  act(() => void useGetCardTransaction.updateData(withdrawal, (payment) => void (payment.currencyConversion = { fee: 0.5 })));
  expect(document.body.textContent).toMatch(/Cash£149\.50Cash machine fee£1\.00Conversion fee£0\.50Total-£151\.00/);
  act(() => void useGetCardTransaction.updateData(withdrawal, (payment) => void (payment.status = 'DECLINED')));
  expect(screen.queryByText('Total')).toBeNull();
  await open('Halden Audio CARD_VERIFICATION');
  expect(await screen.findByText('A shop checked that the card is yours. Nothing was paid.')).toBeTruthy();
});

test('who has no single-use card sees no payments of others in its place', async () => {
  renderInApp(<></>);
  cardTransactionDetailsScreen.closeAllModals();
  cardTransactionsScreen.closeAllModals();
  await waitFor(() => expect(screen.queryByTestId('card-transactions-list')).toBeNull());
  const asked = jest.spyOn(globalThis, 'fetch');
  await cardTransactionsScreen.open({ cardId: 'SINGLE_USE' }, { strategy: 'modal' });
  expect(await screen.findByTestId('no-card-transactions')).toBeTruthy();
  expect(asked.mock.calls.filter(([url]) => String(url).includes('transaction-executions?'))).toEqual([]);
  asked.mockRestore();
  // The filter leads out of it.
  fireEvent.click(screen.getByTestId('card-filter'));
  const all = await screen.findByText('All cards');
  await act(() => delay(450));
  fireEvent.click(all);
  expect(await screen.findByTestId('card-transactions-list')).toBeTruthy();
});

test('whose card we have frozen is sent to us, and not to unfreeze it', async () => {
  await useGetCards.execute({});
  useGetCards.updateData({}, ([card]) => void Object.assign(card!, { status: 'FROZEN', statusReason: 'ADMIN' }));
  const cardId = useGetCards.getData({})![0]!.id;
  const transaction = { status: 'DECLINED', statusReason: 'CARD_FROZEN', cardId } as CardTransaction;
  renderInApp(<CardTransactionDetailsDescriptionSection transaction={transaction} />);
  expect((await screen.findByTestId('transaction-description')).textContent).toMatch(/Write to us/);
  expect(screen.queryByText(/Unfreeze/)).toBeNull();
  await useGetCards.execute({}, { staleAfterMs: 0 });
});

test('the analysis adds up to the payments of the month', async () => {
  await useSetCardsSpendingAnalysisDisclaimerConsent.execute({});
  const analysis = await useGenerateCardsSpendingAnalysis.execute({});
  if (!analysis.ok) throw new Error('No analysis');
  const readPence = (text: string) =>
    Math.round(Number(/-?£([\d,.]+\d)/.exec(text)![1]!.replace(',', '')) * 100) * (text.startsWith('-') ? -1 : 1);
  const [summary, parts] = analysis.data.sections;
  // On the first day of a month there may be none.
  const total = (parts?.items ?? []).reduce((sum, { text }) => sum + readPence(text), 0);
  expect(total).toBe(readPence(summary!.items[0]!.text));
});

test('an address stays an address on the map’s page', () => {
  const page = buildMapPage({ address: `"><script>alert('1')</script>`, languageCode: 'en', backgroundColor: '#fff', isDark: false });
  expect(page).not.toContain('<script>alert');
  expect(page).toContain('&amp;q=%22%3E%3Cscript%3Ealert(%271%27)');
});
