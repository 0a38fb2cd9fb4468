import { type ReactNode, useState } from 'react';
import { CoreView, type CoreViewProps } from '../CoreView';
import { Retry, type RetryProps } from '../Retry';

/** Shows how to ask again in place of what couldn't be loaded, at the height that it had. */
export function WithRetry({
  shouldDisplayRetry,
  containerStyle,
  children,
  ...retry
}: RetryProps & { shouldDisplayRetry: boolean; containerStyle?: CoreViewProps['style']; children: ReactNode }) {
  const [height, setHeight] = useState<number>();
  return shouldDisplayRetry ? (
    <Retry height={height} {...retry} />
  ) : (
    <CoreView style={containerStyle} onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}>
      {children}
    </CoreView>
  );
}
