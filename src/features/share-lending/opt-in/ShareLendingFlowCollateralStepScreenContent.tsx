/*
 * Explains the collateral in a flow step: a large picture, a heading with a text, and a row with a
 * smaller picture that tells where it is held. It takes no input and keeps no state, so pressing
 * next completes the step straight away. The texts are translated while rendering, unlike those of
 * the steps that get theirs as input.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { CollateralMsImage, SecureCollateralVariantCapitolImage } from '@/core/ui/images/moneyImages';
import type { FlowStepScreenProps } from '@/features/flows/flowBehaviour';
import { FlowStepContent } from '@/features/flows/FlowStepContent';
import { completeFlowStep } from '@/features/flows/flowSteps';

const PICTURE = { width: 240, height: 240 };
/**
 * Small enough to leave the rest of the row to the text, which takes the remaining width and wraps
 * there.
 */
const SMALL_PICTURE = { width: 72, height: 72 };

/** What is held for lent shares, and by whom. */
export function ShareLendingFlowCollateralStepScreenContent({ route }: FlowStepScreenProps) {
  const translate = useTranslate();
  return (
    <FlowStepContent route={route} onNextPress={() => completeFlowStep(route.name)} contentContainerStyle={{ gap: 20 }}>
      <CoreView alignItems="center" aria-hidden>
        <CollateralMsImage forceDimensions={PICTURE} />
      </CoreView>
      <CoreView gap={10}>
        <CoreText.Heading lineHeight="compact" role="heading">
          {translate('share-lending.step.collateral.title')}
        </CoreText.Heading>
        <CoreText.ContentLight>{translate('share-lending.step.collateral.description')}</CoreText.ContentLight>
      </CoreView>
      <CoreRow gap={12} padding={15} borderRadius={20} backgroundColor="altBackground">
        <SecureCollateralVariantCapitolImage forceDimensions={SMALL_PICTURE} />
        <CoreText.DescriptionLight flex={1}>{translate('share-lending.step.collateral.where')}</CoreText.DescriptionLight>
      </CoreRow>
    </FlowStepContent>
  );
}
