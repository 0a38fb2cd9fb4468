/*
 * Draws the button with the "more" icon, once as a plain button and once tied to a message. The
 * second takes its loading state from the store and dispatches openMoreMenu when pressed.
 */
import { memo } from 'react';
import { dispatch, useReduxState } from '@/core/centralStore/centralStore';
import { getMoreButtonLoader, selectIsLoading } from '@/core/centralStore/loaders';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreButton, type CoreButtonProps } from '@/core/ui/CoreButton';
import { messagesSlice } from './messagesSlice';

type Props = Pick<CoreButtonProps, 'loading' | 'onPress' | 'marginRight'>;

/** Leads to what else can be done with a message, a profile or a community. */
export const MoreButton = memo(function MoreButton(props: Props) {
  return <CoreButton.Icon {...props} icon="more" aria-label={useTranslate()('social.actions.more')} testID="more-button" />;
});

export const MessageActionsMoreButton = memo(function MessageActionsMoreButton({
  messageId,
  marginRight,
}: {
  messageId: string;
  marginRight?: number;
}) {
  // The loader is looked up by message id, so that one button's loading state isn't taken for that
  // of another message.
  const isLoading = useReduxState(selectIsLoading(getMoreButtonLoader(messageId)));
  return (
    <MoreButton
      loading={isLoading}
      marginRight={marginRight}
      onPress={() => void dispatch(messagesSlice.actions.entity.openMoreMenu(messageId))}
    />
  );
});
