import { memo } from 'react';
import { CoreView, type CoreViewProps } from '../CoreView';
import { Icon } from '../Icon';

type Props = Pick<CoreViewProps, 'onPress' | 'testID' | 'aria-label'> & { size?: number };

/** Adds to a list, or marks what is in it already and takes it out. The same element for both: it keeps the keyboard's focus. */
export const RoundedListButton = memo(function RoundedListButton({ isListed, size = 30, ...props }: Props & { isListed: boolean }) {
  return (
    <CoreView
      width={size}
      height={size}
      borderRadius={50}
      alignItems="center"
      justifyContent="center"
      testID={isListed ? 'check-rounded-button' : 'plus-rounded-button'}
      {...props}
      backgroundColor={isListed ? 'brand' : undefined}
      borderWidth={isListed ? 0 : 1}
      borderColor="strongStroke"
    >
      <Icon
        name={isListed ? 'check-size-small' : 'plus-size-default-outline-no-platform-mobile'}
        size={12}
        color={isListed ? 'mainBackground' : 'brand'}
      />
    </CoreView>
  );
});

/** @public */
export const CheckRoundedButton = (props: Props) => <RoundedListButton {...props} isListed />;
/** @public */
export const PlusRoundedButton = (props: Props) => <RoundedListButton {...props} isListed={false} />;
