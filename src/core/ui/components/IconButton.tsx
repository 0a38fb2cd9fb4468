import type { StyleProp, ViewStyle } from 'react-native';
import { CoreView, type CoreViewProps } from '../CoreView';
import { Icon, type IconProps } from '../Icon';

export type IconButtonProps = Pick<CoreViewProps, 'onPress' | 'testID' | 'aria-label'> & {
  rank: 'transparent' | 'outlined';
  /** The side of the square. */
  size: number;
  iconProps: Pick<IconProps, 'name' | 'size' | 'color'>;
  containerStyle?: StyleProp<ViewStyle>;
};

export function IconButton({ rank, size, iconProps, containerStyle, ...props }: IconButtonProps) {
  return (
    <CoreView
      {...props}
      width={size}
      height={size}
      alignItems="center"
      justifyContent="center"
      borderRadius={Math.min(12, size / 2)}
      borderWidth={rank === 'outlined' ? 1 : 0}
      borderColor="strongStroke"
      style={containerStyle}
    >
      <Icon {...iconProps} />
    </CoreView>
  );
}
