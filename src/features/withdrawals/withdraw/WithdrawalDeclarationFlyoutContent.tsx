import { useCurrencyFormatter, useDateFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { FlyoutActions } from '@/core/layout/flyouts/flyoutPortals';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { refuseUnreadPress } from '@/core/ui/components/refuseUnreadPress';
import { CoreText } from '@/core/ui/CoreText';
import { readMoment } from '@/core/util/calendarDate';
import type { WithdrawalDeclaration } from './withdrawalDeclarationFlyout';

type Props = FlyoutContentProps<WithdrawalDeclaration & { onAccept: (close: () => void) => void }, boolean>;

export function WithdrawalDeclarationFlyoutContent({ currency, amount, date, onAccept, close }: Props) {
  const t = useTranslate();
  const formatAmount = useCurrencyFormatter('precision-2', currency);
  const formatDate = useDateFormatter('1 Jan 1970');
  return (
    <>
      <CoreText.ContentLight textAlign="center" marginHorizontal={20} marginVertical={10}>
        {amount > 0
          ? t('Withdraw.declaration.message', { date: formatDate(readMoment(date) ?? NaN), currencyAmount: formatAmount(amount) })
          : t('Withdraw.declaration.message.first')}
      </CoreText.ContentLight>
      <FlyoutActions
        primaryButton={{
          text: t('UIControls.accept'),
          onPress: () => refuseUnreadPress() || onAccept(() => close(true)),
          testID: 'declaration-accept',
        }}
        secondaryButton={{ text: t('UIControls.decline'), onPress: () => close(), testID: 'declaration-decline' }}
      />
    </>
  );
}
