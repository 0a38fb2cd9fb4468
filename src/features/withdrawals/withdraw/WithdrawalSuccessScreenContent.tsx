import { useCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { PresentationView } from '@/core/ui/components/PresentationView';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { PositiveImage } from '@/core/ui/images/outcomeImages';
import { isTradingTypeIsa, useAccountTradingType } from '@/store/customer/customer';
import { useGetActiveWithdrawals } from '../activeWithdrawals';

type Props = ScreenProps<{ currency: string; amount: number; account: string }>;

export function WithdrawalSuccessScreenContent({ navigation, currency, amount, account }: Props) {
  const t = useTranslate();
  // The newest is the one that was just made, unless the list is still that of before. Larger ones are looked at first.
  const newest = useGetActiveWithdrawals({}).data?.[0];
  const isThisOne = newest?.currency === currency && newest.amount === amount;
  const format = useCurrencyFormatter('precision-2', currency);
  const submitted = t(
    isThisOne && newest.status === 'UNDER_REVIEW' ? 'withdrawal.submitted.checked' : 'payments.withdraw.request-submitted.description',
    { amount: format(amount), account },
  );
  const isFromIsa = isTradingTypeIsa(useAccountTradingType());
  return (
    <CoreScrollView
      contentContainerStyle={{ flexGrow: 1, justifyContent: 'center' }}
      bottomActionsProps={{ primaryButton: { text: t('UIControls.OK'), onPress: () => navigation?.close(), testID: 'next-button' } }}
    >
      <PresentationView
        ImageComponent={PositiveImage}
        title={t('Payment.submitted')}
        subtitle={isFromIsa ? `${submitted}\n\n${t('isa.money-left')}` : submitted}
      />
    </CoreScrollView>
  );
}
