import { useCurrencyFormatter, usePercentFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { DepositFee, DepositFeesByCurrency, DepositMethod, SavedDepositMethod } from '@/core/schemas/depositMethods';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { GroupHeader } from '@/core/ui/GroupHeader';
import { round } from '@/core/util/rounding';
import { Dash } from '@/core/util/symbols';
import { calculateDepositFee } from './depositFees';
import { type DepositMethodChoice, getHasDepositFee } from './depositMethodChoice';
import { DepositMethodItems } from './DepositMethodItems';
import { useDepositMethodsGrouping } from './useDepositMethodsGrouping';

export type DepositMethodsProps = {
  title?: string;
  depositMethods: readonly DepositMethod[];
  savedMethods: readonly SavedDepositMethod[];
  /** Absent while they aren't known. */
  depositFees: DepositFeesByCurrency | undefined;
  depositCurrency: string;
  depositAmount: number;
  onDepositMethodPress: (choice: DepositMethodChoice) => void;
  loadingMethodId?: string;
};

const none = {};

/** What a deposit can be paid with in one currency, each with what this amount costs. */
export function DepositMethods({
  title,
  depositMethods,
  savedMethods,
  depositFees,
  depositCurrency,
  depositAmount,
  onDepositMethodPress,
  loadingMethodId,
}: DepositMethodsProps) {
  const translate = useTranslate();
  const format = useCurrencyFormatter('precision-2', depositCurrency);
  const formatShort = useCurrencyFormatter('monetary-precision', depositCurrency);
  const formatPercent = usePercentFormatter('max-precision', 2);
  /** Of an amount that isn't known yet. */
  const describeRule = ({ fee, threshold, used }: DepositFee) => {
    const percent = formatPercent(fee);
    return threshold > used
      ? translate('Deposit.fee.appliedAfterLimit', { percent, currencyAmount: format(round(threshold - used, 2)) })
      : translate('payments.fee-column', { feeValue: percent });
  };
  const { depositMethodsGroupsByCurrency } = useDepositMethodsGrouping(depositMethods, savedMethods, depositFees ?? none);
  const groups = depositMethodsGroupsByCurrency.get(depositCurrency)?.filter(({ methods }) => methods.length > 0);
  return (
    <CoreView>
      {title !== undefined && <GroupHeader title={title} size="large" />}
      {!groups?.length && (
        <CoreText.DescriptionLight textAlign="center" margin={20}>
          {translate('Deposit.no-method.message')}
        </CoreText.DescriptionLight>
      )}
      {groups?.map(({ category, methods, depositFee }) => (
        <CoreView key={category} marginBottom={10}>
          {category !== 'none' && <GroupHeader title={translate(`Deposit.methods.${category}`)} />}
          <DepositMethodItems
            depositMethods={methods}
            onItemPress={onDepositMethodPress}
            loadingMethodId={loadingMethodId}
            getFeeText={(choice) => {
              if (!getHasDepositFee(choice)) return translate('Deposit.no-fee');
              if (!depositFees) return translate('payments.fee-column', { feeValue: Dash });
              if (!depositAmount && depositFee.fee > 0) return describeRule(depositFee);
              const fee = calculateDepositFee(depositAmount, depositFee);
              const { threshold, used } = depositFee;
              if (fee === undefined && depositFee.fee > 0)
                return translate('Deposit.fee.free-up-to', { limit: formatShort(round(threshold - used, 2)) });
              return fee === undefined ? translate('Deposit.no-fee') : translate('payments.fee-column', { feeValue: format(fee) });
            }}
          />
        </CoreView>
      ))}
    </CoreView>
  );
}
