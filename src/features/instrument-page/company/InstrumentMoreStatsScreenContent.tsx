/*
 * Lists further statistics of a company in sections, each a framed box of rows below a title. The
 * screen loads the sections and knows the ticker, while the section component only draws and
 * passes its section back when "see all" is pressed. The screen then opens the summary for that
 * section's id.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { EmptyState } from '@/core/ui/components/EmptyState';
import { Missing } from '@/core/ui/components/Missing';
import { CoreFlatList } from '@/core/ui/CoreFlatList';
import { CoreView } from '@/core/ui/CoreView';
import { GroupHeader } from '@/core/ui/GroupHeader';
import { repeat } from '@/core/ui/repeat';
import { Skeleton } from '@/core/ui/Skeleton';
import { type CompanyDetailsSection, useGetCompanyMoreStats } from '../companyDetails';
import { CompanyDetailsRowItem } from './CompanyDetailsRowItem';
import { instrumentStatsSummaryScreen } from './companyScreens';

export function InstrumentMoreStatsScreenContent({ ticker }: { ticker: string }) {
  const stats = useGetCompanyMoreStats({ query: { ticker } });
  // Only missing data ends here. An empty list goes on to the list component, which shows the
  // empty state.
  if (!stats.data) return <Missing of={[stats]} Placeholder={InstrumentMoreStatsScreenSkeletons} />;
  return (
    <CoreFlatList
      data={stats.data}
      keyExtractor={({ title }) => title}
      ListEmptyComponent={EmptyState}
      renderItem={({ item }) => (
        <CompanyDetailsDataSection
          section={item}
          onViewAllPress={({ id, title }) => void instrumentStatsSummaryScreen.open({ ticker, title, type: id })}
          marginTop={20}
        />
      )}
    />
  );
}

export function CompanyDetailsDataSection({
  section,
  onViewAllPress,
  marginTop,
}: {
  section: CompanyDetailsSection;
  /**
   * Without it there is no link, even for a section that has more to show.
   */
  onViewAllPress?: (section: CompanyDetailsSection) => void;
  marginTop?: number;
}) {
  const translate = useTranslate();
  // The link's text and its handler are added together or not at all, since spreading `false` or
  // `undefined` adds no props. Rows are keyed by title, so titles must be unique within a section.
  return (
    <CoreView paddingHorizontal={20}>
      <GroupHeader
        compact
        disableLeftTitleSpacing
        disableRightTitleSpacing
        title={translate(section.title) ?? ''}
        marginTop={marginTop}
        marginBottom={10}
        {...(section.hasMore &&
          onViewAllPress && { rightText: translate('instrument.section.see-all'), onRightAreaPress: () => onViewAllPress(section) })}
      />
      <CoreView borderWidth={1} borderColor="stroke" borderRadius={20} paddingHorizontal={20} paddingVertical={15}>
        {section.rows.map((row, index) => (
          <CompanyDetailsRowItem key={row.title} row={row} variant="compact" isLast={index === section.rows.length - 1} />
        ))}
      </CoreView>
    </CoreView>
  );
}

const SectionSkeleton = ({ height }: { height: number }) => (
  <CoreView gap={10}>
    <CoreView flexDirection="row" justifyContent="space-between">
      <Skeleton.Bone width="20%" height={25} />
      <Skeleton.Bone width="15%" height={25} />
    </CoreView>
    <Skeleton.Bone height={height} />
  </CoreView>
);

/**
 * Each section adds 35 for its head and gap, so the heights are 223 once and 145 six times. With
 * six gaps of 20 that makes 1213, and `overflow` cuts off what goes beyond the screen.
 */
export const InstrumentMoreStatsScreenSkeletons = () => (
  <Skeleton.Container margin={20} gap={20} flex={1} overflow="hidden">
    <SectionSkeleton height={188} />
    {repeat(6, <SectionSkeleton height={110} />)}
  </Skeleton.Container>
);
