/*
 * Draws the row of controls under a message and hands each press to onAction as an id, without
 * changing any data here. MessageActions takes the base of the message and reads from it the
 * counts, the customer's own vote and repost, and whether it was removed. Each control then goes
 * through Action, which settles its color, its spoken label and its test id, and
 * MessageActionContainer draws the pill around it.
 */
import { type ComponentType, type ReactNode, memo } from 'react';
import { useNumberFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { type Message, getBaseMessage } from '@/core/schemas/socialMessages';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView, type CoreViewProps, type MarginKey } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { useEventCallback } from '@/core/util/hooks';

export type MessageActionId = 'upvote' | 'downvote' | 'respond' | 'repost' | 'share';

type ContainerProps = Pick<CoreViewProps, MarginKey | 'onPress' | 'aria-label' | 'testID'> & {
  'aria-pressed'?: boolean;
  active?: boolean;
  /**
   * Without it the border has a width of 0, so the border color, which is set either way, doesn't
   * show.
   */
  stroke?: boolean;
  /**
   * The default of 10 belongs together with the margin of -10 around the row in MessageActions:
   * change both or neither.
   */
  iconContainerPaddingHorizontal?: number;
  children: ReactNode;
};

/** The pill around one control. */
export const MessageActionContainer = memo(function MessageActionContainer({
  active,
  stroke,
  iconContainerPaddingHorizontal = 10,
  children,
  ...props
}: ContainerProps) {
  // The radius is half of the least height, 36 / 2 = 18, which makes the ends of the pill round.
  return (
    <CoreRow
      {...props}
      gap={7}
      minHeight={36}
      borderRadius={18}
      paddingHorizontal={iconContainerPaddingHorizontal}
      backgroundColor={active ? 'highlightBrand' : undefined}
      borderWidth={stroke ? 1 : 0}
      borderColor="stroke"
    >
      {children}
    </CoreRow>
  );
});

type ActionProps = {
  id: MessageActionId;
  icon: string;
  iconSize?: number;
  label: string;
  /** What the customer has done themselves. */
  isOwn?: boolean;
  text?: string;
  onAction: (id: MessageActionId) => void;
};

/**
 * A label "Upvote" with the text "12" is spoken as "Upvote, 12", while a text equal to the label,
 * as on a reply, is spoken once. Without isOwn, as for respond and share, aria-pressed stays
 * undefined, so those aren't announced as toggles.
 */
const Action = memo(function Action({ id, icon, iconSize = 20, label, isOwn, text, onAction }: ActionProps) {
  return (
    <MessageActionContainer
      active={isOwn}
      aria-label={text && text !== label ? `${label}, ${text}` : label}
      aria-pressed={isOwn}
      onPress={() => onAction(id)}
      testID={`message-${id}`}
    >
      <Icon name={icon} size={iconSize} color={isOwn ? 'brand' : 'text2'} />
      {text && (
        <CoreText.DescriptionRegular plain monospacedDigits lineHeight="compact" numberOfLines={1} color={isOwn ? 'brand' : 'text2'}>
          {text}
        </CoreText.DescriptionRegular>
      )}
    </MessageActionContainer>
  );
});

type Props = Pick<CoreViewProps, 'marginTop' | 'marginBottom'> & {
  message: Message;
  onAction: (id: MessageActionId) => void;
  /**
   * It is given the id of the message itself, not that of the base from which the counts are read.
   */
  MoreButtonComponent?: ComponentType<{ messageId: string; marginRight?: number }>;
  /**
   * Not enough by itself: a removed message has no share control even when this is true.
   */
  shareVisible: boolean;
};

/** What can be done with a message. Its icons stand on the edge of the text above. */
export const MessageActions = memo(function MessageActions({ message, onAction, MoreButtonComponent, shareVisible, ...margins }: Props) {
  const translate = useTranslate();
  const format = useNumberFormatter('compact');
  // Action is memoized, and a callback with a new identity at every render would make that
  // useless.
  const act = useEventCallback(onAction);
  const base = getBaseMessage(message);
  // A post shows how many responses it has, and a comment shows the word for replying instead of a
  // number. Only a post can have the repost control.
  const isPost = base.type === 'post';
  // It is there only for its answers; a repost of it can be taken back.
  const isRemoved = !!base.deletedBy;
  // Zero becomes undefined, so the icon stands alone and no "0" is drawn or spoken. A rating below
  // zero is still formatted and shown.
  const count = (value: number) => (value === 0 ? undefined : format(value));
  return (
    <CoreRow {...margins} marginHorizontal={-10} minHeight={40}>
      {!isRemoved && (
        <>
          <Action
            id="upvote"
            icon="actions-utilities-thumbs-up"
            label={translate('social.actions.upvote')}
            isOwn={base.userVote === 'up'}
            text={count(base.voteRating)}
            onAction={act}
          />
          <Action
            id="downvote"
            icon="actions-utilities-thumbs-down"
            label={translate('social.actions.downvote')}
            isOwn={base.userVote === 'down'}
            onAction={act}
          />
        </>
      )}
      <Action
        id="respond"
        icon="messages"
        label={translate(isPost ? 'social.actions.comment' : 'social.actions.reply')}
        text={isPost ? count(base.responses) : translate('social.actions.reply')}
        onAction={act}
      />
      {isPost && (!isRemoved || base.userRepost) && (
        <Action
          id="repost"
          icon="social-repost-size-small"
          iconSize={18}
          label={translate('social.actions.repost')}
          isOwn={!!base.userRepost}
          text={count(base.repostsCount)}
          onAction={act}
        />
      )}
      {shareVisible && !isRemoved && (
        <Action id="share" icon="share-platform-mobile" label={translate('social.actions.share')} onAction={act} />
      )}
      <CoreView flex={1} />
      {MoreButtonComponent && <MoreButtonComponent messageId={message.id} />}
    </CoreRow>
  );
});
