import { useRef } from 'react';
import { dispatch, getReduxState, useReduxState } from '@/core/centralStore/centralStore';
import { prepareFlowStepLoader, selectIsLoading } from '@/core/centralStore/loaders';
import { useCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useTranslationLanguageCode } from '@/core/l10n/useTranslationLanguageCode';
import type { ShakeableHandle } from '@/core/ui/animations/Shakeable';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { HorizontalSeparator } from '@/core/ui/separators';
import type { FlowStepScreenProps } from '@/features/flows/flowBehaviour';
import { FlowContentTitle, FlowStepContent } from '@/features/flows/FlowStepContent';
import { completeFlowStep } from '@/features/flows/flowSteps';
import { useStepState } from '@/features/flows/useStepState';
import { type ProAccountCriterion, ProAccountCriterionSchema } from '../proAccountCalls';
import { selectProAccountStatus, hasEvidence, isOpenApplication, proAccountStatusSlice } from '../proAccountStatus';
import { forgetEvidenceStep, getDraft } from './evidence';
import { ProUpgradePortfolioAmountInEuro, showProAccountApplicationCriterionInfo } from './proAccountCriterionInfo';

const NEEDED = 2;
const criteria = ProAccountCriterionSchema.options;
const infos = { trades: 'significant-trades', portfolio: 'financial-instruments', experience: undefined } as const;
const textKeys = {
  trades: 'pro-upgrade.upgrade-criteria.significant-trades',
  portfolio: 'pro-upgrade.upgrade-criteria.financial-instruments',
  experience: 'pro-upgrade.upgrade-criteria.experience',
} as const;

/** Two of the three criteria need evidence before the application can be handed in. */
export function UpgradeCriteriaStepScreenContent({ route }: FlowStepScreenProps) {
  const translate = useTranslate();
  const application = useReduxState(selectProAccountStatus);
  const [, change] = useStepState<{ criterion?: ProAccountCriterion }>(route.name);
  const buttons = useRef<Partial<Record<ProAccountCriterion, ShakeableHandle | null>>>({});
  const isDone = (criterion: ProAccountCriterion) => isOpenApplication(application) && hasEvidence(application, criterion);
  const missing = criteria.filter((criterion) => !isDone(criterion));
  const done = criteria.length - missing.length;

  const addEvidence = (criterion: ProAccountCriterion) => {
    change({ criterion });
    completeFlowStep(route.name);
  };
  const submit = () => {
    if (done < NEEDED)
      return missing.forEach((criterion, index) => buttons.current[criterion]?.shake(index === 0 ? 'documents' : undefined));
    change({ criterion: undefined });
    completeFlowStep(route.name);
  };
  return (
    <FlowStepContent
      route={route}
      headerContent={
        <FlowContentTitle
          title={translate('pro-upgrade.upgrade-criteria.title') ?? ''}
          description={translate(`pro-upgrade.upgrade-criteria.done.${done}`)}
        />
      }
      isNextEnabled={done >= NEEDED}
      onNextPress={submit}
    >
      <HorizontalSeparator />
      {criteria.map((criterion) => (
        <CoreView key={criterion}>
          <CriterionRow
            criterion={criterion}
            isDone={isDone(criterion)}
            onAdd={() => addEvidence(criterion)}
            shakeableRef={(handle) => void (buttons.current[criterion] = handle)}
          />
          <HorizontalSeparator />
        </CoreView>
      ))}
    </FlowStepContent>
  );
}

type RowProps = {
  criterion: ProAccountCriterion;
  isDone: boolean;
  onAdd: () => void;
  shakeableRef: (handle: ShakeableHandle | null) => void;
};

function CriterionRow({ criterion, isDone, onAdd, shakeableRef }: RowProps) {
  const translate = useTranslate();
  const languageCode = useTranslationLanguageCode();
  const format = useCurrencyFormatter('integer', 'EUR');
  const info = infos[criterion];
  // What is being handed in stays as it is.
  const remove = () => {
    if (getReduxState(selectIsLoading(prepareFlowStepLoader))) return;
    if (getDraft()?.criterionType === criterion) forgetEvidenceStep();
    dispatch(proAccountStatusSlice.actions.deleteEvidenceForCriterionType(criterion));
  };
  return (
    <CoreView paddingVertical={15} gap={10} testID={`criterion-${criterion}`}>
      <CoreRow gap={12}>
        <CoreText.ContentLight flex={1} lineHeight="compact">
          {translate(textKeys[criterion], { currencyAmount: format(ProUpgradePortfolioAmountInEuro) })}
        </CoreText.ContentLight>
        {isDone && <Icon name="check-size-default-with-bg" size={24} color="positive" />}
        {!isDone && info && (
          <CoreButton.Icon
            icon="info-small"
            iconSize={20}
            iconColor="altIcon"
            aria-label={translate('pro-upgrade.what-counts')}
            onPress={() => showProAccountApplicationCriterionInfo(info, translate, languageCode)}
          />
        )}
      </CoreRow>
      <CoreView flexDirection="row" gap={10}>
        <CoreAnimations.Shakeable ref={shakeableRef}>
          <CoreButton.SecondaryTiny
            text={translate(isDone ? 'UIControls.change' : 'pro-upgrade.upgrade-criteria.add-evidence')}
            onPress={onAdd}
            testID={`add-evidence-${criterion}`}
          />
        </CoreAnimations.Shakeable>
        {isDone && (
          <CoreButton.SecondaryTiny text={translate('UIControls.remove')} onPress={remove} testID={`remove-evidence-${criterion}`} />
        )}
      </CoreView>
    </CoreView>
  );
}
