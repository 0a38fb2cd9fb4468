/*
 * Offers the ways of funding a new pie as cards. Pressing one stores the choice in the create-pie
 * store and opens the personalise screen, which reads it back to decide where its own button
 * leads.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { PressableCard, PressableCardTitle } from '@/core/ui/PressableCard';
import { createPiePersonaliseScreen } from './createPieScreens';
import { CreatePieActions, type InvestingPlanType } from './createPieStore';

/**
 * The order here is the order on screen. The type is also part of the translation keys and the
 * test id, so AUTOINVEST needs the texts "create-pie.plan.AUTOINVEST" and
 * "create-pie.plan.AUTOINVEST.description", and a further type needs its own pair.
 */
const options: readonly { type: InvestingPlanType; icon: string }[] = [
  { type: 'AUTOINVEST', icon: 'pie-history-autoinvest' },
  { type: 'MANUAL', icon: 'pie-history-deposit' },
];

/** Whether the pie fills itself. */
export function ChoosePieInvestingPlanTypeScreenContent() {
  const translate = useTranslate();
  const { open } = createPiePersonaliseScreen.useOpen();
  return (
    <CoreScrollView contentContainerStyle={{ paddingHorizontal: 20, paddingTop: 10, gap: 15 }}>
      {options.map(({ type, icon }) => (
        <PressableCard
          key={type}
          borderWidth={1}
          borderRadius={20}
          borderColor="stroke"
          onPress={() => {
            // Stored before the next screen opens, because that screen picks its next step by this
            // value. The other way round, it could first render with an earlier choice.
            CreatePieActions.setInvestingPlanType(type);
            return open();
          }}
          testID={`investing-plan-${type}`}
        >
          <CoreRow gap={15} padding={20}>
            <Icon name={icon} size={24} color="brand" containerSize={50} backgroundColor="highlightBrand" />
            <CoreView flex={1} gap={5}>
              <PressableCardTitle>
                <CoreText.ContentTitle lineHeight="compact">{translate(`create-pie.plan.${type}`)}</CoreText.ContentTitle>
              </PressableCardTitle>
              <CoreText.DescriptionLight color="text2" lineHeight="compact">
                {translate(`create-pie.plan.${type}.description`)}
              </CoreText.DescriptionLight>
            </CoreView>
            <Icon name="direction-direction-forward-thickness-default" size={16} color="icon" />
          </CoreRow>
        </PressableCard>
      ))}
    </CoreScrollView>
  );
}
