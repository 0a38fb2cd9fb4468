/*
 * Shows one financial answer as an account item and works out whether it looks busy. Loading of
 * the question's configuration, of the close-only restrictions or of the question's KYC loader is
 * enough for that. The component only watches this work; starting it is left to whoever gives
 * `onPress`.
 */
import { useReduxState } from '@/core/centralStore/centralStore';
import { getKYCLoader, selectIsLoading } from '@/core/centralStore/loaders';
import { useAccountCurrencyCode, useCustomerDealer } from '@/store/customer/customer';
import { useGetCloseOnlyRestrictions } from '@/store/onboarding/useGetCloseOnlyRestrictions';
import { AccountInformationItem } from './AccountInformationItem';
import { type FinancialDetailsItemStatus, useGetFinancialDetailsQuestionConfigurationEndpoint } from './financialDetails';

type Props = {
  item: { key: string; keyText: string; value: string; status: FinancialDetailsItemStatus };
  onPress?: () => unknown;
  bottomSeparator?: boolean;
};

/** One answer on the customer's finances. It is busy while its change is being prepared. */
export function FinancialDetailsItemContent({ item: { key, keyText, value, status }, onPress, bottomSeparator }: Props) {
  const dealer = useCustomerDealer();
  const currency = useAccountCurrencyCode();
  // While the dealer or the currency is unknown, there is nothing to compare with, so the filter
  // accepts any request. Once both are known, key, dealer and currency must all agree: loading
  // question 'a' doesn't make the row of 'b' busy.
  const isLoadingQuestion = useGetFinancialDetailsQuestionConfigurationEndpoint.useIsLoading(
    ({ query }) => !dealer || !currency || (query.questionKey === key && query.dealer === dealer && query.currency === currency),
  );
  const isLoadingRestrictions = useGetCloseOnlyRestrictions.useIsLoading({ query: { questionKey: key } });
  const isChecking = useReduxState(selectIsLoading(getKYCLoader(key)));
  // A non-editable item loses its press handler, even if the caller gave one.
  return (
    <AccountInformationItem
      testID={key}
      keyText={keyText}
      valueText={value}
      status={status}
      onPress={status === 'non-editable' ? undefined : onPress}
      isLoading={isLoadingQuestion || isLoadingRestrictions || isChecking}
      bottomSeparator={bottomSeparator}
    />
  );
}
