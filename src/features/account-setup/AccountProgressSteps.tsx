import { Fragment, type Ref } from 'react';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { AccountProgressStep } from '@/core/schemas/accountProgress';
import type { ShakeableHandle } from '@/core/ui/animations/Shakeable';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { useHeightWithText } from '@/core/ui/fontScale';
import { Icon } from '@/core/ui/Icon';
import { useColors } from '@/core/ui/theme';
import { useIsCustomerRejected } from '@/store/customer/customer';
import { isStepPending, useCurrentStep } from '@/store/onboarding/accountProgress';
import { useGetStepText, useSubtitleTextForStep } from './progress/accountProgressTexts';

const AccountProgressLineImageWidth = 50;
const AccountProgressLineCircleSize = 10;
const ROW_HEIGHT = 70;

type Steps = readonly AccountProgressStep[];
type Orientation = 'horizontal' | 'vertical';

/** -1 when all are done. */
export const getFirstIncompleteStepIndex = (steps: Steps): number => steps.findIndex(({ completed }) => !completed);

/** Of a list as it is drawn: all before the current step counts as done. */
function getStepStates(steps: Steps) {
  const current = getFirstIncompleteStepIndex(steps);
  return steps.map((step, index) => ({ step, isCompleted: current === -1 || index < current, isCurrent: index === current }));
}

/** A circle for each step, and what joins them. */
export function ProgressLine({ steps, orientation, circleSize }: { steps: Steps; orientation: Orientation; circleSize: number }) {
  const isVertical = orientation === 'vertical';
  const thickness = circleSize / 5;
  const margin = (AccountProgressLineImageWidth - circleSize) / 2;
  return (
    <CoreView
      flex={1}
      flexDirection={isVertical ? 'column' : 'row'}
      alignItems="center"
      marginVertical={isVertical ? margin : undefined}
      marginHorizontal={isVertical ? undefined : 15}
    >
      {getStepStates(steps).map(({ step, isCompleted, isCurrent }, index) => (
        <Fragment key={step.name}>
          <CoreView
            width={circleSize}
            height={circleSize}
            borderRadius={circleSize / 2}
            backgroundColor={isCompleted ? 'brand' : undefined}
            borderWidth={isCompleted ? undefined : thickness}
            borderColor={isCurrent ? 'brand' : 'stroke'}
          />
          {index < steps.length - 1 && (
            <CoreView
              flex={1}
              {...(isVertical
                ? { width: thickness, marginVertical: 2 * thickness }
                : { height: thickness, marginHorizontal: 2 * thickness })}
              borderRadius={thickness / 2}
              backgroundColor={isCompleted ? 'brand' : 'stroke'}
            />
          )}
        </Fragment>
      ))}
    </CoreView>
  );
}

type ContentProps = {
  step: AccountProgressStep;
  isCompleted: boolean;
  isCurrent: boolean;
  onStepPress?: (step: AccountProgressStep) => unknown;
  rightActionShakeableRef?: Ref<ShakeableHandle>;
};

function AccountProgressStepContent({ step, isCompleted, isCurrent, onStepPress, rightActionShakeableRef }: ContentProps) {
  const colors = useColors();
  const translate = useTranslate();
  const press = onStepPress && (() => onStepPress(step));
  const title = useGetStepText({ step, isStepCompleted: isCompleted, onStepPress: press });
  const subtitle = useSubtitleTextForStep(step, onStepPress !== undefined);
  const isLoading = useCurrentStep((store) => store.isLoading);
  const isRejected = useIsCustomerRejected();
  const Title = isCurrent ? CoreText.ContentStrong : CoreText.ContentLight;
  return (
    <CoreRow gap={12} aria-current={isCurrent ? 'step' : undefined}>
      <CoreView
        flex={1}
        minHeight={useHeightWithText(ROW_HEIGHT, 40)}
        justifyContent="center"
        gap={2}
        paddingLeft={AccountProgressLineImageWidth}
        onPress={isCompleted ? undefined : press}
        disabled={isLoading}
        testID={`account-progress-step-${step.name}`}
      >
        <Title plain lineHeight="compact" color={isCurrent ? colors.text1 : colors.text2}>
          {title}
        </Title>
        {!isCompleted && subtitle && (
          <CoreText.DescriptionLight plain lineHeight="compact" color="text2">
            {subtitle}
          </CoreText.DescriptionLight>
        )}
      </CoreView>
      {isCurrent && press && (
        <CoreAnimations.Shakeable ref={rightActionShakeableRef} style={styles.action}>
          {isStepPending(step) ? (
            <Icon name="pending-order" size={24} containerSize={40} color="altIcon" />
          ) : (
            <CoreButton.PrimarySmall
              text={translate(isRejected ? 'UIControls.learnMore' : `account-progress.step.${step.name}.action`)}
              loading={isLoading}
              onPress={press}
              testID="account-progress-start"
            />
          )}
        </CoreAnimations.Shakeable>
      )}
    </CoreRow>
  );
}

type Props = Pick<ContentProps, 'onStepPress' | 'rightActionShakeableRef'> & {
  steps: Steps;
  testID?: string;
  style?: StyleProp<ViewStyle>;
};

/** The whole way, with what is behind the customer. Without `onStepPress` it is somebody else's. */
export function AccountProgressSteps({ steps, testID, style, ...rest }: Props) {
  // From the middle of the first row to the middle of the last, however high the text makes them.
  const inset = (useHeightWithText(ROW_HEIGHT, 40) - AccountProgressLineImageWidth) / 2;
  return (
    <CoreView paddingHorizontal={10} backgroundColor="mainBackground" testID={testID} style={style}>
      {getStepStates(steps).map((state) => (
        <AccountProgressStepContent key={state.step.name} {...state} {...rest} />
      ))}
      <CoreView pointerEvents="none" style={[styles.line, { top: inset, bottom: inset }]}>
        <ProgressLine steps={steps} orientation="vertical" circleSize={AccountProgressLineCircleSize} />
      </CoreView>
    </CoreView>
  );
}

const styles = StyleSheet.create({
  action: { marginRight: 10 },
  line: { position: 'absolute', left: 10, width: AccountProgressLineImageWidth },
});
