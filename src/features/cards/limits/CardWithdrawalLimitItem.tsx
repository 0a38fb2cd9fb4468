import { useCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import type { CardLimit } from '../cardSchemas';
import { useGetCardsLimits } from '../cardsEndpoints';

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
    <CoreView
      flexDirection="row"
      alignItems="center"
      gap={12}
      padding={15}
      marginBottom={10}
      borderRadius={15}
      backgroundColor="highlightWarning"
      testID={testID}
    >
      <Icon name="status-warning-fill-no" size={24} color="warning" />
      <CoreText.DescriptionLight flex={1} lineHeight="compact">
        {t('cards.card-limits.unverified-withdrawal', { amount: format(limit.max) })}
      </CoreText.DescriptionLight>
    </CoreView>
  );
}
