import { useRef, useState } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { communitiesListScreen } from '../communities/communitiesListScreen';
import { CommunitiesListSection, type CommunitiesListSectionHandle } from '../communities/CommunitiesListSection';
import { CommunitiesHotConversationsSection } from './CommunitiesHotConversationsSection';

const SOURCE = 'social-communities-tab';
const others = ['trending', 'popular', 'new'] as const;

/** The customer's own first, then what is worth a look. */
export function CommunitiesTab() {
  const translate = useTranslate();
  const sections = useRef(new Map<string, CommunitiesListSectionHandle>()).current;
  const [isRefreshing, setIsRefreshing] = useState(false);
  const refresh = async () => {
    setIsRefreshing(true);
    await Promise.all([...sections.values()].map((section) => section.refresh()));
    setIsRefreshing(false);
  };
  const keep = (name: string) => (section: CommunitiesListSectionHandle | null) => {
    if (section) sections.set(name, section);
    else sections.delete(name);
  };
  return (
    <CoreScrollView refreshing={isRefreshing} onRefresh={refresh} testID="communities-tab">
      <CoreRow
        gap={8}
        height={44}
        margin={20}
        marginTop={15}
        marginBottom={5}
        paddingHorizontal={15}
        borderRadius={22}
        backgroundColor="altBackground"
        onPress={() => void communitiesListScreen.open({ type: 'all', autoFocusSearch: true })}
        testID="search-communities"
      >
        <Icon name="search-selected-no" size={20} color="icon" />
        <CoreText.ContentLight lineHeight="compact" numberOfLines={1} color="text2">
          {translate('social.communities.search')}
        </CoreText.ContentLight>
      </CoreRow>
      <CommunitiesListSection ref={keep('my')} type="my" sourceUI={SOURCE} />
      <CommunitiesHotConversationsSection ref={keep('hot')} sourceUI={SOURCE} />
      {others.map((type) => (
        <CommunitiesListSection key={type} ref={keep(type)} type={type} sourceUI={SOURCE} />
      ))}
    </CoreScrollView>
  );
}
