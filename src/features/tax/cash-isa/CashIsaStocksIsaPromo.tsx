import { useTranslate } from '@/core/l10n/useTranslate';
import { Promo } from '@/core/ui/components/Promo';
import { CashIsaCroppedImage } from '@/core/ui/images/moneyImages';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { useGetCashIsaSummary } from '@/features/wallets/cashIsaEndpoints';
import { useAccountId } from '@/store/customer/customer';
import { Customer } from '@/store/customer/customerActions';
import { useRetrieveCustomerAccounts } from '@/store/customer/customerRecords';

/** For who saves in a cash ISA and has none for shares yet. Sent away, it stays away from that account. */
export function CashIsaStocksIsaPromo() {
  const translate = useTranslate();
  const accountId = useAccountId();
  const { data: summary } = useGetCashIsaSummary({});
  const { data: accounts } = useRetrieveCustomerAccounts();
  const hasStocksIsa = accounts?.LIVE.some(({ tradingType, readyToTrade }) => tradingType === 'ISA' && readyToTrade);
  if (!summary?.stocksIsaPromoEnabled || !accounts || hasStocksIsa) return null;
  return (
    <Promo
      id={`cash-isa-stocks-isa-${accountId}`}
      text={translate('isa.stocks-isa-promo.title')}
      description={translate('isa.stocks-isa-promo.description')}
      ImageComponent={CashIsaCroppedImage}
      marginHorizontal={DefaultScrollViewPadding}
      marginVertical={20}
      // One that isn't set up yet is gone on with.
      onPress={() =>
        Customer.actions.switchAccount({ type: 'by-trading-type', subSystem: 'LIVE', tradingType: 'ISA', sourceUI: 'isa-intro' })
      }
    />
  );
}
