import { StyleSheet } from 'react-native';
import { CoreView, type CoreViewProps } from './CoreView';
import { useColors } from './theme';

export const DefaultHorizontalSeparatorHeight = StyleSheet.hairlineWidth;

type SeparatorProps = Omit<CoreViewProps, 'children' | 'backgroundColor' | 'onPress'> & {
  color?: string;
  /** Keeps its place, so that nothing moves when it appears. */
  hidden?: boolean;
};

function Separator({ color, hidden, opacity, ...props }: SeparatorProps) {
  const { stroke } = useColors();
  return <CoreView pointerEvents="none" {...props} backgroundColor={color ?? stroke} opacity={hidden ? 0 : opacity} />;
}

/** A hairline across its container. */
export const HorizontalSeparator = (props: SeparatorProps) => <Separator height={DefaultHorizontalSeparatorHeight} {...props} />;

export const VerticalSeparator = (props: SeparatorProps) => (
  <Separator width={DefaultHorizontalSeparatorHeight} alignSelf="stretch" {...props} />
);
