/*
 * Draws the heading above a list of comments in one of three forms: a heading for a single comment
 * with a way to all of them, a pressable title that names the order, or a general title with the
 * order at the right. The parent owns the order: picking an item in the flyout reports its id
 * through the callback, and the heading changes once a new order comes in as a prop.
 */
import { memo } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { selectableList } from '@/core/ui/components/selectableListFlyout';
import { GroupHeader } from '@/core/ui/GroupHeader';

export const CommentsOrders = ['top', 'new'] as const;
export type CommentsOrder = (typeof CommentsOrders)[number];

/**
 * The flyout and the heading both look titles up by order id, so a new entry in CommentsOrders
 * needs one here too.
 */
const titles = { top: 'social.comments.order.top', new: 'social.comments.order.new' } as const;

const ARROW = 'direction-direction-down-thickness-default-size-default';

type Props = {
  hasComments: boolean;
  /** Of a thread that was opened on one comment. */
  viewingSingleComment?: boolean;
  order?: CommentsOrder;
  onOrderSelected?: (order: CommentsOrder) => void;
  onViewAllCommentsPress?: () => void;
  /** The screen's own title says already what follows. */
  isTitleAbove?: boolean;
};

export const CommentsListHeader = memo(function CommentsListHeader({
  hasComments,
  viewingSingleComment,
  order,
  onOrderSelected,
  onViewAllCommentsPress,
  isTitleAbove = false,
}: Props) {
  const translate = useTranslate();
  // Called before the early returns below, so that the hooks run in the same order whichever form
  // is drawn.
  const orders = selectableList.useOpen(
    () => ({
      items: CommentsOrders.map((id) => ({ id, title: translate(titles[id]) })),
      initialSelectedItemId: order,
      insertInitialSelectedItemAtTop: false,
      onItemSelect: (id) => onOrderSelected?.(id as CommentsOrder),
    }),
    { preferredAlignment: 'end' },
  );
  // Checked first, so a single comment gets this heading even when isTitleAbove is set.
  if (hasComments && viewingSingleComment) {
    return (
      <GroupHeader
        title={translate('social.label.single-comment')}
        rightText={translate('UIcontrols.viewAll')}
        onRightAreaPress={onViewAllCommentsPress}
      />
    );
  }
  if (isTitleAbove) {
    if (!hasComments || !order) return null;
    return <GroupHeader title={translate(titles[order])} titleIcon={ARROW} titleIconSize={12} onTitlePress={orders} />;
  }
  // Without comments or an order the spread adds nothing, and the title stands alone.
  return (
    <GroupHeader
      title={translate('social.label.comments')}
      {...(hasComments &&
        order && {
          rightText: translate(titles[order]),
          rightIcon: ARROW,
          rightIconSize: 12,
          onRightAreaPress: orders,
        })}
    />
  );
});
