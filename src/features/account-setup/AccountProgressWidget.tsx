import { useRef } from 'react';
import { openWebViewDocument } from '@/core/documents/openDocument';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { AccountProgressStep } from '@/core/schemas/accountProgress';
import type { ShakeableHandle } from '@/core/ui/animations/Shakeable';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import type { ImageAssetComponent } from '@/core/ui/createImageAssetComponent';
import { useHeightWithText } from '@/core/ui/fontScale';
import { Icon } from '@/core/ui/Icon';
import { GiftImage } from '@/core/ui/images/badgeImages';
import { IdVerificationImage, ProfileSelfieImage } from '@/core/ui/images/identityImages';
import { CardColorTranslucentImage, InterestOnCashMsImage } from '@/core/ui/images/moneyImages';
import { Loader } from '@/core/ui/Loader';
import { repeat } from '@/core/ui/repeat';
import { Skeleton } from '@/core/ui/Skeleton';
import { useColors } from '@/core/ui/theme';
import { WidgetContainer } from '@/core/ui/Widget';
import { settings } from '@/core/util/buildSettings';
import { useIsCustomerRejected } from '@/store/customer/customer';
import { canStartStep, isStepPending, useCurrentStep } from '@/store/onboarding/accountProgress';
import { handleCurrentAccountProgressStep } from '@/store/onboarding/accountProgressSteps';
import {
  AccountProgressDefaultStepsCount,
  useAccountProgressIsInitiallyLoading,
  useDisplayedAccountProgressSteps,
  useRemainingAccountProgressSteps,
} from '@/store/onboarding/useAccountProgress';
import { useGetStepText, useSubtitleTextForStep } from './progress/accountProgressTexts';

export const ProgressStepV2ItemHeight = 55;
const GAP = 5;
const imageSize = { width: 36, height: 36 };

type Steps = readonly AccountProgressStep[];
const promotions: readonly AccountProgressStep['name'][] = ['FREE_SHARE', 'FREE_CASH', 'PROMO_INTEREST'];

export const calculateSkeletonSteps = (steps: Steps | null | undefined): number =>
  steps ? Math.max(1, steps.filter(({ name }) => !promotions.includes(name)).length) : AccountProgressDefaultStepsCount;

const images: Record<AccountProgressStep['name'], ImageAssetComponent> = {
  SETUP: ProfileSelfieImage,
  VERIFY_IDENTITY: IdVerificationImage,
  DEPOSIT: CardColorTranslucentImage,
  FREE_CASH: GiftImage,
  FREE_SHARE: GiftImage,
  PROMO_INTEREST: InterestOnCashMsImage,
};

type ItemProps = { step: AccountProgressStep; active: boolean; onPress: () => void };

/** The next step is the one bright thing; the later ones lie bare on the card. */
function AccountProgressListItem({ step, active, onPress }: ItemProps) {
  const colors = useColors();
  const title = useGetStepText({ step, isStepCompleted: step.completed, onStepPress: onPress });
  const subtitle = useSubtitleTextForStep(step);
  const isLoading = useCurrentStep((store) => store.isLoading) && active;
  const Image = images[step.name];
  const color = active ? colors.black : colors.text2;
  return (
    <CoreRow
      minHeight={useHeightWithText(ProgressStepV2ItemHeight, 34)}
      borderRadius={15}
      gap={10}
      paddingHorizontal={8}
      paddingVertical={6}
      backgroundColor={active ? 'brand' : undefined}
      onPress={onPress}
      disabled={isLoading}
      testID={`account-progress-step-${step.name}`}
    >
      <CoreView opacity={active ? 1 : 0.7}>
        <Image forceDimensions={imageSize} />
      </CoreView>
      <CoreView flex={1}>
        <CoreText.DescriptionStrong plain lineHeight="compact" color={color}>
          {title}
        </CoreText.DescriptionStrong>
        {subtitle && (
          <CoreText.FinePrint plain lineHeight="compact" color={color}>
            {subtitle}
          </CoreText.FinePrint>
        )}
      </CoreView>
      {active &&
        (isLoading ? (
          <Loader flex="unset" width={24} indicatorSize="small" indicatorColor={color} />
        ) : (
          <Icon
            name={isStepPending(step) ? 'pending-order' : 'direction-direction-forward-thickness-default'}
            size={16}
            containerSize={24}
            colorStr={color}
          />
        ))}
    </CoreRow>
  );
}

/** Pressed out of turn, a step shakes the one that comes first. */
export function AccountProgressContent({ steps }: { steps: Steps }) {
  const current = useRef<ShakeableHandle>(null);
  const press = (step: AccountProgressStep) => async () => {
    if (await canStartStep({ selectedStep: step, currentAccountProgressStep: steps[0] })) {
      await handleCurrentAccountProgressStep({ withGlobalLoader: false });
    } else current.current?.shake(step === steps[0] ? undefined : 'step');
  };
  return (
    <CoreView gap={GAP}>
      {steps.map((step, index) => {
        const item = <AccountProgressListItem key={step.name} step={step} active={index === 0} onPress={press(step)} />;
        return index === 0 ? (
          <CoreAnimations.Shakeable key={step.name} ref={current}>
            {item}
          </CoreAnimations.Shakeable>
        ) : (
          item
        );
      })}
      <PromoFooter />
    </CoreView>
  );
}

/** What is promised has its terms. */
function PromoFooter() {
  const translate = useTranslate();
  const { data: steps } = useRemainingAccountProgressSteps();
  if (!steps?.some(({ name }) => promotions.includes(name))) return null;
  return (
    <CoreText.FinePrint
      color="text2"
      textAlign="center"
      textDecorationLine="underline"
      paddingVertical={5}
      role="link"
      onPress={() => void openWebViewDocument(settings.promoRewardTermsUrl)}
      testID="account-progress-promo-terms"
    >
      {translate('account-progress.reward-terms')}
    </CoreText.FinePrint>
  );
}

export const AccountProgressSkeleton = ({ steps }: { steps: Steps | null | undefined }) => (
  <Skeleton.Container>
    <Skeleton.Bone width={100} height={15} marginBottom={10} />
    <CoreView gap={GAP}>
      {repeat(calculateSkeletonSteps(steps), <Skeleton.Bone height={ProgressStepV2ItemHeight} borderRadius={15} />)}
    </CoreView>
  </Skeleton.Container>
);

type Props = { forceLoading: boolean; marginHorizontal: number; marginTop: number };

/** On home: what is left to do before the account can trade. */
export function AccountProgressWidget({ forceLoading, ...margins }: Props) {
  const translate = useTranslate();
  const { data: remaining, error } = useRemainingAccountProgressSteps();
  const isInitiallyLoading = useAccountProgressIsInitiallyLoading();
  const steps = useDisplayedAccountProgressSteps(remaining);
  const isRejected = useIsCustomerRejected();
  // What is known stays, although it can't be read again.
  if (!steps && error && error.type !== 'WrongReadyToTradeState') return null;
  return (
    <WidgetContainer {...margins} testID="account-progress-widget">
      <CoreAnimations.FadeInOut
        condition={!forceLoading && !isInitiallyLoading && steps !== undefined}
        FalseComponent={AccountProgressSkeleton}
        f_steps={remaining}
        fadeOutDuration={0}
      >
        <CoreText.Caption color="text2" lineHeight="compact" marginBottom={10}>
          {translate(isRejected ? 'identity-verification.rejected.title' : 'account-progress.widget.title')}
        </CoreText.Caption>
        {steps && <AccountProgressContent steps={steps} />}
      </CoreAnimations.FadeInOut>
    </WidgetContainer>
  );
}
