import type { ReactNode } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { CashIsaCollapsibleSections } from '@/core/schemas/cashIsa';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { useLocalStorageValue } from '@/core/storage/localStorageClient';
import { SectionHeaderRow } from '@/core/ui/components/SectionHeaderRow';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreView } from '@/core/ui/CoreView';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { useGetActiveWithdrawals } from '@/features/withdrawals/activeWithdrawals';
import { withdrawalRequestsScreen } from '@/features/withdrawals/withdrawalRequestsScreen';
import { MultipleWithdrawalsWidgetContent, SingleWithdrawalWidgetContent } from '@/features/withdrawals/withdrawalWidgetContents';
import { getAccountId, useAccountId } from '@/store/customer/customer';
import { IsaTaxYearAllowance, IsaTaxYearAllowanceProgressBar } from '../IsaAllowance';
import { IsaReplaceableFundsSection, useIsaReplaceableFundsVisible } from '../IsaReplaceableFunds';

type SectionType = keyof CashIsaCollapsibleSections;

const CashIsaSectionsTitleKeys = {
  withdrawals: 'label.withdrawals',
  isaReplaceableFunds: 'label.replaceable-funds',
  isaAllowance: 'label.isa-allowance',
} as const satisfies Record<SectionType, string>;

export function useIsCashIsaSectionCollapsed(type: SectionType): boolean {
  const accountId = useAccountId() ?? 0;
  return useLocalStorageValue(appLocalStorage, 'cashIsaCollapsibleSections')[accountId]?.[type] ?? false;
}

function setIsCollapsed(type: SectionType, isCollapsed: boolean): void {
  const accountId = getAccountId() ?? 0;
  void appLocalStorage.update('cashIsaCollapsibleSections', ({ value }) => void ((value[accountId] ??= {})[type] = isCollapsed));
}

type Props = { type: SectionType; Folded?: () => ReactNode; children: ReactNode };

/** Stays folded away for the account on which the customer did it. */
function Section({ type, Folded, children }: Props) {
  const translate = useTranslate();
  const isCollapsed = useIsCashIsaSectionCollapsed(type);
  return (
    <CoreView testID={`cash-isa-section-${type}`}>
      <SectionHeaderRow
        title={translate(CashIsaSectionsTitleKeys[type])}
        hasTopSeparator
        isCollapsed={isCollapsed}
        onPress={() => setIsCollapsed(type, !isCollapsed)}
      />
      {isCollapsed ? Folded && <Folded /> : children}
    </CoreView>
  );
}

/** Only while money is on its way out. */
export function CashIsaHomeScreenWithdrawalsSection() {
  const { data: withdrawals } = useGetActiveWithdrawals({});
  const open = withdrawalRequestsScreen.useOpen({});
  const isCollapsed = useIsCashIsaSectionCollapsed('withdrawals');
  const [first, second] = withdrawals ?? [];
  return (
    <CoreAnimations.Collapsible collapsed={!first} disableAnimation={isCollapsed}>
      <Section type="withdrawals">
        <CoreView
          marginHorizontal={DefaultScrollViewPadding}
          marginBottom={20}
          padding={15}
          borderRadius={20}
          backgroundColor="altBackground"
          onPress={open}
          testID="cash-isa-withdrawals"
        >
          {withdrawals && second ? (
            <MultipleWithdrawalsWidgetContent withdrawals={withdrawals} avatarGapColor="altBackground" />
          ) : first ? (
            <SingleWithdrawalWidgetContent withdrawal={first} avatarGapColor="altBackground" />
          ) : (
            // While it closes.
            <CoreView height={70} />
          )}
        </CoreView>
      </Section>
    </CoreAnimations.Collapsible>
  );
}

const FoldedAllowance = () => <IsaTaxYearAllowanceProgressBar marginHorizontal={DefaultScrollViewPadding} marginBottom={20} />;

export const CashIsaTaxYearAllowanceSection = () => (
  <Section type="isaAllowance" Folded={FoldedAllowance}>
    <IsaTaxYearAllowance sourceUI="portfolio" />
  </Section>
);

export const CashIsaReplaceableFundsSection = () =>
  useIsaReplaceableFundsVisible() && (
    <Section type="isaReplaceableFunds">
      <IsaReplaceableFundsSection />
    </Section>
  );
