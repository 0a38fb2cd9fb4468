import { useCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreView } from '@/core/ui/CoreView';
import { openIdentityVerification } from '@/store/onboarding/readyToTrade';
import type { CardLimit } from '../cardSchemas';
import { useGetCardsLimits } from '../cardsEndpoints';
import { Warning } from '../dashboard/Warning';

const findLimit = (limits: readonly CardLimit[] | null | undefined) => limits?.find(({ type }) => type === 'UNVERIFIED_WITHDRAWAL');

/** Until the customer is verified, this one holds before all others. */
export const isWithdrawalLimitHighlighted = (limits: readonly CardLimit[] | null | undefined): boolean => findLimit(limits) !== undefined;

/** Nothing for whoever is verified. */
export function CardWithdrawalLimitItem({ testID }: { testID?: string }) {
  const t = useTranslate();
  const { data } = useGetCardsLimits({});
  const format = useCurrencyFormatter('precision-2', data?.currencyCode);
  const limit = findLimit(data?.limits);
  if (!limit) return null;
  return (
    <CoreView marginBottom={10}>
      <Warning
        text={t('cards.card-limits.unverified-withdrawal', { amount: format(limit.max) })}
        onPress={() => openIdentityVerification('cards')}
        testID={testID}
      />
    </CoreView>
  );
}
