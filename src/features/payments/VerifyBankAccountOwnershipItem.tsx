import { useCallback } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { ListItem } from '@/core/ui/ListItem';
import { PaymentMethodAvatar } from './PaymentMethodAvatar';

type Way = 'automatic' | 'manual';
const marks = { automatic: 'INSTANT_BANKING', manual: 'BANK' } as const;

type Props = { type: Way; onPress: (type: Way) => unknown; loading?: boolean; disabled?: boolean };

/** One way to show that a bank account is one's own. */
export function VerifyBankAccountOwnershipItem({ type, onPress, loading, disabled }: Props) {
  const t = useTranslate();
  const Picture = useCallback(() => <PaymentMethodAvatar paymentMethodType={marks[type]} size={50} />, [type]);
  return (
    <ListItem.RightArrow
      title={t(`payments.withdraw.bank-account-verification.${type}`)}
      description={t(`payments.withdraw.bank-account-verification.${type}.description`)}
      LeftColumnContentComponent={Picture}
      backgroundColor="altBackground"
      borderRadius={20}
      loading={loading}
      disabled={disabled}
      onPress={() => onPress(type)}
      testID={`bank-account-verification-${type}`}
    />
  );
}
