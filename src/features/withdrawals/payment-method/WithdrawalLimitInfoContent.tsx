import { useCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { KeyValueItem } from '@/core/ui/KeyValueItem';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';

/** How much one payout method takes, in the currency that its limit is in. */
export function WithdrawalLimitInfoContent({ limit, currency }: { limit: number; currency: string }) {
  const t = useTranslate();
  const format = useCurrencyFormatter('precision-2', currency);
  return (
    <CoreView paddingHorizontal={DefaultScrollViewPadding} paddingBottom={20} gap={10} testID="withdrawal-limit-info-flyout">
      <CoreText.ContentLight>{t('payments.withdrawal-limit.verified')}</CoreText.ContentLight>
      <KeyValueItem.HorizontalV2 keyText={t('label.withdrawal-limit')} valueText={format(limit)} />
    </CoreView>
  );
}
