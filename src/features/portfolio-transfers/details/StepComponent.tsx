/*
 * Draws one step of a transfer's progress: an icon, a title, and for the current step a
 * description. The texts come from getStepTextKeys, which turns the step's status and flags into
 * translation keys, while the icon and the title's colour follow accessoryStatus. Lines above and
 * below the icon join a step to its neighbours, as the parent tells it to.
 */
import { useMemo } from 'react';
import { formatServiceValues } from '@/core/l10n/formatServiceValues';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreView } from '@/core/ui/CoreView';
import { ListItem } from '@/core/ui/ListItem';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { useColors } from '@/core/ui/theme';
import type { PortfolioTransferDirection } from '../transferRecords';
import { PortfolioTransferAccessoryView } from './PortfolioTransferAccessoryView';
import type { TransferStep } from './transferSteps';

const ICON = 32;
/** To the middle of the title's line. */
const ICON_TOP = 10;

export function getStepTextKeys(
  { status, isDelayed, isInPart, descriptionIsSingular }: TransferStep,
  direction: PortfolioTransferDirection,
) {
  // The outgoing wording exists here for IN_PROGRESS alone; other stages share their title between
  // both directions.
  const key = status === 'IN_PROGRESS' && direction === 'OUT' ? 'IN_PROGRESS.outgoing' : status;
  const inPart = isInPart && `ended-in-part${direction === 'OUT' ? '.outgoing' : ''}`;
  // The first match wins: ended in part, then delayed, then the stage's own text. A delayed
  // IN_QUEUE keeps its title but is described by DELAYED; one that isn't delayed takes
  // IN_QUEUE.day for one day and IN_QUEUE.days otherwise.
  const description = inPart || (isDelayed ? 'DELAYED' : status === 'IN_QUEUE' ? `${key}.${descriptionIsSingular ? 'day' : 'days'}` : key);
  return {
    title: `portfolio-transfer.overview.step.${key}.title`,
    description: `portfolio-transfer.overview.step.${description}.description`,
  };
}

type Props = {
  step: TransferStep;
  direction: PortfolioTransferDirection;
  /** The line that joins what is done. */
  isJoinedAbove?: boolean;
  isJoinedBelow?: boolean;
  onBottomButtonPress: () => unknown;
};

export function StepComponent({ step, direction, isJoinedAbove, isJoinedBelow, onBottomButtonPress }: Props) {
  const translate = useTranslate();
  const { brand } = useColors();
  const { status, isCurrent, isDelayed, descriptionTranslateParams, accessoryStatus } = step;
  const keys = getStepTextKeys(step, direction);
  const button = status === 'PENDING_CONSENT' ? 'label.review-form' : isDelayed ? 'label.download-form' : undefined;
  // A consent step that is already done still has the status PENDING_CONSENT, and so a label;
  // without isCurrent it would offer the form again.
  const hasButton = button !== undefined && (isDelayed || isCurrent);
  // ListItem takes a component, not an element. A function made anew on each render would be a new
  // component type to React, which would then remount the icon.
  const Accessory = useMemo(
    () => () => <PortfolioTransferAccessoryView status={accessoryStatus} marginTop={ICON_TOP} hasSizeWhenEmpty />,
    [accessoryStatus],
  );
  // Centres the line on the icon: 32 / 2 - 1 puts its left edge 15 past the padding, so its width
  // of 2 covers 15 to 17. The icon's box runs from 10 to 42; the upper line ends at 14 and the
  // lower starts at 38, so both reach 4 into it and leave no gap.
  const line = { position: 'absolute', left: DefaultScrollViewPadding + ICON / 2 - 1, width: 2, backgroundColor: brand } as const;
  return (
    <CoreView>
      <ListItem.Master
        testID={`transfer-status-${status}`}
        title={translate(keys.title) ?? ''}
        titleColor={accessoryStatus === 'empty' ? 'text2' : undefined}
        titleWeight={isCurrent ? 500 : undefined}
        description={
          isCurrent && descriptionTranslateParams ? translate(keys.description, formatServiceValues(descriptionTranslateParams)) : undefined
        }
        highlightColor={isCurrent ? 'highlightBrand' : undefined}
        LeftColumnContentComponent={Accessory}
        contentContainerStyle={{ alignItems: 'flex-start' }}
        bottomButtonText={hasButton ? translate(button) : undefined}
        onBottomButtonPress={onBottomButtonPress}
      />
      {isJoinedAbove && <CoreView {...line} top={0} height={ICON_TOP + 4} pointerEvents="none" />}
      {isJoinedBelow && <CoreView {...line} top={ICON_TOP + ICON - 4} bottom={0} pointerEvents="none" />}
    </CoreView>
  );
}
