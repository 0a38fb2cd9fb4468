import type { ComponentType } from 'react';
import { useAppHeaderStore } from '@/core/layout/appHeader';
import type { SocialPie } from '@/core/schemas/socialPies';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { HorizontalSeparator } from '@/core/ui/separators';
import { type TabBarRoute, TavoTabBar } from '@/core/ui/tabView/TavoTabBar';
import { TavoTabView, type TavoTabBarComponentProps, type TavoTabSceneProps } from '@/core/ui/tabView/TavoTabView';
import { OwnProfileAvatar } from '../profile/OwnProfileAvatar';
import { sharedPieScreen } from '../sharedPieScreen';
import { SocialPieLibraryTab, SocialPieLibraryTabSkeleton } from '../SocialPieLibraryTab';
import { SocialTermsGuard } from '../terms/SocialTermsGuard';
import { CommunitiesTab } from './CommunitiesTab';
import { HomeFeedTab } from './HomeFeedTab';
import { useSocialTabsStore } from './socialTabsStore';

type SceneProps = TavoTabSceneProps<TabBarRoute>;

const openPie = ({ id }: SocialPie) => void sharedPieScreen.open({ pieId: id, shouldGoToComments: false, source: 'social-pies-library' });

const PieLibrary = ({ viewState }: SceneProps) => (
  <SocialPieLibraryTab mode="full" isSelected={viewState === 'active'} onPiePress={openPie} />
);

const scenes: Record<string, ComponentType> = { 'home-feed': HomeFeedTab, communities: CommunitiesTab };

function Scene(props: SceneProps) {
  const Content = scenes[props.route.key];
  return Content ? <Content /> : <PieLibrary {...props} />;
}

const SceneLoader = ({ route }: { route: TabBarRoute }) =>
  route.key === 'pie-library' ? <SocialPieLibraryTabSkeleton mode="full" /> : <CoreView flex={1} />;

/** Wide windows have one header for all tabs, so that the customer's own profile is here. */
const TabBarWithProfile = (props: TavoTabBarComponentProps) => (
  <CoreRow paddingRight={20}>
    <CoreView flex={1} minWidth={0}>
      <TavoTabBar {...props} tabBarMode="auto" hasSeparator={false} />
    </CoreView>
    <CoreView testID="own-profile">
      <OwnProfileAvatar size={32} showEmptyAvatarIfNoSocialProfile />
    </CoreView>
    <HorizontalSeparator position="absolute" bottom={0} left={0} right={0} />
  </CoreRow>
);

/** What people think, where they talk, and what they put their money in. */
export function SocialScreenContent() {
  const { routes, index, setTabNavigationIndex } = useSocialTabsStore();
  const isWide = useAppHeaderStore((header) => header.isShown);
  return (
    <CoreView flex={1}>
      <TavoTabView
        lazy
        routes={routes}
        index={index}
        onIndexChange={setTabNavigationIndex}
        SceneComponent={Scene}
        SceneLoaderComponent={SceneLoader}
        tabBar={isWide ? 'custom' : 'default'}
        TabBarComponent={TabBarWithProfile}
        tabBarMode="auto"
        testID="social-tabs"
      />
      <SocialTermsGuard sourceUI="social-tab" />
    </CoreView>
  );
}
