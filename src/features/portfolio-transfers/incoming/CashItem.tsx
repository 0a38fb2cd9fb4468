import type { Ref } from 'react';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreView } from '@/core/ui/CoreView';
import type { FormFieldHandle } from '@/core/ui/inputs/FormField';
import { ListItem } from '@/core/ui/ListItem';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import type { ScrollViewRef } from '@/core/ui/scrollToElementInScrollView';
import { HorizontalSeparator } from '@/core/ui/separators';
import { shouldDisplayTaxYearCashOption } from '../brokers/brokerSettings';
import type { IsaPortfolioTransferSubscription } from '../transferRecords';
import { CashAmountInput } from './CashAmountInput';

type Props = {
  ref?: Ref<FormFieldHandle>;
  title: string;
  description: string;
  taxYearsSubscription: IsaPortfolioTransferSubscription | undefined;
  isCashOptionSelected: boolean;
  toggleCashOptionSelected: () => void;
  onCashChange: (amount: number | undefined) => void;
  onInputIsValidChange?: (isValid: boolean) => void;
  scrollViewRef?: ScrollViewRef;
};

/** Cash of some tax years that comes along with the holdings. */
export function CashItem({
  ref,
  title,
  description,
  taxYearsSubscription,
  isCashOptionSelected,
  toggleCashOptionSelected,
  onCashChange,
  onInputIsValidChange,
  scrollViewRef,
}: Props) {
  if (!shouldDisplayTaxYearCashOption(taxYearsSubscription)) return null;
  return (
    <CoreView>
      <ListItem.Master
        switch
        title={title}
        description={description}
        selected={isCashOptionSelected}
        onPress={() => {
          toggleCashOptionSelected();
          onCashChange(undefined);
        }}
      />
      <CoreAnimations.Collapsible collapsed={!isCashOptionSelected} comesIntoSight>
        <CoreView marginHorizontal={DefaultScrollViewPadding} marginTop={8} marginBottom={12}>
          <CashAmountInput
            ref={ref}
            value={taxYearsSubscription?.amount}
            onChange={onCashChange}
            isActive={isCashOptionSelected}
            onIsValidChange={onInputIsValidChange}
            scrollViewRef={scrollViewRef}
          />
        </CoreView>
      </CoreAnimations.Collapsible>
      <HorizontalSeparator marginHorizontal={20} />
    </CoreView>
  );
}
