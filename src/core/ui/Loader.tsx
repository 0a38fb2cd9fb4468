import { type ActivityIndicatorProps, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { CoreView, type CoreViewProps } from './CoreView';
import { Spinner } from './Spinner';
import { useColors } from './theme';

export type LoaderProps = Omit<CoreViewProps, 'children' | 'onPress'> & {
  indicatorSize?: ActivityIndicatorProps['size'];
  indicatorColor?: string;
  indicatorStyle?: StyleProp<ViewStyle>;
};

/** A centred activity indicator that fills its box. */
export function Loader({ indicatorSize, indicatorColor, indicatorStyle, flex = 1, ...props }: LoaderProps) {
  const { text1 } = useColors();
  return (
    <CoreView flex={flex} alignItems="center" justifyContent="center" testID="loader" {...props}>
      <Spinner size={indicatorSize} color={indicatorColor ?? text1} style={[styles.indicator, indicatorStyle]} />
    </CoreView>
  );
}

const styles = StyleSheet.create({ indicator: { top: 0, left: 0 } });
