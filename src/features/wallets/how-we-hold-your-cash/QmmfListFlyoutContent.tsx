/*
 * Lists the money-market funds below a header text that the opener passes in. It uses the same
 * loader as the cash breakdown, so waiting, failure and an empty list look alike in both.
 */
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';
import { ListItem } from '@/core/ui/ListItem';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { openUrlInBrowser } from '@/core/util/openUrl';
import { type ConsentableFund, useGetQmmfList } from '../cashDistribution';
import { CashDistributionItemAvatar } from './CashDistributionBreakdownList';
import { CashDistributionBreakdownLoader } from './CashDistributionBreakdownLoader';

/**
 * Kept outside the content component, so its identity is stable and the rows aren't rebuilt on
 * each render. A fund without a `kidUrl` gets no button, and one without a picture of its own
 * falls back to the common one.
 */
const FundList = ({ data }: { data: ConsentableFund[] }) =>
  data.map(({ id, instrumentId, description, kidUrl }) => (
    <ListItem.Master
      key={id}
      title={description}
      description={instrumentId}
      LeftColumnContentComponent={() => <CashDistributionItemAvatar filename={id} fallbackFilename="qmmfs" size={32} name={description} />}
      {...(kidUrl && { rightButtonIcon: 'external-link', onRightButtonPress: () => openUrlInBrowser(kidUrl) })}
    />
  ));

export const QmmfListFlyoutContent = ({ header }: { header: string }) => (
  <CoreView marginBottom={getFooterBottomOffset(useContainerSafeAreaInsets())}>
    <CoreText.DescriptionLight marginHorizontal={DefaultScrollViewPadding}>{header}</CoreText.DescriptionLight>
    <CashDistributionBreakdownLoader endpointResult={useGetQmmfList({})} DataLoadedComponent={FundList} />
  </CoreView>
);
