import { useAccountCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { ReviewOrderContainer } from '@/core/ui/components/ReviewOrder';
import { useBusy, useIsMounted } from '@/core/util/hooks';
import { usePieReviewAmount } from '../pieReview';
import { PieReviewSummary } from '../PieReviewSummary';
import { usePie, usePieSlicesWithPercentsOnly } from '../pieStore';
import { ReviewPieFooter } from '../ReviewPieFooter';
import { ReviewPieHeader } from '../ReviewPieHeader';
import type { ReviewPieActionParams } from './reviewPieActionScreen';

const titles = {
  invest: 'pie.review-action.title.invest',
  withdraw: 'pie.review-action.title.withdraw',
  rebalance: 'pie.review-action.title.rebalance',
} as const;

export function ReviewPieActionScreenContent({ pieId, onSubmit, ...params }: ScreenProps<ReviewPieActionParams>) {
  const translate = useTranslate();
  const format = useAccountCurrencyFormatter('precision-2');
  const settings = usePie(pieId)?.settings;
  const slices = usePieSlicesWithPercentsOnly(pieId);
  const isHere = useIsMounted();
  const [isSending, submit] = useBusy(() => onSubmit(isHere));
  return (
    <ReviewOrderContainer title={translate(titles[params.actionType], { amount: format(usePieReviewAmount(params)) })}>
      <ReviewPieHeader icon={settings?.icon} iconType={settings?.iconType ?? undefined} name={settings?.name ?? ''} slices={slices} />
      <PieReviewSummary {...params} />
      <ReviewPieFooter onPress={submit} loading={isSending} testID="review-pie-action-confirm" />
    </ReviewOrderContainer>
  );
}
