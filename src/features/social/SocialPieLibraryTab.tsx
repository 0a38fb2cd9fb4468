import { useMemo, useState } from 'react';
import type { SocialPie } from '@/core/schemas/socialPies';
import { CoreView } from '@/core/ui/CoreView';
import { repeat } from '@/core/ui/repeat';
import { Skeleton } from '@/core/ui/Skeleton';
import { TabView } from '@/core/ui/tabView/TabView';
import { useEventCallback } from '@/core/util/hooks';
import { LibraryContext, PiesList, PiesListSkeleton } from './pie-library/PiesList';
import { type SocialPieLibraryMode, TabBarComponent } from './pie-library/TabBar';
import { LIBRARY_GROUP_NAME, getTopPiesGroupId } from './socialPiesSlice';

const routes = [
  { key: getTopPiesGroupId('copied'), tabEmoji: '★', tabLocalizationKey: 'social.pie-library.copied' },
  { key: getTopPiesGroupId('new'), tabEmoji: '✿', tabLocalizationKey: 'social.pie-library.new' },
  { key: LIBRARY_GROUP_NAME, tabEmoji: '♥', tabLocalizationKey: 'social.pie-library.saved' },
];

type Props = {
  mode: SocialPieLibraryMode;
  /** It is what the customer looks at. */
  isSelected: boolean;
  onPiePress: (pie: SocialPie) => void;
};

/** Pies that the community has shared, and those that the customer has saved. */
export function SocialPieLibraryTab({ mode, isSelected, onPiePress }: Props) {
  const [index, setIndex] = useState(0);
  const press = useEventCallback(onPiePress);
  const context = useMemo(() => ({ mode, onPiePress: press }), [mode, press]);
  return (
    <LibraryContext value={context}>
      <TabView
        lazy
        routes={routes}
        activeRouteIndex={index}
        onRouteIndexChange={setIndex}
        RouteComponent={PiesList}
        tabBar="custom"
        TabBarComponent={mode === 'restricted' ? RestrictedTabBar : FullTabBar}
        disableSwiping={!isSelected}
        testID="social-pies-library"
      />
    </LibraryContext>
  );
}

type BarProps = Omit<Parameters<typeof TabBarComponent>[0], 'mode'>;
const RestrictedTabBar = (props: BarProps) => <TabBarComponent {...props} mode="restricted" />;
const FullTabBar = (props: BarProps) => <TabBarComponent {...props} mode="full" />;

export const SocialPieLibraryTabSkeleton = ({ mode }: { mode: SocialPieLibraryMode }) => (
  <CoreView flex={1}>
    <Skeleton.Container flexDirection="row" gap={5} paddingHorizontal={20} paddingVertical={10}>
      {repeat(routes.length, <Skeleton.Bone flex={1} height={40} />)}
    </Skeleton.Container>
    <PiesListSkeleton mode={mode} />
  </CoreView>
);
