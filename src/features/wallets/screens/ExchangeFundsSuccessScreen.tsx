import { useCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { ResultPage } from '@/core/ui/pages/ResultPage';
import type { ExchangeFundsSuccessParams } from '../exchangeFundsSuccessScreen';

export function ExchangeFundsSuccessScreen({ convertedFrom, convertedTo, navigation }: ScreenProps<ExchangeFundsSuccessParams>) {
  const t = useTranslate();
  const formatFrom = useCurrencyFormatter('precision-2', convertedFrom.currency);
  const formatTo = useCurrencyFormatter('precision-2', convertedTo.currency);
  const amounts = { fromCurrencyAmount: formatFrom(convertedFrom.amount), toCurrencyAmount: formatTo(convertedTo.amount) };
  return (
    <ResultPage
      state="done"
      title={t('UIControls.success')}
      description={convertedFrom.amount && convertedTo.amount ? t('payments.exchange-funds.success', amounts) : undefined}
      button={{ text: t('UIControls.done'), onPress: () => navigation?.close(), testID: 'next-button' }}
    />
  );
}
