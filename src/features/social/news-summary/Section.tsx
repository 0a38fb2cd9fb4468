import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { useColors } from '@/core/ui/theme';
import { CashTagTextConverter } from '../messages/messageTextConverters';
import type { NewsSummaryItem, NewsSummarySection } from '../newsSummary';
import { SourceArticleItem } from './SourceArticleItem';

type SectionProps = { section: NewsSummarySection; selectable: boolean; onItemLongPress: (text: string) => void };

export function Section({ section: { headline, items, isBordered }, selectable, onItemLongPress }: SectionProps) {
  const { stroke } = useColors();
  return (
    <CoreView gap={12}>
      {headline && (
        <CoreText.ContentTitle plain role="heading" lineHeight="compact">
          {headline}
        </CoreText.ContentTitle>
      )}
      <CoreView gap={20} {...(isBordered && { padding: 15, borderWidth: 1, borderColor: stroke, borderRadius: 20 })}>
        {items.map((item) => {
          const Item = item.type === 'bullet' ? BulletItem : ParagraphItem;
          return <Item key={item.id} item={item} selectable={selectable} onLongPress={onItemLongPress} />;
        })}
      </CoreView>
    </CoreView>
  );
}

type ItemProps = { item: NewsSummaryItem; selectable: boolean; onLongPress: (text: string) => void };

const converters = [CashTagTextConverter];

/** Figures in it have no colour: they are what somebody wrote. */
const ItemText = ({ item: { text }, selectable }: Pick<ItemProps, 'item' | 'selectable'>) => (
  <CoreText.ContentLight plain converters={converters} lineHeight={26} selectable={selectable}>
    {text}
  </CoreText.ContentLight>
);

export const BulletItem = ({ onLongPress, ...props }: ItemProps) => (
  <CoreView flexDirection="row" gap={10}>
    <Icon name="actions-utilities-ai-star" size={16} color="text2" marginTop={5} />
    <CoreView flex={1} gap={8}>
      <CoreView noPressFeedback onLongPress={() => onLongPress(props.item.text)}>
        <ItemText {...props} />
      </CoreView>
      <CoreScrollView horizontal contentContainerStyle={{ gap: 8 }}>
        {props.item.sourceArticleIds.map((id) => (
          <SourceArticleItem key={id} messageId={id} />
        ))}
      </CoreScrollView>
    </CoreView>
  </CoreView>
);

export const ParagraphItem = ({ onLongPress, ...props }: ItemProps) => (
  <CoreView noPressFeedback onLongPress={() => onLongPress(props.item.text)}>
    <ItemText {...props} />
  </CoreView>
);
