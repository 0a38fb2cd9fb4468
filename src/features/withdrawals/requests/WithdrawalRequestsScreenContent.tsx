import { useCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { showAlert } from '@/core/ui/components/alerts';
import { useGroupedByDateSectionHeaderText } from '@/core/ui/components/dateSections';
import { showConfirmationActionSheet } from '@/core/ui/components/openActionSheet';
import { PaginatedEndpointSectionList } from '@/core/ui/components/PaginatedEndpointSectionList';
import { CentredPresentationView } from '@/core/ui/components/PresentationView';
import { CoreView } from '@/core/ui/CoreView';
import { PaymentImage } from '@/core/ui/images/moneyImages';
import { ListItem } from '@/core/ui/ListItem';
import type { ColorCode } from '@/core/ui/palettes';
import { repeat } from '@/core/ui/repeat';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { Skeleton } from '@/core/ui/Skeleton';
import { useColors } from '@/core/ui/theme';
import { openSupportChatConversationsScreen } from '@/features/support/supportChat';
import { withdrawalActionRequiredFlyout } from '../action-required/withdrawalActionRequiredFlyout';
import { cancelWithdrawalRequest, useCancelWithdrawalRequest } from '../cancelWithdrawalRequest';
import { type WithdrawalRequest, useGetWithdrawalRequests } from '../withdrawalRequests';
import { openWithdrawalRequestsProcessingTimeHelpCentreArticle } from './processingTimeArticle';

export function WithdrawalRequestsScreenContent() {
  return (
    <PaginatedEndpointSectionList
      endpoint={useGetWithdrawalRequests({})}
      getSectionHeaderText={useGroupedByDateSectionHeaderText({ period: 'day', compareBy: 'time' })}
      ItemComponent={RequestRow}
      LoadingStateComponent={Loading}
      EmptyStateComponent={Empty}
      HeaderComponent={ProcessingTime}
      testID="withdrawal-requests-list"
    />
  );
}

const ProcessingTime = () => (
  <ListItem.RightArrow
    small
    title={useTranslate()('withdrawal.processing-time')}
    leftIcon="info"
    onPress={openWithdrawalRequestsProcessingTimeHelpCentreArticle}
    testID="withdrawal-processing-time"
  />
);

function RequestRow({ item: { id, status, quantity, currency }, isLastInSection }: { item: WithdrawalRequest; isLastInSection: boolean }) {
  const t = useTranslate();
  const { warning, negative, text2 } = useColors();
  const format = useCurrencyFormatter('precision-2', currency);
  const isCancelling = useCancelWithdrawalRequest.useIsLoading({ path: { requestId: id } });
  const cancel = async () => {
    if (await showConfirmationActionSheet('UIControls.areYouSure', 'UIControls.cancelWithdrawalRequest')) await cancelWithdrawalRequest(id);
  };
  const actions: Partial<Record<WithdrawalRequest['status'], () => unknown>> = {
    ACTION_REQUIRED: () => withdrawalActionRequiredFlyout.open({ requestId: id }),
    UNDER_REVIEW: cancel,
    REFUSED: () =>
      showAlert({
        title: t('withdrawal.refused', { amount: format(quantity) }),
        message: t('withdrawal.refused.message'),
        buttons: [
          { text: t('UIControls.close'), style: 'cancel' },
          { text: t('MoreViewController.contactUs'), onPress: () => openSupportChatConversationsScreen('withdrawal-refused') },
        ],
      }),
  };
  const colors: Partial<Record<WithdrawalRequest['status'], ColorCode>> = { ACTION_REQUIRED: warning, REFUSED: negative };
  const action = actions[status];
  const Row = action ? ListItem.RightArrow : ListItem.Master;
  return (
    <Row
      title={format(quantity)}
      description={t(`withdrawal.request-status.${status}`)}
      descriptionColor={colors[status] ?? text2}
      leftIcon="history-withdraw"
      loading={isCancelling}
      onPress={action}
      bottomSeparator={!isLastInSection}
      testID={`withdrawal-request-${id}`}
    />
  );
}

const Loading = () => (
  <CoreView padding={DefaultScrollViewPadding} gap={10}>
    {repeat(4, <Skeleton.Bone height={60} borderRadius={20} />)}
  </CoreView>
);

function Empty() {
  const t = useTranslate();
  return (
    <CentredPresentationView
      ImageComponent={PaymentImage}
      title={t('withdrawal.no-requests')}
      subtitle={t('withdrawal.no-requests.description')}
    />
  );
}
