import type { ComponentType } from 'react';
import { StyleSheet } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import { useBackPressHandler } from '@/core/layout/backPress';
import type { LayerProps } from '@/core/layout/layers';
import { BottomActions } from '@/core/ui/BottomActions';
import { CentredPresentationView } from '@/core/ui/components/PresentationView';
import type { CoreButtonProps } from '@/core/ui/CoreButton';
import { useColors } from '@/core/ui/theme';

type Props = {
  image: ComponentType;
  title: string;
  text: string;
  primaryButton: CoreButtonProps;
  /** What the back button does too; without it the notice stays. */
  secondaryButton?: CoreButtonProps & { onPress: () => void };
};

/** What stands between the customer and the whole app. */
export function FullScreenNotice({
  image,
  title,
  text,
  primaryButton,
  secondaryButton,
  maskOpacity,
}: Props & Pick<LayerProps, 'maskOpacity'>) {
  const { mainBackground } = useColors();
  useBackPressHandler(() => {
    secondaryButton?.onPress();
    return true;
  });
  const style = useAnimatedStyle(() => ({ opacity: maskOpacity.value }));
  return (
    <Animated.View
      role="alertdialog"
      aria-modal
      aria-label={title}
      style={[StyleSheet.absoluteFill, { backgroundColor: mainBackground }, style]}
    >
      <CentredPresentationView ImageComponent={image} title={title} subtitle={text} />
      <BottomActions primaryButton={primaryButton} secondaryButton={secondaryButton} />
    </Animated.View>
  );
}
