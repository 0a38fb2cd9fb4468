/*
 * Lets the customer name the new pie and pick its icon, writing both straight to the create-pie
 * store, and leads on to the step that fits the chosen way of funding.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { EmptyArray } from '@/core/util/empty';
import { PieIdentityForm } from '../personalise/PieIdentityForm';
import { createPieManualInvestScreen, createPieSetUpInvestmentPlanScreen } from './createPieScreens';
import { CreatePieActions, useCreatePieSelector } from './createPieStore';

export function CreatePiePersonaliseScreenContent() {
  const slices = useCreatePieSelector('slices') ?? EmptyArray;
  // Anything but AUTOINVEST, including no choice yet, leads to the single deposit.
  const isPlan = useCreatePieSelector('investingPlanType') === 'AUTOINVEST';
  // Both openers are created on every render, as hooks can't depend on isPlan; only one is given
  // to the button.
  const plan = createPieSetUpInvestmentPlanScreen.useOpen();
  const deposit = createPieManualInvestScreen.useOpen();
  const translate = useTranslate();
  return (
    <PieIdentityForm
      slices={slices}
      name={useCreatePieSelector('name') ?? ''}
      onNameChange={CreatePieActions.setName}
      icon={useCreatePieSelector('icon')}
      onIconChange={CreatePieActions.setIcon}
      button={{ text: translate('UIControls.next'), onPress: isPlan ? plan : deposit }}
    />
  );
}
