/*
 * Explains an issue with an instrument and, when a resolve action is configured, offers a way out
 * of it. The description comes first, then the trading notices for the ticker, then the section
 * with the action. A press in that section closes the flyout and hands the action and ticker to
 * the opener's onActionPress, which does the actual resolving.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import { FlyoutActions } from '@/core/layout/flyouts/flyoutPortals';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';
import { GroupHeader } from '@/core/ui/GroupHeader';
import { type InstrumentIssueResolveAction } from '@/features/instruments/instrumentIssues';
import { useInstrument } from '@/features/instruments/instrumentsStore';
import { usePieSlicesWithPercentsOnly } from '@/features/pies/pieStore';
import { type InstrumentIssueFlyoutParams, useInstrumentIssueDescription } from '../instrumentIssueFlyouts';
import { useTradingNoticesForTicker } from '../tradingNotices';
import { TradingNoticesList } from './TradingNoticesList';

export function InstrumentIssueFlyoutContent({
  ticker,
  issue,
  pieId,
  resolveActionConfig,
  onActionPress,
  close,
}: FlyoutContentProps<InstrumentIssueFlyoutParams>) {
  // True when the ticker is among the slices of the given pie; the wording of the description
  // depends on it.
  const isPieSpecific = usePieSlicesWithPercentsOnly(pieId).some((slice) => slice.ticker === ticker);
  const description = useInstrumentIssueDescription({ ticker, isPieSpecific, issue });
  // Decides both whether the list is drawn and how far the text stands from what follows: 10
  // before notices, 20 otherwise.
  const hasNotices = !!useTradingNoticesForTicker(ticker)?.length;
  return (
    <CoreView paddingBottom={getFooterBottomOffset(useContainerSafeAreaInsets())}>
      <CoreText.ContentLight marginHorizontal={20} marginBottom={hasNotices ? 10 : 20}>
        {description}
      </CoreText.ContentLight>
      {hasNotices && <TradingNoticesList ticker={ticker} gap={20} />}
      {resolveActionConfig && (
        <InstrumentIssueFlyoutResolveIssueSection
          ticker={ticker}
          resolveActionConfig={resolveActionConfig}
          onPress={(resolveAction) => {
            // The flyout is told to close before the action runs, so that whatever the action
            // opens comes after it.
            close();
            return onActionPress({ resolveAction, ticker });
          }}
        />
      )}
    </CoreView>
  );
}

type SectionProps = {
  ticker: string;
  resolveActionConfig: NonNullable<InstrumentIssueFlyoutParams['resolveActionConfig']>;
  onPress: (resolveAction: InstrumentIssueResolveAction) => void;
};

export function InstrumentIssueFlyoutResolveIssueSection({ ticker, resolveActionConfig, onPress }: SectionProps) {
  const translate = useTranslate();
  // The ticker stands in for the short name while the store has no record.
  const instrument = useInstrument(ticker)?.shortName ?? ticker;
  // The button is shown unless it is hidden explicitly; the description does not depend on this
  // flag.
  const { resolveAction, hideActionButton = false, isActionDisabled } = resolveActionConfig;
  // The action's name selects both texts, here and on the button. If there is no description, its
  // header is dropped with it.
  const description = translate(`instrument.issue-flyout.how-to-fix.${resolveAction.name}.description`, { instrument });
  return (
    <CoreView>
      {description && (
        <>
          <GroupHeader title={translate('instrument.issue-flyout.how-to-fix') ?? ''} />
          <CoreText.ContentLight marginHorizontal={20} marginBottom={20}>
            {description}
          </CoreText.ContentLight>
        </>
      )}
      {!hideActionButton && (
        <FlyoutActions
          primaryButton={{
            text: translate(`instrument.issue-flyout.how-to-fix.${resolveAction.name}.button`),
            faded: isActionDisabled,
            onPress: () => onPress(resolveAction),
          }}
        />
      )}
    </CoreView>
  );
}
