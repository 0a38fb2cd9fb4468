/*
 * Draws the send icon of a message field, or a loader in its place while `loading`. When disabled,
 * the icon gets no press handler at all.
 */
import { CoreView } from '../CoreView';
import { Icon } from '../Icon';
import { Loader } from '../Loader';

type Props = { disabled: boolean; loading?: boolean; onPress: () => unknown; testID?: string };

/**
 * Shared by the loader and the icon's container, so nothing moves when one replaces the other.
 */
const SIZE = 45;

export const MessageSubmitButton = ({ disabled, loading, onPress, testID = 'message-submit-button' }: Props) =>
  loading ? (
    <Loader flex="unset" width={SIZE} height={SIZE} />
  ) : (
    <CoreView aria-disabled={disabled}>
      <Icon
        name="send"
        size={24}
        containerSize={SIZE}
        color={disabled ? 'underlineNeutral' : 'brand'}
        onPress={disabled ? undefined : onPress}
        testID={testID}
      />
    </CoreView>
  );
