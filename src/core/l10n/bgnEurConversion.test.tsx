import { act, renderHook } from '@testing-library/react';
import type { ReactNode } from 'react';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { type CustomerFacts, setCustomerFactsSource } from '@/core/util/customerFacts';
import { CustomerIdsEligibleForEurBgnConversion, getCurrencyFormatterWithBgnEurConversion } from './bgnEurConversion';
import {
  CfdHistoryCurrencyContext,
  useAccountCurrencyFormatterWithBgnEurConversion,
  useAmountWithBgnEurConversion,
  useCfdHistoryCurrencyFormatterWithBgnEurConversion,
  useDisplayConversionCurrency,
} from './useBgnEurConversion';

const levAccount: CustomerFacts = {
  isLoggedIn: true,
  customerId: 1,
  dealer: 'KORA',
  tradingType: 'CFD',
  accountId: 10,
  currencyCode: 'BGN',
};
const euroAccount: CustomerFacts = { ...levAccount, customerId: 2, accountId: 20, currencyCode: 'EUR' };

beforeAll(() => {
  CustomerIdsEligibleForEurBgnConversion.add(2);
  void appLocalStorage.set('isEurDisplayConversionEnabledByAccountId', { 10: true, 20: true });
  void appLocalStorage.set('isBgnDisplayConversionEnabledByAccountId', { 10: true, 20: true });
});

test.each<[string, CustomerFacts, string]>([
  ['lev as euro', levAccount, '€100.00'],
  ['euro as lev, for those who may', euroAccount, 'BGN\u00A0382.53'],
  ['euro as they are, for others', { ...euroAccount, customerId: 3 }, '€195.58'],
  ['another account of the customer', { ...levAccount, accountId: 11 }, 'BGN\u00A0195.58'],
  ['no CFD account', { ...levAccount, tradingType: 'EQUITY' }, 'BGN\u00A0195.58'],
  ['another dealer', { ...levAccount, dealer: 'ZELVCY' }, 'BGN\u00A0195.58'],
])('%s', (_, facts, text) => {
  setCustomerFactsSource({ getFacts: () => facts, subscribe: () => () => {} });
  expect(renderHook(() => useAccountCurrencyFormatterWithBgnEurConversion('precision-2')).result.current(195.583)).toBe(text);
});

test('only amounts in the other currency of the two are converted', () => {
  setCustomerFactsSource({ getFacts: () => levAccount, subscribe: () => () => {} });
  const formatIn = (currency: string) => {
    const wrapper = ({ children }: { children: ReactNode }) => (
      <CfdHistoryCurrencyContext.Provider value={currency}>{children}</CfdHistoryCurrencyContext.Provider>
    );
    return renderHook(() => useCfdHistoryCurrencyFormatterWithBgnEurConversion('precision-2'), { wrapper }).result.current(195.583);
  };
  expect(['BGN', 'EUR', 'USD'].map(formatIn)).toEqual(['€100.00', '€195.58', '$195.58']);

  const amounts = [{ value: 195.583, currency: 'BGN' }, { currency: 'BGN' }, { value: 5, currency: 'EUR' }];
  expect(amounts.map((amount) => renderHook(() => useAmountWithBgnEurConversion(amount)).result.current)).toEqual([
    { value: 100, currency: 'EUR' },
    { value: undefined, currency: 'EUR' },
    { value: 5, currency: 'EUR' },
  ]);
  expect(getCurrencyFormatterWithBgnEurConversion('en', 'precision-2', 'EUR')(195.583)).toBe('€100.00');
});

test('the choice shows at once', () => {
  setCustomerFactsSource({ getFacts: () => levAccount, subscribe: () => () => {} });
  const { result } = renderHook(useDisplayConversionCurrency);
  expect(result.current).toBe('EUR');
  act(() => void appLocalStorage.set('isEurDisplayConversionEnabledByAccountId', { 10: false }));
  expect(result.current).toBeUndefined();
});
