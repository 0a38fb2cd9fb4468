import { useCurrencyFormatter, usePercentFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';
import { KeyValueItem } from '@/core/ui/KeyValueItem';
import { Loader } from '@/core/ui/Loader';
import { Retry } from '@/core/ui/Retry';
import { useCustomerDealer } from '@/store/customer/customer';
import { useGetFreeShareProbabilities } from '../inviteEndpoints';
import { useInviteAFriendInfo } from './inviteAFriendInfo';

/** What a free share may be worth, and how likely that is. */
export function FreeSharesDisclosureFlyoutContent() {
  const translate = useTranslate();
  const insets = useContainerSafeAreaInsets();
  const dealer = useCustomerDealer();
  const info = useInviteAFriendInfo();
  const { data, error, isLoading, refresh } = useGetFreeShareProbabilities(dealer ? { query: { dealer } } : null);
  const formatMoney = useCurrencyFormatter('monetary-precision', info.eligible ? info.currencyCode : undefined);
  const formatShare = usePercentFormatter('max-precision', 2);
  return (
    <CoreView paddingBottom={getFooterBottomOffset(insets)}>
      <CoreText.ContentLight paddingHorizontal={20} paddingBottom={10}>
        {translate('invite-a-friend.share-value')}
      </CoreText.ContentLight>
      {data?.map(({ from, to, probability }) => (
        <KeyValueItem.HorizontalV2
          key={from}
          paddingHorizontal={20}
          keyText={translate('invite-a-friend.share-value.range', { from: formatMoney(from), to: formatMoney(to) })}
          valueText={formatShare(probability)}
        />
      ))}
      {!data && (error ? <Retry flex="unset" isLoading={isLoading} onRetry={refresh} /> : <Loader flex="unset" marginVertical={20} />)}
    </CoreView>
  );
}
