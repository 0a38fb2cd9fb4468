/*
 * Shows the lending facts of one instrument in a flyout, with two buttons that lead on from it.
 * The facts and the footer each ask the same endpoint for the same ticker, so no data is passed
 * between them. The first button depends on the lending status: details for whoever has accepted,
 * an invitation to earn interest for the others. The second leads to the most borrowed instruments
 * in either case.
 */
import { useReduxAction } from '@/core/centralStore/centralStore';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreButton, CoreButtonPresetConfigs } from '@/core/ui/CoreButton';
import { CoreView } from '@/core/ui/CoreView';
import { repeat } from '@/core/ui/repeat';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { Skeleton } from '@/core/ui/Skeleton';
import { getInstrument } from '@/features/instruments/instrumentsStore';
import { shareLendingSlice } from '../opt-in/shareLendingSlice';
import { useGetInstrumentShareLendingInfo } from '../shareLendingEndpoints';
import {
  instrumentShareLendingInfoTabScreen,
  shareLendingDashboardTabScreen,
  shareLendingInstrumentsListScreen,
} from '../shareLendingScreens';
import { useIsShareLendingAccepted, useShareLendingStatus, useShouldOpenShareLendingOptInFlow } from '../shareLendingStatus';
import { ShareLendingFacts } from './ShareLendingFacts';

type Props = FlyoutContentProps<{ ticker: string }>;

/**
 * Sent along as the origin wherever this flyout opens the opt-in flow, the dashboard or the
 * instrument's lending screen.
 */
const sourceUI = 'instrument';

/**
 * The horizontal padding is left to the two children, which each set their own.
 */
export const InstrumentShareLendingFlyoutContent = (props: Props) => (
  <CoreView paddingBottom={20} gap={20}>
    <ShareLendingFacts ticker={props.ticker} />
    <FooterButtons {...props} />
  </CoreView>
);

/**
 * Two placeholders, as tall as the small buttons and with the same gap, so the flyout keeps its
 * height when the real ones fade in.
 */
const FooterSkeletons = () => (
  <CoreView flexDirection="row" gap={10}>
    {repeat(2, <Skeleton.Wurst flex={1} height={CoreButtonPresetConfigs.PrimarySmall().height} />)}
  </CoreView>
);

function FooterButtons({ ticker, close }: Props) {
  const translate = useTranslate();
  const { data: info, isLoadingWithNoData } = useGetInstrumentShareLendingInfo({ query: { ticker } });
  // Undefined until the status is known. The footer waits for it, since otherwise the invitation
  // could flash up for somebody who has already accepted.
  const status = useShareLendingStatus();
  const isAccepted = useIsShareLendingAccepted();
  // Consulted only when lending isn't accepted: it chooses between the opt-in flow and the
  // dashboard, from where lending can be enabled without the flow.
  const shouldOptIn = useShouldOpenShareLendingOptInFlow();
  const openOptIn = useReduxAction(shareLendingSlice.actions.openOptInFlow);

  // A screen may open within the stack, which lies beneath the flyout.
  const showDashboard = async () => {
    // The opening is awaited before closing. If it rejects, close isn't reached and the flyout
    // stays.
    await shareLendingDashboardTabScreen.open({ sourceUI });
    close();
  };
  // With nothing lent out, whether the value is 0, undefined or the info is missing, there are no
  // details to show for this instrument and the dashboard opens instead. That check comes before
  // the one on the name, so the dashboard doesn't depend on the instrument being in the store.
  const showDetails = async () => {
    const fullName = getInstrument(ticker)?.fullName;
    if (!info?.lentOutValue) return showDashboard();
    if (!fullName) return;
    // The screen takes the full name along with the ticker. The name is read from the instruments
    // store at the time of the press, as the lending info isn't its source.
    await instrumentShareLendingInfoTabScreen.open({ ticker, fullName, sourceUI });
    close();
  };
  const showMostBorrowed = async () => {
    await shareLendingInstrumentsListScreen.open({ listType: 'most-borrowed', title: '' }, { strategy: 'drill-or-modal' });
    close();
  };
  // Waits for the info as well as the status, because showDetails would take info that is still
  // loading for nothing lent out and lead to the dashboard.
  return (
    <CoreView paddingHorizontal={DefaultScrollViewPadding}>
      <CoreAnimations.FadeInOut condition={!isLoadingWithNoData && status !== undefined} FalseComponent={FooterSkeletons}>
        <CoreView flexDirection="row" gap={10}>
          {isAccepted ? (
            <CoreButton.SecondarySmall
              flex={1}
              text={translate('label.more-details')}
              onPress={showDetails}
              testID="share-lending-details"
            />
          ) : (
            <CoreButton.PrimarySmall
              flex={1}
              text={translate('instrument.explore-further.section.earn-interest')}
              onPress={() => (shouldOptIn ? openOptIn({ sourceUI }) : showDashboard())}
              testID="share-lending-flyout-earn-interest-button"
            />
          )}
          <CoreButton.SecondarySmall
            flex={1}
            text={translate('instruments-list.most-borrowed.title')}
            onPress={showMostBorrowed}
            testID="share-lending-flyout-most-borrowed-button"
          />
        </CoreView>
      </CoreAnimations.FadeInOut>
    </CoreView>
  );
}
