import type { ComponentType } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { showSomethingWentWrongAlert } from '@/core/ui/components/alerts';
import { FeatureList } from '@/core/ui/components/FeatureList';
import { holdWhile } from '@/core/ui/components/globalLoader';
import type { CoreButtonProps } from '@/core/ui/CoreButton';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreView } from '@/core/ui/CoreView';
import type { ImageAssetComponent } from '@/core/ui/createImageAssetComponent';
import { EventsMsImage } from '@/core/ui/images/communityImages';
import { ProfileProfileCompleteImage } from '@/core/ui/images/identityImages';
import { BankImage, TransferToPotMsImage } from '@/core/ui/images/moneyImages';
import { PageTitle } from '@/core/ui/pages/pageTitle';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { useOneAtATime } from '@/core/util/hooks';
import { openUrlInBrowser } from '@/core/util/openUrl';
import {
  outgoingPortfolioTransferIntroScreen,
  sippOutgoingPortfolioTransferBookAppointmentPromptScreen,
  sippOutgoingPortfolioTransferBookAppointmentScreen,
  sippOutgoingPortfolioTransferPensionWiseScreen,
} from '../outgoing/outgoingTransferScreens';
import { useSetSippOutgoingPortfolioTransferPendingAppointment } from '../transferEndpoints';
import { useOpenOutgoingSippPortfolioTransferFormReviewScreen } from './openFormReview';
import { setOptedOut, setTransferringForWithdrawal, useSippOutgoingPortfolioTransferFlowStore } from './pensionTransferFlow';

// What somebody near retirement hears before their pension leaves: there is free guidance, and they may do without it

type Props = {
  Image: ImageAssetComponent;
  title: string;
  description: string;
  primaryButton: CoreButtonProps;
  secondaryButton?: CoreButtonProps;
  Details?: ComponentType;
};

const Step = ({ Image, title, description, Details, ...buttons }: Props) => (
  <CoreScrollView contentContainerStyle={{ padding: DefaultScrollViewPadding, gap: 20 }} bottomActionsProps={buttons}>
    <CoreView alignItems="center">
      <Image forceDimensions={{ width: 180, height: 180 }} />
    </CoreView>
    <PageTitle description={description}>{title}</PageTitle>
    {Details && <Details />}
  </CoreScrollView>
);

/** Whether the money is wanted at once: who takes it out of a pension has most to learn before. */
export function SippOutgoingPortfolioTransferStrongerNudgeScreenContent() {
  const translate = useTranslate();
  const answer = (isForWithdrawal: boolean) => () => {
    setTransferringForWithdrawal(isForWithdrawal);
    return sippOutgoingPortfolioTransferPensionWiseScreen.open();
  };
  return (
    <Step
      Image={TransferToPotMsImage}
      title={translate('portfolio-transfer.sipp.withdrawal.title')}
      description={translate('portfolio-transfer.sipp.withdrawal.description')}
      primaryButton={{ text: translate('UIControls.Yes'), onPress: answer(true), testID: 'for-withdrawal' }}
      secondaryButton={{ text: translate('UIControls.No'), onPress: answer(false), testID: 'not-for-withdrawal' }}
    />
  );
}

const GuidanceFeatures = () => <FeatureList id="portfolio-transfer-pension-guidance" />;

export function SippOutgoingPortfolioTransferPensionWiseScreenContent() {
  const translate = useTranslate();
  const review = useOpenOutgoingSippPortfolioTransferFormReviewScreen();
  return (
    <Step
      Image={BankImage}
      title={translate('portfolio-transfer.sipp.guidance.title')}
      description={translate('portfolio-transfer.sipp.guidance.description')}
      Details={GuidanceFeatures}
      primaryButton={{
        text: translate('portfolio-transfer.sipp.guidance.interested'),
        onPress: sippOutgoingPortfolioTransferBookAppointmentPromptScreen.useOpen(),
        // The form would open over it.
        disabled: review.isLoading,
      }}
      secondaryButton={{
        text: translate('portfolio-transfer.sipp.guidance.received'),
        loading: review.isLoading,
        onPress() {
          setOptedOut('NOT_OPTED_OUT');
          return review.open();
        },
      }}
    />
  );
}

export function SippOutgoingPortfolioTransferBookAppointmentPromptScreenContent() {
  const translate = useTranslate();
  const review = useOpenOutgoingSippPortfolioTransferFormReviewScreen();
  return (
    <Step
      Image={EventsMsImage}
      title={translate('portfolio-transfer.sipp.appointment-prompt.title')}
      description={translate('portfolio-transfer.sipp.appointment-prompt.description')}
      primaryButton={{
        text: translate('portfolio-transfer.sipp.appointment-prompt.book'),
        onPress: sippOutgoingPortfolioTransferBookAppointmentScreen.useOpen(),
        disabled: review.isLoading,
      }}
      secondaryButton={{
        text: translate('portfolio-transfer.sipp.appointment-prompt.opt-out'),
        loading: review.isLoading,
        onPress() {
          setOptedOut('OPTED_OUT');
          return review.open();
        },
        testID: 'opt-out-of-guidance',
      }}
    />
  );
}

/** The transfer waits meanwhile, and can be signed afterwards. */
export function SippOutgoingPortfolioTransferBookAppointmentScreenContent() {
  const translate = useTranslate();
  const { execute, isLoading } = useSetSippOutgoingPortfolioTransferPendingAppointment();
  const book = useOneAtATime(async () => {
    const { transferId } = useSippOutgoingPortfolioTransferFlowStore.getState();
    if (transferId === undefined) return;
    const result = await holdWhile(execute({ path: { transferId } }));
    if (!result.ok) return result.error.handle();
    const isOpen = await openUrlInBrowser(result.data.externalUrl);
    if (isOpen) outgoingPortfolioTransferIntroScreen.closeAllModals();
    else if (isOpen === false) showSomethingWentWrongAlert();
  });
  return (
    <Step
      Image={ProfileProfileCompleteImage}
      title={translate('portfolio-transfer.sipp.appointment.title')}
      description={translate('portfolio-transfer.sipp.appointment.description')}
      primaryButton={{ text: translate('portfolio-transfer.sipp.appointment.button'), onPress: book, loading: isLoading }}
    />
  );
}
