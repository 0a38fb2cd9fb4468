/*
 * Shows a wrapping row of quick answers, one button for each action. A press hands the action's
 * text and payload to submitMessage, so it takes the same path as typed text. When isOpen turns
 * false the row collapses over 200 ms.
 */
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreView } from '@/core/ui/CoreView';
import type { SupportChatAction } from '../supportChatRecords';
import { submitMessage } from './messages';

/**
 * The texts double as React keys, so no two actions of one message may share a text.
 */
type Props = { actions: readonly SupportChatAction[]; isOpen: boolean; conversationId: string };

/** Answers to choose from. They go once anything was answered. */
export const SupportChatMessageReplyActions = ({ actions, isOpen, conversationId }: Props) => (
  <CoreAnimations.Collapsible collapsed={!isOpen} collapseDuration={200}>
    <CoreView flexDirection="row" flexWrap="wrap" gap={10} paddingTop={10} paddingLeft={5}>
      {actions.map(({ text, payload }) => (
        <CoreButton.SecondarySmall key={text} hug text={text} onPress={() => submitMessage(conversationId, { text, payload })} />
      ))}
    </CoreView>
  </CoreAnimations.Collapsible>
);
