import { useCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { KeyValueItem } from '@/core/ui/KeyValueItem';
import { ProgressBar } from '@/core/ui/ProgressBar';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { useAccountCurrencyCode } from '@/store/customer/customer';
import { useGetIsaCashbackDetails } from '../isaCashback';

/** How much of the promised money has come. */
export function IsaCashbackDistribution() {
  const translate = useTranslate();
  const { data } = useGetIsaCashbackDetails({});
  const accountCurrency = useAccountCurrencyCode();
  const format = useCurrencyFormatter('precision-2', data?.currency ?? accountCurrency);
  if (!data?.enabled || data.distributedCashback === undefined || data.remainingCashback === undefined) return null;
  return (
    <CoreView
      marginHorizontal={DefaultScrollViewPadding}
      marginBottom={20}
      padding={15}
      borderRadius={20}
      backgroundColor="altBackground"
      testID="isa-cashback"
    >
      <CoreText.ContentStrong lineHeight="compact">{translate('isa.cashback.title')}</CoreText.ContentStrong>
      {data.distributedPercentage !== undefined && (
        <ProgressBar marginVertical={10} backgroundColor="stroke" progress={data.distributedPercentage} />
      )}
      <KeyValueItem.HorizontalV2 variant="compact" keyText={translate('label.received')} valueText={format(data.distributedCashback)} />
      <KeyValueItem.HorizontalV2
        variant="compact"
        keyText={translate('isa.cashback.remaining')}
        valueText={format(data.remainingCashback)}
      />
    </CoreView>
  );
}
