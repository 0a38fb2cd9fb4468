import type { ReactNode } from 'react';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreTable } from '@/core/ui/table/CoreTable';
import type { CoreTableProps } from '@/core/ui/table/CoreTableContent';
import { HomeAdvancedModeTableSkeleton } from '@/core/ui/table/HomeAdvancedModeTableSkeleton';
import { useOpenInAdvancedHome } from '@/features/charts/useOpenInAdvancedHome';
import { AdvancedHomeTableRowHeight } from '@/features/instruments/homeAdvancedModeTableCells';
import { useAccountTradingDataFailedWithNoData, useAccountTradingDataIsInitiallyLoading } from '@/store/account/accountTradingData';
import { AccountTradingDataRetryComponent } from '@/store/account/AccountTradingDataRetryComponent';
import { useAccountId } from '@/store/customer/customer';

/** What tables of positions and orders wait for. */
export function WithAccountTradingData({ children }: { children: ReactNode }) {
  const isLoading = useAccountTradingDataIsInitiallyLoading();
  if (useAccountTradingDataFailedWithNoData()) return <AccountTradingDataRetryComponent />;
  return (
    <CoreAnimations.FadeInOut flex={1} condition={!isLoading} FalseComponent={HomeAdvancedModeTableSkeleton}>
      {children}
    </CoreAnimations.FadeInOut>
  );
}

type Props<Item, Group> = Omit<CoreTableProps<Item, Group>, 'id' | 'rowHeight' | 'onRowPress'> & {
  name: string;
  getTicker: (item: Item) => string | undefined;
};

/** Each account's table keeps its own columns and order. A row that is pressed shows its instrument in the charts. */
export function AccountTable<Item, Group = unknown>({ name, getTicker, ...props }: Props<Item, Group>) {
  const id = `${name}-${useAccountId() ?? 0}`;
  const open = useOpenInAdvancedHome();
  return (
    <CoreTable
      {...props}
      key={id}
      id={id}
      rowHeight={AdvancedHomeTableRowHeight}
      onRowPress={(item) => {
        const ticker = getTicker(item);
        if (ticker) open(ticker);
      }}
    />
  );
}
