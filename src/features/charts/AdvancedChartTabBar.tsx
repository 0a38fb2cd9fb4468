import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerDimensions } from '@/core/layout/container';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { Skeleton } from '@/core/ui/Skeleton';
import { useColors } from '@/core/ui/theme';
import { range } from '@/core/util/collections';
import { InstrumentAvatar } from '@/features/instruments/InstrumentAvatar';
import { searchScreen } from '@/features/search/searchScreen';
import {
  type AdvancedChartTab,
  openAdvancedChartTabWithTicker,
  removeAdvancedChartTab,
  selectAdvancedChartTab,
  useAdvancedChartTabName,
  useGetAdvancedChartTabs,
} from './advancedChartTabs';

export const AdvancedChartTabsHeight = 60;
const ITEM_HEIGHT = 40;
const ITEM_SKELETON_WIDTH = 124;
const GAP = 10;

export function AdvancedChartTabs() {
  const { data } = useGetAdvancedChartTabs({});
  if (!data || data.tabs.length === 0) return <AdvancedChartTabsSkeleton />;
  return (
    <CoreView flexDirection="row" alignItems="center" height={AdvancedChartTabsHeight} paddingHorizontal={GAP} gap={GAP}>
      <CoreScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={{ gap: GAP }}>
        {data.tabs.map((tab) => (
          <Tab key={tab.id} tab={tab} isSelected={tab.id === data.selectedTabId} canClose={data.tabs.length > 1} />
        ))}
      </CoreScrollView>
      <AddTabButton />
    </CoreView>
  );
}

function Tab({ tab, isSelected, canClose }: { tab: AdvancedChartTab; isSelected: boolean; canClose: boolean }) {
  const colors = useColors();
  const translate = useTranslate();
  const name = useAdvancedChartTabName(tab);
  return (
    <CoreView
      flexDirection="row"
      alignItems="center"
      height={ITEM_HEIGHT}
      borderRadius={10}
      backgroundColor={isSelected ? colors.highlightBrand : colors.altBackground}
    >
      <CoreView
        flexDirection="row"
        alignItems="center"
        height={ITEM_HEIGHT}
        gap={8}
        paddingLeft={8}
        paddingRight={canClose ? 0 : 12}
        role="tab"
        aria-selected={isSelected}
        onPress={() => selectAdvancedChartTab(tab.id)}
      >
        <InstrumentAvatar ticker={tab.instruments[0]?.ticker ?? ''} size={24} />
        <CoreText.DescriptionRegular plain lineHeight="compact" numberOfLines={1} maxWidth={160}>
          {name}
        </CoreText.DescriptionRegular>
      </CoreView>
      {canClose && (
        <Icon
          name="close-small"
          size={12}
          containerSize={32}
          color={isSelected ? 'brand' : 'strongStroke'}
          aria-label={translate('advanced-chart.close-tab', { name })}
          onPress={() => removeAdvancedChartTab(tab.id)}
          testID="chart-close-button"
        />
      )}
    </CoreView>
  );
}

export function AddTabButton() {
  const translate = useTranslate();
  const { stroke } = useColors();
  const open = () =>
    searchScreen.open(
      {
        mode: 'select-instrument',
        sourceUI: 'home-advanced-mode-chart-context-menu',
        disableSelectViewOnlyInstrument: false,
        folderNavigationHistory: [],
        onInstrumentPress: openAdvancedChartTabWithTicker,
      },
      { strategy: 'modal' },
    );
  return (
    <CoreView
      width={ITEM_HEIGHT}
      height={ITEM_HEIGHT}
      alignItems="center"
      justifyContent="center"
      borderRadius={ITEM_HEIGHT / 2}
      borderWidth={1}
      borderColor={stroke}
      aria-label={translate('advanced-chart.add-tab')}
      onPress={open}
      testID="add-tab-button"
    >
      <Icon name="plus-size-default-outline-no-platform-mobile" size={16} color="brand" />
    </CoreView>
  );
}

export function AdvancedChartTabsSkeleton() {
  const { width } = useContainerDimensions();
  return (
    <Skeleton.Container
      flexDirection="row"
      alignItems="center"
      height={AdvancedChartTabsHeight}
      paddingLeft={GAP}
      gap={GAP}
      overflow="hidden"
    >
      {range(0, width / (ITEM_SKELETON_WIDTH + GAP)).map((index) => (
        <Skeleton.Bone key={index} width={ITEM_SKELETON_WIDTH} height={ITEM_HEIGHT} />
      ))}
    </Skeleton.Container>
  );
}
