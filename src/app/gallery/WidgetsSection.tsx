/*
 * Lays out group headers, an expander header and widget tiles in several variants as one scrolling
 * page of fixed sample data. Nothing is loaded or kept in state: the amounts are literal strings,
 * and each handler is the same empty function. The small components declared before the page are
 * handed to tiles as component types, not as elements, so the tile renders them and supplies their
 * props.
 */
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { ExpanderHeader, GroupHeader, type GroupHeaderSize } from '@/core/ui/GroupHeader';
import { ProgressBar } from '@/core/ui/ProgressBar';
import { SkeletonColorRoot } from '@/core/ui/Skeleton';
import { Widget, WidgetSkeleton } from '@/core/ui/Widget';

/**
 * Handlers are passed where a variant is to be shown with one and left out where it isn't, as in
 * the two failed tiles at the end.
 */
const noop = () => {};
/**
 * The type rejects a misspelt size, but a size added to the type doesn't appear here by itself.
 * Each value is also the React key, so it may stand here only once.
 */
const sizes: GroupHeaderSize[] = ['small', 'normal', 'large', 'xl'];
const Allowance = () => (
  <CoreView gap={8}>
    <CoreText.ContentStrong monospacedDigits>£12,450.00</CoreText.ContentStrong>
    <ProgressBar progress={62} />
  </CoreView>
);
/**
 * Stays outside the page component: declared inside, it would be a new type on each render, and
 * React would remount it.
 */
const Button = ({ showSkeletons }: { showSkeletons: boolean }) =>
  showSkeletons ? <WidgetSkeleton.ButtonTiny /> : <CoreButton.PrimaryTiny text="Invest" hug={false} onPress={noop} />;

export function WidgetsSection() {
  return (
    <SkeletonColorRoot>
      <CoreScrollView contentContainerStyle={{ paddingVertical: 10 }}>
        {sizes.map((size) => (
          <GroupHeader
            key={size}
            size={size}
            title={`Group ${size}`}
            rightText="£1,204.10"
            rightIcon="info"
            onRightAreaPress={noop}
            bottomSeparator
          />
        ))}
        <GroupHeader title="Investments" titleIcon="info" onTitleIconPress={noop} description="What you hold in this account" />
        <GroupHeader title="Upcoming" RightButtonComponent={CoreButton.LinkSmall} rightButtonText="Show all" onRightButtonPress={noop} />
        <ExpanderHeader title="Show 12 more" onPress={noop} topSeparator bottomSeparator />
        <CoreView backgroundColor="altBackground" padding={20} gap={12}>
          <CoreView flexDirection="row" gap={12}>
            <Widget.KeyValueTile flex={1} title="Investments" description="£36,410.55" onPress={noop} />
            <Widget.KeyValueTile flex={1} title="Free cash" description="£1,204,100.25" onPress={noop} />
          </CoreView>
          <CoreView flexDirection="row" gap={12}>
            <Widget.KeyValueTile
              flex={1}
              title="Pension"
              description="£120.00"
              alignAdditionalContent="bottom"
              AdditionalContent={Button}
            />
            <Widget.KeyValueTile flex={1} title="Pension" loading alignAdditionalContent="bottom" AdditionalContent={Button} />
          </CoreView>
          <Widget.GroupHeaderTile title="ISA allowance" rightText="2026/27" AdditionalContent={Allowance} onPress={noop} />
          <Widget.GroupHeaderTile title="ISA allowance" loading height={82} />
          <Widget.KeyValueTile title="Tax relief" failed onRetry={noop} />
          <Widget.KeyValueTile title="Tax relief" failed />
        </CoreView>
      </CoreScrollView>
    </SkeletonColorRoot>
  );
}
