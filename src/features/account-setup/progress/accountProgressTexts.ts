import { useDateFormatter, usePercentFormatter } from '@/core/l10n/formatterHooks';
import { useDealerSpecificTranslate } from '@/core/l10n/specificTranslate';
import type { Translate } from '@/core/l10n/translate';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { AccountProgressStep } from '@/core/schemas/accountProgress';
import { readMoment } from '@/core/util/calendarDate';
import { ServerTime } from '@/core/util/serverTime';
import { Time } from '@/core/util/time';
import { useTimeReached } from '@/core/util/timers';
import { useIsCustomerRejected } from '@/store/customer/customer';
import { isStepPending } from '@/store/onboarding/accountProgress';
import { useSetupDeadline } from '../cooling-off/coolingOff';

type TextOptions = {
  step: AccountProgressStep;
  isStepCompleted: boolean;
  /** Without it the step is somebody else's. */
  onStepPress?: () => void;
};

export function useGetStepText({ step, isStepCompleted, onStepPress }: TextOptions): string {
  const translate = useTranslate();
  const translateForDealer = useDealerSpecificTranslate();
  const isRejected = useIsCustomerRejected();
  const formatPercent = usePercentFormatter('const-precision', 2);
  const values = { percent: step.name === 'PROMO_INTEREST' ? formatPercent(step.additionalDetails.cumulativeInterestRate) : '' };
  if (!onStepPress) return translateForDealer(`account-progress.other-user.step.${step.name}`, values) ?? '';
  if (isRejected && step.name === 'VERIFY_IDENTITY') return translate('account-progress.step.VERIFY_IDENTITY.title.rejected');
  if (isStepPending(step))
    return translate([`account-progress.step.${step.name}.title.pending`, `account-progress.step.${step.name}.title`]);
  return translateForDealer(`account-progress.step.${step.name}.title${isStepCompleted ? '.completed' : ''}`, values) ?? '';
}

/** How long it takes, or how long it is still offered. */
export function getSubtitleTextForStep(step: AccountProgressStep, translate: Translate): string | undefined {
  if (isStepPending(step)) return undefined;
  if (step.name === 'SETUP' || step.name === 'VERIFY_IDENTITY' || step.name === 'DEPOSIT') {
    const { averageMinutesToComplete: minutes } = step.additionalDetails;
    return minutes === 0 ? undefined : translate('account-progress.step.subtitle.takes-n-minutes', { minutes });
  }
  const left = Number(readMoment(step.additionalDetails?.expiryDate) ?? 0) - ServerTime.now();
  if (left <= 0) return undefined;
  if (left >= Time.DAY) {
    const days = Math.round(left / Time.DAY);
    return translate(days === 1 ? 'UIControls.expiresInDay' : 'UIControls.expiresInDays', { days: String(days) });
  }
  const hours = Math.max(1, Math.round(left / Time.HOUR));
  return translate(hours === 1 ? 'UIControls.expiresInHour' : 'UIControls.expiresInHours', { hours: String(hours) });
}

/** `isOwn`: what keeps the customer from going on says nothing of somebody else. */
export function useSubtitleTextForStep(step: AccountProgressStep, isOwn = true): string | undefined {
  const translate = useTranslate();
  const formatDate = useDateFormatter('1 Jan');
  const deadline = readMoment(useSetupDeadline((state) => state.deadline));
  const isRejected = useIsCustomerRejected();
  const { additionalDetails: details } = step;
  const isOfferOver = useTimeReached(details && 'expiryDate' in details ? readMoment(details.expiryDate) : undefined);
  if (isOwn && isRejected) return undefined;
  if (isOfferOver) return translate('label.offer-over');
  if (isOwn && step.name === 'SETUP' && deadline && deadline.getTime() > ServerTime.now()) {
    return translate('account-progress.step.subtitle.available-from', { date: formatDate(deadline) });
  }
  return getSubtitleTextForStep(step, translate);
}
