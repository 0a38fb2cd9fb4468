/*
 * Shows the demand for borrowing an instrument as a word and as a row of bars. The demand value is
 * mapped to a level from 0 to 3, and the indicator fills that many bars. The indicator knows
 * nothing of demand and takes plain counts, so it can serve other scales. While loading, the word
 * and the bars both give way to placeholders.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { infoFlyout } from '@/core/ui/components/infoFlyout';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreView, type CoreViewProps } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { KeyValueItem } from '@/core/ui/KeyValueItem';
import { ProgressBar, ProgressBarConfigByThickness } from '@/core/ui/ProgressBar';
import { Skeleton } from '@/core/ui/Skeleton';
import type { ShareLendingDemand } from '../shareLendingSchemas';

/**
 * NONE and UNKNOWN both leave the bars empty; only the word beside them tells the two apart. The
 * Record type makes the compiler ask for a level whenever a demand value is added.
 */
const levels: Record<ShareLendingDemand, number> = { HIGH: 3, MEDIUM: 2, LOW: 1, NONE: 0, UNKNOWN: 0 };
/** Of three bars. */
export const getShareLendingDemandLevel = (demand: ShareLendingDemand | undefined): number => (demand ? levels[demand] : 0);

type LevelProps = Pick<CoreViewProps, 'marginHorizontal'> & {
  totalBars: number;
  filledBars: number;
  isLoading: boolean;
  /** Without it they share the width there is. */
  barWidth?: number;
};

/**
 * The bars are hidden from screen readers, so whoever uses this must also give the level in words,
 * as the demand row below does.
 */
export function LevelIndicatorV2({ totalBars, filledBars, isLoading, barWidth, marginHorizontal }: LevelProps) {
  // Used for the skeletons and the real bars alike, so that nothing shifts in width when loading
  // ends.
  const size = barWidth === undefined ? { flex: 1 } : { width: barWidth };
  // Indices from 0, compared with filledBars: for 2 of 3, bars 0 and 1 get progress 100 and bar 2
  // gets 0. A filledBars above totalBars merely fills them all.
  const bars = Array.from({ length: totalBars }, (_, index) => index);
  const row = { flexDirection: 'row', alignItems: 'center', gap: 5 } as const;
  return (
    <CoreView marginHorizontal={marginHorizontal} flexGrow={barWidth === undefined ? 1 : 0} aria-hidden>
      <CoreAnimations.FadeInOut
        condition={!isLoading}
        FalseComponent={() => (
          <CoreView {...row}>
            {bars.map((bar) => (
              <Skeleton.Wurst key={bar} {...size} height={ProgressBarConfigByThickness.thick.height} />
            ))}
          </CoreView>
        )}
      >
        <CoreView {...row}>
          {bars.map((bar) => (
            <ProgressBar key={bar} {...size} backgroundColor="stroke" progress={bar < filledBars ? 100 : 0} />
          ))}
        </CoreView>
      </CoreAnimations.FadeInOut>
    </CoreView>
  );
}

/**
 * The two are independent: without a demand and without the skeleton, the row has no value and the
 * three bars are empty.
 */
type Props = Pick<CoreViewProps, 'paddingBottom'> & { demand?: ShareLendingDemand; shouldShowSkeleton: boolean };

/**
 * Kept outside the component because it is passed as a component type; one made anew on each
 * render would be mounted anew each time.
 */
const InfoIcon = () => <Icon name="info-small" size={16} color="altIcon" />;

/** How many people want to borrow the shares. */
export function InstrumentShareLendingDemand({ demand, shouldShowSkeleton, paddingBottom }: Props) {
  // The word's key is built from the demand in lower case, so HIGH reads 'label.high'. Each demand
  // value therefore needs a label of its own in the translations.
  const translate = useTranslate();
  const openInfo = infoFlyout.useOpen(() => ({ title: translate('label.demand'), text: translate('share-lending.info.demand.message') }));
  return (
    <CoreView paddingBottom={paddingBottom}>
      <KeyValueItem.HorizontalV2
        keyText={translate('label.demand')}
        valueText={demand && translate(`label.${demand.toLowerCase()}`)}
        loadingValue={shouldShowSkeleton}
        KeyRightComponent={InfoIcon}
        onKeyAreaPress={openInfo}
        valueTestID="share-lending-demand"
      />
      <LevelIndicatorV2 totalBars={3} filledBars={getShareLendingDemandLevel(demand)} isLoading={shouldShowSkeleton} />
    </CoreView>
  );
}
