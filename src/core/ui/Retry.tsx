import { type ComponentType, memo, useState } from 'react';
import { tellAgain } from '@/core/api/endpointLogging';
import { refetchFailed } from '@/core/api/queryCache';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreButton, type CoreButtonProps } from './CoreButton';
import { CoreText } from './CoreText';
import { CoreView, type CoreViewProps } from './CoreView';

export type RetryProps = Omit<CoreViewProps, 'children' | 'onPress'> & {
  onRetry: CoreButtonProps['onPress'];
  isLoading?: boolean;
  message?: string;
  hideMessage?: boolean;
  messageNumberOfLines?: number;
  messageAdjustsFontSizeToFit?: boolean;
  horizontal?: boolean;
  spaceBetweenMessageAndButton?: number;
  ButtonComponent?: ComponentType<CoreButtonProps>;
};

/**
 * Stands where something couldn't be loaded, and asks again for whatever else its screen misses. Its button turns as long as the promise
 * of `onRetry`, or `isLoading`, lasts.
 */
export const Retry = memo(function Retry({
  onRetry,
  isLoading,
  message,
  hideMessage,
  messageNumberOfLines,
  messageAdjustsFontSizeToFit,
  horizontal,
  spaceBetweenMessageAndButton = horizontal ? 8 : 16,
  ButtonComponent: Button = CoreButton.SecondarySmall,
  ...props
}: RetryProps) {
  const translate = useTranslate();
  const [isAsking, setIsAsking] = useState(false);
  const ask: typeof onRetry =
    typeof onRetry !== 'function'
      ? onRetry
      : async (event) => {
          setIsAsking(true);
          try {
            tellAgain();
            // Its own request is under way by then.
            const isDone = onRetry(event);
            void refetchFailed();
            await isDone;
          } finally {
            setIsAsking(false);
          }
        };
  return (
    <CoreView
      flex={1}
      flexDirection={horizontal ? 'row' : 'column'}
      alignItems="center"
      justifyContent={horizontal ? 'space-between' : 'center'}
      gap={spaceBetweenMessageAndButton}
      backgroundColor="mainBackground"
      {...props}
    >
      {!hideMessage && (
        <CoreText.DescriptionStrong
          lineHeight="compact"
          textAlign={horizontal ? 'left' : 'center'}
          flexShrink={horizontal ? 1 : 0}
          numberOfLines={messageNumberOfLines}
          adjustsFontSizeToFit={messageAdjustsFontSizeToFit}
        >
          {message ?? translate('UIControls.missingData')}
        </CoreText.DescriptionStrong>
      )}
      <CoreView minWidth={100}>
        <Button text={translate('UIControls.tryAgain')} loading={isLoading || isAsking} onPress={ask} testID="retry-button" />
      </CoreView>
    </CoreView>
  );
});
