/*
 * Puts the posts of an instrument's community and its news into two tabs under a shared community
 * header. The order chosen in the settings applies to the posts tab alone, where it selects the
 * message group to show. The terms guard lies beside the tabs, not inside one, so it stays mounted
 * on either.
 */
import { useState } from 'react';
import { CoreView } from '@/core/ui/CoreView';
import { CommunityTile } from '../communities/CommunityTile';
import { getCommunityPostsGroupName } from '../messageGroups';
import { MessagesList } from '../posts/MessagesList';
import { TavoCollapsibleTabView } from '../TavoCollapsibleTabView';
import { SocialTermsGuard } from '../terms/SocialTermsGuard';
import { useInstrumentFeedSettings } from './instrumentFeedSettings';
import type { InstrumentSocialFeedParams } from './instrumentSocialFeedScreen';
import { NewsPostsList } from './NewsPostsList';

const sourceUI = 'instrument-feed';

/**
 * The keys are what renderScene goes by: 'news' gets the news list, and any other key the posts.
 */
const routes = [
  { key: 'posts', tabLocalizationKey: 'social.profiles.stats.posts' },
  { key: 'news', tabLocalizationKey: 'label.news' },
];

export function InstrumentFeedScreenContent({ cashtag }: InstrumentSocialFeedParams) {
  const [index, setIndex] = useState(0);
  // Part of the group's name and of the stream type, so each order has its own list: 'top' reads
  // the group for 'top' with the stream community-posts-top. It is also handed over as extraData,
  // because renderScene depends on it while the routes stay the same.
  const { activeFilter: category } = useInstrumentFeedSettings();
  return (
    <CoreView flex={1}>
      <TavoCollapsibleTabView
        routes={routes}
        index={index}
        onIndexChange={setIndex}
        extraData={category}
        renderHeader={() => <CommunityTile communityId={cashtag} sourceUI={sourceUI} marginHorizontal={20} />}
        renderScene={({ route }, bindings) =>
          route.key === 'news' ? (
            <NewsPostsList {...bindings} cashtag={cashtag} />
          ) : (
            <MessagesList
              {...bindings}
              groupId={getCommunityPostsGroupName(cashtag, category)}
              streamType={`community-posts-${category}`}
              communityId={cashtag}
              category={category}
              sourceUI={sourceUI}
              isFromInstrumentScreen
            />
          )
        }
      />
      <SocialTermsGuard sourceUI={sourceUI} />
    </CoreView>
  );
}
