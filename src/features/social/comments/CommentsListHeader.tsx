import { memo } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { selectableList } from '@/core/ui/components/selectableListFlyout';
import { GroupHeader } from '@/core/ui/GroupHeader';

export const CommentsOrders = ['top', 'new'] as const;
export type CommentsOrder = (typeof CommentsOrders)[number];

const titles = { top: 'social.comments.order.top', new: 'social.comments.order.new' } as const;

type Props = {
  hasComments: boolean;
  /** Of a thread that was opened on one comment. */
  viewingSingleComment?: boolean;
  order?: CommentsOrder;
  onOrderSelected?: (order: CommentsOrder) => void;
  onViewAllCommentsPress?: () => void;
};

export const CommentsListHeader = memo(function CommentsListHeader({
  hasComments,
  viewingSingleComment,
  order,
  onOrderSelected,
  onViewAllCommentsPress,
}: Props) {
  const translate = useTranslate();
  const orders = selectableList.useOpen(
    () => ({
      items: CommentsOrders.map((id) => ({ id, title: translate(titles[id]) })),
      initialSelectedItemId: order,
      insertInitialSelectedItemAtTop: false,
      onItemSelect: (id) => onOrderSelected?.(id as CommentsOrder),
    }),
    { preferredAlignment: 'end' },
  );
  if (hasComments && viewingSingleComment) {
    return (
      <GroupHeader
        title={translate('social.label.single-comment')}
        rightText={translate('UIcontrols.viewAll')}
        onRightAreaPress={onViewAllCommentsPress}
      />
    );
  }
  return (
    <GroupHeader
      title={translate('social.label.comments')}
      {...(hasComments &&
        order && {
          rightText: translate(titles[order]),
          rightIcon: 'direction-direction-down-thickness-default-size-default',
          rightIconSize: 12,
          onRightAreaPress: orders,
        })}
    />
  );
});
