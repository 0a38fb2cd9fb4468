import { useRef, useState } from 'react';
import type { ScrollViewInstance } from 'react-native';
import type { AutoInvestDistributionType } from '@/core/schemas/pies';
import type { RecurringInterval } from '@/core/schemas/recurringPayments';
import type { BottomActionsProps } from '@/core/ui/BottomActions';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreView } from '@/core/ui/CoreView';
import { HorizontalSeparator } from '@/core/ui/separators';
import type { CalendarDate } from '@/core/util/calendarDate';
import { RecurringFirstPayment } from '@/features/payments/RecurringFirstPayment';
import { type PresentPayment, useNextPayment } from '@/features/payments/useNextPayment';
import type { AverageReturn } from './annualReturnRates';
import {
  PieInvestmentPlanAutoInvestDistributionTypePicker,
  PieInvestmentPlanDatePicker,
  PieInvestmentPlanInitialDepositInput,
  PieInvestmentPlanRecurringDepositInput,
  PieInvestmentPlanYearsInput,
} from './auto-invest/PieInvestmentPlanControls';
import { PieInvestmentPlanProjection } from './auto-invest/PieInvestmentPlanProjection';
import type { PieInvestmentPlanDepositLimits } from './pieInvestmentLimits';

/** Amounts in the account's currency. */
export type EditedPiePlan = {
  startDate: CalendarDate;
  endDate: CalendarDate;
  /** The first deposit. */
  initialInvestmentAmount: number;
  /** What the pie is worth already. */
  additionalInvestment?: number;
  recurringDepositAmount: number;
  recurringInterval: RecurringInterval;
  autoInvestDistributionType: AutoInvestDistributionType;
};

type Props = {
  /** Absent while it is being made. */
  pieId?: number;
  plan: EditedPiePlan;
  onChange: (changes: Partial<EditedPiePlan>) => void;
  limits: PieInvestmentPlanDepositLimits;
  averageReturn: AverageReturn;
  /** The plan runs already. */
  hasFirstDeposit?: boolean;
  presentPayment?: PresentPayment;
  bottomActionsProps: BottomActionsProps;
};

/** A pie's plan with what it may come to, on one page. */
export function PieInvestmentPlanEditor({
  pieId,
  plan,
  onChange,
  limits,
  averageReturn,
  hasFirstDeposit = false,
  presentPayment,
  bottomActionsProps,
}: Props) {
  const scrollView = useRef<ScrollViewInstance>(null);
  // The page stays where it is while a thumb moves.
  const [isSliding, setIsSliding] = useState(false);
  const scroll = {
    parentScrollViewRef: scrollView,
    onSlidingStart: () => setIsSliding(true),
    onSlidingComplete: () => setIsSliding(false),
  };
  const { startDate, endDate, recurringDepositAmount, recurringInterval, autoInvestDistributionType } = plan;
  // Those of a new plan begin after its first deposit.
  const next = useNextPayment(presentPayment ? { recurringInterval, presentPayment } : {});
  const end = { startDate, endDate, onEndDateChange: (date: CalendarDate) => onChange({ endDate: date }) };
  return (
    <CoreScrollView
      ref={scrollView}
      scrollEnabled={!isSliding}
      contentContainerStyle={{ paddingTop: 10, gap: 10 }}
      bottomActionsProps={bottomActionsProps}
    >
      <PieInvestmentPlanProjection
        {...plan}
        initialInvestmentAmount={next.isMissed ? recurringDepositAmount : plan.initialInvestmentAmount}
        nextDepositDate={next.dateToCome}
        averageReturn={averageReturn}
      />
      {!hasFirstDeposit && (
        <PieInvestmentPlanInitialDepositInput
          {...scroll}
          limits={limits}
          initialAmount={plan.initialInvestmentAmount}
          onInitialAmountChange={(amount) => onChange({ initialInvestmentAmount: amount })}
        />
      )}
      <PieInvestmentPlanRecurringDepositInput
        {...scroll}
        limits={limits}
        recurringAmount={recurringDepositAmount}
        onRecurringAmountChange={(amount) => onChange({ recurringDepositAmount: amount })}
        recurringInterval={recurringInterval}
        onRecurringIntervalChange={(interval) => onChange({ recurringInterval: interval })}
      />
      <PieInvestmentPlanYearsInput {...scroll} {...end} />
      <CoreView>
        <PieInvestmentPlanDatePicker {...end} />
        <HorizontalSeparator marginHorizontal={20} />
        <PieInvestmentPlanAutoInvestDistributionTypePicker
          pieId={pieId}
          distributionType={autoInvestDistributionType}
          onDistributionTypeChange={(type) => onChange({ autoInvestDistributionType: type })}
        />
      </CoreView>
      <RecurringFirstPayment {...{ recurringInterval, presentPayment }} isTodayPaid={!presentPayment} lastDay={endDate} />
    </CoreScrollView>
  );
}
