import { memo } from 'react';
import { CoreView, type CoreViewProps } from '../CoreView';
import { Icon } from '../Icon';
import { useColors } from '../theme';

type Props = Pick<CoreViewProps, 'onPress' | 'testID' | 'aria-label'> & { size?: number };

const RoundedButton = ({ size = 30, ...props }: Props & CoreViewProps) => (
  <CoreView width={size} height={size} borderRadius={50} alignItems="center" justifyContent="center" {...props} />
);

/** Marks what is in a list already; a press takes it out. */
export const CheckRoundedButton = memo(function CheckRoundedButton(props: Props) {
  const { brand } = useColors();
  return (
    <RoundedButton testID="check-rounded-button" {...props} backgroundColor={brand}>
      <Icon name="check-size-small" size={12} color="mainBackground" />
    </RoundedButton>
  );
});

/** Adds to a list. */
export const PlusRoundedButton = memo(function PlusRoundedButton(props: Props) {
  const { strongStroke } = useColors();
  return (
    <RoundedButton testID="plus-rounded-button" {...props} borderWidth={1} borderColor={strongStroke}>
      <Icon name="plus-size-default-outline-no-platform-mobile" size={12} color="brand" />
    </RoundedButton>
  );
});
