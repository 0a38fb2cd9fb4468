/*
 * Shows a new pie with its recurring plan for a last look and makes it when that is confirmed. The
 * choices are read from the create-pie store, and the return expected of the slices is added to
 * the plan. That one object feeds the projection and the goal on screen, then goes back to the
 * store, where createPie picks it up. After that comes the choice of a payment method, or the
 * screen closes.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { EmptyArray } from '@/core/util/empty';
import { useBusy, useIsMounted } from '@/core/util/hooks';
import { BaseCreatePieScreenId } from '@/features/pies/createPieScreenIds';
import { createPieSelectPaymentMethodScreen } from '@/features/pies/piePlanScreens';
import { calculateProjectedValue } from '@/features/pies/pieProjection';
import { ReviewPieAutoInvestScreenContent } from '@/features/pies/ReviewPieAutoInvestScreenContent';
import { getAccountType } from '@/store/customer/customer';
import { toRingSlices } from '../allocation/ringSlices';
import { usePieAverageAnnualReturnFromSlices } from '../allocation/usePieAverageAnnualReturnFromSlices';
import { CreatePieStateManagerActions, getCreatePieStateManagerValue } from '../createPieState';
import { createPie } from './createPie';
import { CreatePieActions, useCreatePieSelector } from './createPieStore';
import { useMadePieText } from './useMadePieText';

export function ReviewCreateAutoInvestPieScreenContent({ navigation }: ScreenProps) {
  const translate = useTranslate();
  const name = useCreatePieSelector('name');
  const icon = useCreatePieSelector('icon');
  const slices = useCreatePieSelector('slices') ?? EmptyArray;
  const chosenPlan = useCreatePieSelector('autoInvestmentPlan');
  const { data: averageAnnualReturn = 0 } = usePieAverageAnnualReturnFromSlices(slices);
  // Without a chosen plan this stays undefined, so the check before the markup still catches it.
  // Until the return is known, the goal is worked out with 0.
  const plan = chosenPlan && { ...chosenPlan, averageAnnualReturn };
  const madePieText = useMadePieText();
  const isHere = useIsMounted();
  const [isCreating, submit] = useBusy(async () => {
    // It is sent with the goal that stands here.
    CreatePieActions.setAutoInvestmentPlan(plan);
    const outcome = await createPie(isHere);
    // Who went back to change something confirms that, and pays then.
    if (outcome === 'error' || !isHere()) return;
    // createPie answers how it went, not which pie it made; the id is kept in the flow's state.
    const pieId = getCreatePieStateManagerValue('createdPieId');
    // A demo plan is sent with its payment provider, so there is no method left to choose.
    if (outcome === 'abort' || pieId === undefined || getAccountType() === 'DEMO') return navigation?.close();
    CreatePieStateManagerActions.setMainScreen(BaseCreatePieScreenId.selectPaymentMethod);
    await createPieSelectPaymentMethodScreen.open({ pieId }, { behaviour: 'replace-all' });
  });
  if (!plan || !name) return null;
  return (
    <ReviewPieAutoInvestScreenContent
      title={translate('AutoInvest.create.ready') ?? ''}
      icon={icon}
      name={name}
      slices={toRingSlices(slices)}
      projectionInput={plan}
      goal={calculateProjectedValue(plan)}
      description={madePieText}
      onSubmit={submit}
      loading={isCreating}
    />
  );
}
