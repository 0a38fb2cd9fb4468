/*
 * Lists the articles that the support bot suggests, in one rounded frame. Pressing a row opens the
 * article's screen with the conversation's id, which that screen puts in its analytics events.
 */
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { supportChatBotArticleScreen } from '../chat/supportChatScreens';
import type { SupportChatMessage } from '../supportChatRecords';

/**
 * Taken from the items of the carousel message, so it follows any change to that record's type.
 */
type Article = Extract<SupportChatMessage, { type: 'carousel' }>['items'][number];

/**
 * The url serves as the key, so it must differ between articles in one list. The dividing line
 * belongs to the inner row, from the second article on, and so begins after the icon instead of
 * running the full width. A row's radius of 19 is the frame's 20 less its border of 1.
 */
export function SuggestedArticles({ articles, conversationId }: { articles: readonly Article[]; conversationId: string }) {
  return (
    <CoreView maxWidth={480} borderWidth={1} borderColor="stroke" borderRadius={20} overflow="hidden">
      {articles.map(({ url, title, description }, index) => (
        <CoreRow
          key={url}
          gap={12}
          paddingLeft={15}
          onPress={() => supportChatBotArticleScreen.open({ articleUrl: url, conversationId })}
          // The frame would cut off the keyboard's ring.
          borderRadius={19}
          style={{ outlineOffset: -3 }}
        >
          <Icon name="doc" size={24} color="brand" />
          <CoreRow
            flex={1}
            minWidth={0}
            gap={8}
            paddingVertical={14}
            paddingRight={14}
            borderTopWidth={index > 0 ? 1 : 0}
            borderColor="stroke"
          >
            <CoreView flex={1} minWidth={0} gap={3}>
              <CoreText.DescriptionStrong plain lineHeight="compact">
                {title}
              </CoreText.DescriptionStrong>
              {description && (
                <CoreText.FinePrint plain lineHeight="compact" color="text2" numberOfLines={2}>
                  {description}
                </CoreText.FinePrint>
              )}
            </CoreView>
            <Icon name="direction-direction-forward-thickness-default" size={16} color="altIcon" />
          </CoreRow>
        </CoreRow>
      ))}
    </CoreView>
  );
}
