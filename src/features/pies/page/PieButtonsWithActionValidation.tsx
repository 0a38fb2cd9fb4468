import { type ComponentType, type ReactNode, useRef } from 'react';
import Animated, { cubicBezier } from 'react-native-reanimated';
import { PhoneLayoutWidthThreshold } from '@/core/layout/windowThresholds';
import type { PieId } from '@/core/schemas/pies';
import { getMotionDuration } from '@/core/ui/animations/motion';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreButton, type CoreButtonProps } from '@/core/ui/CoreButton';
import { CoreView, type CoreViewProps } from '@/core/ui/CoreView';
import { useIsPieActionInProgress } from '../pieStore';
import { useEventCallbackWithPieActionValidation } from './useEventCallbackWithPieActionValidation';

type ButtonComponent = ComponentType<CoreButtonProps>;
type ValidatedProps = Omit<CoreButtonProps, 'onPress'> & { pieId: PieId; onPress: () => void; ButtonComponent?: ButtonComponent };

/** Does nothing while the pie is busy with something else, but points at that. */
export function PieButtonWithActionValidation({ pieId, onPress, ButtonComponent: Button = CoreButton.Primary, ...props }: ValidatedProps) {
  return <Button {...props} onPress={useEventCallbackWithPieActionValidation(onPress, { pieId })} />;
}

type Orientation = 'horizontal' | 'vertical';
type Presets = Partial<
  Record<'PrimaryButtonPhone' | 'SecondaryButtonPhone' | 'PrimaryButtonTablet' | 'SecondaryButtonTablet', ButtonComponent>
>;

export const getButtonsDependingOnContainerWidth = ({
  containerWidth,
  PrimaryButtonPhone = CoreButton.PrimarySmall,
  SecondaryButtonPhone = CoreButton.SecondarySmall,
  PrimaryButtonTablet = CoreButton.Primary,
  SecondaryButtonTablet = CoreButton.Secondary,
}: Presets & { containerWidth: number }) =>
  containerWidth <= PhoneLayoutWidthThreshold
    ? { PrimaryButton: PrimaryButtonPhone, SecondaryButton: SecondaryButtonPhone }
    : { PrimaryButton: PrimaryButtonTablet, SecondaryButton: SecondaryButtonTablet };

type Props = Presets &
  Omit<CoreViewProps, 'children' | 'onPress'> & {
    pieId: PieId;
    containerWidth: number;
    layoutOrientation?: Orientation;
    paddingHorizontal?: number;
    primaryButtonText: string;
    primaryButtonOnPress: () => void;
    primaryButtonLoading?: boolean;
    primaryButtonTestID?: string;
    secondaryButtonText: string;
    secondaryButtonOnPress: () => void;
    secondaryButtonLoading?: boolean;
    secondaryButtonTestID?: string;
    isSecondaryButtonVisible: boolean;
  };

/** What can be done with a pie: the one thing, and perhaps another, beneath it or on its left. */
export function PieButtonsWithActionValidation({
  pieId,
  containerWidth,
  layoutOrientation = 'horizontal',
  paddingHorizontal = 20,
  primaryButtonText,
  primaryButtonOnPress,
  primaryButtonLoading,
  primaryButtonTestID,
  secondaryButtonText,
  secondaryButtonOnPress,
  secondaryButtonLoading,
  secondaryButtonTestID,
  isSecondaryButtonVisible,
  PrimaryButtonPhone,
  SecondaryButtonPhone,
  PrimaryButtonTablet,
  SecondaryButtonTablet,
  ...props
}: Props) {
  const presets = { PrimaryButtonPhone, SecondaryButtonPhone, PrimaryButtonTablet, SecondaryButtonTablet };
  const { PrimaryButton, SecondaryButton } = getButtonsDependingOnContainerWidth({ containerWidth, ...presets });
  const common = { pieId, faded: useIsPieActionInProgress(pieId), hug: false, textAdjustsFontSizeToFit: false };
  const isHorizontal = layoutOrientation === 'horizontal';
  const buttons = [
    <CoreView key="primary" flex={isHorizontal ? 1 : 'unset'}>
      <PieButtonWithActionValidation
        {...common}
        ButtonComponent={PrimaryButton}
        text={primaryButtonText}
        onPress={primaryButtonOnPress}
        loading={primaryButtonLoading}
        testID={primaryButtonTestID}
      />
    </CoreView>,
    <SecondaryButtonContainer
      key="secondary"
      {...{ pieId, containerWidth, layoutOrientation }}
      isVisible={isSecondaryButtonVisible}
      containerPaddingHorizontal={paddingHorizontal}
    >
      <PieButtonWithActionValidation
        {...common}
        ButtonComponent={SecondaryButton}
        text={secondaryButtonText}
        onPress={secondaryButtonOnPress}
        loading={secondaryButtonLoading}
        testID={secondaryButtonTestID}
      />
    </SecondaryButtonContainer>,
  ];
  return (
    <CoreView
      {...props}
      flexDirection={isHorizontal ? 'row' : 'column'}
      width={isHorizontal ? containerWidth : '100%'}
      paddingHorizontal={paddingHorizontal}
    >
      {isHorizontal ? buttons.toReversed() : buttons}
    </CoreView>
  );
}

type ContainerProps = {
  layoutOrientation: Orientation;
  pieId: PieId;
  isVisible: boolean;
  containerWidth: number;
  containerPaddingHorizontal: number;
  children: ReactNode;
};

const SPACE = 10;
const easing = cubicBezier(0.1, 0.1, 0.25, 1);

/** Comes and goes with what the pie holds. Another pie's is there at once. */
export function SecondaryButtonContainer({
  layoutOrientation,
  pieId,
  isVisible,
  containerWidth,
  containerPaddingHorizontal,
  children,
}: ContainerProps) {
  const shownPieId = useRef(pieId);
  const isOtherPie = shownPieId.current !== pieId;
  shownPieId.current = pieId;
  if (layoutOrientation === 'vertical') {
    return (
      <CoreAnimations.Collapsible key={pieId} collapsed={!isVisible} marginTop={SPACE}>
        {children}
      </CoreAnimations.Collapsible>
    );
  }
  return (
    <Animated.View
      aria-hidden={!isVisible}
      style={{
        overflow: 'hidden',
        width: isVisible ? containerWidth / 2 - containerPaddingHorizontal - SPACE / 2 : 0,
        marginRight: isVisible ? SPACE : 0,
        opacity: isVisible ? 1 : 0,
        transitionProperty: ['width', 'marginRight', 'opacity'],
        transitionDuration: isOtherPie ? 0 : getMotionDuration(300),
        transitionTimingFunction: easing,
      }}
    >
      {isVisible && children}
    </Animated.View>
  );
}
