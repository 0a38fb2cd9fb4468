/*
 * Shows the social tabs in a tab view, with the terms guard laid over them as a later sibling. The
 * routes, the selected index and its setter come from the social tabs store, so this screen holds
 * no selection of its own. The tab view hands a route to Scene for its content, or to SceneLoader
 * for what stands in until then.
 */
import type { ComponentType } from 'react';
import type { SocialPie } from '@/core/schemas/socialPies';
import { CoreView } from '@/core/ui/CoreView';
import type { TabBarRoute } from '@/core/ui/tabView/TavoTabBar';
import { TavoTabView, type TavoTabSceneProps } from '@/core/ui/tabView/TavoTabView';
import { SocialTermsGuard } from '../post-pieces/SocialTermsGuard';
import { sharedPieScreen } from '../sharedPieScreen';
import { SocialPieLibraryTab, SocialPieLibraryTabSkeleton } from '../SocialPieLibraryTab';
import { useSocialTabsStore } from '../socialTabsStore';
import { CommunitiesTab } from './CommunitiesTab';
import { HomeFeedTab } from './HomeFeedTab';

type SceneProps = TavoTabSceneProps<TabBarRoute>;

const openPie = ({ id }: SocialPie) => void sharedPieScreen.open({ pieId: id, shouldGoToComments: false, source: 'social-pies-library' });

const PieLibrary = ({ viewState }: SceneProps) => (
  <SocialPieLibraryTab mode="full" isSelected={viewState === 'active'} onPiePress={openPie} />
);

/**
 * Keyed by route key. Scene shows the pie library for a key that isn't here, so a further tab
 * needs an entry or it will show pies.
 */
const scenes: Record<string, ComponentType> = { 'home-feed': HomeFeedTab, communities: CommunitiesTab };

function Scene(props: SceneProps) {
  const Content = scenes[props.route.key];
  return Content ? <Content /> : <PieLibrary {...props} />;
}

const SceneLoader = ({ route }: { route: TabBarRoute }) =>
  route.key === 'pie-library' ? <SocialPieLibraryTabSkeleton mode="full" /> : <CoreView flex={1} />;

/** What people think, where they talk, and what they put their money in. */
export function SocialScreenContent() {
  const { routes, index, setTabNavigationIndex } = useSocialTabsStore();
  return (
    <CoreView flex={1}>
      <TavoTabView
        lazy
        routes={routes}
        index={index}
        onIndexChange={setTabNavigationIndex}
        SceneComponent={Scene}
        SceneLoaderComponent={SceneLoader}
        tabBarMode="auto"
        testID="social-tabs"
      />
      <SocialTermsGuard sourceUI="social-tab" />
    </CoreView>
  );
}
