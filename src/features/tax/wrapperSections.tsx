import { CoreView, type CoreViewProps } from '@/core/ui/CoreView';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { isTradingTypeIsa, useAccountTradingType } from '@/store/customer/customer';
import { IsaCashbackDistribution } from './isa/IsaCashbackDistribution';
import { IsaTaxYearAllowance } from './IsaAllowance';
import { SippContributionsWidgets } from './pension/SippContributionsWidgets';

// What an ISA or a pension adds to the list of its portfolio

type Props = Pick<CoreViewProps, 'onLayout'>;

export const useIsaAllowanceVisible = (): boolean => isTradingTypeIsa(useAccountTradingType());

/** Beneath its bar, which stays while the section is folded away. */
export const IsaUtilization = ({ onLayout }: Props) => (
  <CoreView onLayout={onLayout} paddingBottom={10}>
    <IsaTaxYearAllowance sourceUI="portfolio" hasBar={false} />
    <IsaCashbackDistribution />
  </CoreView>
);

export const useSippContributionsVisible = (): boolean => useAccountTradingType() === 'SIPP';

export const SippUtilization = ({ onLayout }: Props) => (
  <CoreView onLayout={onLayout} paddingHorizontal={DefaultScrollViewPadding} paddingBottom={20}>
    <SippContributionsWidgets />
  </CoreView>
);
